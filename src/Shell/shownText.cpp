#include "Shell/shownText.h"

namespace tables {

std::string shownText(const std::string& text, int most, bool lines) {
    std::string shown;
    std::size_t last = 0;  // where the last character begins that may be shown
    int count = 0;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if ((byte & 0xC0) != 0x80) {  // a character begins
            if (count == most) {
                return shown.substr(0, last) + "…";
            }
            last = shown.size();
            ++count;
        }
        const bool control = byte < ' ' || byte == 0x7F;
        shown += control && !(lines && c == '\n') ? ' ' : c;
    }
    return shown;
}

}  // namespace tables
