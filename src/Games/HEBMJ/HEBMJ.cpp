/*
 * Sets up Harbin mahjong on top of BaoGame: the chi that declares ting, the lines of the
 * settlement and the profile. Such a chi is offered under bits of its own; takesChoice lists its
 * forms, onMeld notes that the own player made it, and onOwnTurn then starts the declaration. The
 * profile's codes translate the server's bits into those used here, so both must agree with the
 * ChiTing values.
 */
#include "Games/HEBMJ/HEBMJ.h"

#include <algorithm>
#include <utility>

#include "Common/GameKindDefine.h"
#include "Games/Bao/BaoGame.h"
#include "Games/HEBMJ/HEBMJHuLogic.h"
#include "Games/Mahjong/registerMahjong.h"

namespace tables::HEBMJ {

namespace {

// A chi that declares ting with the next discard.
enum ChiTing : int {
    WIK_L_TING = WIK_OWN,
    WIK_C_TING = WIK_OWN << 1,
    WIK_R_TING = WIK_OWN << 2,
    WIK_MASK_CHI_TING = WIK_L_TING | WIK_C_TING | WIK_R_TING,
};
constexpr int ChoiceChiTing = ChoiceOwn;

// What won, and behind it what else each player hears of the win.
enum HuRight : int {
    // The bits below WEIKAIMEN describe the win; those from it on describe a single player's
    // state.
    HAVEZIMO = 0x01,
    HAVEPINGHU = 0x02,
    JIAHU = 0x04,
    MOBAO = 0x08,
    DUIBAO = 0x10,
    BZHONGB = 0x20,
    WEIKAIMEN = 0x40,
    WEITINGPAI = 0x80,
    TINGPAI = 0x100,
};

// Harbin mahjong (哈尔滨麻将).
class HEBMJGame : public BaoGame {
  public:
    explicit HEBMJGame(const MahjongProfile& mahjongProfile)
        : BaoGame(mahjongProfile, std::make_unique<HEBMJHuLogic>(),
                  {.ting = {.asksOnce = false, .playsDrawn = true}, .bao = {.replaysRefusals = true}}) {}

    bool takesChoice(int choice, int tile, int type) override;
    void onMeld(const OperateResultInfo& result) override;
    void onOwnTurn() override;

  protected:
    void addLines(ZOzReader& reader, GameEndData& data, const std::vector<double>& points) override;

  private:
    std::vector<ChiType> chiTingTypes(const Operation& operation) const;

