/*
 * Builds the chicken displays once, hidden, and later finds them again by path to fill and switch
 * them. buildScene sets the names, and the other methods put together the same strings, so a
 * renamed object must change in both places. Seat icons and tile marks come in twos: the first
 * call takes the first object and the next call takes the second, with the active flag as the only
 * record of what is taken. The hide methods therefore also free the places for the next round. The
 * turned-up tile and the closing overview are filled completely on each call before they are
 * shown.
 */
#include "Games/GYZJMJ/UIChaBaoJi.h"

#include <algorithm>

#include "Common/ACommonFunc.h"
#include "Games/GYZJMJ/GYZJMJScores.h"
#include "Games/Table/SceneParts.h"
#include "Shell/Table/TileWidgets.h"

namespace tables::GYZJMJ {

namespace {

constexpr int seats = 4;
constexpr int mostKinds = 7;
constexpr double tileStep = 61.2;
// The two of a kind differ only in the 1 after pei. buildScene picks the sprite by the ending, so
// a new name has to end in ze to get that picture.
constexpr std::array marks{"pei_chong", "pei1_chong", "pei_ze", "pei1_ze"};
constexpr std::array icons{"Ze_Ico", "Chong_Ico"};  // the first, whatever it tells, and the second
constexpr double textTime = 2.2;

std::string pairPath(int pair) {
    return "DragMahjong/DragMahjong" + std::to_string(pair);
}

std::string rowPath(int slot) {
    return "UI_ChaBaoJi/" + std::to_string(slot);
}

void buildPairs(SceneObject& panel) {
    constexpr Vector3 middle{0, 60, 0};
    auto& strip = hidden(panel.add("DragMahjong", middle));
    addSprite(strip, "frame", {}, "panel", 640, 150);
    addLabel(strip, "Title", {0, 55, 0}, "翻牌鸡", 24);
    for (int pair = 1; pair <= 3; ++pair) {
        // The groups stand at x -200, 0 and 200, so group 2 is the middle one that setDragMahjong
        // uses for a single chicken.
        auto& group = strip.add("DragMahjong" + std::to_string(pair), {(pair - 2) * 200.0, -16, 0});
        group.add("1", {-42, 0, 0}).addComponent<MahjongCardSprite>(54, 76);
        addLabel(group, "Arrow", {}, "→", 26);
        group.add("2", {42, 0, 0}).addComponent<MahjongCardSprite>(54, 76);
    }
    hidden(addLabel(strip, "UITeXiao_CuiFengJi", {0, 110, 0}, "吹风鸡", 60)).addComponent<Animation>(1.2);
}

void buildRows(SceneObject& panel) {
    constexpr std::array<Vector3, seats> middles{
        {{0, -165, 0}, {-340, 40, 0}, {0, 220, 0}, {340, 40, 0}}};  // by slot
    auto& overlay = hidden(panel.add("UI_ChaBaoJi"));
    for (int slot = 1; slot <= seats; ++slot) {
        auto& row = overlay.add(std::to_string(slot), middles.at(slot - 1));
        // Width 0 is only a start, as showChaBaoJi sets it from the number of tiles.
        addSprite(row, "frame", {}, "panel", 0, 170);
        addSprite(row, "frame1", {0, 62, 0}, "img_game_ribbon_hp", 120, 34);
        addLabel(row, "Tex1", {0, 62, 0}, "胡牌", 22);
        addLabel(row, "Tex2", {0, 62, 0}, "", 22);
        addLabel(row, "Tex3", {0, -16, 0}, "无鸡牌", 24);
        // All seven places are made in advance without a position. showChaBaoJi moves the ones it
        // needs and hides the rest.
        for (int place = 1; place <= mostKinds; ++place) {
            auto& tile = row.add("MJ/" + std::to_string(place));
            tile.addComponent<MahjongCardSprite>();
            addLabel(tile, "Number", {0, -44, 0}, "", 18);
            addLabel(tile, "Kind", {0, -64, 0}, "", 16);
        }
    }
}

const char* getJiPaiType(int paiType) {
    constexpr std::array names{"冲锋鸡", "责任鸡", "翻牌鸡", "幺鸡"};
    // Types 1 to 4 index the names from 0, so 3 gives the third name. Every other value, 0
    // included, falls to the last name.
    return paiType >= 1 && paiType <= 4 ? names.at(paiType - 1) : "乌骨鸡";
}

}  // namespace

void UIChaBaoJi::buildScene(SceneObject& panel, const MahjongProfile& profile) {
    for (const auto* mark : marks) {
        const std::string name = mark;
        hidden(addSprite(panel, "kongPei/" + name, {},
                         name.ends_with("ze") ? "img_game_ze" : "img_game_chong", 22, 22));
    }
    for (const auto& seat : profile.seats) {
        // Points from the seat towards the middle of the table: a seat at x -500 gets its icons 85
        // to the right, one at x 500 gets them 85 to the left. A seat at x 0 counts as right.
        const double inward = seat.place.x < 0 ? 1 : -1;
        for (std::size_t icon = 0; icon < icons.size(); ++icon) {
            const std::string path = seat.name + "/" + icons[icon];
            // The parent is what gets switched and the child, with a 0 added to its name, carries
            // the sprite. showIcon relies on this split. The two icons stand at y -10 and -42.
            addSprite(hidden(panel.add(path, {inward * 85, -10.0 - 32 * icon, 0})),
                      icons[icon] + std::string("0"), {}, "", 30, 30);
        }
        auto& text = hidden(panel.add(seat.name + "/UITeXiao_txt1", {inward * 150, 20, 0}));
        text.addComponent<HideAfter>(textTime);
        addSprite(text, "HuaZhu_DaJiao_TuiShui", {}, "img_act_game_shout", 110, 50);
    }
    buildPairs(panel);
    buildRows(panel);
}

void UIChaBaoJi::showIcon(int slot, const std::string& sprite) {
    const auto first = screen_.seatItem(slot, icons[0]);
    // With the first icon taken the second is used, whatever either one shows. A third call before
    // HideChongZeJiIcon would replace the sprite of the second.
    const std::string icon = first->activeSelf() ? icons[1] : icons[0];
    const auto shown = screen_.seatItem(slot, icon);
    shown->SetActive(true);
    shown->find(icon + "0")->get<Sprite>()->spriteName = sprite;
}

void UIChaBaoJi::HideChongZeJiIcon() {
    for (const auto* icon : icons) {
        screen_.hideAtSeats(icon);
    }
}

void UIChaBaoJi::showMark(const std::array<std::string, 2>& pair, Vector3 place) {
    const auto first = screen_.scriptPanel.need("kongPei/" + pair[0]);
    // Works like showIcon, but only within the pair given, so the marks of the other kind don't
    // matter. With both active, the second one moves to the new place.
    const auto mark = first->activeSelf() ? screen_.scriptPanel.need("kongPei/" + pair[1]) : first;
    mark->localPosition = place;
    mark->SetActive(true);
}

void UIChaBaoJi::HideKongPei() {
    for (const std::string mark : marks) {
        screen_.show("kongPei/" + mark, false);
    }
}

void UIChaBaoJi::setTile(const std::string& path, int tile) {
    // Tiles count from 1 here and sprites from 0, so tile 1 asks for sprite 0.
    screen_.scriptPanel.need<MahjongCardSprite>(path)->ChangeSprite(tile - 1);
}

// Beside each chicken the tile that makes it; a single one stands in the middle.
void UIChaBaoJi::setDragMahjong(int fanCardData, const std::vector<int>& fanJiDatas, bool chuiFengBool) {
    const std::vector<int> pairs = fanJiDatas.size() == 1   ? std::vector{2}
                                   : fanJiDatas.size() == 2 ? std::vector{1, 3}
                                                            : std::vector{1, 2, 3};
    for (int pair = 1; pair <= 3; ++pair) {
        // Groups left over from an earlier call are switched off here, for example 1 and 3 when a
        // single chicken follows two.
        screen_.show(pairPath(pair), std::ranges::count(pairs, pair) > 0);
    }
    // The shorter length bounds the loop: with more than three chickens only the first three have
    // a group, and a shorter list is not read past its end.
    for (std::size_t i = 0; i < std::min(pairs.size(), fanJiDatas.size()); ++i) {
        setTile(pairPath(pairs[i]) + "/1", fanCardData);
        setTile(pairPath(pairs[i]) + "/2", fanJiDatas[i]);
    }
    screen_.show("DragMahjong", true);
    screen_.show("DragMahjong/UITeXiao_CuiFengJi", chuiFengBool);
    if (chuiFengBool) {
        screen_.scriptPanel.need<Animation>("DragMahjong/UITeXiao_CuiFengJi")->Play("UITeXiao_Anim");
    }
}

// A claimed chicken counts for a winner alone; its place stays free otherwise.
void UIChaBaoJi::showChaBaoJi(const std::array<Check, 4>& checks) {
    constexpr int claimed = 2;
    for (int slot = 1; slot <= seats; ++slot) {
        const auto& [isTingHu, tiles] = checks.at(slot - 1);
        const auto path = rowPath(slot);
        const bool won = isTingHu == GYZJMJRound::YiHuPai;
        screen_.show(path + "/Tex1", won);
        screen_.show(path + "/Tex2", !won);
        // Written for winners too, where it stays hidden behind Tex1. For the rest, one state has
        // its own text and all others share the second.
        screen_.write(path + "/Tex2", isTingHu == GYZJMJRound::WeiJiaoZui ? "未叫嘴" : "叫嘴");
        screen_.scriptPanel.need<Sprite>(path + "/frame1")->spriteName =
            won ? "img_game_ribbon_hp" : "img_game_ribbon_wjz";
        screen_.show(path + "/Tex3", tiles.empty());
        const int number = static_cast<int>(tiles.size());
        // At least three tiles wide, which leaves room for the text of an empty row: 0 to 3 tiles
        // give 3 * 61.2 + 16 = 199.6, and 5 give 322.
        screen_.scriptPanel.need<Sprite>(path + "/frame")->width = std::max(number, 3) * tileStep + 16;
        for (int place = 1; place <= mostKinds; ++place) {
            const auto tilePath = path + "/MJ/" + std::to_string(place);
            // The test against number comes first and keeps tiles[place - 1] within the list. A
            // claimed chicken of a seat that hasn't won still counts in number, so its neighbours
            // don't close the gap.
            const bool shown = place <= number && (won || tiles[place - 1].paiType != claimed);
            screen_.show(tilePath, shown);
            if (shown) {
                const auto& [paiType, cardData, cardDataNum] = tiles[place - 1];
                setTile(tilePath, cardData);
                screen_.write(tilePath + "/Number", std::to_string(cardDataNum));
                screen_.write(tilePath + "/Kind", getJiPaiType(paiType));
                // Centres the row around x 0: three tiles stand at -61.2, 0 and 61.2, two at -30.6
                // and 30.6.
                screen_.scriptPanel.need(tilePath)->localPosition = {(place - (number + 1) / 2.0) * tileStep,
                                                                     8, 0};
            }
        }
    }
    screen_.show("UI_ChaBaoJi", true);
}

void UIChaBaoJi::ShowTxtAnim(int slot) {
    // The object got its HideAfter with textTime in buildScene, so nothing here switches it off
    // again.
    screen_.seatItem(slot, "UITeXiao_txt1")->get<HideAfter>()->Show();
}

}  // namespace tables::GYZJMJ
