/*
 * Drives a four-seat mahjong table with the gold-room parts as a player's client would, and checks
 * what he sees and what is asked of the session. Numbered server messages go in through receive,
 * taps through click, and time through world.advance or heardAfter; results are read with shown,
 * text and heard. Settings in gold are made before open, which builds scene and table from them.
 * Reading heard also empties it, so a reading covers just the time since the one before. The own
 * user is 11; sit and standUp change his record before they report it.
 */
#include "Games/GoldRoom/goldRoomParts.h"
#include "App/Face/Finger.h"
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/GoldRoom/Tickets.h"
#include "Shell/Table/MahjongCentralController.h"

namespace tables {

namespace {

// A mahjong game's table of four, with a compass and all that the game takes for its gold rooms.
class GoldRoomParts : public testing::Test, protected Client {
  protected:
    GoldRoomParts() {
        data.serverType = SERVER_TYPE_GOLDEN;
        data.roomData.emplace();
        data.goldenServerInfo = {"贫农场", 200000};
        seatUsers(4);
    }

    // May be called again within a test: the old scene is emptied first, so that shown and find
    // can't meet objects of the table before. The parts are handed over once the table stands in
    // the world, and the last heard drops all that the building caused.
    void open(int serverType = SERVER_TYPE_GOLDEN) {
        data.serverType = serverType;
        World::current().scene.destroyChildren();
        compass = world.scene.add("MJTai/ZhuangJia").addComponent<MahjongCentralController>().object().ref();
        auto& ui = world.scene.add("UI");
        UITable::buildScene(ui, profile);
        buildGoldRoomScene(ui, profile, gold);
        panel.emplace(ui);
        auto& table = world.set<TableLogic>(std::make_unique<BareTable>(profile));
        world.set(std::make_unique<UITable>(*panel, profile));
        table.parts = goldRoomParts(profile, gold, false);
        session.currentGame = &table;
        heard();
    }
    void status(int cbUserStatus) {
        data.getUserByID(11)->cbUserStatus = cbUserStatus;
        game().onUserStatusCallback(11, 0, 1, cbUserStatus);
    }
    // A running round comes back after a lost connection.
    void restore() {
        data.gameStatus = GS_ROUND;
        // The scene message is empty, so whatever shows afterwards can't have come from it.
        ZOzReader scene;
        game().onFrameGameSceneCallback(scene);
    }
    // It has ended while the connection was lost.
    void missEnd() {
        data.gameStatus = GS_FREE;
        ZOzReader scene;
        game().onFrameGameSceneCallback(scene);
    }
    void standUp() {
        auto& self = *data.getUserByID(11);
        self.lastwChairID = std::exchange(self.wChairID, INVALID_CHAIR);
        self.cbUserStatus = US_FREE;
        game().onUserStatusCallback(11, 0, INVALID_CHAIR, US_FREE);
    }
    void sit(int wTableID, int wChairID) {
        auto& self = *data.getUserByID(11);
        self.wTableID = wTableID;
        self.wChairID = wChairID;
        self.cbUserStatus = US_SIT;
        game().onUserStatusCallback(11, wTableID, wChairID, US_SIT);
    }
    int counted() const { return compass->get<MahjongCentralController>()->remaining(); }

