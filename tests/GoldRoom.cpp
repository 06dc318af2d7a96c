/*
 * Tests the parts that a gold room adds to a table, each one alone on a bare table of three seats.
 * A test builds the scene a part needs, adds the part, and then drives it with server messages,
 * web replies, status changes, clicks and passing time. The results are read from the widgets and
 * from the lines the client was heard to send, request or show. Reading those lines also empties
 * them, so each check covers what happened since the last one.
 */
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/DDZ/Allowance.h"
#include "Games/DDZ/DDZParts.h"
#include "Games/DDZ/LiveShow.h"
#include "Games/DDZ/Medals.h"
#include "Games/DDZ/ReferralShare.h"
#include "Games/GoldRoom/Bets.h"
#include "Games/GoldRoom/Broadcasts.h"
#include "Games/GoldRoom/CardCounter.h"
#include "Games/GoldRoom/IdleCountdown.h"
#include "Games/GoldRoom/LessGold.h"
#include "Games/GoldRoom/MatchTip.h"
#include "Games/GoldRoom/ReadyCheck.h"
#include "Games/GoldRoom/RedEnvelopes.h"
#include "Games/GoldRoom/Shares.h"
#include "Games/GoldRoom/Tickets.h"
#include "Games/GoldRoom/Trustee.h"
#include "Shell/ScriptShareSDKManager.h"
#include "Shell/WebRequest.h"

namespace tables {

using namespace DDZ;

namespace {

using Fields = WebRequest::Fields;

// A table without rules of its own. Tests set the settlement flag by hand, and parts that ask
// whether the settlement is shown get that flag as the answer.
class Game : public BareTable {
  public:
    explicit Game(const TableProfile& tableProfile) : BareTable(tableProfile) { GAME_PLAYER = 3; }
    bool settlement = false;
    bool settlementShown() const override { return settlement; }
};

TableProfile threeSeats() {
    TableProfile profile;
    // The first seat is the player's own. He sits on chair 1, so play3 shows chair 1, play2 chair
    // 2 and play1 chair 0.
    profile.seats = {{"play3", {-650, -215, 0}}, {"play2", {650, 264, 0}}, {"play1", {-650, 264, 0}}};
    profile.widgets = {};
    return profile;
}

// Each test adds the part it is about.
class GoldRoom : public testing::Test, protected Client {
  protected:
    GoldRoom() {
        world.began = 1'000'000;
        data.serverType = SERVER_TYPE_GOLDEN;
        // Tests write through this optional, so it must hold a value before they run.
        data.roomData.emplace();
        seatUsers(3);
    }

    // Called while the panel member is initialised, so it may use only the base's world and the
    // profile, which is declared before the panel.
    SceneObject& build() {
        auto& ui = world.scene.add("UI");
        UITable::buildScene(ui, profile);
        return ui;
    }
    // The table owns the part from here on. The returned reference stays good when more parts are
    // added, because the vector moves only the pointers, but it ends once the parts are cleared.
    template <class Part, class... Arguments>
    Part& add(Arguments&&... arguments) {
        game.parts.push_back(std::make_unique<Part>(screen, std::forward<Arguments>(arguments)...));
        return static_cast<Part&>(*game.parts.back());
    }

    void reply(const std::string& command, const Fields& fields, const std::vector<Fields>& list = {}) {
        // These replies are successful ones, matched by the command's name. A failed one has to be
        // given to onReply directly.
        WebRequest::getInstance().onReply(command, {true, "", fields, list});
    }
    void status(std::uint32_t id, int cbUserStatus) {
        auto& user = *data.getUserByID(id);
        // The record is changed before the callback, so a part sees the same status in both. Table
        // and chair come from the record, and a test that moves somebody has to write them there
        // first.
        user.cbUserStatus = cbUserStatus;
        game.onUserStatusCallback(id, user.wTableID, user.wChairID, cbUserStatus);
    }
    void leave(std::uint32_t id) {
        // The user is gone before the parts are told, so they can't look him up by his id any
        // more.
        data.users.erase(id);
        game.onUserStatusCallback(id, 0, INVALID_CHAIR, US_FREE);
    }

