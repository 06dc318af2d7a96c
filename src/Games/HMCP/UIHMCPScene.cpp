/*
 * Builds the scene objects that UIHMCP later finds by name and fills. buildScene first adds the
 * cards of every seat, then the shared frame of UITable, and only then changes that frame: it
 * removes parts, alters the seats and adds board, buttons, chooser and effects. The helpers each
 * build one such part, and whatever is shown only at times starts hidden. Names and numbering are
 * the contract with the code that fills the scene.
 */
#include "Games/HMCP/HMCPCardSprite.h"
#include "Games/HMCP/HMCPSeatPlaces.h"
#include "Games/HMCP/UIHMCP.h"
#include "Games/Table/QuitMenu.h"
#include "Games/Table/SceneParts.h"

namespace tables::HMCP {

namespace {

constexpr int discardsPerRow = 12;
constexpr double smallStep = 30;
constexpr double smallWidth = 28;
constexpr double smallHeight = 66;

// The cards must exist already, as the mark becomes a child of each one. It takes its size from
// the card's sprite and so covers large and small cards alike.
void addLight(SceneObject& cards) {
    for (const auto& card : cards.children()) {
        const auto sprite = card->get<Sprite>();
        hidden(addSprite(*card, "Light", {}, "img_card_light", sprite->width, sprite->height));
    }
}

// The row's places count from its outer end. The own cards can be touched.
void buildCards(SceneObject& panel, const std::string& group, const HMCPSeatPlaces& places, bool own) {
    auto& root = panel.add(group + "_Cards", places.root);
    root.localScale = {places.scale, places.scale, 1};
    auto& hand = addHMCPRow(root, group + "_Card1", places.row, HMCPHand::drawn, places.step, places.width,
                            places.height);
    hand.localScale = root.localScale;
    for (const auto& card : hand.children()) {
        if (own) {
            card->addComponent<Button>(places.width, places.height);
        }
    }
    for (int meld = 1; meld <= 8; ++meld) {
        addLight(addHMCPPile(root, "Meld" + std::to_string(meld),
                             places.row + Vector3{meld * places.step, 0, 0}, places.width - 1,
                             places.height / 4));
    }
    auto& discards = panel.add(group + "_OutCard", places.discards);
    for (int card = 0; card < 2 * discardsPerRow; ++card) {
        // The division is of whole numbers and cuts toward zero: cards 0 to 11 give row 0, cards
        // 12 to 23 give row -1, which is 70 lower. Card 13 thus lies at x 30, y -70.
        addHMCPCard(discards, "Card" + std::to_string(card + 1),
                    {card % discardsPerRow * smallStep, -card / discardsPerRow * (smallHeight + 4), 0},
                    smallWidth, smallHeight);
    }
    addLight(discards);
    addHMCPRow(panel, group + "_XiPai", places.xiCards, 5, smallStep, smallWidth, smallHeight);
}

void buildSeat(SceneObject& panel, const SeatGroup& group) {
    // The sign that points from the seat to the middle of the table: a seat on the left puts its
    // card number at x 65, one on the right at -65.
    const double inward = group.place.x < 0 ? 1 : -1;
    // The seat comes from UITable::buildScene, which must have run before.
    auto& seat = *panel.find(group.name);
    // Nobody chooses a seat.
    seat.find("Icon/Text")->destroy();
    seat.find("Icon")->get<Sprite>()->spriteName.clear();
    addLabel(hidden(addSprite(seat, "MaiZhuang", {-33, -3, 0}, "toast", 24, 24)), "Text", {}, "买", 16);
    auto& held = hidden(addSprite(seat, "CardNum", {inward * 65, 22, 0}, "img_card_back", 28, 44));
    addLabel(held, "Text", {}, "", 17);
    for (const auto* beside : {"StandBy", "game_voice", "face"}) {
        seat.find(beside)->localPosition.x += inward * 30;
    }
    // Only seats in the upper half get this label, so code that looks it up must allow for a seat
    // without one.
    if (group.place.y > 0) {
        hidden(addLabel(seat, "ChuPaiZhong", {0, -70, 0}, "出牌中", 20));
        seat.find("chat")->localPosition = {inward * 295, 114, 0};  // beside the melds
    }
}

void addEffect(SceneObject& panel, const std::string& path, Vector3 place, const std::string& word) {
    addLabel(panel, path, place, word, 80).addComponent<Animation>(1.2);
}

void buildChooser(SceneObject& panel) {
    constexpr int options = 9;
    auto& chooser = hidden(panel.add("GangChosePanel", {0, -88, 0}));
    // The options are named 1 to 9, and all start at the chooser's origin, as does the cancel
    // button.
    for (int option = 1; option <= options; ++option) {
        auto& button = addSprite(chooser, std::to_string(option), {}, "button", 100, 70);
        button.addComponent<Button>(100, 70);
        addHMCPRow(button, "Cards", {-57.5, 0, 0}, 4, 23, 22, 58);
    }
    addButton(chooser, "Cancel", {}, "取消", 100);
}

void buildBoard(SceneObject& panel) {
    auto& board = panel.add("JiFenBan", {0, 370, 0});
    addLabel(board, "Text1", {-215, 12, 0}, "买庄", 18);
    addLabel(board, "DiFen", {-215, -12, 0}, "", 22);
    addLabel(board, "Text2", {-125, 12, 0}, "余牌", 18);
    addLabel(board, "LeftCard", {-125, -12, 0}, "0", 22);
    addLabel(board, "Text3", {-50, 0, 0}, "将牌", 18);
    addHMCPRow(board, "Jiang", {-40, 0, 0}, 2, smallStep, smallWidth, 54);
}

}  // namespace

void UIHMCP::buildScene(SceneObject& panel, const MahjongProfile& profile) {
    constexpr double buttonHeight = -84;
    for (std::size_t seat = 0; seat < profile.seats.size(); ++seat) {
        // Seat 0 is the own one, whose cards alone get a button. A profile with more seats than
        // hmcpSeatPlaces has entries would throw here.
        buildCards(panel, profile.seats[seat].name, hmcpSeatPlaces.at(seat), seat == 0);
    }
    UITable::buildScene(panel, profile);
    for (const auto* unused : {"Mask", "LevelRoom"}) {
        panel.find(unused)->destroy();
    }
    hidden(*panel.find("TopRight"));  // for a replay, which has no quit menu
    for (const auto& group : profile.seats) {
        buildSeat(panel, group);
        addHMCPCard(panel, group.name + "_Center", {}, 46, 130);
    }
    buildBoard(panel);

    ActionButtons::buildScene(panel, profile);
    hidden(addButton(panel, "ChuPai", {300, -10, 0}, "出牌", 130));
    hidden(addButton(panel, "BuMaiZhuang", {-90, buttonHeight, 0}, "不买", 150));
    hidden(addButton(panel, "MaiZhuang", {90, buttonHeight, 0}, "买庄", 150));
    hidden(addLabel(panel, "YourTurn", {0, -140, 0}, "请出牌", 26));
    buildChooser(panel);

    struct {
        const char* path;
        const char* word;
    } constexpr effects[]{{"UITeXiao_Peng", "碰"},
                          {"UITeXiao_Gang", "杠"},
                          {"UITeXiao_Hu", "胡"},
                          {"UITeXiao_GuoAnim", "过"},
                          {"UITeXiao_BuXi", "补喜"}};
    for (const auto& [path, word] : effects) {
        for (std::size_t seat = 0; seat < profile.seats.size(); ++seat) {
            // The brackets make a std::string first, since two character pointers can't be added.
            // Seat 0 gives "UITeXiao_Peng/1", for slots count from 1.
            addEffect(panel, path + ("/" + std::to_string(seat + 1)), hmcpSeatPlaces.at(seat).effect, word);
        }
    }
    // This effect belongs to the whole table and so has no slot number in its path.
    addEffect(panel, "UITeXiao_DuiJuJieShuAnim", {0, 60, 0}, "流局");
    addButton(panel, "TopLeft/QuitGame", {565, 365, 0}, "退出", 90, 48);
    buildQuitMenu(panel, {662, 365, 0});
}

}  // namespace tables::HMCP
