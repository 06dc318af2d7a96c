/*
 * Describes this mahjong game as data and registers it with the shared mahjong code. The profile
 * starts from the gold room's common one and is then changed field by field, so the changes must
 * follow that call. Registration passes it on together with the game class and a function that
 * builds the table's scene.
 */
#include "Games/AHHFMJ/AHHFMJ.h"

#include <algorithm>

#include "Common/GameKindDefine.h"
#include "Games/AHHFMJ/AHHFMJGame.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::AHHFMJ {

namespace {

MahjongProfile makeProfile() {
    constexpr int dianPao = 0x08;
    auto profile = goldProfile(AHHFMJ_GAME_KIND_ID, "Create_AHHFMJ");
    profile.kinds = {{AHHFMJ_GAME_KIND_ID, 4}};
    profile.ranksHideNames = true;
    profile.keepsLastSeats = true;
    profile.shortensScores = true;
    profile.scoreUnit = "嘴";
    // Rules use the bits 0x08 to 0x20 and rounds 0x01 to 0x04, so none overlap.
    profile.room.rules = {{"点炮", dianPao}, {"一炮多响", 0x10, 0, dianPao}, {"自摸翻倍", 0x20}};
    profile.room.rounds = {{4, 4, 0x01}, {8, 8, 0x02}, {16, 16, 0x04}};

    profile.keepSuits();
    profile.totalCard = 84;
    profile.discardsEndOffers = true;
    profile.serverShowsHint = true;
    profile.coversRestoredAnGang = true;
    profile.dropButton(ChoiceChi);
    profile.dropButton(ChoicePeng);
    // The result is used unchecked: the common profile has to bring a ChoiceGang button, and it
    // mustn't be dropped before this line.
    std::ranges::find(profile.buttons, ChoiceGang, &ActionButton::choice)->claims = WIK_AN_GANG;
    profile.sceneTile = true;
    profile.sceneTingBytes = 0;
    profile.wideSceneScores = true;

    profile.effects.merge(RoundStyle::specialWins());
    // This has to follow the merge, which could otherwise bring the entry back.
    profile.effects.erase(HaiDiPaoEffect);
    profile.effects[YiPaoDuoXiangEffect] = {{"UITeXiao_YiPaoDuoXiang", "UITeXiao_YiPaoDuoXiang2",
                                             "UITeXiao_YiPaoDuoXiang3", "UITeXiao_YiPaoDuoXiang4"},
                                            "一炮多响",
                                            "hupai"};
    profile.groupsGangScores = true;
    profile.tipUnit = "嘴";
    profile.takesWonDiscard = true;

    profile.recordItems.pass = 212;
    profile.recordStartPadding = 1;
    profile.recordOpening = 2;
    profile.recordOpenHand = 0.1;
    profile.recordListRounds = true;
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Static, because the scene builder below uses both profiles without capturing them and may
    // run after this function has returned.
    static const auto profile = makeProfile();
    static const GoldRoomProfile gold{.hidesOthers = true};
    registerMahjong<AHHFMJGame>(
        data, profile, {{.buildTable = [](SceneObject& panel) { buildGoldRoomScene(panel, profile, gold); }}},
        gold);
}

}  // namespace tables::AHHFMJ