    bool declares_ = false;  // with the discard that the own chi-ting calls for
};

// Those that the server offers and the hand allows.
std::vector<ChiType> HEBMJGame::chiTingTypes(const Operation& operation) const {
    auto types = live()->calculateChiType(operation.cbActionCard);
    std::ranges::reverse(types);
    for (auto& type : types) {
        // Moves a plain chi bit to its ting bit, which relies on the left, centre and right masks
        // being 1, 2 and 4: 2 * WIK_OWN is WIK_C_TING.
        type.cbActionMask *= WIK_L_TING;
    }
    std::erase_if(types, [&](const auto& type) { return !(operation.cbActionMask & type.cbActionMask); });
    return types;
}

bool HEBMJGame::takesChoice(int choice, int, int) {
    const auto& offer = live()->Operater;
    // Without an open offer there is nothing to choose from, and the dereference below would be
    // invalid.
    if (choice != ChoiceChiTing || !offer) {
        return false;
    }
    live()->choose(chiTingTypes(*offer));
    return true;
}

void HEBMJGame::onMeld(const OperateResultInfo& result) {
    // Each meld sets the flag anew, so one made by another player or without ting clears it.
    declares_ = result.wOperateUser == table->ownChair() && result.cbOperateCode & WIK_MASK_CHI_TING;
}

void HEBMJGame::onOwnTurn() {
    // The flag is taken back as it is read, so one chi leads to one declaration.
    if (std::exchange(declares_, false)) {
        table->part<DeclaredTing>()->OnClickTing(false);
    }
}

void HEBMJGame::addLines(ZOzReader& reader, GameEndData& data, const std::vector<double>& points) {
    const std::vector<std::pair<int, const char*>> names{
        {HAVEPINGHU, "平胡"}, {DUIBAO, "对宝"},      {MOBAO, "摸宝"},        {JIAHU, "夹胡"},
        {BZHONGB, "宝中宝"},  {WEIKAIMEN, "未开门"}, {WEITINGPAI, "未听牌"}, {TINGPAI, "已听牌"},
    };
    const int own = table->bottomChair();
    std::vector<int> extraMsg;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        // Two bytes for each chair, as TINGPAI (0x100) doesn't fit in one. All are read, though
        // only the own entry is used.
        extraMsg.push_back(reader.readUShort());
    }
    auto wins = ownWins(data);
    if (wins.empty()) {  // who has no part in them reads of the discarder
        for (const int winner : winnersOf(data)) {
            wins.push_back({.own = own, .winner = winner, .other = data.wPointGunUser});
        }
    }
    for (const auto& win : wins) {
        const int rights = data.seats[win.winner].cbHuRight1;
        // The remainder keeps the winner's six low bits, and the own player's state is added: 0x05
        // with an own 0x40 gives 0x45, a 夹胡 win read by a player marked 未开门.
        const int named = (rights % WEIKAIMEN) | (extraMsg[own] & (WEIKAIMEN | WEITINGPAI | TINGPAI));
        const auto times = static_cast<std::int64_t>(points[win.winner]);
        // HAVEZIMO has no entry in names; it only chooses between the words 自摸 and 放炮.
        data.selfScoreInfos.push_back(
            {win.named("", "被", "被", "") + BackHuData(rights & HAVEZIMO ? "自摸" : "放炮", named, names),
             "", points[own], direction(win.other), std::to_string(times) + "倍"});
    }
}

MahjongProfile makeProfile() {
    auto profile = plainProfile(HEBMJ_GAME_KIND_ID, "Create_HEBMJ");
    // The red dragon moves to the index just after the suits, where HEBMJHuLogic expects it, and
    // the other honours are cut off. Its entry must be copied before the resize drops the old one.
    for (auto* names : {&profile.m_cbCardDataArray, &profile.m_cardAudio}) {
        names->at(HEBMJHuLogic::red) = names->at(Tile::Red);
        names->resize(HEBMJHuLogic::red + 1);
    }
    // Three suits of 36 tiles and four red dragons: 108 + 4.
    profile.totalCard = 112;
    BaoGame::extend(profile);

    // The claims pair the server's bit with the one used here, and two bytes are needed for 0x100
    // and 0x200. The melds turn a chi with ting into the plain chi of the same side.
    profile.codes = {.bytes = 2,
                     .claims = {{0x10, WIK_AN_GANG},
                                {0x20, WIK_BU_GANG},
                                {0x40, WIK_L_TING},
                                {0x80, WIK_C_TING},
                                {0x100, WIK_R_TING},
                                {0x200, WIK_CHI_HU}},
                     .melds = {{WIK_L_TING, WIK_LEFT}, {WIK_C_TING, WIK_CENTER}, {WIK_R_TING, WIK_RIGHT}}};
    profile.namesChi = true;
    profile.buttons.push_back({"Chi_Ting", "吃听", ChoiceChiTing, WIK_MASK_CHI_TING});
    profile.recordStartPadding = 9;
    profile.recordSoundSet = AudioDictionaries::local;
    profile.recordPlaysMusic = false;
    profile.recordLevelRoom = "LevelRoom";
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Static, because the table builder below uses the profile without capturing it, after this
    // function has returned.
    static const auto profile = makeProfile();
    registerMahjong<HEBMJGame>(
        data, profile, {{.buildTable = [](SceneObject& panel) { BaoGame::buildTable(panel, profile); }}});
}

}  // namespace tables::HEBMJ
