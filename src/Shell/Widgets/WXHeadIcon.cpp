/*
 * Turns a face number into its two-digit icon name, from a list built once at the first call.
 */
#include "Shell/Widgets/WXHeadIcon.h"

#include <vector>

namespace tables {

const std::string& iconNames(int wFaceID) {
    constexpr int faces = 40;
    static const std::vector<std::string> names = [] {
        std::vector<std::string> numbers;
        for (int face = 1; face <= faces; ++face) {
            numbers.push_back((face < 10 ? "0" : "") + std::to_string(face));
        }
        return numbers;
    }();
    // 7 gives "07"; numbers outside 1 to 40 give "01".
    return names[wFaceID >= 1 && wFaceID <= faces ? wFaceID - 1 : 0];
}

}  // namespace tables
