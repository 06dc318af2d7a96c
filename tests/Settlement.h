#pragma once

#include <string>
#include <vector>

#include "Client.h"

namespace tables {

// The lines of the own score, each with its amount and the seat it came from; Text1 is its multiple.
inline std::string settlementLines(const std::vector<std::string>& columns = {"Text2", "Text3"}) {
    std::string lines;
    for (const auto& line : widgetAt("UI_Settlement/frame_03/1/play_Panel/Grid")->children()) {
        if (line->activeSelf()) {
            lines += line->get<Label>()->text;
            for (const auto& column : columns) {
                lines += " " + line->find(column)->get<Label>()->text;
            }
            lines += "\n";
        }
    }
    return lines;
}

}  // namespace tables
