#include "App/ScriptWords.h"

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts(1);
    for (const char c : text) {
        if (c == separator) {
            parts.emplace_back();
        } else {
            parts.back() += c;
        }
    }
    return parts;
}

std::string join(const std::vector<std::string>& parts, const std::string& separator) {
    std::string all;
    for (const auto& part : parts) {
        all += (all.empty() || part.empty() ? "" : separator) + part;
    }
    return all;
}