    const TableProfile profile;
    GoldRoomProfile gold;
    std::optional<ScriptPanel> panel;
    Ref<SceneObject> compass;
};

// Views are counted from the own chair 1: chair 1 is view 1, chair 2 view 4, chair 3 view 3 and
// chair 0 view 2. So message 122 marks views 1 and 4, while 65535 and 7 are no chairs of this
// table and must mark nothing.
TEST_F(GoldRoomParts, whoHasGivenUpLeavesHisHand) {
    open();
    receive(107, "T:1 W:2");
    EXPECT_FALSE(shown("TrusteePanel"));
    receive(122, "B:9 W:1,2,65535,7");
    receive(107, "T:1 W:1");
    // Turning auto-play off again doesn't take the panel from someone who has given up.
    receive(107, "T:0 W:1");
    EXPECT_TRUE(shown("TrusteePanel") && shown("1/RenShu_JB") && shown("4/RenShu_JB"));
    EXPECT_FALSE(shown("3/RenShu_JB"));

    // The round comes back after a lost connection, and doesn't tell it.
    for (int connection = 0; connection < 2; ++connection) {
        restore();
        EXPECT_TRUE(shown("TrusteePanel") && shown("1/RenShu_JB") && shown("4/RenShu_JB"));
    }

    // Nothing lies over the settlement.
    game().tellParts(&TablePart::onRoundEnd, std::vector<std::int64_t>(4));
    EXPECT_TRUE(shown("1/RenShu_JB") && !shown("TrusteePanel"));
    game().ResetAll();
    EXPECT_FALSE(shown("1/RenShu_JB") || shown("4/RenShu_JB"));

    receive(107, "T:1 W:1");
    standUp();
    EXPECT_FALSE(shown("TrusteePanel"));
}

// Whether the player has asked for the other one, or the server has stood him up while the connection was
// lost.
TEST_F(GoldRoomParts, whatBelongsToATableEndsWithIt) {
    data.roomData->RoomType = 1;
    data.getUserByID(11)->Diamond = 60;
    gold.shownTickets = 1;
    for (const bool asked : {true, false}) {
        SCOPED_TRACE(asked);
        open();
        sit(1, 1);
        restore();
        receive(122, "B:2 W:1,2");
        receive(123, "B:1 W:1");
        receive(126, "B:2 W:2 L:0 B:1");
        receive(130, "W:2");
        click("4/Icon");
        EXPECT_TRUE(shown("TrusteePanel") && shown("4/RenShu_JB") && shown("4/Crown") && shown("PropMenu"));
        EXPECT_TRUE(world.scene.find("UITip"));

        data.gameStatus = GS_FREE;
        if (asked) {
            game().ChangeTable();
        } else {
            // The loss of the chair comes as a mere arrival: there is no status callback and
            // lastwChairID isn't set, so it has to be seen in the record itself.
            auto& self = *data.getUserByID(11);
            self.wChairID = INVALID_CHAIR;
            self.cbUserStatus = US_FREE;
            game().onUserComeCallback(self);
            EXPECT_FALSE(shown("TrusteePanel"));
        }
        // User 12 comes to the new table too, after the own player. Neither his crown nor his
        // ticket may follow him there.
        const auto winner = data.users.extract(12);
        sit(2, 1);
        data.addUser(winner.mapped());
        EXPECT_FALSE(shown("TrusteePanel") || shown("1/RenShu_JB") || shown("4/RenShu_JB"));
        EXPECT_FALSE(shown("4/Crown") || shown("PropMenu") || world.scene.find("UITip"));
        EXPECT_FALSE(game().part<Tickets>()->ShowTicketAnim(2, 1));
    }
}

TEST_F(GoldRoomParts, whatIsAskedForIsntAskedForAgain) {
    // Otherwise the client would ask to get ready by itself on sitting down, and the lists below
    // would hold more than the taps caused.
    gold.makesReady = false;
    open();
    data.users.erase(13);
    sit(1, 1);
    const auto comes = [this] {
        game().onUserComeCallback(*data.getUserByID(12));
        return shown("RoomNum/Start");
    };
    const std::string change = "RoomNum/Change";
    const Lines ready{"session sendRequestReadyRoom"};
    const Lines moved{"session ChangeTable"};

    // Without an answer he can ask again.
    for (int silence = 0; silence < 2; ++silence) {
        EXPECT_TRUE(comes());
        click("RoomNum/Start");
        EXPECT_FALSE(comes());
        // A request counts as pending for ten seconds: after 9.9 the button is still hidden, after
        // 0.1 more the next pass finds it again.
        EXPECT_EQ(heardAfter(9.9), ready);
        EXPECT_FALSE(comes());
        EXPECT_EQ(heardAfter(0.1), Lines{});
    }

    // The old table offers nothing while another one is on its way.
    standUp();
    click("3/Icon");
    click("3/Icon");
    click(change);
    EXPECT_EQ(text(change + "/Text"), "请稍候…");
    EXPECT_EQ(heardAfter(10), Lines{"session sendRequestSitRoom 3"});
    for (int silence = 0; silence < 2; ++silence) {
        EXPECT_EQ(text(change + "/Text"), "换桌");
        click(change);
        click(change);
        click("3/Icon");
        EXPECT_EQ(text(change + "/Text"), "请稍候…");
        EXPECT_EQ(heardAfter(10), moved);
    }
    click(change);
    sit(2, 3);
    EXPECT_TRUE(comes() && !shown(change));
    EXPECT_EQ(heard(), moved);

    // No answer outlives the connection.
    for (int connection = 0; connection < 2; ++connection) {
        click("RoomNum/Start");
        EXPECT_FALSE(comes());
        session.setConnected(false);
        session.setConnected(true);
        EXPECT_TRUE(comes());
        EXPECT_EQ(heard(), ready);
    }

    // Who sits and has asked for another table doesn't get ready instead.
    game().ChangeTable();
    // ChangeTable was called before the loop, so the first reading holds its request and the
    // second must be empty: neither the tap nor the new connection sends it again.
    for (const bool connected : {false, true}) {
        session.setConnected(connected);
        click(change);
        EXPECT_EQ(heard(), connected ? Lines{} : moved);
    }
}

TEST_F(GoldRoomParts, atAnotherTableTheOldChairIsForgotten) {
    open();
    sit(1, 1);
    restore();
    game().ResetAll();
    game().ChangeTable();
    // User 12 now has the chair that the player had at the old table. Since the player then sits
    // on chair 2, view 1 must mean chair 2: an empty text and a request for 2. Counted from the
    // old chair, view 1 would show user 12.
    data.getUserByID(12)->wChairID = 1;
    sit(2, 2);
    standUp();
    EXPECT_EQ(text("1/Text"), "");
    heard();
    click("1/Icon");
    EXPECT_EQ(heard(), Lines{"session sendRequestSitRoom 2"});
}

TEST_F(GoldRoomParts, whoStandsWhenAMissedRoundIsClearedAwayIsOfferedATable) {
    open();
    restore();
    standUp();
    EXPECT_FALSE(shown("RoomNum/Change"));
    missEnd();
    EXPECT_TRUE(shown("RoomNum/Change"));
}

// Also while the round before is still being settled.
TEST_F(GoldRoomParts, whatIsToldOfPlayersBeforeTheStartLasts) {
    for (const bool startEndsTrustee : {false, true}) {
        gold.startEndsTrustee = startEndsTrustee;
        open();
        auto& table = static_cast<BareTable&>(game());
        for (const int round : {1, 2}) {
            SCOPED_TRACE(round);
            receive(107, "T:1 W:1");
            receive(122, "B:1 W:2");
            // The start must keep what was told of chairs 1 and 2; just the auto-play goes, and
            // only where startEndsTrustee is set.
            table.openRound();
            EXPECT_NE(shown("TrusteePanel"), startEndsTrustee);
            EXPECT_TRUE(shown("4/RenShu_JB"));
            click("game_trusteeship");
            // The tap asks for the opposite of the present state: 01 when the start has ended
            // auto-play, 00 when it still runs.
            EXPECT_EQ(heard("sent"), Lines{startEndsTrustee ? "sent 4 01" : "sent 4 00"});
            table.closeRound();
        }
    }
}

// The server's answer comes between the taps.
TEST_F(GoldRoomParts, aDoubleTapSwitchesAutoPlayOnce) {
    open();
    Face face;
    Finger finger(world, face);
    const auto picture = Picture(1422, 800).take();
    const auto place = at("game_trusteeship").position();
    for (const std::string on : {"1", "0"}) {
        world.advance(1);
        face.draw(world, *picture);
        for (int tap = 0; tap < 2; ++tap) {
            // Positions count from the centre with y upwards, the finger from the upper left
            // corner with y downwards; 711 and 400 are half of 1422 and 800.
            finger.down(711 + place.x, 400 - place.y);
            finger.up();
            // With this answer the state has already turned when the second tap comes, so a tap
            // taken twice would ask for the opposite.
            receive(107, "T:" + on + " W:1");
            world.advance(0.1);
            face.draw(world, *picture);
        }
        EXPECT_EQ(heard("sent"), Lines{"sent 4 0" + on});
    }
}

TEST_F(GoldRoomParts, aMessageThatTheGameLacksMeansNothing) {
    const std::pair<int, int> games[]{{ERQSMJ_GAME_KIND_ID, 2}, {QZ_DZZ_KIND_ID, 3}};
    for (const auto& [kind, seats] : games) {
        openTable(kind, seats);
        receive(0, "B:2 W:0,1");
        EXPECT_EQ(heard(), Lines{}) << kind;
        EXPECT_FALSE(shown("TrusteePanel")) << kind;
    }
}

TEST_F(GoldRoomParts, theExchangeEndsWithItsRound) {
    data.roomData->RoomType = 1;
    data.getUserByID(11)->Diamond = 60;
    const std::string offer = "tip \"您的桔子已不足支付本次比赛，是否消耗60钻石兑换6,0000桔子？\"";
    const std::string confirm = "tip \"确认消耗60钻石兑换6,0000桔子？\"";
    open();
    receive(123, "B:2 W:1,3");
    EXPECT_EQ(compass->get<MahjongCentralController>()->lit(), game().ConvertUserChair(3));
    EXPECT_EQ(counted(), 20);

    // A double tap on "是" buys nothing.
    click("UITip/OK");
    click("UITip/OK");
    world.advance(1);
    // The first tap turns the offer into the confirmation, and the second comes too soon to
    // confirm it. After a second's wait a tap counts.
    EXPECT_EQ(heard(), (Lines{offer, confirm}));

    // It is told again as another seat is short, too.
    receive(123, "B:2 W:1,3");
    click("UITip/OK");
    receive(123, "B:2 W:1,3");
    // The repeated message opens no box while the purchase is on its way; without an answer the
    // offer returns within ten seconds.
    EXPECT_EQ(heard(), Lines{"session sendBuyGoldMsg 60"});
    EXPECT_EQ(heardAfter(10), Lines{offer});  // nothing came of it

    restore();
    EXPECT_TRUE(shown("UITip/Cancel"));
    const std::function<void()> ends[]{
        [] { game().tellParts(&TablePart::onRoundEnd, std::vector<std::int64_t>(4)); },
        [this] { receive(122, "B:1 W:1"); }, [this] { missEnd(); }, [this] { standUp(); }};
    for (const auto& end : ends) {
        receive(123, "B:1 W:1");
        EXPECT_TRUE(world.scene.find("UITip"));
        end();
        EXPECT_FALSE(world.scene.find("UITip"));
    }
}

// His gold may be told in two ways, each first.
TEST_F(GoldRoomParts, aPaidExchangeIsntAskedForAgain) {
    data.roomData->RoomType = 1;
    auto& self = *data.getUserByID(11);
    // Enough for two exchanges of 60, so a second offer wouldn't fail for lack of diamonds.
    self.Diamond = 120;
    for (const bool scoreFirst : {false, true}) {
        open();
        self.lScore = 70000;
        receive(123, "B:1 W:1");
        // L is the gold left to him: 500 now and, with the 60000 bought, 60500 below.
        receive(125, "W:1 L:500");  // he has paid what he could
        for (int question = 0; question < 2; ++question) {
            world.advance(1);
            click("UITip/OK");
        }
        receive(123, "B:2 W:1,3");
        if (scoreFirst) {
            self.lScore = 60500;
            game().onUserScoreCallback(11);
        }
        heard();
        receive(125, "W:1 L:60500");
        EXPECT_EQ(heardAfter(10), Lines{}) << scoreFirst;
    }
}

TEST_F(GoldRoomParts, pointsAddUpAndTicketsAreShownByReason) {
    gold.shownTickets = 2;
    open();
    receive(126, "B:1 W:1 L:9000 B:2");
    receive(126, "B:2 W:1 L:3000");
    receive(126, "B:3 W:2 L:1 B:1");
    // 9000 and 3000 make 12000, written as 1.2 with the sign for ten thousand. The third message
    // is for chair 2 and adds nothing to it.
    EXPECT_EQ(text("Lbl_point"), "积分: 1.2万");

    auto& tickets = *game().part<Tickets>();
    EXPECT_TRUE(tickets.ShowTicketAnim(2, 1));
    EXPECT_FALSE(tickets.ShowTicketAnim(2, 1));
    tickets.onRoundEnd({0, -5, 0, 5});
    const auto effect = StartCoroutine(tickets.beforeSettlement());
    EXPECT_EQ(text("1/ticket_TeXiao_Anim/Text"), "+1");
    world.advance(3.5);
    EXPECT_FALSE(world.scheduler.running(effect));
}

// In the golden cases the countdown on sitting down is 30 seconds, or 60 after a round has ended,
// and leads to AutoStandup. In the rank case with makesReady it asks to get ready once more
// instead. -1 stands for no countdown.
TEST_F(GoldRoomParts, theIdleCountdownStandsOnTheCompass) {
    struct {
        int serverType;
        bool makesReady, roundEnds;
        int seconds;
        Lines first, last;
    } const cases[]{
        {SERVER_TYPE_GOLDEN, true, false, 30, {"session sendRequestReadyRoom"}, {"session AutoStandup"}},
        {SERVER_TYPE_GOLDEN, false, true, 60, {}, {"session AutoStandup"}},
        {SERVER_TYPE_RANK,
         true,
         false,
         30,
         {"session sendRequestReadyRoom"},
         {"session sendRequestReadyRoom"}},
        {SERVER_TYPE_RANK, false, false, -1, {}, {}},
        {SERVER_TYPE_ROOM, true, false, -1, {}, {}}};
    for (const auto& [serverType, makesReady, roundEnds, seconds, first, last] : cases) {
        gold.makesReady = makesReady;
        open(serverType);
        if (roundEnds) {
            static_cast<BareTable&>(game()).closeRound();
        }
        status(US_SIT);
        EXPECT_EQ(heard(), first);
        EXPECT_EQ(counted(), seconds);
        // For 30 this looks at 29.9 and then 30.1 seconds, just before and after the end. For -1
        // it looks at 0.9 and 1.1, where nothing may happen.
        EXPECT_EQ(heardAfter(std::abs(seconds) - 0.1), Lines{});
        EXPECT_EQ(heardAfter(0.2), last);

        status(US_READY);
        status(US_SIT);
        status(US_READY);
        EXPECT_EQ(counted(), -1);
        // Ninety seconds outlast the longest countdown of 60, so one left running by the change
        // between sitting and ready would be heard.
        EXPECT_EQ(heardAfter(90), Lines{});
    }
}

TEST_F(GoldRoomParts, theLeaderOfTheMatchWearsTheCrown) {
    open(SERVER_TYPE_RANK);
    receive(130, "W:2");
    receive(130, "W:0");
    // 65535 is no chair: it must neither take the crown away nor put it on views 1 or 3. Chairs 0
    // and 2 are views 2 and 4.
    receive(130, "W:65535");
    EXPECT_TRUE(shown("2/Crown") || shown("4/Crown"));
    EXPECT_FALSE(shown("1/Crown") || shown("3/Crown"));
}

TEST_F(GoldRoomParts, theTableTellsItsRoom) {
    gold.hidesOthers = true;
    struct {
        int serverType;
        std::string title, ready;
        bool others, trustee;
        Lines leaves;
    } const cases[]{
        {SERVER_TYPE_GOLDEN,
         "贫农场  底分:20.0万",
         "准    备",
         false,
         true,
         {"session showLeaveRoom", "session backToMainMenu"}},
        {SERVER_TYPE_RANK, "", "准    备", false, true, {"session showLeaveRoom", "session backToMainMenu"}},
        {SERVER_TYPE_ROOM,
         "房号:0",
         "开始游戏",
         true,
         false,
         {"session showOpenRoomDismissMenu", "tip \"是否申请解散房间？\""}}};
    for (const auto& [serverType, title, ready, others, trustee, leaves] : cases) {
        open(serverType);
        EXPECT_EQ(text("Lbl_Room"), title);
        EXPECT_EQ(text("RoomNum/Start/Text"), ready);
        EXPECT_EQ(shown("3"), others);
        EXPECT_EQ(shown("game_trusteeship"), trustee);
        game().tellParts(&TablePart::onRoundStart);
        EXPECT_TRUE(shown("3"));
        game().onGoldRoom([](GoldCallbacks& part) { part.onGoldMatchInfoCallback(); });
        sit(1, 1);
        sit(2, 1);
        EXPECT_EQ(shown("3"), others);
        EXPECT_TRUE(shown("Lbl_Round"));
        heard();
        click("LevelRoom");
        EXPECT_EQ(heard(), leaves);
    }

    // Who looks on asks nobody.
    standUp();
    // The table still open is that of the last case, SERVER_TYPE_ROOM, yet without a chair he
    // leaves as from a golden room and asks for no dismissal.
    EXPECT_EQ(text("LevelRoom/Text"), "离开");
    click("LevelRoom");
    EXPECT_EQ(heard(), cases[0].leaves);
}

}  // namespace

}  // namespace tables
