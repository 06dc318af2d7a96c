/*
 * Builds the page on which a player opens a room, and turns its toggles into the request for that
 * room. buildScene stacks the rows from the profile; the constructor finds their toggles again by
 * row and number, so both have to name and count them alike. From then on toggles and profile
 * entries are matched by index alone. A click on a length or a payment updates the page, and
 * OnClickCreateRoom reads what is on at that moment.
 */
#include "Games/Table/UIFXMJPanel.h"

#include <algorithm>
#include <map>
#include <set>

#include "Common/GlobalDef.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/WebRequest.h"

namespace tables {

// Indexes count from 0, the objects from 1: index 0 is "/Mode1".
static std::string mode(std::size_t index) {
    return "/Mode" + std::to_string(index + 1);
}

static std::string ruleRow(int row) {
    return "ModeBg" + std::to_string(row);
}

namespace {

constexpr double firstColumn = -290;

// Toggles side by side, and in further lines what doesn't fit; each group has lines of its own. Gives the
// height of the next row.
double addRow(SceneObject& page, const std::string& path, const std::string& title, double y,
              const std::vector<RoomOptions::Rule>& choices, std::size_t columns) {
    // A row without choices makes no objects and takes no height, so the next one moves up into
    // its place.
    if (choices.empty()) {
        return y;
    }
    constexpr double lineHeight = 46;
    constexpr double rowGap = 26;
    const double columnWidth = 780.0 / static_cast<double>(columns);
    addLabel(page, path + "/Title", {-390, y, 0}, title);
    std::set<int> groups;
    std::size_t column = 0;
    for (std::size_t i = 0; i < choices.size(); ++i) {
        const auto& choice = choices[i];
        // insert succeeds only for the first rule of a group, which leaves exactly that one on.
        // Rules without a group go by their own flag.
        const bool on = choice.group == 0 ? choice.on : groups.insert(choice.group).second;
        // With 4 columns the fifth choice opens a second line. A change of group does so too, so
        // the rules of one group should stand together in the profile.
        if (column == columns || (i > 0 && choice.group != choices[i - 1].group)) {
            column = 0;
            y -= lineHeight;
        }
        addToggle(page, path + mode(i), {firstColumn + static_cast<double>(column++) * columnWidth, y, 0},
                  choice.caption, on, choice.group);
    }
    // y is that of the row's last line: a single line at 100 puts the next row at 28.
    return y - lineHeight - rowGap;
}

constexpr auto roundRow = "ModeBg1";
constexpr auto passRow = "ModeBg5";

// What is written behind the choices leaves a gap for it.
double addLengths(SceneObject& page, const std::string& path, const std::string& title, double y,
                  const std::vector<RoomOptions::Rounds>& choices) {
    // Negative, as are the groups for seats and payment: 0 means no group, and the rules' own
    // groups count from 1.
    constexpr int group = -1;
    constexpr std::size_t columns = 3;  // the captions are long
    const std::vector<RoomOptions::Rule> toggles(choices.size(), {.caption = "", .group = group});
    const double next = addRow(page, path, title, y, toggles, columns);
    for (std::size_t i = 0; i < choices.size(); ++i) {
        // The label moves 13 to the right for each digit before it: 4 rounds put it at 72, 16
        // rounds at 85. Passes are numbered by their place in the row and count as one digit.
        const auto digits = path == passRow ? 1 : std::to_string(choices[i].rounds).size();
        addLabel(*page.find(path + mode(i)), "Card", {59 + 13 * static_cast<double>(digits), 0, 0}, "房卡",
                 17);
    }
    return next;
}

}  // namespace

void UIFXMJPanel::buildScene(SceneObject& scene, const TableProfile& profile) {
    constexpr int seatGroup = -2;
    constexpr int paymentGroup = -3;
    const auto& room = profile.room;
    auto& root = hidden(scene.add("UI/" + room.root));
    auto& page = addSprite(root, "PanelBg1", {}, "panel", 1000, 460);
    addLabel(page, "Title", {0, 178, 0}, "创建房间", 34);

    double y = addLengths(page, roundRow, "局数", 100, room.rounds);
    y = addLengths(page, passRow, "过A", y, room.passes);
    std::vector<RoomOptions::Rule> seats;
    for (const auto& choice : room.seats) {
        seats.push_back({.caption = std::to_string(choice.players) + "人", .group = seatGroup});
    }
    y = addRow(page, "ModeBg3", "人数", y, seats, 4);
    // Payment is offered only if some number of rounds has a shared cost.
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
        // A group of exactly five gets five columns, so that it stays on one line.
        const bool five = std::ranges::any_of(choices, [&all = choices](const auto& choice) {
            return std::ranges::count(all, choice.group, &RoomOptions::Rule::group) == 5;
        });
        // The map is sorted by row, so only the topmost row of rules bears the title.
        y = addRow(page, ruleRow(row), row == rules.begin()->first ? "玩法" : "", y, choices, five ? 5 : 4);
    }
    // The page grows with its rows.
    constexpr double lowest = -187;
    // If the rows end at -247, more is 60: the page gets 60 higher, half of it at each end, so its
    // rows move up by 30. The button is added after that and takes its own share, to -215.
    const double more = std::max(0.0, lowest - y);
    page.get<Sprite>()->height += more;
    for (const auto& row : page.children()) {
        row->localPosition.y += more / 2;
    }
    addButton(page, "CreateRoom", {0, -185 - more / 2, 0}, "创建", 220, 64);
}

