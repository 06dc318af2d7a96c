/*
 * Drives the mahjong table's screen in a built scene and checks what a player would see. The
 * fixture sets Game as the table's logic and UIFXMJ as its screen, then the tests push from either
 * side: through the screen's own calls, through the game's callbacks, or through clicks. What
 * comes out is read from sprites, texts and positions, from the claims that Game records, and from
 * the session and volume lines in said. Tests move time with world.advance, so animations are
 * checked at chosen seconds. The last two tests load whole tables through ScriptSceneManager
 * instead.
 */
#include "App/Face/Face.h"
#include "App/Face/Picture.h"
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/Mahjong/MahjongScene.h"
#include "Games/Mahjong/UIFXMJ.h"
#include "Shell/MahjongClickEventManager.h"

namespace tables {

namespace {

// Notes what the screen asks of the table.
class Game : public BareTable {
  public:
    using BareTable::BareTable;
    // One entry per claim, in the order sent: claim, tile, mask. In the tests below a chi arrives
    // as 1, a peng as 2 and a kong as 3.
    std::vector<std::vector<int>> claims;
    int offers = 0;

    void onGameEventCallback(int, ZOzReader&) override {}
    void onUIControlCallback(int claim, int tile, int mask) override {
        claims.push_back({claim, tile, mask});
    }
    void offerAgain() override { ++offers; }
    // A single winning tile brings up the smallest tip, which the test of the hint button counts
    // on.
    void ShowTingData() override { UIFXMJ::getInstance()->ShowTingPai({{1, 2, 3}}); }
};

// Seats are counted in two ways: SetUserInfo takes views from 0, while ShowScore, ShowUserChat,
// AddVoiceQueue and GetWXHeadIcon count from 1. The scene's groups run backwards from the own
// place: 1, 4, 3, 2. So view 1 and seat 2 both mean group 4.
class TableScreen : public testing::Test, protected Client {
  protected:
    TableScreen() {
        data.selfUserID = 12;
        screen.audioCtrl = world.scene.find("AudioDictionaries")->get<AudioDictionaries>();
        MahjongClickEventManager::getInstance().currentGame = &game;
    }

    // Runs while panel is being initialized, so it may touch only world, which the base has made,
    // and profile, which is declared before panel.
    SceneObject& build() {
        buildMahjongScene(world.scene, profile, [](SceneObject&) {});
        return *world.scene.find("UI");
    }
    // The own user sits on chair 2.
    void seatAll() {
        seatUsers(4, US_SIT);
        game.onUserComeCallback(*data.getSelfUser());
    }
    const std::string& picture(const std::string& path) { return panel.need<Sprite>(path)->spriteName; }
    // Takes the last letter of each wind's sprite name, going up by chair from the own place: seen
    // from chair 2 these are chairs 2, 3, 0 and 1.
    std::string winds() {
        std::string letters;
        for (const auto* group : {"1", "4", "3", "2"}) {
            letters += picture(std::string(group) + "/Icon/text").back();
        }
        return letters;
    }

