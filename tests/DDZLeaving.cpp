/*
 * Plays scripted rounds for user 11 and checks what the table shows and sends once that user gives
 * up the chair, or once another player is replaced. A test opens a room, brings the round to some
 * point with server messages, changes the shared user data and then fires the matching callback.
 * heard() hands out a recorded line once, so a call whose result is ignored clears what came
 * before.
 */
#include "DDZTableTest.h"

namespace tables::DDZ {

namespace {

// Players who stand up, leave, go on to another table.
class DDZLeaving : public DDZTableTest {
  protected:
    // The data is changed before the callback, so the table already finds no chair when it is
    // told. The old chair moves to lastwChairID in the same step.
    void standUp() {
        auto& self = *data.getUserByID(11);
        self.lastwChairID = std::exchange(self.wChairID, INVALID_CHAIR);
        self.cbUserStatus = US_FREE;
        game().onUserStatusCallback(11, 0, INVALID_CHAIR, US_FREE);
    }
};

TEST_F(DDZLeaving, whoStandsUpIsAskedForNothing) {
    // Each row leads to one question and names the button that must then be up. The 30 seconds
    // after standing up give a timeout the chance to answer, and nothing may be sent.
    struct {
        std::vector<std::pair<int, std::string>> messages;
        std::string button;
    } const cases[]{
        {{{104, "B:0 W:65535,1 I:1"}}, "JiaoDiZhu"},
        {{{104, "B:1 W:0,65535 I:1"}, {105, "T:0 W:65535,1 I:1"}}, "QiangDiZhu"},
        {{{103, "B:C3,S3,H4 W:1 I:3"}}, "jiabei"},
        {{{103, "B:C3,S3,H4 W:1 I:3"}, {109, "B:0,0 I:3"}}, "ChuPai2"},
        {{{103, "B:C3,S3,H4 W:0 I:3"}, {110, "B:1,1 W:0,1 I:3 B:H5"}}, "ChuPai"},
        {{{103, "B:C3,S3,H4 W:0 I:3"}, {110, "B:27,2 W:0,1 I:3 B:JOKER,joker"}}, "YaoBuQi"},
    };
    for (const auto& [messages, button] : cases) {
        SCOPED_TRACE(button);
        enter(SERVER_TYPE_ROOM);
        deal();
        world.advance(4);
        for (const auto& [message, fields] : messages) {
            receive(message, fields);
        }
        EXPECT_TRUE(shown(button));
        heard();
        standUp();
        EXPECT_FALSE(shown(button) || shown("MingPai"));
        world.advance(30);
        EXPECT_EQ(heard("sent"), Lines{});
    }
}

TEST_F(DDZLeaving, theLeftHandIsPlayedOn) {
    confirm(0);
    receive(110, "B:1,1 W:0,1 I:3 B:H5");
    standUp();
    // Chair 1 has just been left, yet its play still shows at seat 0, and sixteen cards without S6
    // remain in the hand.
    receive(110, "B:1,1 W:1,2 I:3 B:S6");
    EXPECT_EQ(seatText(0), "seat 0 hand JOKER D2 SA HK HQ DJ SJ D10 C10 H10 D9 C8 H8 D7 D4 H3, played S6");
    // Two cards and eighteen zeros fill twenty places. The named cards replace the whole hand and
    // are shown highest first.
    receive(121, "W:1 B:H3,SA,0*18");
    EXPECT_EQ(seatText(0), "seat 0 hand SA H3, played S6");
    receive(121, "W:65535 B:H3,SA,0*18");
    world.advance(30);
    EXPECT_EQ(heard("sent"), Lines{});
}

// Nothing of the old table stays, and nothing covers the next deal.
TEST_F(DDZLeaving, anotherTableIsClear) {
    enter(SERVER_TYPE_GOLDEN);
    confirm(0);
    end("1,0", "0,1,0");
    world.advance(5);
    standUp();
    heard();
    click("UI_Settlement/Anim2/Next");
    EXPECT_EQ(heard("session"), Lines{"session ChangeTable"});
    EXPECT_EQ(seatText(1), "seat 1 empty");

    enter(SERVER_TYPE_RANK);
    confirm(0);
    end("1,0", "0,1,0");
    world.advance(5);
    EXPECT_TRUE(shown("UI_Settlement"));
    deal();
    EXPECT_FALSE(shown("UI_Settlement"));
    end("1,0", "0,1,0");
    world.advance(5);
    click("UI_Settlement/Anim2/Change");
    EXPECT_EQ(seatText(0) + seatText(1), "seat 0 emptyseat 1 empty");
}

TEST_F(DDZLeaving, whoHasNoChairIsOfferedAnotherTable) {
    const auto sit = [this] {
        auto& self = *data.getUserByID(11);
        self.wChairID = 1;
        self.cbUserStatus = US_SIT;
        game().onUserStatusCallback(11, 0, 1, US_SIT);
    };
    const Lines asked{"session ChangeTable"};
    enter(SERVER_TYPE_GOLDEN);
    confirm(0);
    end("1,0", "0,1,0");
    world.advance(5);
    click("UI_Settlement/Anim2/Next");
    sit();
    EXPECT_FALSE(shown("RoomNum/Change"));
    heard();
    EXPECT_EQ(heardAfter(20), Lines{"session AutoStandup"});
    standUp();
    click("TopLeft/Menu");
    EXPECT_TRUE(shown("QuitMenu/LevelRoom") && !shown("QuitMenu/DisRoom"));
    // The second click must not ask again while the first request is open. After ten seconds
    // without a new chair the button works once more.
    click("RoomNum/Change");
    click("RoomNum/Change");
    EXPECT_EQ(heard("session"), asked);
    world.advance(10);  // there was none
    click("RoomNum/Change");
    EXPECT_EQ(heard("session"), asked);
    sit();
    EXPECT_FALSE(shown("RoomNum/Change"));
}

TEST_F(DDZLeaving, whoTakesTheSeatAfterTheRoundSpeaksForHerself) {
    enter(SERVER_TYPE_ROOM);
    confirm(0);
    // The player of chair 2 goes before the round ends, but the chair must still count as male
    // until the new user's arrival is announced.
    data.users.erase(12);
    User woman;
    woman.dwUserID = 20;
    woman.wChairID = 2;
    woman.cbGender = 2;
    end("1,0", "0,1,0");
    EXPECT_TRUE(game().IsMale(2));
    world.advance(5);
    data.addUser(woman);
    game().onUserComeCallback(woman);
    EXPECT_FALSE(game().IsMale(2));
    EXPECT_EQ(game().userAt(2)->dwUserID, 20);
}

TEST_F(DDZLeaving, theRoomMayBecomeKnownDuringTheRound) {
    // Without room data the multiplier stands alone as 3. Once the data is there and the callback
    // has fired, the cap joins it as 3/64 in the running round.
    data.roomData.reset();
    openTable(QZ_DZZ_KIND_ID, 3);
    confirm(1);
    EXPECT_EQ(text("play3/BeiShu"), "3");
    data.roomData.emplace();
    data.roomData->password = 815;
    data.roomData->dwGameSet = 0x10;
    game().onOpenRoomEnterCallbcak();
    EXPECT_EQ(text("play3/BeiShu"), "3/64");
    EXPECT_EQ(text("Lbl_Room"), "房号:815");
}

}  // namespace

}  // namespace tables::DDZ
