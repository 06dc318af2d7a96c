/*
 * Builds single screens into a scene, feeds them made-up rounds and reads back what a player would
 * see: texts, sprites, toggles and what is switched on. The fixture seats users 10 to 13 on chairs
 * 0 to 3 and makes a minimal game, so no round has to be played. A test usually builds a screen,
 * hands it data through its init call and looks widgets up by their path. Clicks go through the
 * real buttons, and their effects are read from the lines in said or from the game's counter.
 */
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/DODA/UIFXMJOverDetail.h"
#include "Games/Jing/UIFXMJCardEffect.h"
#include "Games/Table/UIFXMJOver.h"
#include "Games/Table/UIFXMJPanel.h"
#include "Games/Table/UIFXMJSettlement.h"
#include "Shell/WebRequest.h"

namespace tables {

using namespace DODA;

namespace {

// Stands in for the table's game. A test chooses through watched whether the round counts as a
// record, and left tells how often a screen asked to go on.
class Game : public BareTable {
  public:
    using BareTable::BareTable;
    int left = 0;
    bool watched = false;

    bool isRecordMode() const override { return watched; }
    void checkRoundData() override { ++left; }
};

// The own user sits on chair 2.
class Screens : public testing::Test, protected Client {
  protected:
    // The two rules carry one bit each, so that a chosen combination can be read back from a room
    // request as a sum. User 12 is the one on chair 2.
    Screens() {
        profile.kind = DODA_GAME_KIND_ID;
        profile.room.root = "Create";
        profile.room.rules = {{"甲", 0x01}, {"乙", 0x02}};
        seatUsers(4);
        data.selfUserID = 12;
    }

    // The scene objects must exist before the screen is made, since it works on them through the
    // panel. UIFXMJOver differs from the others in that it takes the profile for both steps.
    template <class Screen>
    Screen build() {
        if constexpr (std::is_same_v<Screen, UIFXMJOver>) {
            Screen::buildScene(ui, profile);
            return Screen(panel, profile);
        } else {
            Screen::buildScene(ui);
            return Screen(panel);
        }
    }
    // The screens stay closed.
    bool shown(const std::string& path) { return at(path).activeSelf(); }
    // Some labels switch their font and others their colour. The larger of the two numbers is the
    // one that was switched, as long as the other stays at 0.
    int style(const std::string& path) {
        const auto& font = *panel.need<SwitchFontController>(path);
        return std::max(font.font, font.color);
    }

