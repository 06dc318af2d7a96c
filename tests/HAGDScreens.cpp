/*
 * Checks the screens around a round of Guandan by their texts, visible nodes and session requests:
 * the settlement, the closing summary, the choice of teams and the page that creates a room.
 * Settlement and summary are filled from structures built here, then opened and read back through
 * node paths. The readers of the end message and of the room's totals are fed with written message
 * bodies. The team tests instead change users in the shared client data and call the table's
 * callbacks, as the screen follows both.
 */
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/HAGD/UIHAGDOver.h"
#include "Games/HAGD/UIHAGDSettlement.h"
#include "Shell/Table/PokerCard.h"
#include "Shell/Table/TileWidgets.h"

namespace tables::HAGD {

namespace {

using Four = std::array<int, 4>;

// The player, whose name is 11, sits on chair 1.
class HAGDScreens : public testing::Test, protected Client {
  protected:
    // The server type and the room's data must be in place before the table opens. GetRoomUsers
    // then fills the users that the settlements take their names from.
    void open(int serverType) {
        data.serverType = serverType;
        data.roomData = RoomData{.wTotalPlayNum = 8, .password = 820};
        openTable(HA_GD_KIND_ID, 4);
        game().GetRoomUsers();
    }
    // The card's face gives an ace as rank 1, while levels count it as 14, above the king.
    static int level(const std::string& path) {
        const int rank = rankOf(at(path).get<PokerCard>()->card);
        return rank == 1 ? 14 : rank;
    }
    // The places in which the players were filled, by row.
    static std::string rows(const std::string& group, const Lines& paths) {
        // A hidden row still adds "- ", so a gap keeps its position: "11 13 - 12 " means that the
        // third row is empty.
        std::string all;
        for (const auto& path : paths) {
            all += shown(group + path) ? text(group + path + "/name") + " " : "- ";
        }
        return all;
    }
    // Chairs 0 and 2 are one team, at level 9, and chairs 1 and 3 the other, at level 12. UpSerise
    // is the level the round was played at and reached the winners' level after it, so the two
    // together give the From and To cards. The losers' level comes from teams.
    static HAGDGameEnd round(const Four& Rank, const Four& scores, int UpSerise, int reached) {
        HAGDGameEnd end;
        for (std::size_t chair = 0; chair < 4; ++chair) {
            end.seats[chair].Rank = Rank[chair];
            end.seats[chair].lGameScore = scores[chair];
        }
        end.series = {.teams = {9, 12}, .round = reached};
        end.UpSerise = UpSerise;
        return end;
    }
};

TEST_F(HAGDScreens, aCardRoomsSettlementTellsTheWinnersAndTheirNewLevel) {
    open(SERVER_TYPE_ROOM);
    // The team of the player with Rank 1 is listed first and by place, then the other team. In the
    // second case chair 1 is first and its partner fourth, which gives 11 13 and then 12 10. The
    // scores don't decide it: in the third case they are zero and chair 2's team still leads.
    // Staying at 14 is a failed pass of the ace, going from 14 to 2 a successful one. The last
    // case climbs five levels, 3 to 8, and expects the text for one.
    struct {
        Four Rank, scores;
        int before, after;
        std::string players, change;
        int losers;
    } const cases[]{
        {{1, 4, 2, 3}, {3, -3, 3, -3}, 6, 9, "10 12 13 11 ", "升三级", 12},
        {{3, 1, 2, 4}, {-1, 1, -1, 1}, 13, 14, "11 13 12 10 ", "升一级", 9},
        {{4, 2, 1, 3}, {0, 0, 0, 0}, 14, 14, "12 10 11 13 ", "不过A", 12},
        {{1, 2, 3, 4}, {2, -2, 2, -2}, 14, 2, "10 12 11 13 ", "成功过A", 12},
        {{1, 2, 3, 4}, {2, -2, 2, -2}, 3, 8, "10 12 11 13 ", "升一级", 12},
    };
    for (const auto& [Rank, scores, before, after, players, change, losers] : cases) {
        auto& settlement = *UIHAGDSettlement::getInstance();
        settlement.Init(round(Rank, scores, before, after), *game().users);
        settlement.Open();
        EXPECT_EQ(rows("UI_Settlement/Room/", {"1", "2", "3", "4"}), players);
        EXPECT_EQ(text("UI_Settlement/Room/Win/Text"), change);
        EXPECT_EQ(level("UI_Settlement/Room/Win/From"), before);
        EXPECT_EQ(level("UI_Settlement/Room/Win/To"), after);
        EXPECT_EQ(level("UI_Settlement/Room/Lose/Level"), losers);
        EXPECT_FALSE(shown("UI_Settlement/Golden"));
    }
}

TEST_F(HAGDScreens, aGoldRoomsSettlementListsThePlayersByPlace) {
    open(SERVER_TYPE_GOLDEN);
    auto& settlement = *UIHAGDSettlement::getInstance();
    settlement.InitGolden(round({2, 1, 4, 3}, {-250000, 250000, -250000, 250000}, 11, 14), *game().users);
    settlement.Open();
    // Here the rows follow the places alone, so the teams alternate. With Rank 2, 1, 4, 3 the
    // order is 11, 10, 13, 12. Winners go from level 11 to 14, J to A, and losers show their
    // team's 9 twice. The score 250000 is written in units of ten thousand with one decimal.
    const std::string expected[]{"11 J A +25.0万 own", "10 9 9 -25.0万 ", "13 J A +25.0万 ",
                                 "12 9 9 -25.0万 "};
    for (int place = 1; place <= 4; ++place) {
        const auto row = "UI_Settlement/Golden/" + std::to_string(place);
        EXPECT_EQ(text(row + "/name") + " " + text(row + "/From") + " " + text(row + "/To") + " " +
                      text(row + "/Score") + " " + (shown(row + "/Own") ? "own" : ""),
                  expected[place - 1]);
    }
    // The background tells the player's own result: chair 1 is first here, but in the second round
    // below chair 0's team wins.
    EXPECT_EQ(at("UI_Settlement/Golden/Background").get<Sprite>()->spriteName, "win");
    click("UI_Settlement/Golden/Change");
    EXPECT_EQ(heard("session"), Lines{"session ChangeTable"});
    EXPECT_FALSE(settlement.IsOpen());

    game().GetRoomUsers();
    settlement.InitGolden(round({1, 2, 3, 4}, {0, 0, 0, 0}, 2, 4), *game().users);
    settlement.Open();
    // A score of zero carries a plus sign.
    EXPECT_EQ(text("UI_Settlement/Golden/1/Score"), "+0");
    EXPECT_EQ(at("UI_Settlement/Golden/Background").get<Sprite>()->spriteName, "lose");
}

TEST_F(HAGDScreens, anotherTableIsOfferedInThePlaceOfTheReadyButton) {
    open(SERVER_TYPE_GOLDEN);
    EXPECT_EQ(at("RoomNum/Change").localPosition, at("RoomNum/Start").localPosition);
}

TEST_F(HAGDScreens, theSummarySetsTheWinnersAboveTheLosers) {
    open(SERVER_TYPE_ROOM);
    // The better total goes on top, whichever side the player is on. On a tie chairs 0 and 2 stay
    // above, and the signs belong to the panels, hence "+0" and "-0". In the last case chair 0 has
    // no entry: its row among the losers stays hidden, while the team's -5 is still shown with
    // only chair 2 left to carry it.
    struct {
        Four totals;
        int missing;
        std::string players, winners, losers;
        int winLevel;
    } const cases[]{{{18, -18, 18, -18}, -1, "10 12 11 13 ", "+18", "-18", 9},
                    {{-18, 18, -18, 18}, -1, "11 13 10 12 ", "+18", "-18", 12},
                    {{0, 0, 0, 0}, -1, "10 12 11 13 ", "+0", "-0", 9},
                    {{-5, 5, -5, 5}, 0, "11 13 - 12 ", "+5", "-5", 12}};
    for (const auto& [totals, missing, players, winners, losers, winLevel] : cases) {
        RoomFinishData room;
        room.series = {9, 12};
        for (int chair = 0; chair < 4; ++chair) {
            // The skipped chair must not even be indexed, as it is meant to have no seat at all.
            if (chair != missing) {
                room.seats[chair].lTotalScore = totals[static_cast<std::size_t>(chair)];
                room.seats[chair].szNickName = std::to_string(10 + chair);
                room.seats[chair].wChairID = chair;
            }
        }
        auto& summary = *UIOver::getInstance();
        summary.InitEnd(room);
        summary.Open();
        EXPECT_EQ(rows("UI_Over/frame/", {"Win/1", "Win/2", "Lose/1", "Lose/2"}), players);
        EXPECT_EQ(text("UI_Over/frame/Win/Score"), winners);
        EXPECT_EQ(text("UI_Over/frame/Lose/Score"), losers);
        EXPECT_EQ(level("UI_Over/frame/Win/Level"), winLevel);
        EXPECT_EQ(level("UI_Over/frame/Lose/Level"), winLevel == 9 ? 12 : 9);
    }
    click("UI_Over/frame/Quit");
    EXPECT_EQ(heard("session"), Lines{"session backToMainMenu"});
}

TEST_F(HAGDScreens, aRoomsTotalsAreThoseOfTheSeatedPlayers) {
    // Chair 2 has no seat. Three totals go to the seated chairs in order, so the third belongs to
    // chair 3; four totals go by chair, and the 7 for chair 2 must be read past without adding a
    // seat. A team's level may come as 1 for the ace and is kept as 14. Without a message the
    // totals become 0 and both levels 2.
    struct {
        std::string fields;
        Four totals;
        std::array<int, 2> series;
    } const cases[]{{"I:7,-7,-7 B:5,14,5,0", {7, -7, 0, -7}, {5, 14}},
                    {"I:7,-7,7,-7 B:5,1,5,0", {7, -7, 0, -7}, {5, 14}},
                    {"", {0, 0, 0, 0}, {2, 2}}};
    for (const auto& [fields, totals, series] : cases) {
        RoomFinishData room;
        for (const int chair : {0, 1, 3}) {
            // A value that none of the cases expects, so that a total left unwritten shows up.
            room.seats[chair].lTotalScore = 99;
        }
        auto reader = fields.empty() ? ZOzReader() : body(fields);
        readRoomTotals(fields.empty() ? nullptr : &reader, room);
        for (const auto& [chair, seat] : room.seats) {
            EXPECT_EQ(seat.lTotalScore, totals[static_cast<std::size_t>(chair)]);
        }
        EXPECT_EQ(room.series, series);
        EXPECT_TRUE(reader.atEnd() && !reader.overrun());
    }
}

TEST_F(HAGDScreens, theHandsLeftLieBehindEachOther) {
    // The four counts 0,2,0,1 divide one block of 108 cards: chair 1 takes the first two, 66 and
    // 34, and chair 3 the next, 33. The closing I:8 is read only when the second argument is true.
    const std::string scores = "I:0 I:1,-1,1,-1 ";
    const std::string levels = "B:2,5,5,1 I:0*4 I:1,4,2,3 B:2";
    auto reader = body(scores + "B:0,2,0,1 B:66,34,33,0*105 " + levels + " I:8");
    const auto end = readHAGDGameEnd(reader, true);
    EXPECT_TRUE(reader.atEnd() && !reader.overrun());
    EXPECT_EQ(end.seats[1].cbHandCardData, (Cards{bigJoker, 0x22}));
    EXPECT_EQ(end.seats[3].cbHandCardData, Cards{0x21});
    EXPECT_EQ(end.seats[3].Rank, 3);
    EXPECT_EQ(end.series.CurrentUpACount, 1);
    EXPECT_EQ(end.lTotalMulti, 8);
    // More cards than there can be don't move what follows.
    auto broken = body(scores + "B:255*4 B:34*108 " + levels);
    EXPECT_EQ(readHAGDGameEnd(broken, false).seats[1].Rank, 4);
    EXPECT_TRUE(broken.atEnd());
}

// The player comes to a new room in which the owner, 10, already sits.
class HAGDTeams : public testing::Test, protected Client {
  protected:
    void open(std::uint32_t selfUserID) {
        data.selfUserID = selfUserID;
        data.serverType = SERVER_TYPE_ROOM;
        data.roomData = RoomData{.wTotalPlayNum = 8, .nOwnerID = 10};
        ASSERT_TRUE(ScriptSceneManager::getInstance().LoadTable(HA_GD_KIND_ID));
        come(10, 0);
        come(11, INVALID_CHAIR);
        heard();
    }
    // The user has to be in the data before change looks it up, and it has its chair and status
    // before the table hears that it came.
    void come(std::uint32_t id, int chair) {
        User user;
        user.dwUserID = id;
        user.szNickName = std::to_string(id);
        data.addUser(user);
        change(id, chair);
        game().onUserComeCallback(*data.getUserByID(id));
    }
    void change(std::uint32_t id, int chair) { change(id, chair, chair == INVALID_CHAIR ? US_FREE : US_SIT); }
    void change(std::uint32_t id, int chair, int cbUserStatus) {
        // The data is changed before the callback, so that the table finds the new state when it
        // draws the buttons again.
        auto& user = *data.getUserByID(id);
        user.wChairID = chair;
        user.cbUserStatus = cbUserStatus;
        game().onUserStatusCallback(id, 1, chair, user.cbUserStatus);
    }
    static std::string offered() {
        std::string all;
        for (const auto* button : {"Red/ADD", "Red/OUT", "Blue/ADD", "Blue/OUT", "Start"}) {
            all += shown(std::string("RoomNum/") + button) ? std::string(button) + " " : "";
        }
        return all;
    }
};

TEST_F(HAGDTeams, whoStandsChoosesATeam) {
    // Red holds chairs 0 and 2, blue chairs 1 and 3. The owner on chair 0 leaves chair 2 as the
    // only free red one.
    open(11);
    EXPECT_EQ(text("RoomNum/Red/play1/name"), "10");
    EXPECT_EQ(text("RoomNum/play1/name"), "11");
    EXPECT_EQ(offered(), "Red/ADD Blue/ADD ");
    EXPECT_FALSE(shown("play2"));
    click("RoomNum/Red/ADD");
    // The second click sends nothing while the first request is unanswered; after three seconds a
    // new one can be made.
    click("RoomNum/Red/ADD");
    EXPECT_EQ(heard("session"), Lines{"session sendRequestSitRoom 2"});
    world.advance(3);  // refused
    come(12, 2);
    EXPECT_EQ(offered(), "Blue/ADD ");
    click("RoomNum/Blue/ADD");
    EXPECT_EQ(heard("session"), Lines{"session sendRequestSitRoom 1"});
    change(11, 1);
    EXPECT_EQ(offered(), "Blue/OUT ");
    EXPECT_FALSE(shown("RoomNum/play1"));
    click("RoomNum/Blue/OUT");
    EXPECT_EQ(heard("session"), Lines{"session sendRequestStandUpRoom"});
}

TEST_F(HAGDTeams, theOwnerStartsOnceFourSit) {
    open(10);
    // The owner already sits, but gets neither a way out nor a start before the table is full.
    EXPECT_EQ(offered(), "");
    change(11, 3);
    come(12, 1);
    EXPECT_EQ(offered(), "");
    come(13, 2);
    EXPECT_EQ(offered(), "Start ");
    click("RoomNum/Start");
    EXPECT_EQ(heard("session"), Lines{"session sendRequestReadyRoom"});
    // The deal ends the choice of teams: its panel goes and the seats of the table appear.
    receive(101, "W:0,0 B:S3*27 B:2,2,2,0 I:0*4 I:0 W:0 T:0 B:0");
    EXPECT_FALSE(shown("RoomNum/Red"));
    EXPECT_TRUE(shown("play2"));
}

TEST_F(HAGDTeams, theOwnerStartsAgainIfSomebodyHasLeftMeanwhile) {
    open(10);
    change(11, 3, US_READY);
    for (const auto& [id, chair] : {std::pair(12U, 1), {13U, 2}}) {
        come(id, chair);
        change(id, chair, US_READY);
    }
    click("RoomNum/Start");
    // The start is overtaken by a player leaving. When the chair is filled again, Start comes back
    // although the owner is already ready, and it goes once the newcomer is ready too.
    change(13, INVALID_CHAIR);
    change(10, 0, US_READY);
    EXPECT_EQ(offered(), "");
    change(13, 2);
    EXPECT_EQ(offered(), "Start ");
    change(13, 2, US_READY);
    EXPECT_EQ(offered(), "");
}

TEST_F(HAGDTeams, whoWatchesAChairDoesNotTakeIt) {
    for (const std::uint32_t self : {10, 11}) {
        open(self);
        // A watcher has a chair number without occupying the chair. The owner therefore counts
        // three players and gets no start, and for 11 blue still has room on chair 3.
        change(11, 3, US_LOOKON);
        come(12, 1);
        come(13, 2);
        EXPECT_EQ(offered(), self == 10 ? "" : "Blue/ADD ");
        EXPECT_EQ(data.leavesTogether(), self == 10);
    }
}

class HAGDRoomPage : public testing::Test, protected Client {};

TEST_F(HAGDRoomPage, aRoomLastsForRoundsOrForPassesOfTheAce) {
    ASSERT_TRUE(ScriptSceneManager::getInstance().LoadRoomPanel(HA_GD_KIND_ID));
    const std::string page = "Create_HAGD/PanelBg1/";
    EXPECT_EQ(text(page + "ModeBg1/Mode3/Label"), "32局(       16)");
    EXPECT_EQ(text(page + "ModeBg5/Mode1/Label"), "1次(        8)");
    // Clicks the given toggles in order, then asks for the room and returns that request alone.
    // Choices last from one call to the next.
    const auto choose = [&](const Lines& toggles) {
        for (const auto& toggle : toggles) {
            at(page + toggle).get<Toggle>()->click();
            click(page + toggle);
        }
        int on = 0;
        // The two rows work as one group: choosing in either of them must switch off the choice in
        // the other. Children without a toggle are passed over.
        for (const std::string row : {"ModeBg1", "ModeBg5"}) {
            for (const auto& choice : at(page + row).children()) {
                on += choice->get<Toggle>() && choice->get<Toggle>()->value;
            }
        }
        EXPECT_EQ(on, 1);
        heard();
        click(page + "CreateRoom");
        return heard("request");
    };
    const std::string request = "request createWXOpenRoom 540 ";
    EXPECT_EQ(choose({}), Lines{request + "4 4 1 4 8 0"});
    // The later click wins, so the passes of the ace replace the rounds, with 520 where a number
    // of rounds would stand. In the next request 32 are the rounds and 16 the number in brackets,
    // both as on the label.
    EXPECT_EQ(choose({"ModeBg1/Mode2", "ModeBg5/Mode3"}), Lines{request + "24 4 32 4 520 0"});
    EXPECT_EQ(choose({"ModeBg1/Mode3"}), Lines{request + "16 4 4 4 32 0"});
}

}  // namespace

}  // namespace tables::HAGD