    // The order of these four members matters: build reads profile, and the screen takes both
    // panel and profile. world owns the game and the screen; the references only point into it.
    MahjongProfile profile;
    ScriptPanel panel{build()};
    Game& game = static_cast<Game&>(world.set<TableLogic>(std::make_unique<Game>(profile)));
    UIFXMJ& screen = static_cast<UIFXMJ&>(world.set<UITable>(std::make_unique<UIFXMJ>(panel, profile)));
};

TEST_F(TableScreen, theLocationButtonPulsesUntilItIsPressed) {
    Face face;
    // Draws the scene anew and returns one pixel. The picture's middle is 711, 400, so the pixel
    // lies at x = 711 - 440 + 36 = 307 and y = 400 - 365 = 35.
    const auto colour = [&] {
        const auto picture = Picture(1422, 800).take();
        face.draw(world, *picture);
        constexpr int besideCaption = 711 - 440 + 36;
        // pitch counts bytes, so the row is found through Uint8 before a whole pixel is picked as
        // Uint32.
        const auto* row = static_cast<const Uint8*>(picture->pixels) + (400 - 365) * picture->pitch;
        return reinterpret_cast<const Uint32*>(row)[besideCaption];
    };
    // Taken before any distances arrive: the colour that the button must come back to once it is
    // pressed.
    const auto still = colour();
    screen.UpdateGPSData({});
    world.advance(0.5);
    EXPECT_NE(colour(), still);
    click("TopLeft/GPS_Button");
    EXPECT_EQ(colour(), still);
}

// Cancel stands at 501, and the claims on offer fill 301, 126, -49 and -224 in the order Chi,
// Gang, Peng, Hu. What isn't offered waits at 3000, far beyond the half width of 711. With Chi,
// Peng and Hu on offer, Peng moves up to 126 because Gang leaves no gap.
TEST_F(TableScreen, offeredButtonsFillThePlacesFromTheRight) {
    struct {
        int claims;
        std::vector<double> x;  // Cancel, Chi, Gang, Peng, Hu
    } const cases[]{
        {WIK_CHI_HU, {501, 3000, 3000, 3000, 301}},
        {WIK_CHI_HU | WIK_PENG | WIK_RIGHT, {501, 301, 3000, 126, -49}},
        {WIK_CHI_HU | WIK_PENG | WIK_AN_GANG | WIK_LEFT, {501, 301, 126, -49, -224}},
    };
    for (const auto& [claims, expected] : cases) {
        // All offers go to the same screen, so each one must also take back the places of the one
        // before.
        screen.ShowControl(claims);
        std::vector<double> x;
        for (const auto* button : {"Cancel", "Chi", "Gang", "Peng", "Hu"}) {
            x.push_back(at(button).localPosition.x);
        }
        EXPECT_EQ(x, expected);
    }
    click("Peng");
    EXPECT_EQ(game.claims, (std::vector<std::vector<int>>{{2, 0, 0}}));
    // A claim ends the whole offer: Cancel leaves the view along with the rest.
    EXPECT_EQ(at("Cancel").localPosition.x, 3000);
}

TEST_F(TableScreen, choosersSendTheChoiceAndLeaveTheRestToTheOffer) {
    // Each way holds the tile claimed, the mask of the way and the three tiles of the run.
    // Choosing the second must send {1, 5, 2}, and its first tile is shown as W4.
    const std::vector<ChiType> twoWays{{5, 1, 5, 6, 7}, {5, 2, 4, 5, 6}};
    screen.OnShowChiChose(twoWays);
    EXPECT_TRUE(at("ChiPanel/2").activeInHierarchy());
    EXPECT_FALSE(at("ChiPanel/3").activeSelf());
    EXPECT_EQ(panel.need<MahjongCardSprite>("ChiPanel/2/1")->tileName, "W4");
    click("ChiPanel/2");
    EXPECT_FALSE(at("ChiPanel").activeSelf());

    screen.OnShowGangChose({{1}, {2}});
    // Showing three kongs straight after two must open the third place with exactly four children,
    // and clicking it sends tile 34.
    screen.OnShowGangChose({{1}, {2}, {34}});
    EXPECT_EQ(at("GangChosePanel/3").childCount(), 4);
    click("GangChosePanel/3");
    EXPECT_EQ(game.claims, (std::vector<std::vector<int>>{{1, 5, 2}, {3, 34, 0}}));

    // Counting starts afresh here, so the one offer expected below can only come from this chooser
    // and its Cancel.
    game.offers = 0;
    screen.OnShowGangChose({{1}, {2}});
    EXPECT_FALSE(at("GangChosePanel/3").activeSelf());
    click("GangChosePanel/Cancel");
    EXPECT_EQ(game.offers, 1);
    // Still the two claims from above: Cancel hands the decision back to the offer without
    // claiming anything.
    EXPECT_EQ(game.claims.size(), 2u);
}

// The counts stand on the edges between sizes: 4 is still small and 5 already big, 9 needs the
// next size and 15 the largest. Even no tile at all gets the small tip.
TEST_F(TableScreen, theTipsFitTheWinningTiles) {
    const std::map<int, std::string> cases{{0, "TingHuTipSmall"},
                                           {4, "TingHuTipSmall"},
                                           {5, "TingHuTipBig"},
                                           {9, "TingHuTipSuperBig"},
                                           {15, "TingHuTipMax"}};
    for (const auto& [count, expected] : cases) {
        screen.ShowTingPai(std::vector<TingTile>(static_cast<std::size_t>(count)));
        // Checking all four tips also proves that the one of the previous count has gone.
        for (const auto* tip : {"TingHuTipSmall", "TingHuTipBig", "TingHuTipSuperBig", "TingHuTipMax"}) {
            EXPECT_EQ(at(tip).activeSelf(), tip == expected) << count << " in " << tip;
        }
    }
    screen.HideTingPai();
    screen.ShowTingPaiButton(true);
    // The loop ended with 15 tiles, so a small tip now shows that pressing asks the game for its
    // tiles anew instead of reopening the last tip.
    panel.need<Button>("game_Hint")->press(true);
    EXPECT_TRUE(at("TingHuTipSmall").activeSelf());
    panel.need<Button>("game_Hint")->press(false);
    EXPECT_FALSE(at("TingHuTipSmall").activeSelf());
}

// The tip's background must stay narrower than 898, end below -38 and begin above the action
// buttons. Positions are centres and y grows upwards, so half the height is added for the upper
// edge and taken off for the lower one. 34 is the number of different tiles, hence the worst case.
TEST_F(TableScreen, manyWinningTilesLeaveTheTableInSight) {
    constexpr double betweenHands = 2 * 449;
    constexpr double belowSideRivers = -38;
    for (const int number : {7, 14, 16, 27, 34}) {
        screen.ShowTingPai(std::vector<TingTile>(static_cast<std::size_t>(number)));
        const auto* tip = number > 14 ? "TingHuTipMax" : number > 8 ? "TingHuTipSuperBig" : "TingHuTipBig";
        auto& panelBehind = at(std::string(tip) + "/Background");
        const auto sprite = panelBehind.get<Sprite>();
        EXPECT_LT(sprite->width, betweenHands) << number;
        EXPECT_LT(panelBehind.position().y + sprite->height / 2, belowSideRivers) << number;
        const double buttons = profile.buttonPlaces.front().y + 28;
        EXPECT_GT(panelBehind.position().y - sprite->height / 2, buttons) << number;
    }
    // A winning tile of which none is left stays in the tip but turns grey.
    screen.ShowTingPai({{.card = 1, .left = 1}, {.card = 2, .left = 0}});
    EXPECT_FALSE(at("TingHuTipSmall/1/Tile").get<MahjongCardSprite>()->grey);
    EXPECT_TRUE(at("TingHuTipSmall/2/Tile").get<MahjongCardSprite>()->grey);
}

// Scores of one seat wait for each other, 1.3 seconds apart, and the total moves only when its
// score appears: 10 + 3 = 13 at once, then 13 - 1 = 12.
TEST_F(TableScreen, kongScoresOfASeatFollowEachOther) {
    screen.ShowScore(2, 10);
    for (const int score : {3, -1, 2}) {
        screen.ShowGangScoreAnim(2, score);
    }
    const auto* shown = "4/UITeXiao_Gang_Fen/Text";
    EXPECT_EQ(text(shown) + " " + text("4/Score"), "+3 13");
    world.advance(1.29);
    // Just before the change the old text is still set but hidden, which gives a short gap between
    // two scores.
    EXPECT_EQ(text(shown), "+3");
    EXPECT_FALSE(at(shown).activeInHierarchy());
    world.advance(0.01);
    EXPECT_EQ(text(shown) + " " + text("4/Score"), "-1 12");
    EXPECT_EQ(panel.need<SwitchFontController>(shown)->font, 1);
    EXPECT_TRUE(at(shown).activeInHierarchy());

    // Stopping the coroutines must also drop the waiting +2. The next score then shows at once and
    // makes 12 + 5 = 17; a leftover +2 would make it 19, now or within the ten seconds that
    // follow.
    StopAllScriptCoroutine();
    screen.onCoroutinesStopped();
    screen.ShowGangScoreAnim(2, 5);
    EXPECT_EQ(text(shown) + " " + text("4/Score"), "+5 17");
    world.advance(10);
    EXPECT_EQ(text("4/Score"), "17");
}

// A second word that comes while the first still stands goes more than 80 lower. Two seconds later
// the place is free, and the same word takes the first height.
TEST_F(TableScreen, theWordsOfOneWinStandBelowEachOther) {
    const auto height = [this](int effect, const char* object) {
        screen.ShowUIAnim(effect, 2, 0);
        return at(object).localPosition.y;
    };
    const double first = height(ZiMoEffect, "UITeXiao_ZiMo");
    EXPECT_LT(height(GangShangHuaEffect, "UITeXiao_GangShangHua"), first - 80);
    world.advance(2);
    EXPECT_EQ(height(GangShangHuaEffect, "UITeXiao_GangShangHua"), first);
}

TEST_F(TableScreen, oneVoiceAtATime) {
    const auto playing = [this](const std::string& group) {
        return panel.need<ScriptMicrophoneController>(group + "/game_voice")->IsPlaying();
    };
    // The number is the clip's length in seconds. The first runs to 2, so at 2.15 the second must
    // be playing, and at 3.25 that one is over too.
    screen.AddVoiceQueue(1, {"a", 2});
    screen.AddVoiceQueue(2, {"b", 1});
    EXPECT_TRUE(playing("1") && !playing("4"));
    // The music is turned down while voices play; the last line said shows the sound at full
    // volume again.
    EXPECT_EQ(said.front(), "volume music 0.1");
    world.advance(1);
    EXPECT_NEAR(panel.need<Sprite>("1/game_voice/coumtdown")->fillAmount, 0.5, 0.06);
    world.advance(1.15);
    EXPECT_TRUE(!playing("1") && playing("4"));
    world.advance(1.1);
    EXPECT_TRUE(!playing("1") && !playing("4"));
    EXPECT_FALSE(at("4/game_voice").activeSelf());
    EXPECT_EQ(said.back(), "volume sound 1");
}

// Only "/f" followed by a number becomes a face. A bare "/f" is ordinary text and goes into the
// bubble.
TEST_F(TableScreen, aFaceIsChattedByItsNumber) {
    screen.ShowUserChat(2, "/f05", 3);
    EXPECT_EQ(picture("4/face"), "shaomai_05");
    EXPECT_FALSE(at("4/chat").activeInHierarchy());
    screen.ShowUserChat(2, "/f", 3);
    EXPECT_EQ(text("4/chat/Text"), "/f");
    EXPECT_TRUE(at("4/chat").activeInHierarchy());
}

TEST_F(TableScreen, everySeatShowsTheWindOfItsChair) {
    seatAll();
    // Chair 2 is west, 3 south, 0 east and 1 north.
    EXPECT_EQ(winds(), "wsen");
}

TEST_F(TableScreen, facesAndFrames) {
    // Faces 0, 41 and 100 all fall back to character 1. Only 100 also asks for the user's own
    // picture, and at view 0 only if the user is the own one: 12 gets it there, 11 doesn't.
    struct {
        std::uint32_t id;
        int view, face;
        int shown;
        std::uint32_t download;
    } const cases[]{
        {11, 1, 5, 5, 0},    {11, 1, 0, 1, 0},    {11, 1, 41, 1, 0},
        {11, 1, 100, 1, 11}, {12, 0, 100, 1, 12}, {11, 0, 100, 1, 0},
    };
    for (const auto& [id, view, face, shown, download] : cases) {
        const std::string group = view == 0 ? "1" : "4";
        // Without this, a case that expects no download could still find the user of the case
        // before.
        panel.need<WXHeadIcon>(group + "/headIcon/WXIcon")->ClearTexture();
        User user;
        user.dwUserID = id;
        user.wFaceID = face;
        user.dwNowVipType = 2;
        user.dwStockvalue = 100000;
        screen.SetUserInfo(&user, view);
        EXPECT_EQ(picture(group + "/headIcon"), "img_character_" + iconNames(shown)) << face;
        EXPECT_EQ(panel.need<WXHeadIcon>(group + "/headIcon/WXIcon")->user, download) << face;
        EXPECT_EQ(picture(group + "/Icon_frame"), "img_common_frame_character_vip_01");
        // The text names the user's number, not the 100000 set above.
        EXPECT_EQ(text(group + "/Text"), std::to_string(id));
    }
}

TEST_F(TableScreen, anEmptiedSeatKeepsNoMark) {
    seatAll();
    EXPECT_TRUE(at("RoomNum/Start").activeSelf());
    screen.SetZhuangIcon(1);
    game.onUserStatusCallback(13, 0, 3, US_OFFLINE);
    EXPECT_TRUE(at("4/off-line").activeInHierarchy());

    // The users go first, so that the callback for 13 finds nobody on any chair, the own one
    // included.
    data.users.clear();
    game.onUserStatusCallback(13, 0, INVALID_CHAIR, US_FREE);
    for (const auto* mark :
         {"4/off-line", "4/Zhuang", "4/headIcon", "4/Score", "4/StandBy", "RoomNum/Start"}) {
        EXPECT_FALSE(at(mark).activeInHierarchy()) << mark;
    }
}

// Once the own user has no chair, the screen keeps looking from lastwChairID. The groups 4, 3 and
// 2 still show 13, 10 and 11, and a click on the own place asks for chair 2 again.
TEST_F(TableScreen, afterStandingUpTheSeatsStayWhereTheyWere) {
    seatAll();
    auto& self = *data.getUserByID(12);
    self.wChairID = INVALID_CHAIR;
    self.lastwChairID = 2;
    self.cbUserStatus = US_FREE;
    game.onUserStatusCallback(12, 0, INVALID_CHAIR, US_FREE);
    EXPECT_EQ(text("4/Text") + text("3/Text") + text("2/Text"), "131011");
    EXPECT_EQ(winds(), "wsen");

    said.clear();
    click("1/Icon");
    EXPECT_EQ(said, std::vector<std::string>{"session sendRequestSitRoom 2"});

    // The last round has hidden the room's number with its buttons.
    screen.RoomNum->SetActive(false);
    self.wChairID = 2;
    self.cbUserStatus = US_SIT;
    game.onUserStatusCallback(12, 0, 2, US_SIT);
    // The button counts as shown only if its parent is too, so sitting down must bring back
    // RoomNum itself.
    EXPECT_TRUE(shown("RoomNum/Start"));
}

// Each entry holds two chairs and the metres between them; from 1000 on they are told in
// kilometres.
TEST_F(TableScreen, distancesAreToldByWhereThePlayersSitNow) {
    seatAll();
    game.onUserGPSInfoCallback({{0, 1, 400}, {1, 2, 50}, {0, 2, 2500}});
    EXPECT_EQ(text("UIGPS/frame/Text"), "对家 － 下家：400米\n下家 － 自己：50米\n对家 － 自己：2.5公里");

    // Distances belong to people, not to chairs. Users 10 and 11 keep their 400 metres, but seen
    // from chair 1 they are now 下家 and 上家.
    std::swap(data.getUserByID(12)->wChairID, data.getUserByID(11)->wChairID);
    game.onUserStatusCallback(12, 0, 1, US_SIT);
    EXPECT_EQ(text("UIGPS/frame/Text"), "下家 － 上家：400米\n上家 － 自己：50米\n下家 － 自己：2.5公里");

    auto& self = *data.getUserByID(12);
    self.lastwChairID = std::exchange(self.wChairID, INVALID_CHAIR);
    game.onUserStatusCallback(12, 0, INVALID_CHAIR, US_FREE);
    // User 13 takes chair 1, from which the own user still looks. That place is then called 本家,
    // since 自己 is only for the own user in person.
    data.getUserByID(13)->wChairID = 1;
    data.getUserByID(10)->wChairID = 3;
    game.onUserGPSInfoCallback({{1, 2, 70}});
    EXPECT_EQ(text("UIGPS/frame/Text"), "本家 － 上家：70米");
}

// Three players use the places east, west and south, so chairs 0, 1 and 2 don't follow each other
// evenly round the table. Seen from chair 0 the free place is group 4; seen from chair 1 it is
// group 2.
TEST_F(TableScreen, threePlayersLeaveTheNorthFree) {
    User self;
    self.dwUserID = 12;
    self.wChairID = INVALID_CHAIR;
    self.cbUserStatus = US_FREE;
    data.addUser(self);
    game.GAME_PLAYER = 3;
    // Gives one sign per place: the chair that a click there asks for, or a dash if it asks for
    // none.
    const auto asked = [this] {
        std::string chairs;
        for (const auto* group : {"1", "4", "3", "2"}) {
            said.clear();
            click(std::string(group) + "/Icon");
            const bool sits = !said.empty() && said[0].starts_with("session sendRequestSitRoom");
            chairs += sits ? said[0].back() : '-';
            session.chair.answered();
        }
        return chairs;
    };
    EXPECT_EQ(asked(), "0-12");
    data.getUserByID(12)->lastwChairID = 1;
    EXPECT_EQ(asked(), "120-");
}

TEST_F(TableScreen, aPictureLeavesWithItsPlayer) {
    User user;
    user.dwUserID = 12;
    user.wFaceID = 100;  // a picture of his own
    screen.SetUserInfo(&user, 2);
    // View 2 and icon 3 are the same seat, counted from 0 and from 1.
    EXPECT_EQ(screen.GetWXHeadIcon(3)->user, 12U);
    screen.SetUserInfo(nullptr, 2);
    EXPECT_EQ(screen.GetWXHeadIcon(3)->user, 0U);
}

TEST_F(TableScreen, aGoldRoomKnowsNoDebts) {
    data.serverType = 2;
    screen.ShowScore(1, 15000);
    EXPECT_EQ(text("1/Score"), "1.5万");
    // 15000 - 20000 stops at 0. Adding 7 then gives 7, which proves that the kept amount was cut
    // off too, not just its text.
    screen.AddScore(1, -20000);
    EXPECT_EQ(text("1/Score"), "0");
    screen.AddScore(1, 7);
    EXPECT_EQ(text("1/Score"), "7");
}

TEST(Table, openPanelsLeaveTheActionButtonsFree) {
    Client client;
    auto& scenes = ScriptSceneManager::getInstance();
    // Compares the lower edge of each panel's frame with the given height. A table that lacks one
    // of the panels is simply not checked for it.
    const auto expectAbove = [&](double buttons, int kind) {
        UITable::getInstance()->OnShowSetting();
        for (const auto* panel : {"Setting", "UIGPS", "UIChatFace"}) {
            if (const auto frame = scenes.panel()->getItem(std::string(panel) + "/frame")) {
                EXPECT_GE(frame->position().y - frame->get<Sprite>()->height / 2, buttons) << kind << panel;
            }
        }
    };
    for (const auto& [kind, profile] : client.world.single<MahjongProfiles>().byKind) {
        ASSERT_TRUE(scenes.LoadTable(kind));
        expectAbove(profile->buttonPlaces.front().y + 28, kind);
    }
    // These two kinds are measured from their ChuPai button instead of a mahjong profile's places.
    for (const int kind : {QZ_DZZ_KIND_ID, HA_GD_KIND_ID}) {
        ASSERT_TRUE(scenes.LoadTable(kind));
        expectAbove(client.at("ChuPai").position().y + 30, kind);
    }
}

TEST(Table, keepsTheInterfaceSilentWhereSoundsAreOff) {
    Client client;
    // Has to be set before the table loads, since it is the loading that must pass the volume on,
    // and exactly once.
    client.world.preferences.SetFloat("AudioVolume", 0);
    ASSERT_TRUE(ScriptSceneManager::getInstance().LoadTable(DODA_GAME_KIND_ID));
    EXPECT_EQ(client.count("volume interface 0"), 1);
}

}  // namespace

}  // namespace tables