    // The order of these members counts: the panel is made from ui, and the game from the profile.
    SceneObject& ui = world.scene.add("UI");
    ScriptPanel panel{ui};
    TableProfile profile;
    Game& game = static_cast<Game&>(world.set<TableLogic>(std::make_unique<Game>(profile)));
};

// Rows start with the own seat and follow the chairs round the table: chair 2 is in row 1, chair 3
// in row 2, chair 0 in row 3 and chair 1 in row 4.
TEST_F(Screens, SettlementShowsEachSeatInItsRow) {
    auto screen = build<UIFXMJSettlement>();
    SettlementData round;
    round.wbankerUser = 3;
    // Indexed by chair. Large amounts are shown in units of 万, ten thousand, so 25000 becomes
    // +2.5万 and -15000 becomes -1.5万, while 12 is written out. A zero has no sign and shares its
    // style with the losses.
    constexpr std::int64_t scores[] = {25000, 0, 12, -15000};
    for (int chair = 0; chair < 4; ++chair) {
        round.seats[chair] = {*data.getUserByChair(chair), scores[chair]};
    }
    screen.Init(round);

    const std::string rows = "UI_Settlement/frame_03/";
    struct {
        std::string row, name, score;
        int style;
        bool banker;
    } const expected[]{{"1", "12", "+12", 0, false},
                       {"2", "13", "-1.5万", 1, true},
                       {"3", "10", "+2.5万", 0, false},
                       {"4", "11", "0", 1, false}};
    for (const auto& [row, name, score, scoreStyle, banker] : expected) {
        EXPECT_EQ(text(rows + row + "/name"), name);
        EXPECT_EQ(text(rows + row + "/totalScore"), score);
        EXPECT_EQ(style(rows + row + "/totalScore"), scoreStyle);
        EXPECT_EQ(shown(rows + row + "/zhuangjia"), banker);
    }

    // Chair 3 is gone, and with it the row that it had, not the fourth.
    round.seats.erase(3);
    // The same screen is filled a second time, so anything that the first round left in a row
    // would show up here.
    screen.Init(round);
    EXPECT_FALSE(shown(rows + "2"));
    EXPECT_TRUE(shown(rows + "4"));
}

TEST_F(Screens, SettlementListsTheOwnScore) {
    auto screen = build<UIFXMJSettlement>();
    SettlementData round;
    round.selfScoreInfos = {{"直杠", "", 12, "三家"}, {"比上精", "", 0, ""}, {"被暗杠", "", -0.5, "上家"}};
    screen.Init(round);
    // The space at the end belongs to the names of the lines, which are " (1)", " (2)" and so on.
    const std::string grid = "UI_Settlement/frame_03/1/play_Panel/Grid/ ";
    EXPECT_EQ(text(grid + "(1)"), "直杠");
    EXPECT_EQ(text(grid + "(1)/Text2"), "+12分");
    EXPECT_EQ(text(grid + "(1)/Text3"), "三家");
    EXPECT_EQ(text(grid + "(2)/Text2"), "0分");
    EXPECT_EQ(style(grid + "(2)/Text2"), 1);
    EXPECT_EQ(text(grid + "(3)/Text2"), "-0.5分");
    EXPECT_FALSE(shown(grid + "(4)"));

    // What doesn't fit is left out.
    round.selfScoreInfos.resize(40, {"暗杠", "", 1, ""});
    // The three entries stay in front and 37 equal ones follow. The fourth line, hidden before, is
    // now filled, and the surplus must not make Init fail.
    screen.Init(round);
    EXPECT_TRUE(shown(grid + "(4)"));
}

TEST_F(Screens, SettlementOffersTheWaysOnThatTheRoomHas) {
    auto screen = build<UIFXMJSettlement>();
    // A private room offers neither button and keeps Next in the middle, at x = 0. A live golden
    // table has both, and Next moves to 284 to make room. In a record there is nothing to change
    // to, so Next is back in the middle although the table can still be left.
    struct {
        int serverType;
        bool isRecord, leaves, changes;
        double next;
    } const cases[]{{SERVER_TYPE_ROOM, false, false, false, 0},
                    {SERVER_TYPE_GOLDEN, false, true, true, 284},
                    {SERVER_TYPE_GOLDEN, true, true, false, 0}};
    for (const auto& [serverType, isRecord, leaves, changes, next] : cases) {
        data.serverType = serverType;
        game.watched = isRecord;
        // Server type and record mode are set first, because the buttons are expected to be right
        // as soon as Init returns.
        screen.Init({});
        EXPECT_EQ(shown("UI_Settlement/LevelRoom"), leaves);
        EXPECT_EQ(shown("UI_Settlement/frame_03/Change"), changes);
        EXPECT_EQ(panel.need("UI_Settlement/frame_03/Next")->localPosition, (Vector3{next, -271.4, 0}));
    }
    // Without this, the check below that the click closes the screen would prove nothing. The
    // count of 1 also shows that none of the three Init calls went on by itself.
    screen.Open();
    click("UI_Settlement/frame_03/Next");
    EXPECT_EQ(game.left, 1);
    EXPECT_FALSE(screen.IsOpen());
}

// Makes the end of a room with four rounds, in which chair 1 is the owner. It needs a total for
// each of the four chairs. The scores of the single rounds start as sixteen zeros, and a test sets
// those that it wants to see.
RoomFinishData finished(const std::vector<std::int64_t>& totals) {
    RoomFinishData room;
    room.uJuNum = 4;
    for (int chair = 0; chair < 4; ++chair) {
        auto& seat = room.seats[chair];
        seat.dwUserID = 10 + static_cast<std::uint32_t>(chair);
        seat.lTotalScore = totals[static_cast<std::size_t>(chair)];
        seat.EveryScore = Slots<std::int64_t>(16);
        seat.isRoomOwner = chair == 1;
    }
    return room;
}

TEST_F(Screens, SummaryNamesOneBigWinnerAndTheOwner) {
    auto screen = build<UIFXMJOver>();
    // The loop writes through roomData, which has to hold a value by then.
    data.roomData.emplace();
    // Here the slots follow the chairs, so chair 0 is slot "1". Of two equal best totals the first
    // wins, a best total of 0 wins nothing, and a rank table marks no winner even at 30. The
    // owner's mark on slot 2 disappears once bit 0x01 is set in dwRoomSet, as 0x05 has it.
    struct {
        std::vector<std::int64_t> totals;
        int serverType;
        std::uint32_t dwRoomSet;
        std::string winners, owners;
    } const cases[]{{{30, 30, -20, -40}, SERVER_TYPE_ROOM, 0x04, "1", "2"},
                    {{-5, 0, 12, -7}, SERVER_TYPE_ROOM, 0x05, "3", ""},
                    {{0, 0, 0, 0}, SERVER_TYPE_ROOM, 0x04, "", "2"},
                    {{30, -10, -10, -10}, SERVER_TYPE_RANK, 0x04, "", "2"}};
    for (const auto& [totals, serverType, dwRoomSet, winners, owners] : cases) {
        data.serverType = serverType;
        data.roomData->dwRoomSet = dwRoomSet;
        screen.InitEnd(finished(totals));
        std::string marked, owning;
        // The marked slots are joined into one text, so a single comparison catches a missing mark
        // as well as one too many: two winners would read "12".
        for (const std::string slot : {"1", "2", "3", "4"}) {
            marked += shown("UI_Over/frame_03/" + slot + "/BigWinPanel/BigWin") ? slot : "";
            owning += shown("UI_Over/frame_03/" + slot + "/Housekeeper") ? slot : "";
        }
        EXPECT_EQ(marked, winners);
        EXPECT_EQ(owning, owners);
    }
    // The connection is closed once, although four summaries were shown in turn.
    EXPECT_EQ(said, std::vector<std::string>{"session doCloseConnect"});
    screen.Open();
    click("UI_Over/frame_03/Quit");
    EXPECT_EQ(said.back(), "session backToScene MainRank");
}

TEST_F(Screens, SummaryShowsTheRoundsPlayed) {
    auto screen = build<UIFXMJOver>();
    auto room = finished({-35, 20, 15, 0});
    // Index 4 is read back as Left4, so the round's number is the index itself. Left5 stays hidden
    // although the list has sixteen places, because only four rounds were played.
    room.seats[1].EveryScore[4] = 12345;
    room.seats.erase(3);
    screen.InitEnd(room);
    const std::string slots = "UI_Over/frame_03/";
    EXPECT_EQ(text(slots + "1/totalScore"), "-35");
    EXPECT_EQ(text(slots + "2/Panel/Grid/Left4/Text"), "+12345");
    EXPECT_EQ(text(slots + "2/Panel/Grid/Left1/Text"), "0");
    EXPECT_TRUE(shown(slots + "2/Panel/Grid/Left4"));
    EXPECT_FALSE(shown(slots + "2/Panel/Grid/Left5"));
    EXPECT_TRUE(shown(slots + "3/MyHome"));
    EXPECT_FALSE(shown(slots + "4"));
}

// The first Show would end at 3 seconds and the second, made at 1, ends at 4. At 3.9 the overlay
// must still stand, so closing it has to cancel the first countdown as well.
TEST_F(Screens, JingComparisonStandsForThreeSeconds) {
    auto overlay = build<UIFXMJCardEffect>();
    overlay.Show();
    world.advance(1);
    overlay.Close();
    overlay.Show();
    world.advance(2.9);
    EXPECT_TRUE(overlay.IsOpen());
    world.advance(0.1);
    EXPECT_FALSE(overlay.IsOpen());
}

TEST_F(Screens, JingComparisonShowsWhatEachSeatHolds) {
    auto overlay = build<UIFXMJCardEffect>();
    // Seat 2 is the own one and lies at the bottom, seat 3 is on the left. Seat 3 holds no tile
    // and gets the WuJing sign, and seat 1 has no entry at all, so the right side stays hidden.
    // Seat 0 has nine tiles, more than the eight places read below; nothing is expected of it but
    // that Init copes.
    JingEffect effect;
    effect.jing1 = 5;
    effect.jing2 = 6;
    effect.seats[2] = {{5, 5, 5, 6}, true, false, 6};
    effect.seats[3] = {{}, false, false, 0};
    effect.seats[0] = {std::vector<int>(9, 5), false, false, -1};
    overlay.Init(effect);

    const std::string root = "UI_CardEffect/";
    std::string tiles;
    for (int tile = 1; tile <= 8; ++tile) {
        const std::string path = root + "Down/frame/MJ/" + std::to_string(tile) + "/card";
        // Hidden places add nothing, so the expected text with four names also proves that places
        // 5 to 8 are off.
        tiles += shown(path) ? panel.need<MahjongCardSprite>(path)->tileName + " " : "";
    }
    EXPECT_EQ(tiles, "W5 W5 W5 W6 ");
    EXPECT_EQ(text(root + "Down/frame/Text"), "+6");
    EXPECT_EQ(panel.need<Sprite>(root + "Down/frame")->spriteName, "img_game_settlement_frame_02");
    EXPECT_TRUE(shown(root + "Down/ChongGuan_BG"));
    EXPECT_FALSE(shown(root + "Down/BaWang_BG"));
    EXPECT_TRUE(shown(root + "Left/frame/WuJing"));
    EXPECT_EQ(text(root + "Left/frame/Text"), "0");
    EXPECT_EQ(panel.need<Sprite>(root + "Left/frame")->spriteName, "img_game_settlement_frame_01");
    EXPECT_FALSE(shown(root + "Right"));
}

TEST_F(Screens, ARoomIsOpenedAsChosen) {
    UIFXMJPanel::buildScene(world.scene, profile);
    UIFXMJPanel page(panel, profile);
    page.Open();
    const std::string modes = "Create/PanelBg1/ModeBg";
    EXPECT_EQ(text(modes + "1/Mode3/Label"), "16局(        16)");

    // The fourth number of a request is the sum of the chosen rules' bits: 0x02 alone gives 2, and
    // with 0x01 it gives 3. With no round toggle on, the request still is for the smallest room,
    // but its sixth number is 1 instead of 4.
    struct {
        std::vector<std::string> on;
        std::string request;
    } const cases[]{{{}, "740 4 4 0 4 1 0"},
                    {{"1/Mode1"}, "740 4 4 0 4 4 0"},
                    {{"1/Mode2", "2/Mode2"}, "740 8 4 2 4 8 0"},
                    {{"1/Mode3", "2/Mode1", "2/Mode2"}, "740 16 4 3 4 16 0"}};
    for (const auto& [on, request] : cases) {
        // All five toggles are set in each case, on or off, as the page keeps its state from the
        // case before.
        for (const auto* mode : {"1/Mode1", "1/Mode2", "1/Mode3", "2/Mode1", "2/Mode2"}) {
            panel.need<Toggle>(modes + mode)->value = std::ranges::count(on, mode) > 0;
        }
        said.clear();
        click("Create/PanelBg1/CreateRoom");
        EXPECT_EQ(said.at(0), "request createWXOpenRoom " + request);
    }
}

TEST_F(Screens, FreeRoomsSaySo) {
    // The kind is made free before the page is built, since the label is read without opening the
    // page.
    UIMainMenuQZ::getInstance().freeKinds = {DODA_GAME_KIND_ID};
    UIFXMJPanel::buildScene(world.scene, profile);
    const UIFXMJPanel page(panel, profile);
    EXPECT_EQ(text("Create/PanelBg1/ModeBg1/Mode1/Label"), "4局(        免)");
}

TEST_F(Screens, TheLobbysPricesCountWhereTheGameLeavesThemToIt) {
    struct {
        int kind;
        std::string root, label, cost;
    } const cases[]{{HEBMJ_GAME_KIND_ID, "Create_HEBMJ", "8局(         5)", "5"},
                    {ERQSMJ_GAME_KIND_ID, "Create_ERQSMJ", "16局(         5)", "5"},
                    {DODA_GAME_KIND_ID, "Create_DODA", "8局(        8)", "8"}};
    for (const auto& [kind, root, label, cost] : cases) {
        // The second mode takes the second price. The first two kinds show and send the lobby's 5,
        // while the last keeps its own 8 in spite of the entry.
        UIMainMenuQZ::getInstance().cardCost[kind] = {3, 5};
        ASSERT_TRUE(ScriptSceneManager::getInstance().LoadRoomPanel(kind));
        EXPECT_EQ(text(root + "/PanelBg1/ModeBg1/Mode2/Label"), label);
        at(root + "/PanelBg1/ModeBg1/Mode2").get<Toggle>()->click();
        said.clear();
        click(root + "/PanelBg1/CreateRoom");
        // The number behind the kind is the cost. What follows it is left open here, as it isn't
        // what this test is about.
        EXPECT_TRUE(said.at(0).starts_with("request createWXOpenRoom " + std::to_string(kind) + " " + cost));
    }
}

TEST_F(Screens, DetailedSummaryShowsTheLastWinnersHandOnly) {
    auto screen = build<UIFXMJOverDetail>();
    data.roomData.emplace();
    RoundDetail round;
    // The two magic tiles are 1 and 2, one in the hand and one as the winning tile, so two marks
    // are in use and the third stays hidden.
    round.UpMagicCard = {1, 2};
    auto& seat = round.seats[0];
    // The game score includes the other two, and the first column shows what is left without them:
    // 10 - 4 - (-3) = 9.
    seat.lGameScore = 10;
    seat.UpScore = 4;
    seat.lGangScore = -3;
    seat.fanXing = "碰碰胡";
    // The hand is laid out to the right: four tiles fill places 14 to 17, which leaves 13 empty,
    // and the winning tile goes to 18.
    seat.handCards = {1, 7, 7, 7};
    seat.chiHuPlayedCard = 2;
    seat.cbHuRight1 = 0x11;
    screen.Init(round);

    const std::string frame = "UIFXMJOverDetail/frame_03/";
    EXPECT_EQ(text(frame + "1/Left1/Text"), "+9");
    EXPECT_EQ(panel.need(frame + "MaJiang/13")->childCount(), 0);
    EXPECT_TRUE(panel.getItem(frame + "MaJiang/14/W1"));
    EXPECT_TRUE(panel.getItem(frame + "MaJiang/18/W2"));
    EXPECT_EQ(panel.need(frame + "MaJiang/JingBiao2")->localPosition.x,
              panel.need(frame + "MaJiang/18")->localPosition.x);
    EXPECT_FALSE(shown(frame + "MaJiang/JingBiao3"));
    EXPECT_EQ(panel.need<Sprite>(frame + "ZiMo")->spriteName, "img_settlement_word_gskh");

    // A seat counts as the winner by having a fanXing. Without one the hand is hidden, even though
    // its tiles are still in the data.
    seat.fanXing.reset();
    screen.Init(round);
    EXPECT_FALSE(shown(frame + "MaJiang"));
    EXPECT_FALSE(shown(frame + "ZiMo"));
    EXPECT_EQ(text(frame + "FanXing/Text"), "");
}

// The choice must be off the screen before the picture is taken, or it would be in it. That is why
// nothing is said right after the click and the sharing follows a moment later.
TEST_F(Screens, APictureIsSharedOnceTheChoiceIsGone) {
    auto screen = build<UIFXMJOverDetail>();
    screen.Open();
    click("UIFXMJOverDetail/frame_03/Share_Button");
    click("UIFXMJOverDetail/Share/frame/moment");
    EXPECT_FALSE(shown("UIFXMJOverDetail/Share"));
    EXPECT_TRUE(said.empty());
    world.advance(0.2);
    EXPECT_EQ(said, std::vector<std::string>{"share moments"});
}

}  // namespace

}  // namespace tables
