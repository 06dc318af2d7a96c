#pragma once

#include <string>

#include "Engine/World.h"
#include "Games/Mahjong/HuLogic.h"
#include "Games/Mahjong/MahjongProfile.h"

namespace tables {

// The winning tiles as they are listed: "清一色 8: W1 W4, 清龙 16: W7".
inline std::string wins(HuLogic& logic, const HandInfo& hand) {
    std::string text;
    std::string kind;
    logic.GetHuData(hand, [&](const std::vector<HuData>& huData) {
        text += "|";  // once
        for (const auto& [name, times, tile] : huData) {
            const auto next = name + " " + std::to_string(times) + ":";
            text += next == kind ? "" : (kind.empty() ? "" : ", ") + next;
            text += " " + MahjongProfile::tileNames().at(static_cast<std::size_t>(tile));
            kind = next;
        }
    });
    World::current().advance(1);
    return text;
}

}  // namespace tables
