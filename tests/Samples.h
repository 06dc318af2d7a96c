#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "App/Games.h"
#include "App/TableScript.h"

using Lines = std::vector<std::string>;

inline Lines play(const std::string& sample) {
    World world;
    startLayer();
    Lines lines;
    TableScript(world, std::string(SOURCE_DIR) + "/samples/" + sample, [&lines](const std::string& line) {
        lines.push_back(line);
    }).run();
    return lines;
}

// Other lines may stand between them.
inline void expectInOrder(const Lines& lines, const Lines& expected) {
    auto from = lines.begin();
    for (const auto& line : expected) {
        const auto found = std::find(from, lines.end(), line);
        EXPECT_NE(found, lines.end()) << line;
        from = found == lines.end() ? from : found + 1;
    }
}
