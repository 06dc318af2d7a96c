/*
 * Describes this game to the common mahjong table: a plain profile is changed step by step in
 * rooms, buttons, effects and record settings, then registered together with the builders of its
 * own scene objects. The buttons tie each claim to the choice that CSMJBuZhang and the other parts
 * answer to.
 */
#include "Games/CSMJ/CSMJ.h"

#include "Common/GameKindDefine.h"
#include "Games/CSMJ/CSMJBuZhang.h"
#include "Games/CSMJ/CSMJGame.h"
#include "Games/CSMJ/CSMJHaiDi.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::CSMJ {

static MahjongProfile makeProfile() {
    auto profile = plainProfile(CSMJ_GAME_KIND_ID, "Create_CSMJ");
    profile.keepSuits();

    profile.room.rounds = {{4, 4, 0x04}, {8, 8, 0x08}, {16, 16, 0x10}};
    profile.room.captionGap = 7;
    profile.room.lobbySetsCost = true;
    profile.listsRoom = true;
    profile.phrases = quickPhrases();
    profile.widgets.props = profile.widgets.propMenu = true;
    profile.queuesVoices = false;
    profile.soundSet = AudioDictionaries::local;

    // A kong of its own has the bit of one on a discard, which the server never offers.
    profile.codes.answerPadding = 1;
    // Pass takes all bits outside WIK_NULL, so it also appears for the onlyPass claim of
    // CSMJBuZhang. The two kong buttons must keep separate claims, since CSMJBuZhang tells its own
    // kong by WIK_MING_GANG.
    profile.buttons = {{"Cancel", "过", ChoicePass, ~WIK_NULL},
                       {"Yao", "要", CSMJHaiDi::choice, CSMJHaiDi::claim},
                       {"Chi", "吃", ChoiceChi, WIK_MASK_CHI},
                       {"ShaiZi", "开杠", CSMJBuZhang::choice, WIK_MING_GANG},
                       {"Gang", "补张", ChoiceGang, WIK_AN_GANG | WIK_BU_GANG},
                       {"Peng", "碰", ChoicePeng, WIK_PENG},
                       {"Hu", "胡", ChoiceHu, WIK_CHI_HU}};
    profile.buttonPlaces.push_back({-399, -186, -40});

    profile.effects[HuEffect].clip = "hu";
    profile.effects[ZiMoEffect].clip = "hu_zimo";
    CSMJGame::addEffects(profile);

    profile.serverShowsHint = true;
    profile.turnHidesHint = true;
    profile.sceneTingBytes = 29;
    profile.recordHands = 4;
    profile.recordItems.pass = 220;
    profile.recordAsksMandarin = true;
    return profile;
}

void registerGame(GlobalDataManager& data) {
    // Built on the first call and kept until the program ends, so a reference held by the
    // registered game stays valid.
    static const auto profile = makeProfile();
    registerMahjong<CSMJGame>(data, profile, {{.buildTable = [](SceneObject& panel) {
                                  CSMJBuZhang::buildScene(panel);
                                  CSMJGame::buildScene(panel);
                              }}});
}

}  // namespace tables::CSMJ
