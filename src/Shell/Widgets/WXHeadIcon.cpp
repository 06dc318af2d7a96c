#include "Shell/Widgets/WXHeadIcon.h"

#include <vector>

const std::string& iconNames(int wFaceID) {
    constexpr int faces = 40;
    static const std::vector<std::string> names = [] {
        std::vector<std::string> numbers;
        for (int face = 1; face <= faces; ++face) {
            numbers.push_back((face < 10 ? "0" : "") + std::to_string(face));
        }
        return numbers;
    }();
    return names[static_cast<std::size_t>(wFaceID >= 1 && wFaceID <= faces ? wFaceID - 1 : 0)];
}
