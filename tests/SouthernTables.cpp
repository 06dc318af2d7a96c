/*
 * Runs one set of checks against three game kinds, each on a freshly opened room table with four
 * seats. The fixture puts the room data in place before it opens the table. From there a test acts
 * through clicks on scene objects or by calling the game's callbacks directly, and then looks at
 * what the scene shows or what was heard.
 */
#include "Client.h"
#include "Common/GameKindDefine.h"
#include "Games/Mahjong/UIFXMJ.h"
#include "Shell/Widgets/Panels.h"

namespace tables {

namespace {

// What the tables of GDTDH, GDJPH and DOVO have in common. The own user sits on chair 1.
class SouthernTables : public testing::TestWithParam<int>, protected Client {
  protected:
    SouthernTables() {
        data.serverType = SERVER_TYPE_ROOM;
        data.roomData = RoomData{.wTotalPlayNum = 4};
        openTable(GetParam(), 4);
    }
};

TEST_P(SouthernTables, aMenuLetsThePlayerStandUpAndLeave) {
    EXPECT_FALSE(shown("QuitMenu"));
    const struct {
        const char* button;
        Lines asked;
    } cases[]{{"QuitMenu/Stand", {"session showStand"}},
              {"QuitMenu/LevelRoom", {"session showLeaveRoom", "session backToMainMenu"}}};
    // Pressing either button closes the menu, so each round has to open it again before the next
    // button can be reached.
    for (const auto& [button, asked] : cases) {
        click("TopLeft/Menu");
        EXPECT_TRUE(shown("QuitMenu") && shown("QuitMenu/DisRoom"));
        click(button);
        EXPECT_EQ(heard("session"), asked);
        EXPECT_FALSE(shown("QuitMenu"));
    }
}

TEST_P(SouthernTables, theQuestionWhetherToDismissGoesWithTheRoom) {
    click("LevelRoom");
    EXPECT_TRUE(world.scene.find("UITip"));
    // The reader is left empty: even a result without data has to take the question away and bring
    // up the final screen.
    ZOzReader withoutScores;
    game().onOpenRoomDismissResultCallback(&withoutScores);
    EXPECT_FALSE(world.scene.find("UITip"));
    EXPECT_TRUE(shown("UI_Over"));
}

TEST_P(SouthernTables, propsOfOthersFlyButTheSeatsOfferNone) {
    game().onFrameUserChatCallback(3, 10, "2");
    EXPECT_NE(at("Prop_Anim/Prop_3").get<UIPropAnim>()->playing(), "");
    click("3/Icon");
    EXPECT_FALSE(ScriptPanel(*world.scene.find("UI")).getItem("PropMenu"));
}

TEST_P(SouthernTables, seatsHaveWindsAndWhoWatchesIsToldSo) {
    EXPECT_EQ(at("1/Icon/text").get<Sprite>()->spriteName, "img_game_frame_character_n");
    EXPECT_FALSE(shown("GuanZhanIcon"));
    // This is a reference into the client's data, so the user is changed there too before the
    // callback reports the change.
    auto& self = data.users.at(11);
    self.wChairID = INVALID_CHAIR;
    self.cbUserStatus = US_LOOKON;
    game().onUserComeCallback(self);
    EXPECT_TRUE(shown("GuanZhanIcon"));
}

TEST_P(SouthernTables, severalWinnersAreCalledByTheirNumber) {
    UIFXMJ::getInstance()->PlayDuoHu(3, 0);
    EXPECT_NE(at("UITeXiao_SanXiang").get<Animation>()->playing(), "");
}

INSTANTIATE_TEST_SUITE_P(Kinds, SouthernTables,
                         testing::Values(GDTDH_GAME_KIND_ID, GDJPH_GAME_KIND_ID, ZERU_GAME_KIND_ID));

}  // namespace

}  // namespace tables
