/*
 * Builds and fills the panel that tells the result of a round. Two views, Room and Golden, lie
 * under one root, and showPanel switches between them. Init fills the first by teams, InitGolden
 * the second by places, and both put the players in through showRow. Everything is looked up by
 * path, so the names given while building have to match those used while filling, and the scene
 * must exist before the constructor wires the buttons.
 */
#include "Games/HAGD/UIHAGDSettlement.h"

#include <array>

#include "Common/ACommonFunc.h"
#include "Games/HAGD/ResultRows.h"
#include "Games/Table/SceneParts.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ScriptHelper.h"

namespace tables::HAGD {

static constexpr Vector3 nextPlace{0, -250, 0};
static constexpr double besideChange = 110;
// The labels of a Golden row that take the colour of the own result. Score isn't among them,
// because showScore colours it by its own sign.
static constexpr std::array columns{"name", "BeiShu", "From", "To"};

static std::string goldenRow(int place) {
    return "Golden/" + std::to_string(place);
}

static void addPlace(SceneObject& row, Vector3 place) {
    addSprite(row, "Rank", place, "", 110, 44);
}

static void buildRoom(SceneObject& root) {
    constexpr double winners = 120;
    constexpr double losers = -110;
    auto& room = root.add("Room");
    addSprite(room, "Win", {0, winners, 0}, "diban_win", 980, 210);
    addSprite(room, "Lose", {0, losers, 0}, "diban_lose", 980, 210);
    for (int row = 1; row <= 4; ++row) {
        // Rows 1 and 2 lie on the winners' plate, 3 and 4 on the losers', odd ones to the left:
        // row 4 is at (-120, -110). Init counts on this numbering.
        const Vector3 place{row % 2 ? -350.0 : -120.0, row <= 2 ? winners : losers, 0};
        addPlayer(room, std::to_string(row), place, {0, 2, 0}, {0, -64, 0});
        addPlace(*room.find(std::to_string(row)), {0, 68, 0});
    }
    addLevel(room, "Win/From", {140, -16, 0});
    addSprite(room, "Win/Arrow", {260, -16, 0}, "jiantou_win", 70, 40);
    addLevel(room, "Win/To", {380, -16, 0});
    addLabel(room, "Win/Text", {260, 70, 0}, "", 30);
    addLevel(room, "Lose/Level", {140, 0, 0});
    addButton(room, "Next", nextPlace, "继续");
}

static void buildGolden(SceneObject& root) {
    constexpr double rowHeight = 104;
    auto& golden = root.add("Golden");
    addSprite(golden, "Background", {0, 10, 0}, "", 1020, 440);
    for (int place = 1; place <= 4; ++place) {
        // Places 1 to 4 come to y 166, 62, -42 and -146. The plates are 8 lower than the distance
        // between rows, which leaves a gap between them.
        const double y = 270 - place * rowHeight;
        auto& plate = addSprite(golden, "Plate" + std::to_string(place), {0, y, 0}, "", 980, rowHeight - 8);
        // A plate lies beside its row and not inside it, so it has to be shown and hidden
        // separately.
        plate.SetActive(false);
        const auto path = std::to_string(place);
        addPlayer(golden, path, {0, y, 0}, {-310, 0, 0}, {-160, 0, 0});
        auto& row = *golden.find(path);
        addPlace(row, {-420, 0, 0});
        addLabel(row, "BeiShu", {0, 0, 0}, "X1", 28);
        addLabel(row, "From", {100, 0, 0}, "", 32);
        addSprite(row, "Arrow", {160, 0, 0}, "", 50, 30);
        addLabel(row, "To", {220, 0, 0}, "", 32);
        addLabel(row, "Score", {380, 0, 0}, "", 36);
        // Goes through all children of the row, so that labels made by addPlayer get a switcher
        // too; InitGolden needs one on the name.
        for (const auto& label : row.children()) {
            if (label->get<Label>()) {
                label->addComponent<SwitchFontController>();
            }
        }
    }
    addButton(golden, "Next", nextPlace, "继续");
    addButton(golden, "Change", nextPlace + Vector3{-besideChange, 0, 0}, "换桌");
}

void UIHAGDSettlement::buildScene(SceneObject& panel) {
    auto& root = hidden(panel.add(sceneObject));
    addSprite(root, "Shade", {}, "shade", coverWidth, coverHeight)
        .addComponent<Button>(coverWidth, coverHeight);
    addSprite(root, "Panel", {}, "panel", 1060, 640);
    addLabel(root, "Title", {-430, 277, 0}, "本局结算", 34);
    buildRoom(root);
    buildGolden(root);
    addButton(root, "LevelRoom", {460, 277, 0}, "离开", 90, 48);
}

UIHAGDSettlement::UIHAGDSettlement(ScriptPanel& scriptPanel) : UISettlement(scriptPanel) {
    // Each view has its own button to go on, and both lead to the same handler.
    for (const auto* next : {"Room/Next", "Golden/Next"}) {
        ScriptHelper::AddClick(need(next), [this] { OnClickNext(); });
    }
    ScriptHelper::AddClick(need("Golden/Change"), [this] { OnClickChangeTable(); });
    ScriptHelper::AddClick(need("LevelRoom"), [this] { OnClickQuitRoom(); });
}

void UIHAGDSettlement::showPanel(bool golden) {
    need("Room")->SetActive(!golden);
    need("Golden")->SetActive(golden);
}

void UIHAGDSettlement::showRow(const std::string& row, const std::map<int, User>& users, int chair,
                               int Rank) {
    const auto user = users.find(chair);
    // A chair without a user hides its row, and showPlayer is skipped for want of someone to show.
    need(row)->SetActive(user != users.end());
    if (user != users.end()) {
        showPlayer(ScriptPanel(*root_), row, user->second);
    }
    need(row + "/Rank")->get<Sprite>()->spriteName = placePicture(Rank);
}

// "升三级" and so on; who has passed the ace begins anew.
static std::string levelChange(int levels) {
    static constexpr std::array numbers{"一", "二", "三"};
    if (levels <= 0) {
        return levels == 0 ? "不过A" : "成功过A";
    }
    // A rise of 2 takes numbers[1]. Beyond 3 the first word is used, which keeps the index within
    // the table.
    return std::string("升") + numbers.at(levels > 3 ? 0 : static_cast<std::size_t>(levels - 1)) + "级";
}

// The better placed player of a team comes first.
void UIHAGDSettlement::Init(const HAGDGameEnd& gameEndData, const std::map<int, User>& users) {
    const ScriptPanel panel(*root_);
    const auto& [seats, series, UpSerise, lTotalMulti] = gameEndData;
    for (int chair = 0; chair < 4; ++chair) {
        const int partner = (chair + 2) % 4;
        // Compares place first and chair second, so partners with equal places still get different
        // rows. With chair 0 third and chair 2 first, (1, 2) < (3, 0) makes chair 0 the second; if
        // they won, chair 2 goes to row 1 and chair 0 to row 2.
        const bool second = std::pair(seats[partner].Rank, partner) < std::pair(seats[chair].Rank, chair);
        const bool won = gameEndData.won(chair);
        showRow("Room/" + std::to_string((won ? 1 : 3) + second), users, chair, seats[chair].Rank);
        if (!won) {
            showLevel(panel, "Room/Lose/Level", series.teams[chair % 2]);
        }
    }
    showLevel(panel, "Room/Win/From", UpSerise);
    showLevel(panel, "Room/Win/To", series.round);
    // Going from level 5 to 7 is a difference of 2 and is told as a rise of two levels.
    write("Room/Win/Text", levelChange(series.round - UpSerise));
    showPanel(false);
}

void UIHAGDSettlement::showScore(const std::string& row, const HAGDGameEnd& gameEndData, int chair) {
    const auto score = gameEndData.seats[chair].lGameScore;
    const bool won = gameEndData.won(chair);
    const auto& series = gameEndData.series;
    // The winners go from UpSerise to the round's new level. The losers' level doesn't change, so
    // From and To show the same for them.
    write(row + "/From", levelName(won ? gameEndData.UpSerise : series.teams[chair % 2]));
    write(row + "/To", levelName(won ? series.round : series.teams[chair % 2]));
    // Zero counts as a gain, both for the plus sign and for the colour.
    write(row + "/Score", (score >= 0 ? "+" : "") + formatScoreText(static_cast<double>(score)));
    need(row + "/Score")->get<SwitchFontController>()->SwitchColor(score >= 0 ? 0 : 1);
}

// The whole panel has the look of the own result.
void UIHAGDSettlement::InitGolden(const HAGDGameEnd& gameEndData, const std::map<int, User>& users) {
    const auto& table = *TableLogic::getInstance();
    const int own = table.bottomChair();
    const std::string result = gameEndData.won(own) ? "win" : "lose";
    need("Golden/Background")->get<Sprite>()->spriteName = result;
    // All rows and plates are hidden first, as the loop below shows just those it fills and an
    // earlier round's could otherwise remain.
    for (int place = 1; place <= 4; ++place) {
        need(goldenRow(place))->SetActive(false);
        need("Golden/Plate" + std::to_string(place))->SetActive(false);
    }
    for (int chair = 0; chair < 4; ++chair) {
        const int Rank = gameEndData.seats[chair].Rank;
        // A chair whose place has no picture has no row to go to either and is left out.
        if (placePicture(Rank).empty()) {
            continue;
        }
        // The place itself is the row's name, so the list comes out in order without sorting.
        const auto row = goldenRow(Rank);
        showRow(row, users, chair, Rank);
        showScore(row, gameEndData, chair);
        for (const auto* column : columns) {
            need(row + "/" + column)->get<SwitchFontController>()->SwitchColor(result == "win" ? 0 : 1);
        }
        need(row + "/Arrow")->get<Sprite>()->spriteName = "jiantou_" + result;
        if (chair == own) {
            const auto plate = need("Golden/Plate" + std::to_string(Rank));
            plate->SetActive(true);
            plate->get<Sprite>()->spriteName = "diban_" + result;
            // Must come after the loop over the columns, which colours the name as well and would
            // overwrite this.
            need(row + "/name")->get<SwitchFontController>()->SwitchColor(2);
        }
    }
    const bool changes = GlobalDataManager::getInstance().isGoldenGame() && !table.isRecordMode();
    need("Golden/Change")->SetActive(changes);
    // Next stands in the middle when alone. Beside Change, which lies at x -110, it moves to 110.
    need("Golden/Next")->localPosition = nextPlace + Vector3{changes ? besideChange : 0, 0, 0};
    need("LevelRoom")->SetActive(changes || table.isRecordMode());
    showPanel(true);
}

}  // namespace tables::HAGD