    // The order of these members matters: the panel's scene, the table and the screen all use the
    // profile, and the screen needs the panel as well.
    const TableProfile profile = threeSeats();
    GoldRoomProfile gold = ddzGoldRoom();
    ScriptPanel panel{build()};
    // The world owns the table and the screen. The members only refer to them.
    Game& game = static_cast<Game&>(world.set<TableLogic>(std::make_unique<Game>(profile)));
    UITable& screen = world.set(std::make_unique<UITable>(panel, profile));
};

TEST_F(GoldRoom, autoPlayIsSwitchedByTheServer) {
    int sent = 0;
    Trustee::buildScene(panel.root(), profile, gold);
    panel.need("game_trusteeship")->SetActive(true);
    add<Trustee>(gold).onSend = [&sent] { ++sent; };

    // The click only sends the wish. The panel must stay hidden until message 118 confirms it.
    click("game_trusteeship");
    EXPECT_FALSE(shown("TrusteePanel"));
    receive(118, "T:1 W:1");
    EXPECT_TRUE(shown("TrusteePanel"));
    EXPECT_EQ(text("game_trusteeship/Text"), "取消托管");
    click("refuseTrust");
    EXPECT_EQ(heard(), (Lines{"sent 7 01", "sent 7 00"}));
    session.setConnected(false);
    click("refuseTrust");
    // Without a connection the click neither sends nor counts as sent.
    EXPECT_EQ(sent, 2);

    receive(118, "T:1 W:2");
    // 65535 is no chair, so this changes nobody's mark.
    receive(118, "T:1 W:65535");
    EXPECT_TRUE(shown("play2/tuoguan"));
    EXPECT_FALSE(shown("play1/tuoguan"));
    // The marks of the others have to go as well as the own panel, or they would be carried into
    // the next round.
    game.ResetAll();
    EXPECT_FALSE(shown("play2/tuoguan") || shown("TrusteePanel") || shown("refuseTrust"));
}

TEST_F(GoldRoom, whoRunsOutOfGoldExchangesDiamondsOrGivesUp) {
    add<LessGold>(gold);
    const std::string offer = "tip \"您的桔子已不足支付本次比赛，是否消耗1,5000钻石兑换1500,0000桔子？\"";
    const std::string confirm = "tip \"确认消耗1,5000钻石兑换1500,0000桔子？\"";
    const std::string over = "tip \"您的桔子已不足支付本次比赛，无法继续游戏。\"";
    struct {
        int roomType;
        int diamonds;
        Lines answers;
        // The price is 15000 diamonds: exactly that many is enough, and 14999 gives up at once,
        // without an offer. Room type 5 makes no offer however many diamonds there are. An
        // accepted offer is asked about once more, and a refusal at either step sends 12.
        Lines expected;
    } const cases[]{
        {3, 15000, {"OK", "OK"}, {offer, confirm, "session sendBuyGoldMsg 15000"}},
        {3, 15000, {"OK", "Cancel"}, {offer, confirm, "sent 12"}},
        {3, 15000, {"Cancel"}, {offer, "sent 12"}},
        {3, 14999, {"OK"}, {"sent 12", over}},
        {5, 99999, {"OK"}, {"sent 12", over}},
    };
    for (const auto& [roomType, diamonds, answers, expected] : cases) {
        data.roomData->RoomType = roomType;
        data.getUserByID(11)->Diamond = diamonds;
        // First comes the number of chairs, then the chairs that ran out, the player's chair 1
        // among them.
        receive(120, "B:2 W:0,1");
        for (const auto& answer : answers) {
            world.advance(1);
            click("UITip/" + answer);
        }
        EXPECT_EQ(heard(), expected);
        // A new round clears the state of the last case, so that each one starts afresh.
        game.tellParts(&TablePart::onRoundStart);
    }
    // Only chair 2 ran out, which is no concern of this player.
    receive(120, "B:1 W:2");
    EXPECT_EQ(heard(), Lines{});
}

TEST_F(GoldRoom, changedGoldIsShownAtItsSeat) {
    add<LessGold>(gold);
    game.GetRoomUsers();
    receive(122, "W:2 L:25000");
    // From ten thousand on, the score is shortened: 25000 / 10000 is 2.5万. The user's record keeps
    // the full number.
    EXPECT_EQ(text("play2/Score"), "2.5万");
    EXPECT_EQ(game.userAt(2)->lScore, 25000);

    game.onGoldRoom([](GoldCallbacks& part) { part.onUserRefreshCoinSuccessResult({3, 1000, 500}); });
    // The two amounts are shown as one sum, 1000 + 500.
    EXPECT_EQ(text("play3/Score"), "1500");
    EXPECT_EQ(heard(), Lines{"tip \"购买成功\""});
}

TEST_F(GoldRoom, aWinnersTicketsAreShownOnce) {
    Tickets::buildScene(panel.root(), profile, gold);
    auto& tickets = add<Tickets>(gold);
    receive(123, "B:2 W:1 L:12000 B:1");
    receive(123, "B:3 W:1 L:12000 B:1");
    receive(123, "B:9 W:1 L:12000");
    receive(123, "B:4 W:2 L:12000 B:1");
    // The player's own messages add up, 2 + 3 + 9, and the 4 of chair 2 isn't his.
    EXPECT_EQ(data.userAccount.matchTicket, 14);
    EXPECT_EQ(text("TopLeft/Lbl_point"), "积分: 1.2万");
    EXPECT_TRUE(shown("TopLeft/Lbl_point"));

    // The first round end plays the effect for 3.4 seconds and holds back the settlement for as
    // long. The second has nothing new to show, so it mustn't wait at all.
    for (const double expected : {3.4, 0.0}) {
        tickets.onRoundEnd({-5, 10, -5});
        const auto effect = StartCoroutine(tickets.beforeSettlement());
        EXPECT_EQ(shown("play3/ticket_TeXiao_Anim"), expected > 0);
        world.advance(expected - 0.1);
        EXPECT_EQ(world.scheduler.running(effect), expected > 0);
        world.advance(0.2);
        EXPECT_FALSE(world.scheduler.running(effect));
    }
    // The 9 came without the last byte that the others have. It counts for the account but not for
    // the effect, which shows 2 + 3.
    EXPECT_EQ(text("play3/ticket_TeXiao_Anim/Text"), "+5");
    // Chair 2 got tickets too, but lost the round.
    EXPECT_EQ(text("play2/ticket_TeXiao_Anim/Text"), "");
}

TEST_F(GoldRoom, whoSitsIdleIsStoodUp) {
    add<IdleCountdown>(gold);
    status(11, US_SIT);
    // Sitting down for the first time asks for ready by itself. The countdown starts only when the
    // player sits again after having been ready.
    EXPECT_EQ(heard(), Lines{"session sendRequestReadyRoom"});
    status(11, US_READY);
    status(11, US_SIT);
    world.advance(15);
    // Neither a repeated sit nor somebody else's status starts the countdown again: 15 + 4.9 + 0.1
    // makes the full 20 seconds.
    status(11, US_SIT);
    status(12, US_READY);
    EXPECT_EQ(heardAfter(4.9), Lines{});
    EXPECT_EQ(heardAfter(0.1), Lines{"session AutoStandup"});

    status(11, US_READY);
    EXPECT_EQ(heardAfter(60), Lines{});
    // On this server type the player is made ready again instead of being stood up.
    data.serverType = 16;
    status(11, US_SIT);
    EXPECT_EQ(heardAfter(20), Lines{"session sendRequestReadyRoom"});
}

TEST_F(GoldRoom, aLostSeatMovesThePlayerOnce) {
    data.goldenServerInfo = {"", 20000};
    // Only rooms whose stake is in this list move a player. The 20000 set above is, and the 10000
    // at the end isn't.
    auto& check = add<ReadyCheck>(std::vector<int>{20000, 50000});
    const Lines moved{"session ChangeTable"};
    const Lines ready{"session sendRequestReadyRoom"};
    // Puts the player on chair 1 of another table. The table number has to change, since that is
    // what tells a move from a repeated status.
    const auto arrive = [this] {
        auto& self = *data.getUserByID(11);
        self.wChairID = 1;
        ++self.wTableID;
        status(11, US_SIT);
    };

    // Without Next he isn't made ready.
    check.onRoundStart();
    check.onRoundEnd({});
    leave(12);
    // A seat is empty, but the move waits until the settlement is shown.
    EXPECT_EQ(heardAfter(5), Lines{});
    game.settlement = true;
    EXPECT_EQ(heardAfter(5), moved);

    // Once a round, and never while the next one runs.
    arrive();
    EXPECT_EQ(heard(), Lines{});
    // This round has used its move already, so pressing Next brings no second one, though user 12
    // is still missing.
    check.onNextRound();
    EXPECT_EQ(heardAfter(60), Lines{});
    check.onRoundStart();
    EXPECT_EQ(heardAfter(60), Lines{});

    // He gets ready there once he has his seat, however long that takes, and wherever he was when he left the
    // settlement.
    game.settlement = false;
    check.onNextRound();
    EXPECT_EQ(heardAfter(5), moved);
    arrive();
    // The status is told twice, and one request is still all that may follow.
    status(11, US_SIT);
    EXPECT_EQ(heard(), ready);
    session.setConnected(false);  // with it goes what was asked for
    session.setConnected(true);
    status(11, US_SIT);
    EXPECT_EQ(heard(), ready);
    // Being ready once settles the matter. Sitting down again later asks for nothing.
    status(11, US_READY);
    status(11, US_SIT);
    EXPECT_EQ(heard(), Lines{});
    game.settlement = true;
    for (const int chair : {1, INVALID_CHAIR}) {
        check.onRoundStart();
        check.onRoundEnd({});
        data.getUserByID(11)->wChairID = chair;
        world.advance(0.5);
        // Another check half a second into the wait must not lead to a second move.
        game.checkRoundData();
        EXPECT_EQ(heardAfter(5), moved);
        arrive();
        EXPECT_EQ(heard(), ready);
        status(11, US_READY);
    }

    // Who has held no chair only looks on, whichever his record names.
    data.getUserByID(11)->cbUserStatus = US_LOOKON;
    // The same two chairs as above, but for an onlooker neither of them may cause a move.
    for (const int chair : {1, INVALID_CHAIR}) {
        data.getUserByID(11)->wChairID = chair;
        check.onRoundStart();
        check.onRoundEnd({});
        EXPECT_EQ(heardAfter(10), Lines{});
    }
    game.settlement = false;

    data.goldenServerInfo->difen = 10000;
    check.onRoundStart();
    check.onNextRound();
    EXPECT_EQ(heardAfter(60), Lines{});
}

TEST_F(GoldRoom, theWaitForOthersIsShown) {
    MatchTip::buildScene(panel.root());
    add<MatchTip>();
    status(12, US_READY);
    // Another player who gets ready doesn't open the tip. Only the own player's status does.
    EXPECT_FALSE(shown("Match_Tip"));
    status(11, US_READY);
    world.advance(2.5);
    status(10, US_READY);
    leave(12);
    // Whole seconds are shown, so 2.5 reads as 2. Users 10 and 11 are ready, and 12 no longer
    // counts since he left.
    EXPECT_EQ(text("Match_Tip/Text1"), "匹配时间：2秒");
    EXPECT_EQ(text("Match_Tip/Text2"), "成功加入玩家：2/3");
    EXPECT_TRUE(shown("Match_Tip"));
    game.tellParts(&TablePart::onRoundStart);
    EXPECT_FALSE(shown("Match_Tip"));

    // The deal closed the tip, and getting ready once more has to open it again.
    status(11, US_SIT);
    status(11, US_READY);
    EXPECT_TRUE(shown("Match_Tip"));
    data.getUserByID(11)->wChairID = INVALID_CHAIR;
    status(11, US_FREE);
    EXPECT_FALSE(shown("Match_Tip"));
}

TEST_F(GoldRoom, theCardCounterRunsAsLongAsItIsPaidFor) {
    // Each entry holds the price, the days and the number that is sent to buy it: 140, 7 and 34
    // come back in the tip and the request below.
    const std::vector<CardCounter::Goods> goods{{20, 1, 32}, {140, 7, 34}};
    CardCounter::buildScene(panel.root(), goods);
    // The counts are indexed by the card's value, and index 0 is unused. There are four each of 1
    // to 13, and one each of 14 and 15.
    auto& counter =
        add<CardCounter>(CardCounter::Counts{0, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 1, 1}, goods);
    const auto paidFor = [this](std::int64_t seconds) {
        // The callback takes the moment at which the time runs out, not how long it lasts. Zero
        // stands for never bought, so it mustn't be added to the clock.
        const auto until = seconds ? world.clock() + seconds : 0;
        game.onGoldRoom([until](GoldCallbacks& part) { part.onUserUpdateRecordToolCallback(until); });
        return text("TopLeft/jipaiqi/count");
    };
    // 90065 seconds are a day, an hour, a minute and 5 seconds, which are dropped. Days may take
    // three digits.
    EXPECT_EQ(paidFor(90065), "01天01小时01分钟");
    EXPECT_EQ(paidFor(8640000), "100天00小时00分钟");
    counter.see(15);
    counter.see(15);
    counter.see(3);
    // Card 15 was seen twice but stops at 0, and the 3s go from 4 to 3.
    EXPECT_EQ(text("JiFenBan/cardNum/15") + text("JiFenBan/cardNum/3"), "03");
    counter.show();
    EXPECT_TRUE(shown("JiFenBan/cardNum"));
    EXPECT_EQ(paidFor(0), "未购买");
    EXPECT_FALSE(shown("JiFenBan/cardNum"));

    // While nothing is paid for, this button leads to the purchase. Once it is paid for, the same
    // button shows the counts.
    click("TopLeft/jipaiqi");
    click("CardToolBuy/frame/2");
    world.advance(1);
    click("UITip/OK");
    reply("user_buy_goods", {});
    EXPECT_EQ(heard(), (Lines{"tip \"是否花费140元宝购买7天记牌器？\n[FF0000FF]此次充值可获得1.4股权额度！\"",
                              "request user_buy_goods 34", "tip \"购买成功\"", "session sendCardTools"}));

    paidFor(2);
    click("TopLeft/jipaiqi");
    EXPECT_TRUE(shown("JiFenBan/cardNum"));
    world.advance(2);
    // The counts disappear by themselves when the time is up, without another message.
    EXPECT_FALSE(shown("JiFenBan/cardNum"));
}

TEST_F(GoldRoom, broadcastsFollowEachOther) {
    Broadcasts::buildScene(panel.root(), false);
    add<Broadcasts>(11);
    EXPECT_EQ(heard(), (Lines{"request get_game_message 0", "request get_redpoint1"}));

    // The id of the reply is sent with the next request, so the server can tell what was already
    // delivered.
    reply("get_game_message", {{"id", "7"}},
          {{{"Content", "a"}, {"Delay", "5"}}, {{"Content", "b"}, {"Delay", "3"}}});
    EXPECT_EQ(heardAfter(4.9), Lines{"broadcast \"a\""});
    EXPECT_EQ(heardAfter(3), Lines{"broadcast \"b\""});
    // Now 5 + 3 seconds are over, the delays of both messages, and only then is more asked for.
    EXPECT_EQ(heardAfter(0.1), Lines{"request get_game_message 7"});

    reply("get_game_message", {{"id", "8"}});
    // A reply without messages has no delay to wait for, so a pause of 11 seconds keeps the
    // requests apart.
    EXPECT_EQ(heardAfter(10.9), Lines{});
    EXPECT_EQ(heardAfter(0.1), Lines{"request get_game_message 8"});

    // While this object is in the scene, messages are held back but not lost: c follows within a
    // second of its removal.
    auto& golden = world.scene.add("UIGoldenTask");
    reply("get_game_message", {{"id", "9"}}, {{{"Content", "c"}, {"Delay", "0"}}});
    EXPECT_EQ(heardAfter(60), Lines{});
    golden.destroy();
    EXPECT_EQ(heardAfter(1), Lines{"broadcast \"c\""});
    EXPECT_EQ(heardAfter(1.1), Lines{"request get_game_message 9"});
}

TEST_F(GoldRoom, theTaskButtonTellsTheOpenTasks) {
    Broadcasts::buildScene(panel.root(), false);
    add<Broadcasts>(11);
    reply("get_redpoint1", {{"task", "2"}, {"everydayanswer", "1"}});
    // The number is the sum of both kinds, 2 + 1. An empty reply counts as none and hides the
    // point.
    EXPECT_EQ(text("taskBtn/red_point/Text"), "3");
    EXPECT_TRUE(shown("taskBtn/red_point"));
    reply("get_redpoint1", {});
    EXPECT_FALSE(shown("taskBtn/red_point"));

    heard();
    click("taskBtn");
    // The second click comes too soon and is ignored. After a second the button works again.
    click("taskBtn");
    EXPECT_EQ(heardAfter(1), Lines{"panel UITask"});
    click("taskBtn");
    EXPECT_EQ(heard(), Lines{"panel UITask"});

    // The deal closes them.
    world.scene.add("UITask");
    game.tellParts(&TablePart::onRoundStart);
    // The first start closed the panel and asked for the open tasks anew. Now there is nothing to
    // close, so no second request may follow.
    game.tellParts(&TablePart::onRoundStart);
    EXPECT_EQ(heard(), Lines{"request get_redpoint1"});
}

TEST_F(GoldRoom, redEnvelopesQueue) {
    RedEnvelopes::buildScene(panel.root());
    auto& envelopes = add<RedEnvelopes>();
    for (const int id : {1, 2}) {
        envelopes.onUserOpenRedPackageCallback(id);
    }
    // Each envelope takes 8 seconds, and the second isn't even requested before the first is done.
    EXPECT_EQ(heardAfter(7.9), Lines{"request get_red_pack_list 1"});
    EXPECT_EQ(heardAfter(0.1), Lines{"request get_red_pack_list 2"});
    reply("get_red_pack_list", {}, {{{"UserName", "甲"}, {"SendUserName", "乙"}, {"RedNum", "30"}}, {}});
    EXPECT_EQ(text("RedPackageList/Panel/1/content"),
              "恭喜[F7D79E]甲[FFFFFFFF]抢到[49FFF9]乙[FFFFFFFF]发放的[A6FF28]30[FFFFFFFF]桔子");
    EXPECT_EQ(heardAfter(60), Lines{});

    // A long list scrolls while it is shown.
    reply("get_red_pack_list", {}, {{}, {}, {}, {}, {}});
    // Joins the names of the rows that can be seen, in their order.
    const auto rows = [this] {
        std::string all;
        for (const auto& row : panel.need("RedPackageList/Panel")->children()) {
            all += row->activeInHierarchy() ? row->name : "";
        }
        return all;
    };
    // Three rows fit. By the end of the 8 seconds the list has moved by two, so row 3 stands at
    // the top.
    EXPECT_EQ(rows(), "123");
    world.advance(7.9);
    EXPECT_EQ(rows(), "345");
    EXPECT_EQ(panel.need("RedPackageList/Panel/3")->localPosition.y, 0);
    world.advance(0.2);
    EXPECT_EQ(rows(), "");

    const std::string toast = "toast \"恭喜您抢到红包,红包将以邮件形式发放到您的账户！\"";
    reply("get_ReceiveRedEnvelops", {{"RedNum", "5"}});
    // The second gift arrives while the first is shown. It has to wait, and mustn't overwrite the
    // +5.
    reply("get_ReceiveRedEnvelops", {{"RedNum", "6"}});
    EXPECT_EQ(text("UI_Game_Giftm_Broadcast/UITeXiao_JuZi/Text"), "+5");
    EXPECT_EQ(heardAfter(1.9), Lines{toast});
    EXPECT_EQ(heardAfter(60), Lines{toast});
    EXPECT_EQ(text("UI_Game_Giftm_Broadcast/UITeXiao_JuZi/Text"), "+6");

    envelopes.onUserRedPacketSuccessCallback(5, 562, 8, "甲");
    // The kind 562 has a name in the toast. For an unknown kind such as 1 the place is left out.
    envelopes.onUserRedPacketSuccessCallback(5, 1, 9, "甲");
    click("UI_Game_Giftm_Broadcast/RedItemTran/RedItem");
    EXPECT_EQ(
        heard(),
        (Lines{"toast \"天降桔子！[FF0000FF]甲[FFFFFFFF]在斗地主富农场中赢了一把大牌！快来抢桔子红包啦！\"",
               "toast \"天降桔子！[FF0000FF]甲[FFFFFFFF]赢了一把大牌！快来抢桔子红包啦！\"",
               "request get_ReceiveRedEnvelops 8"}));
    // The click took the first envelope, number 8, and the other one has to stay.
    EXPECT_EQ(panel.need("UI_Game_Giftm_Broadcast/RedItemTran")->childCount(), 1);
}

TEST_F(GoldRoom, aBetIsJoinedOnce) {
    Bets::buildScene(panel.root());
    auto& bets = add<Bets>();
    const std::string frame = "GameBet/PanelBg1/";
    bets.OnRevReqBetTableDataCallback({"春天", 500, 0, 0});
    click("Bet");
    EXPECT_TRUE(shown(frame + "10") && !shown(frame + "LabelJoin"));
    EXPECT_EQ(text(frame + "LabelPrize"), "奖励:500桔子");
    click("" + frame + "10");
    EXPECT_FALSE(shown("GameBet"));
    click("Bet");
    // A bet has been placed, so the page may open but has no more buttons to join with.
    EXPECT_FALSE(shown(frame + "1") || shown(frame + "10"));
    click("GameBet/PanelBg1/Close");
    EXPECT_EQ(heard(), Lines{"session JoinSendBetData 10"});

    bets.OnRevReqBetUserDataCallback({"春天", 500, 10, 4});
    // Before the round is open, news of a joined bet must not bring up the page.
    EXPECT_FALSE(shown("GameBet"));
    game.openRound();
    bets.OnRevReqBetUserDataCallback({"春天", 500, 10, 4});
    EXPECT_TRUE(shown(frame + "LabelJoin") && !shown(frame + "1"));
    EXPECT_EQ(text(frame + "LabelJoin") + text(frame + "LabelCardNum"), "已参与10倍竞猜剩余竞猜卡数量:4张");

    bets.OnRevReqBetCheckCallback({2, true, 500});
    EXPECT_EQ(text("play2/chat/Text"), "竞猜成功获得500桔子!");
    // No chair has won. The bet is over, and the next click offers a new one.
    bets.OnRevReqBetCheckCallback({INVALID_CHAIR, false, 0});
    click("Bet");
    EXPECT_TRUE(shown(frame + "1"));

    // It goes along to another table, asked for or joined.
    heard();
    click(frame + "10");
    for (const int table : {1, 2}) {
        data.getUserByID(11)->wTableID = table;
        status(11, US_SIT);
        click("Bet");
        click(frame + "1");
        // The 10 was sent at the old table. After the move the click on 1 must add nothing,
        // neither while the request is open nor after it was confirmed.
        EXPECT_EQ(heard("session"), table == 1 ? Lines{"session JoinSendBetData 10"} : Lines{});
        game.onGoldRoom([](GoldCallbacks& part) { part.OnRevReqBetUserDataCallback({"春天", 500, 10, 4}); });
    }

    // Its result is missed: the same bet isn't offered again, but the next one is.
    for (const std::uint32_t bet : {0, 1}) {
        game.onGoldRoom([bet](GoldCallbacks& part) {
            part.OnRevReqBetTableDataCallback({"春天", 500, 0, 0, bet});
        });
        click("Bet");
        EXPECT_EQ(shown(frame + "10"), bet == 1);
    }
}

TEST_F(GoldRoom, sharesAndMedalsAreTold) {
    Medals::buildScene(panel.root(), profile);
    auto& shares = add<Shares>(gold);
    shares.onUpdateSharesCallback(2, 0, 1, 150, 250000);
    // 250000 are 2.5 shares, and 150 is a factor in percent, 1.5. At 100 percent the factor isn't
    // mentioned.
    EXPECT_EQ(text("play2/chat/Text"), "哈哈，我赢得了2.5X1.5股权积分，加速卡真好用。");
    shares.onUpdateSharesCallback(2, 0, 1, 100, 200000);
    EXPECT_NE(text("play2/chat/Text").find("2股权积分"), std::string::npos);
    shares.onUpdateSharesCallback(0, 0, 2, 100, 200000);
    EXPECT_EQ(text("play1/chat/Text"), "恭喜获得赏金股权积分！");

    add<Medals>().onUserGetWuYiInfo({{10005, 2}, {7, 3}});
    EXPECT_EQ(text("play3/WuYi_TeXiao_Anim/Text"), "+3");
    EXPECT_EQ(panel.need<Sprite>("play3/WuYi_TeXiao_Anim/ticket_TXT")->spriteName, "img_game_word_get_05");
}

TEST_F(GoldRoom, anAllowanceIsOfferedWhileThereIsOne) {
    Allowance::buildScene(panel.root());
    auto& allowance = add<Allowance>(561);
    allowance.offer();
    // What has no proper price isn't sold.
    const std::vector<Fields> offers{
        {{"UB", "50"}, {"score", "20000"}},  {{"UB", "0"}, {"score", "1"}}, {{"UB", "-5"}, {"score", "1"}},
        {{"UB", "1.5"}, {"score", "1"}},     {{"UB", "9999999999"}},        {},
        {{"UB", "600"}, {"score", "300000"}}};
    reply("game_bankrupt_allowance_list", {{"allowanceNumber", "0"}}, offers);
    EXPECT_FALSE(shown("UI_BuChang"));
    reply("game_bankrupt_allowance_list", {{"allowanceNumber", "1"}}, {offers[1]});
    // The allowance exists, but its single offer has no proper price, so there is nothing to open
    // the page for.
    EXPECT_FALSE(shown("UI_BuChang"));
    reply("game_bankrupt_allowance_list", {{"allowanceNumber", "1"}}, offers);
    EXPECT_TRUE(shown("UI_BuChang"));
    EXPECT_EQ(panel.need("UI_BuChang/frame_03/GridTran")->childCount(), 2);
    // Items are numbered after the bad offers are left out, so the second is the one for 600.
    click("UI_BuChang/frame_03/GridTran/BuChangItem2/BUY_Button");
    world.advance(1);
    click("UITip/OK");
    reply("game_bankrupt_allowance", {});
    EXPECT_EQ(heard(), (Lines{"request game_bankrupt_allowance_list 561",
                              "tip \"是否花费600元宝购买30.0万桔子？\n[FF0000FF]此次充值可获得6股权额度！\"",
                              "request game_bankrupt_allowance 561 600 300000",
                              "session sendRefreshCurrencyMsg 561"}));
    allowance.onUserRefreshCoinSuccessResult({2, 0, 0});
    // Only the result with 1 in front closes the page, and one with 2 leaves it open.
    EXPECT_TRUE(shown("UI_BuChang"));
    allowance.onUserRefreshCoinSuccessResult({1, 0, 0});
    EXPECT_FALSE(shown("UI_BuChang"));
}

// Until the reply, or until none can be expected any more.
TEST_F(GoldRoom, nothingIsBoughtTwice) {
    const std::vector<CardCounter::Goods> goods{{20, 1, 32}};
    CardCounter::buildScene(panel.root(), goods);
    Allowance::buildScene(panel.root());
    add<CardCounter>(CardCounter::Counts{}, goods);
    add<Allowance>(561);
    reply("game_bankrupt_allowance_list", {{"allowanceNumber", "1"}}, {{{"UB", "50"}, {"score", "20000"}}});
    struct {
        std::string button, reply, request;
    } const cases[]{
        {"CardToolBuy/frame/1", "user_buy_goods", "request user_buy_goods 32"},
        {"UI_BuChang/frame_03/GridTran/BuChangItem1/BUY_Button", "game_bankrupt_allowance",
         "request game_bankrupt_allowance 561 50 20000"},
    };
    for (const auto& [button, command, request] : cases) {
        // Tries a whole purchase and returns its requests. While one is pending no question
        // appears, so OK is clicked only if there is a tip. The button is captured by an
        // initialiser because it comes from a structured binding.
        const auto buy = [this, &button = button] {
            click("TopLeft/jipaiqi");
            click(button);
            world.advance(1);
            if (world.scene.find("UITip")) {
                click("UITip/OK");
            }
            return heard("request");
        };
        EXPECT_EQ(buy(), Lines{request});
        EXPECT_EQ(buy(), Lines{});
        // After these seconds without a reply the purchase is free again, or a lost answer would
        // block it for good.
        world.advance(10);
        EXPECT_EQ(buy(), Lines{request});
        WebRequest::getInstance().onReply(command, {false, "余额不足"});
        // The tip with the error must be closed first, or the next attempt would take it for its
        // question.
        click("UITip/OK");
        // A refusal frees the purchase at once, with no further wait.
        EXPECT_EQ(buy(), Lines{request});
    }
}

TEST_F(GoldRoom, theLiveShowRewardsWhoWatches) {
    LiveShow::buildScene(panel.root());
    add<LiveShow>();
    click("CCAV/zhibo");
    reply("live_show_get", {}, {{{"url", ""}}});
    // An empty address means that nothing is on, so neither a video nor a reward is asked for.
    EXPECT_EQ(heard(), (Lines{"request live_show_get", "toast \"当前暂无直播\""}));
    reply("live_show_get", {}, {{{"url", "show"}}});
    reply("live_show_gain_orange", {{"delay", "30"}}, {{{"propID", "1"}, {"number", "5"}}});
    EXPECT_EQ(heard(), (Lines{"live start show", "request live_show_gain_orange",
                              "toast \"恭喜获得直播奖励X5桔子\""}));
    // The reply sets the time to the next request, here 30 seconds.
    EXPECT_EQ(heardAfter(29.9), Lines{});
    EXPECT_EQ(heardAfter(0.1), Lines{"request live_show_gain_orange"});
    reply("live_show_gain_orange", {{"delay", "-3"}});
    // A delay below zero must not lead to requests without a pause. It is taken as one second.
    EXPECT_EQ(heardAfter(0.9), Lines{});
    EXPECT_EQ(heardAfter(0.1), Lines{"request live_show_gain_orange"});

    reply("live_show_gain_orange", {{"delay", "5"}});
    click("CCAV/video");
    click("CCAV/videodisplay");
    // Closing the video also stops the rewards: the request due after 5 seconds doesn't come in a
    // whole minute.
    EXPECT_EQ(heardAfter(60), (Lines{"live audio", "live stop"}));
    EXPECT_TRUE(shown("CCAV/zhibo"));

    // It ends with the table.
    reply("live_show_get", {}, {{{"url", "show"}}});
    heard();
    // Destroying the parts has to stop a running video, as nobody would be left to do it later.
    game.parts.clear();
    EXPECT_EQ(heard(), Lines{"live stop"});
}

TEST_F(GoldRoom, aReferralNamesThePlayerToTheAppAlone) {
    ReferralShare::buildScene(panel.root().add("UI_Settlement"));
    add<ReferralShare>();
    Lines shared;
    // Replaces the real sharing, so that the test can read the text that would be passed on.
    world.single<ShareService>().share = [&shared](bool, const std::string& text) { shared.push_back(text); };
    data.userAccount.phone = "13800";
    click("UI_Settlement/Anim2/ShareBtn");
    click("UI_Settlement/Share/frame/wechat");
    EXPECT_FALSE(shown("UI_Settlement/Share"));
    // The line heard names only the target. The phone number is in the shared text alone.
    EXPECT_EQ(heardAfter(0.2), Lines{"link chat"});
    data.userAccount.phone.clear();
    click("UI_Settlement/Anim2/ShareBtn");
    click("UI_Settlement/Share/frame/moment");
    EXPECT_EQ(heardAfter(0.2), Lines{"link moments"});
    const std::string link = "?platform=mahjong&source=app&shareSource=";
    // MTM4MDA= is 13800 in Base64. Without a phone number the field stays in the link but is
    // empty.
    EXPECT_EQ(shared, (Lines{link + "wechat_friend&refereePhone=MTM4MDA=&registerWay=game#/",
                             link + "circle_friends&refereePhone=&registerWay=game#/"}));
}

}  // namespace

}  // namespace tables
