/*
 * Describes the game as data and registers it. makeProfile gathers room options, seats, phrases,
 * the rule functions of DDZCards and the look of each play into one CardProfile. profile() builds
 * it on first use and then hands out the same object, so the table, its scene and the room panel
 * share one description.
 */
#include "Games/DDZ/DDZ.h"

#include "Common/GameKindDefine.h"
#include "Games/DDZ/DDZCards.h"
#include "Games/DDZ/DDZParts.h"
#include "Games/DDZ/JQDDZLogic.h"
#include "Games/DDZ/JQDDZRecordLogic.h"
#include "Games/DDZ/UIJQDDZ.h"
#include "Games/DDZ/UIJQDDZOver.h"
#include "Games/DDZ/UIJQDDZSettlement.h"
#include "Games/Table/registerTable.h"

namespace tables::DDZ {

namespace {

// Keyed by the play types that GetSelectedCardType returns. The three plane types share one look,
// as do the five bombs made of fours, while the rocket has its own. CT_ERROR has no entry, so a
// lookup must allow for a missing key. Members that are not named in an entry keep the defaults of
// PlayLook.
std::map<int, PlayLook> playLooks() {
    const PlayLook plane{.voice = "feiji", .sound = "Special_plane", .effect = "TeXiao/FeiJi"};
    const PlayLook bomb{.voice = "zhadan", .sound = "Special_Bomb_（zhadan）", .effect = "TeXiao/ZhaDan"};
    return {
        {CT_SINGLE, {.voice = "", .namesCard = true}},
        {CT_DOUBLE, {.voice = "dui", .namesCard = true}},
        {CT_THREE, {.voice = "tuple", .namesCard = true}},
        {CT_THREE_TAKE_ONE, {.voice = "sandaiyi"}},
        {CT_THREE_TAKE_TWO, {.voice = "sandaiyidui"}},
        {CT_FOUR_TAKE_ONE, {.voice = "sidaier"}},
        {CT_FOUR_TAKE_TWO, {.voice = "sidailiangdui"}},
        {CT_SINGLE_LINE, {.voice = "shunzi", .effect = "TeXiao/ShunZi"}},
        {CT_DOUBLE_LINE, {.voice = "liandui", .effect = "TeXiao/LianDui"}},
        {CT_THREE_LINE, plane},
        {CT_THREE_LINE_TAKE_ONE, plane},
        {CT_THREE_LINE_TAKE_TWO, plane},
        {CT_HARD_BOMB_CARD_FOUR, bomb},
        {CT_DOUBLELINE_HARD_BOMB, bomb},
        {CT_THREELINE_HARD_BOMB, bomb},
        {CT_FOURLINE_HARD_BOMB, bomb},
        {CT_FIVELINE_HARD_BOMB, bomb},
        {CT_ROCKET, {.voice = "wangzha", .sound = "Special_Bomb（wangzha）", .effect = "TeXiao/WangZha"}},
    };
}

// Starts from the shared phrases and appends this game's own. The unwanted phrase is dropped by
// position, so quickPhrases() must not be empty, and whatever stands last there is what gets lost
// here.
std::vector<QuickPhrase> phrases() {
    auto phrases = quickPhrases();
    phrases.pop_back();  // nobody says goodbye here
    phrases.insert(phrases.end(), {
                                      {"搏一搏单车变摩托", "boyibo"},
                                      {"风吹鸡蛋壳，牌去人安乐", "fengchui"},
                                      {"姑娘，你真是条汉子", "guniang"},
                                      {"我等的假花都谢了", "wodeng"},
                                      {"我炸你个桃花朵朵开", "wozha"},
                                      {"一走一停真有形，一秒一卡好潇洒", "yizou"},
                                      {"炸的好", "zhade"},
                                      {"真怕猪一样的队友", "zhenpa"},
                                  });
    return phrases;
}

CardProfile makeProfile() {
    CardProfile profile;
    profile.kind = QZ_DZZ_KIND_ID;
    // The end is included. The loop relies on the ids being consecutive: an id of another game
    // between these two would be entered as well.
    for (int kind = QZ_DZZ_KIND_ID; kind <= QZ_DZZ_GOLD_GAME8_KIND_ID; ++kind) {
        profile.kinds[kind] = 3;
    }
    // Rounds use the bits 0x01 to 0x04 and caps 0x08 to 0x40, so one of each fits into a single
    // number without overlap: the 12 round entry with the cap of 64 is 0x02 | 0x10 = 0x12. A new
    // option needs a bit that is still free.
    profile.room = {
        .root = "Create_DDZ",
        .rules = {{"封顶32倍", 0x08, 1}, {"封顶64倍", 0x10, 1}, {"封顶128倍", 0x20, 1}, {"不封顶", 0x40, 1}},
        .rounds = {{6, 3, 0x01}, {12, 6, 0x02}, {18, 9, 0x04}},
        .cardsWithoutRounds = 3,
        .captionGap = 9,
        .players = 3};
    profile.seats = {{"play3", {-650, -150, 0}}, {"play2", {650, 264, 0}}, {"play1", {-650, 264, 0}}};
    profile.widgets = {.spectators = true, .props = true, .propMenu = true, .rules = true};
    profile.voices = {"Man_", "Woman_"};
    profile.phrases = phrases();
    profile.resultRounds = 0;
    profile.keepsLastSeats = true;
    profile.ranksHideNames = true;
    profile.returnsToRanks = false;
    profile.settlementOutlastsRoom = true;

    // These functions belong together. ContrastPokers compares only the first card of two plays of
    // the same type, so it needs them arranged as GetSelectedCardType does it, with the highest
    // group in front and the wings behind. A pair of kings with another order of suits still
    // compares the same, because only strength counts.
    profile.rules = {.SortPoker = SortPoker,
                     .GetSelectedCardType = GetSelectedCardType,
                     .ContrastPokers = ContrastPokers,
                     .CalculatePoker = CalculatePoker,
                     .straightAmong = straightAmong};
    profile.plays = playLooks();
    profile.marks = {
        {"JiaoDiZhu", "叫地主"}, {"BuJiao", "不叫"}, {"QiangDiZhu", "抢地主"}, {"BuQiang", "不抢"}};
    return profile;
}

// The static local lives until the program ends, so references to it stay valid after registerGame
// returns.
const CardProfile& profile() {
    static const auto profile = makeProfile();
    return profile;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // The lambda captures nothing and calls profile() again when the scene is built, which yields
    // the same object that is registered here.
    registerTable(data, profile(),
                  tableOf<UIJQDDZ, UIJQDDZSettlement, UIJQDDZOver, JQDDZLogic, JQDDZRecordLogic>(
                      profile(), [](SceneObject& panel) { buildPartsScene(panel, profile()); }));
    registerRoomPanel(data, profile());
}

}  // namespace tables::DDZ
