#include "Games/Table/UIFXMJPanel.h"

#include <algorithm>
#include <map>
#include <set>

#include "Common/GlobalDef.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/WebRequest.h"

namespace tables {

static std::string mode(std::size_t index) {
    return "/Mode" + std::to_string(index + 1);
}

static std::string ruleRow(int row) {
    return "ModeBg" + std::to_string(row);
}

namespace {

constexpr double firstColumn = -290;

// Toggles side by side, and in further lines what doesn't fit. Gives the height of the next row.
double addRow(SceneObject& page, const std::string& path, const std::string& title, double y,
              const std::vector<RoomOptions::Rule>& choices, std::size_t columns) {
    if (choices.empty()) {
        return y;
    }
    constexpr double lineHeight = 46;
    constexpr double rowGap = 26;
    const double columnWidth = columns > 3 ? 195 : 260;
    addLabel(page, path + "/Title", {-390, y, 0}, title);
    std::set<int> groups;
    for (std::size_t i = 0; i < choices.size(); ++i) {
        const auto& choice = choices[i];
        const bool on = choice.group == 0 ? choice.on : groups.insert(choice.group).second;
        const double line = static_cast<double>(i / columns);
        const double column = static_cast<double>(i % columns);
        addToggle(page, path + mode(i), {firstColumn + column * columnWidth, y - line * lineHeight, 0},
                  choice.caption, on, choice.group);
    }
    return y - static_cast<double>((choices.size() - 1) / columns) * lineHeight - lineHeight - rowGap;
}

}  // namespace

void UIFXMJPanel::buildScene(SceneObject& scene, const TableProfile& profile) {
    constexpr int roundGroup = -1;
    constexpr int seatGroup = -2;
    constexpr int paymentGroup = -3;
    const auto& room = profile.room;
    auto& root = hidden(scene.add("UI/" + room.root));
    auto& page = addSprite(root, "PanelBg1", {}, "panel", 1000, 460);
    addLabel(page, "Title", {0, 178, 0}, "创建房间", 34);

    std::vector<RoomOptions::Rule> rounds(room.rounds.size(), {.caption = "", .group = roundGroup});
    double y = addRow(page, "ModeBg1", "局数", 100, rounds, std::max<std::size_t>(room.rounds.size(), 3));
    for (std::size_t i = 0; i < room.rounds.size(); ++i) {
        // The caption leaves a gap for it behind the number of rounds.
        const auto digits = static_cast<double>(std::to_string(room.rounds[i].rounds).size());
        addLabel(*page.find("ModeBg1" + mode(i)), "Card", {60 + 13 * digits, 0, 0}, "房卡", 20);
    }
    std::vector<RoomOptions::Rule> seats;
    for (const auto& choice : room.seats) {
        seats.push_back({.caption = std::to_string(choice.players) + "人", .group = seatGroup});
    }
    y = addRow(page, "ModeBg3", "人数", y, seats, 4);
    if (std::ranges::any_of(room.rounds, &RoomOptions::Rounds::sharedCards)) {
        y = addRow(
            page, "ModeBg4", "支付", y,
            {{.caption = "房主支付", .group = paymentGroup}, {.caption = "AA支付", .group = paymentGroup}},
            4);
    }
    std::map<int, std::vector<RoomOptions::Rule>> rules;
    for (const auto& rule : room.rules) {
        rules[rule.row].push_back(rule);
    }
    for (const auto& [row, choices] : rules) {
        y = addRow(page, ruleRow(row), row == rules.begin()->first ? "玩法" : "", y, choices, 4);
    }
    addButton(page, "CreateRoom", {0, -185, 0}, "创建", 220, 64);
}

UIFXMJPanel::UIFXMJPanel(ScriptPanel& scriptPanel, const TableProfile& profile)
    : profile_(profile), root_(scriptPanel.need(profile.room.root)) {
    const std::string page = profile.room.root + "/PanelBg1";
    const auto toggles = [&](const std::string& row) {
        std::vector<Ref<Toggle>> found;
        while (const auto toggle = scriptPanel.getItem<Toggle>(page + row + mode(found.size()))) {
            found.push_back(toggle);
        }
        return found;
    };
    rounds_ = toggles("/ModeBg1");
    std::map<int, std::size_t> inRow;
    for (const auto& rule : profile.room.rules) {
        rules_.push_back(scriptPanel.need<Toggle>(page + "/" + ruleRow(rule.row) + mode(inRow[rule.row]++)));
    }
    if (!profile.room.seats.empty()) {
        seats_ = toggles("/ModeBg3");
    }
    payment_ = toggles("/ModeBg4");
    for (const auto& choice : payment_) {
        ScriptHelper::AddClick(choice->object().ref(), [this] { ShowCardNum(); });
    }
    for (std::size_t i = 0; i < rounds_.size(); ++i) {
        captions_.push_back(scriptPanel.need<Label>(page + "/ModeBg1" + mode(i) + "/Label"));
    }
    ScriptHelper::AddClick(scriptPanel.need(page + "/CreateRoom"), [this] { OnClickCreateRoom(); });
    ShowCardNum();
}

bool UIFXMJPanel::sharesCost() const {
    return !payment_.empty() && payment_.back()->value;
}

void UIFXMJPanel::ShowCardNum() {
    const bool free = profile_.room.showsFree || UIMainMenuQZ::getInstance().IsFkFree(profile_.kind);
    const std::string gap(static_cast<std::size_t>(profile_.room.captionGap), ' ');
    for (std::size_t i = 0; i < captions_.size(); ++i) {
        const auto& choice = profile_.room.rounds[i];
        const int cards = sharesCost() ? choice.sharedCards : choice.cards;
        captions_[i]->text =
            std::to_string(choice.rounds) + "局(" + gap + (free ? "免" : std::to_string(cards)) + ")";
    }
}

void UIFXMJPanel::OnClickCreateRoom() {
    const auto& room = profile_.room;
    int gameSet = 0;
    for (std::size_t i = 0; i < rules_.size(); ++i) {
        const auto& rule = room.rules[i];
        if (rules_[i]->value && (gameSet & rule.needs) == rule.needs) {
            gameSet |= rule.bit;
        }
    }
    RoomOptions::Rounds chosen{1, room.cardsWithoutRounds};
    for (std::size_t i = 0; i < rounds_.size(); ++i) {
        chosen = rounds_[i]->value ? room.rounds[i] : chosen;
    }
    gameSet |= chosen.bit;
    RoomOptions::Players players{room.players, profile_.kind};
    for (std::size_t i = 0; i < seats_.size(); ++i) {
        players = seats_[i]->value ? room.seats[i] : players;
    }
    const int roomSet = room.roomSet | (sharesCost() ? OPEN_ROOM_SET_DUTCH : 0);
    WebRequest::getInstance().g_SendCreateWXOpenRoomRequest(players.kind, chosen.cards, players.players,
                                                            gameSet, roomSet, chosen.rounds, 0);
}

}  // namespace tables
