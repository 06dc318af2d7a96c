#pragma once

#include <string>

#include "Client.h"

namespace tables {

// The lines of the own score, each with its amount and the seat it came from.
inline std::string settlementLines() {
    std::string lines;
    for (const auto& line : widgetAt("UI_Settlement/frame_03/1/play_Panel/Grid")->children()) {
        if (line->activeSelf()) {
            const auto text = [&line](const std::string& path) {
                return line->find(path)->get<Label>()->text;
            };
            lines += line->get<Label>()->text + " " + text("Text2") + " " + text("Text3") + "\n";
        }
    }
    return lines;
}

}  // namespace tables