UIFXMJPanel::UIFXMJPanel(ScriptPanel& scriptPanel, const TableProfile& profile)
    : profile_(profile),
      root_(scriptPanel.need(profile.room.root)),
      lengths_{{profile.room.rounds, "局", profile.room.captionGap}, {profile.room.passes, "次", 8}} {
    const auto& lobby = UIMainMenuQZ::getInstance();
    if (const auto found = lobby.cardCost.find(profile.kind);
        found != lobby.cardCost.end() && profile.room.lobbySetsCost) {
        auto& rounds = lengths_.front().choices;
        // The lobby's costs replace those in lengths_, not in the profile, and leave sharedCards
        // alone. The lists may differ in length; rounds without a lobby cost keep their own.
        for (std::size_t i = 0; i < std::min(rounds.size(), found->second.size()); ++i) {
            rounds[i].cards = found->second[i];
        }
    }
    const std::string page = profile.room.root + "/PanelBg1/";
    const auto toggles = [&](const std::string& row) {
        std::vector<Ref<Toggle>> found;
        // Counts up from Mode1 until no toggle is found, so a gap in the numbers would cut the row
        // short. A row that wasn't built gives an empty list.
        while (const auto toggle = scriptPanel.getItem<Toggle>(page + row + mode(found.size()))) {
            found.push_back(toggle);
        }
        return found;
    };
    for (auto& length : lengths_) {
        const auto* row = &length == &lengths_.front() ? roundRow : passRow;
        length.toggles = toggles(row);
        for (const auto& choice : length.toggles) {
            // The handler keeps a reference to the element of lengths_, which therefore must not
            // be moved or resized later.
            ScriptHelper::AddClick(choice->object().ref(), [this, &length] { leaveOthers(length); });
        }
    }
    // addRow has turned on the first toggle in both rows; the page starts with the rounds.
    leaveOthers(lengths_.front());
    std::map<int, std::size_t> inRow;
    for (const auto& rule : profile.room.rules) {
        // Numbers the rules within each row as buildScene does, while rules_ keeps the order of
        // room.rules, on which OnClickCreateRoom relies.
        rules_.push_back(scriptPanel.need<Toggle>(page + ruleRow(rule.row) + mode(inRow[rule.row]++)));
    }
    // A row 3 of rules would have the same name, and its toggles must not be taken for numbers of
    // players.
    if (!profile.room.seats.empty()) {
        seats_ = toggles("ModeBg3");
    }
    payment_ = toggles("ModeBg4");
    for (const auto& choice : payment_) {
        ScriptHelper::AddClick(choice->object().ref(), [this] { ShowCardNum(); });
    }
    ScriptHelper::AddClick(scriptPanel.need(page + "CreateRoom"), [this] { OnClickCreateRoom(); });
    ShowCardNum();
}

bool UIFXMJPanel::sharesCost() const {
    // The last payment toggle is the shared one; without that row the cost isn't shared.
    return !payment_.empty() && payment_.back()->value;
}

void UIFXMJPanel::ShowCardNum() {
    const bool free = profile_.room.showsFree || UIMainMenuQZ::getInstance().IsFkFree(profile_.kind);
    for (const auto& length : lengths_) {
        const std::string gap(static_cast<std::size_t>(length.captionGap), ' ');
        for (std::size_t i = 0; i < length.toggles.size(); ++i) {
            const auto& choice = length.choices[i];
            const int cards = sharesCost() ? choice.sharedCards : choice.cards;
            // Rounds show their number, passes their place: the second pass reads 2, whatever
            // number of rounds stands for it.
            const auto number = &length == &lengths_.front() ? choice.rounds : static_cast<int>(i) + 1;
            length.toggles[i]->object().find("Label")->get<Label>()->text =
                std::to_string(number) + length.unit + "(" + gap + (free ? "免" : std::to_string(cards)) +
                ")";
        }
    }
}

// A room lasts in one way only.
void UIFXMJPanel::leaveOthers(const Length& chosen) {
    for (const auto& length : lengths_) {
        for (const auto& choice : length.toggles) {
            // The chosen length keeps its toggles as they are; those of the other go off.
            choice->value = choice->value && &length == &chosen;
        }
    }
}

RoomOptions::Rounds UIFXMJPanel::chosenLength() const {
    for (const auto& length : lengths_) {
        for (std::size_t i = 0; i < length.toggles.size(); ++i) {
            if (length.toggles[i]->value) {
                return length.choices[i];
            }
        }
    }
    // With no toggle on, the room is asked for with one round and a cost of its own.
    return {1, profile_.room.cardsWithoutRounds};
}

void UIFXMJPanel::OnClickCreateRoom() {
    const auto& room = profile_.room;
    int gameSet = 0;
    for (std::size_t i = 0; i < rules_.size(); ++i) {
        const auto& rule = room.rules[i];
        // needs is checked against the bits gathered so far, so a rule has to come after those it
        // needs. If it needs 6 and only 2 is set, 6 & 2 gives 2 and the rule is left out; needs 0
        // always passes.
        if (rules_[i]->value && (gameSet & rule.needs) == rule.needs) {
            gameSet |= rule.bit;
        }
    }
    const auto chosen = chosenLength();
    gameSet |= chosen.bit;
    RoomOptions::Players players{room.players, profile_.kind};
    for (std::size_t i = 0; i < seats_.size(); ++i) {
        // Without a choice of seats the profile's own number of players and kind remain.
        players = seats_[i]->value ? room.seats[i] : players;
    }
    constexpr int summaryOnceDismissed = 0x04;
    const int roomSet = summaryOnceDismissed | (sharesCost() ? OPEN_ROOM_SET_DUTCH : 0);
    WebRequest::getInstance().g_SendCreateWXOpenRoomRequest(players.kind, chosen.cards, players.players,
                                                            gameSet, roomSet, chosen.rounds, 0);
}

}  // namespace tables
