/*
 * Describes one mahjong variant as data and registers it. makeProfile starts from the common plain
 * profile and sets what this variant has of its own: the room's rules and rounds, the claim
 * buttons, sounds, dice and the pace of replays. registerGame passes the result on with the game
 * class and the builder of an additional scene part.
 */
#include "Games/HBMJ/HBMJ.h"

#include "Common/GameKindDefine.h"
#include "Games/HBMJ/HBMJGame.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::HBMJ {

static MahjongProfile makeProfile() {
    auto profile = plainProfile(HBMJ_GAME_KIND_ID, "Create_HBMJ");
    profile.kinds = {{HBMJ_GAME_KIND_ID, 4}};
    profile.phrases = quickPhrases();
    profile.settlementMarksDealer = true;
    profile.resultSeatBytes = 4;
    profile.wideResults = true;
    // No bit occurs twice among these rules and the rounds below, so a new entry needs one that
    // neither list has.
    profile.room.rules = {{.caption = "不留牌", .bit = 0x08, .group = 1},
                          {.caption = "留牌", .bit = 0x10, .group = 1},
                          {.caption = "八支", .bit = 0x20, .row = 3},
                          {.caption = "扣牌", .bit = 0x40, .row = 3}};
    profile.room.rounds = {{4, 4, 0x01}, {8, 8, 0x02}, {16, 16, 0x04}};
    profile.room.cardsWithoutRounds = 8;
    profile.room.captionGap = 9;

    profile.dropButton(ChoiceChi);
    profile.buttonPlaces = ClaimRules::closeButtonPlaces();
    profile.discardsEndOffers = true;
    profile.serverShowsHint = true;
    profile.sceneTile = true;
    profile.wideSceneScores = true;

    profile.soundSet = AudioDictionaries::local;
    profile.groupsGangScores = true;
    profile.dice = RoundStyle::DiceWithWall;
    profile.diceClip = "eff_touzi";

    profile.itemTime = 0.1;
    profile.recordTurn = 2;
    profile.recordItems.pass = 212;
    profile.recordOpening = 5;
    profile.recordOpenHand = 0.1;
    profile.recordAsksMandarin = true;
    profile.recordStartClip = "eff_start";
    profile.recordListRounds = true;
    return profile;
}

void registerGame(GlobalDataManager& data) {
    // Static, so the profile is made at the first call and stays alive after this function
    // returns.
    static const auto profile = makeProfile();
    registerMahjong<HBMJGame>(data, profile, {{.buildTable = HBMJKouPai::buildScene}});
}

}  // namespace tables::HBMJ
