/*
 * Opens single screens of the game with made-up data and checks their texts, buttons and requests.
 * open() sets the room's kind, round() builds a result whose scores add up to zero, and settle()
 * puts it on the settlement screen. Most tests walk a table of cases on one client, so each case
 * must leave the screens ready for the next. Bids, the final summary, the seats' places and the
 * panel for creating a room are driven directly, and the recorded output shows what was asked of
 * the session or server.
 */
#include "Common/GameKindDefine.h"
#include "Games/DDZ/UIJQDDZ.h"
#include "Games/DDZ/UIJQDDZOver.h"
#include "Games/DDZ/UIJQDDZSettlement.h"
#include "Samples.h"
#include "Shell/Table/TileWidgets.h"

namespace tables::DDZ {

namespace {

class DDZScreens : public testing::Test, protected Client {
  protected:
    void open(int serverType, int difen = 1500) {
        data.serverType = serverType;
        data.roomData = RoomData{.password = 820};
        data.goldenServerInfo = {"斗地主贫农场", difen};
        openTable(serverType == SERVER_TYPE_GOLDEN ? QZ_DZZ_GOLD_GAME8_KIND_ID : QZ_DZZ_KIND_ID, 3);
    }
    // A round that the own seat's side has lost or won.
    DDZGameEndData round(int lord, bool lordWon, int multiple) {
        DDZGameEndData end;
        end.lTotalMulti = multiple;
        end.wLordChairID = lord;
        for (int chair = 0; chair < 3; ++chair) {
            // The lord wins exactly when lordWon is set and the other two when it isn't. With lord
            // 1 and lordWon false, chair 1 gets -120000 and chairs 0 and 2 get 60000 each.
            end.seats[chair].won = (chair == lord) == lordWon;
            end.seats[chair].lGameScore = (chair == lord ? 2 : 1) * (end.seats[chair].won ? 60000 : -60000);
        }
        return end;
    }
    // The replay of a round from a room of this type.
    void openRecord(int serverType) {
        const SampleRecords rounds("ddz-rounds.txt");
        const auto playRecord = rounds.records->playRecord();
        playRecord->header.baseInfo.wServerType = serverType;
        openReplay(QZ_DZZ_KIND_ID, rounds.records, playRecord);
    }
    void settle(const DDZGameEndData& end) {
        // The list of users is brought up to date first, because Init() is given it for the rows.
        TableLogic::getInstance()->GetRoomUsers();
        auto& settlement = *UIJQDDZSettlement::getInstance();
        // Some tests settle several times without opening the room anew, so the screen left from
        // the last case is closed before it is filled.
        settlement.Close();
        settlement.Init(end, *TableLogic::getInstance()->users);
        settlement.Open();
    }

    // Names the visible widgets in the order asked for, each followed by a space. Comparing the
    // whole text thus also proves that the others are hidden.
    std::string shownOf(const std::string& screen, const Lines& widgets) {
        std::string all;
        for (const auto& widget : widgets) {
            all += shown(screen + widget) ? widget + " " : "";
        }
        return all;
    }
};

TEST_F(DDZScreens, theSettlementListsThePlayersFromTheOwnSeat) {
    open(SERVER_TYPE_GOLDEN, 200000);
    auto end = round(2, true, 24);
    end.fengDing = true;
    settle(end);
    // The own player sits on chair 1, so the rows go 11, 12, 10. The lord on chair 2 has twice the
    // multiple, 48 for 24, and twice the score, 120000, shown as 12.0万.
    const Lines expected[]{
        {"11", "20万", "24", "-60000"}, {"12", "20万", "48", "12.0万"}, {"10", "20万", "24", "-60000"}};
    for (int row = 1; row <= 3; ++row) {
        const auto path = "UI_Settlement/Frame_0" + std::to_string(row);
        Lines texts;
        for (const auto* column : {"/Text1", "/Text2", "/Text3", "/Text4"}) {
            texts.push_back(text(path + column));
        }
        EXPECT_EQ(texts, expected[row - 1]);
        EXPECT_EQ(shown(path + "/DiZhu"), row == 2);
        EXPECT_TRUE(shown(path + "/FengDing"));
    }
}

TEST_F(DDZScreens, theSettlementIsNamedAfterTheOwnResult) {
    open(SERVER_TYPE_ROOM);
    struct {
        bool lordWon, chunTianWin;
        // A win with chunTianWin shows its own title in place of the plain one, while a loss stays
        // a loss even with the flag set.
        std::string title;
    } const cases[]{{true, false, "win "}, {true, true, "ChunTian "}, {false, true, "lose "}};
    for (const auto& [lordWon, chunTianWin, title] : cases) {
        auto end = round(1, lordWon, 1);
        end.chunTianWin = chunTianWin;
        settle(end);
        EXPECT_EQ(shownOf("UI_Settlement/", {"win", "lose", "ChunTian"}), title);
    }
}

TEST_F(DDZScreens, theSettlementOffersTheWaysOnThatTheRoomHas) {
    const std::string goesOn = "Anim2/Next Anim2/Change LevelRoom ";
    const Lines leaves{"session backToMainMenu"};
    struct {
        int serverType;
        bool isRecord;
        std::string buttons;
        std::string click;
        Lines heard;
    } const cases[]{
        {SERVER_TYPE_ROOM, false, "Anim2/QueDing ", "Anim2/QueDing", {"session sendReadyMsg"}},
        {SERVER_TYPE_GOLDEN, false, goesOn, "LevelRoom", leaves},
        {SERVER_TYPE_GOLDEN, false, goesOn, "Anim2/Change", {"session ChangeTable"}},
        {SERVER_TYPE_RANK, false, goesOn, "LevelRoom", {"session showLeaveRoom", leaves[0]}},
        {SERVER_TYPE_GOLDEN, true, "Anim2/Next LevelRoom ", "Anim2/Next", leaves},
        {SERVER_TYPE_ROOM, true, "Anim2/QueDing ", "Anim2/QueDing", leaves},
    };
    // The bindings are called clicked and expected because click and heard would hide the
    // functions used in the loop.
    for (const auto& [serverType, isRecord, buttons, clicked, expected] : cases) {
        isRecord ? openRecord(serverType) : open(serverType);
        settle(round(1, true, 1));
        EXPECT_EQ(shownOf("UI_Settlement/", {"Anim2/Next", "Anim2/QueDing", "Anim2/Change", "LevelRoom"}),
                  buttons);
        // Drops what opening the room and settling have recorded, so that only the click's effect
        // is compared.
        heard();
        click("UI_Settlement/" + clicked);
        EXPECT_EQ(heard("session"), expected) << clicked;
    }
}

TEST_F(DDZScreens, aHeavyLossInAGoldRoomIsMadeUpFor) {
    struct {
        int serverType, lord, multiple;
        // The own chair is 1 and must have lost with a multiple of at least 512 in a gold room. As
        // lord it counts double, so 256 is enough and 255, making 510, is not. A win gets nothing,
        // however high.
        bool lordWon, offered;
    } const cases[]{{SERVER_TYPE_GOLDEN, 0, 512, true, true},   {SERVER_TYPE_GOLDEN, 0, 511, true, false},
                    {SERVER_TYPE_GOLDEN, 1, 256, false, true},  {SERVER_TYPE_GOLDEN, 1, 255, false, false},
                    {SERVER_TYPE_GOLDEN, 1, 1024, true, false}, {SERVER_TYPE_ROOM, 0, 512, true, false}};
    for (const auto& [serverType, lord, multiple, lordWon, offered] : cases) {
        open(serverType);
        settle(round(lord, lordWon, multiple));
        // The bool is compared with a count, so an offer must be made exactly once and otherwise
        // not at all.
        EXPECT_EQ(count("request game_bankrupt_allowance_list 568"), offered) << multiple;
    }
}

TEST_F(DDZScreens, theSummaryRanksThePlayers) {
    open(SERVER_TYPE_ROOM);
    RoomFinishData room;
    constexpr std::int64_t totals[]{-30, 0, 123456};
    for (int chair = 0; chair < 3; ++chair) {
        room.seats[chair] = {.zOzCount = chair,
                             .lTotalScore = totals[chair],
                             .EveryScore = {},
                             .szNickName = std::string(1, static_cast<char>('a' + chair)),
                             .totalRound = 6};
    }
    auto& summary = *UIOver::getInstance();
    summary.InitEnd(room);
    summary.Open();
    // The highest total comes first. Each text holds the name, the count out of the rounds, the
    // total and the font, which is 0 for a total above zero and 1 for zero or less.
    const std::string expected[]{"c 2/6 123456 0", "b 1/6 0 1", "a 0/6 -30 1"};
    for (int place = 1; place <= 3; ++place) {
        const auto row = "UI_Over/frame/Play" + std::to_string(place);
        EXPECT_EQ(text(row + "/name") + " " + text(row + "/Text2/Text") + "/" + text(row + "/Text1/Text") +
                      " " + text(row + "/Text4") + " " +
                      std::to_string(at(row + "/Text4").get<SwitchFontController>()->font),
                  expected[place - 1]);
    }
    // With chair 1 gone, the summary is filled a second time: the last player moves up to the
    // second row, and the third must be hidden instead of keeping its old text.
    room.seats.erase(1);
    summary.InitEnd(room);
    EXPECT_EQ(text("UI_Over/frame/Play2/name"), "a");
    EXPECT_FALSE(shown("UI_Over/frame/Play3"));
    click("UI_Over/frame/TuiChuFangJian");
    EXPECT_EQ(heard(), Lines{"session backToMainMenu"});
}

TEST_F(DDZScreens, aBidIsAnsweredOnce) {
    struct {
        UIJQDDZ::Bid bid;
        std::string yes, no, message;
        double seconds;
    } const cases[]{{UIJQDDZ::call, "JiaoDiZhu", "buJiao", "sent 2 0", 10},
                    {UIJQDDZ::snatch, "QiangDiZhu", "buQiang", "sent 3 0", 10},
                    {UIJQDDZ::twice, "jiabei", "bujiabei", "sent 10 0", 5}};
    open(SERVER_TYPE_ROOM);
    auto& screen = *UIJQDDZ::getInstance();
    for (const auto& [bid, yes, no, message, seconds] : cases) {
        for (const auto& [button, answer] : {std::pair{yes, "1"}, {no, "0"}}) {
            screen.ShowJiaoDiZhuButton(bid);
            EXPECT_TRUE(shown(yes) && shown(no));
            // Answers one second before the time is up. The further 60 seconds let the old
            // deadline pass, and the single line then shows that it sent no second answer.
            world.advance(seconds - 1);
            click(button);
            EXPECT_FALSE(shown(yes) || shown(no));
            world.advance(60);
            EXPECT_EQ(heard("sent"), Lines{message + answer});
        }
        screen.ShowJiaoDiZhuButton(bid);
        // Left alone, the question is still open 0.1 seconds before its end, and afterwards it
        // counts as refused: the message goes out with 0.
        world.advance(seconds - 0.1);
        EXPECT_EQ(heard("sent"), Lines{});
        world.advance(60);
        EXPECT_EQ(heard("sent"), Lines{message + "0"});
        EXPECT_FALSE(shown(yes) || shown(no));

        // Without a connection the question stays open.
        session.setConnected(false);
        screen.ShowJiaoDiZhuButton(bid);
        click(yes);
        EXPECT_TRUE(shown(yes));
        // The click made while offline is not sent later by itself. The second one is needed, and
        // just one answer arrives.
        session.setConnected(true);
        click(yes);
        EXPECT_EQ(heard("sent"), Lines{message + "1"});
    }
}

TEST_F(DDZScreens, theHeadsGiveWayToTheFigures) {
    open(SERVER_TYPE_ROOM);
    auto& screen = *UIJQDDZ::getInstance();
    EXPECT_TRUE(shown("play2/headIcon"));
    screen.figures->ChangeAnim(0, SpineAnimController::maleLord, "stand");
    // The heads are set again when the seats are refreshed, so the figure has to be there before
    // this call. ResetAll() below brings them back without another refresh.
    TableLogic::getInstance()->refreshSeats();
    EXPECT_FALSE(shown("play2/headIcon") || shown("play3/Icon_frame"));
    screen.ResetAll();
    EXPECT_TRUE(shown("play2/headIcon"));
}

TEST_F(DDZScreens, theTableIsSetByTheKindOfItsRoom) {
    const Lines widgets{"play2", "RoomNum/InviteFriends", "game_trusteeship", "TopLeft/jipaiqi", "taskBtn",
                        "Bet"};
    struct {
        int serverType, difen;
        std::string title, ready, shown;
    } const cases[]{{SERVER_TYPE_ROOM, 1, "房号:820", "开始游戏", "play2 RoomNum/InviteFriends "},
                    {SERVER_TYPE_GOLDEN, 50000, "斗地主贫农场 底分:50000", "准    备",
                     "RoomNum/InviteFriends game_trusteeship TopLeft/jipaiqi taskBtn Bet "},
                    {SERVER_TYPE_GOLDEN, 200000, "斗地主贫农场 底分:20万", "准    备",
                     "RoomNum/InviteFriends game_trusteeship TopLeft/jipaiqi taskBtn Bet "},
                    {SERVER_TYPE_RANK, 1, "", "准    备", ""}};
    // The last binding is widgetsShown because shown would hide the function of that name. A base
    // of 50000 is written out in the title, 200000 is shortened to 20万.
    for (const auto& [serverType, difen, title, ready, widgetsShown] : cases) {
        open(serverType, difen);
        EXPECT_EQ(text("Lbl_Room"), title);
        EXPECT_EQ(text("RoomNum/Start/Text"), ready);
        EXPECT_EQ(shownOf("", widgets), widgetsShown);
    }
}

TEST_F(DDZScreens, anInvitationNamesTheRoomOrTheGame) {
    for (const auto& [serverType, invited] :
         {std::pair{SERVER_TYPE_ROOM, "房间号：820"}, {SERVER_TYPE_GOLDEN, "斗地主"}}) {
        open(serverType);
        click("RoomNum/InviteFriends");
        EXPECT_EQ(text("UIShare/frame/Text"), std::string(invited) + "，快来一起玩吧！");
    }
}

TEST_F(DDZScreens, wideScreensMoveTheOtherSeats) {
    struct {
        // Only the ratio of width to height matters, so 1920x1080 and 2560x1440 agree. At exactly
        // 2, as with 2160x1080, the seats are at 720; above it, as with 1760x850, at 750; the
        // narrower screens here keep 650.
        double width, height, x;
    } constexpr cases[]{{1920, 1080, 650}, {2560, 1440, 650}, {2400, 1080, 750},
                        {1760, 850, 750},  {2160, 1080, 720}, {1600, 1000, 650}};
    for (const auto& [width, height, x] : cases) {
        // The size is set before the table is opened, and opening it places the seats.
        world.pointer.screenWidth = width;
        world.pointer.screenHeight = height;
        open(SERVER_TYPE_ROOM);
        EXPECT_EQ(at("play2").localPosition, (Vector3{x, 264, 0})) << width;
        EXPECT_EQ(at("play1").localPosition, (Vector3{-x, 264, 0})) << width;
    }
}

TEST_F(DDZScreens, aRoomIsOpenedWithItsRoundsAndCap) {
    ScriptSceneManager::getInstance().LoadRoomPanel(QZ_DZZ_KIND_ID);
    const std::string modes = "Create_DDZ/PanelBg1/ModeBg";
    EXPECT_EQ(text(modes + "1/Mode2/Label"), "12局(         6)");
    // Clears the output first, so that the line returned belongs to this click. at(0) throws if
    // the click asked for nothing.
    const auto request = [this] {
        heard();
        click("Create_DDZ/PanelBg1/CreateRoom");
        return heard().at(0);
    };
    // Asked before any choice is touched, so this is what the panel starts with.
    EXPECT_EQ(request(), "request createWXOpenRoom 560 3 3 9 4 6 0");
    struct {
        int rounds, cap;
        // The fourth number carries both choices in one: 18 is 16 plus 2, and 68 is 64 plus 4. For
        // the second mode, 6 and 12 are also the figures on its label.
        std::string expected;
    } const cases[]{{2, 2, "560 6 3 18 4 12 0"}, {3, 4, "560 9 3 68 4 18 0"}};
    for (const auto& [rounds, cap, expected] : cases) {
        at(modes + "1/Mode" + std::to_string(rounds)).get<Toggle>()->click();
        at(modes + "2/Mode" + std::to_string(cap)).get<Toggle>()->click();
        EXPECT_EQ(request(), "request createWXOpenRoom " + expected);
    }
}

}  // namespace

}  // namespace tables::DDZ
