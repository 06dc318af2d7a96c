/*
 * Supplies the default tables of MahjongProfile and three ready profiles for families of games.
 * The tile names and clips are parallel lists indexed by tile number, and their length also sets
 * the highest tile that readers accept. The southern and gold profiles each start from the plain
 * one and overwrite fields, so a change to plainProfile reaches both unless they set that field
 * again.
 */
#include "Games/Mahjong/MahjongProfile.h"

#include "Games/Mahjong/Tile.h"

namespace tables {

// 27 kinds of tile, four of each, make 108. Both lists are cut before Tile::East, which also
// lowers MAX_INDEX from 34, so the two must be cut alike.
void TileSet::keepSuits() {
    totalCard = 108;
    m_cbCardDataArray.resize(Tile::East);
    m_cardAudio.resize(Tile::East);
}

std::vector<std::string> TileSet::tileNames() {
    return {"",   "W1", "W2", "W3", "W4", "W5", "W6", "W7", "W8", "W9", "B1", "B2",
            "B3", "B4", "B5", "B6", "B7", "B8", "B9", "T1", "T2", "T3", "T4", "T5",
            "T6", "T7", "T8", "T9", "EA", "SO", "WE", "NO", "ZH", "FA", "BA"};
}

std::vector<std::string> TileSet::tileClips() {
    std::vector<std::string> clips{""};
    // The suits must follow the order W, B, T of tileNames: index 10 is B1 there and 1tong here.
    for (const auto* suit : {"wan", "tong", "tiao"}) {
        for (int rank = 1; rank <= 9; ++rank) {
            clips.push_back(std::to_string(rank) + suit);
        }
    }
    clips.insert(clips.end(), {"dongfeng", "nanfeng", "xifeng", "beifeng", "hongzhong", "fa", "bai"});
    return clips;
}

std::vector<ActionButton> ClaimRules::actionButtons() {
    // Pass carries each bit that WIK_NULL lacks, so it is seen with whatever claim is offered. The
    // list's order also decides the places, each visible button taking the next free one.
    constexpr int any = ~WIK_NULL;
    return {
        {"Cancel", "过", ChoicePass, any},         {"Chi", "吃", ChoiceChi, WIK_MASK_CHI},
        {"Gang", "杠", ChoiceGang, WIK_MASK_GANG}, {"Peng", "碰", ChoicePeng, WIK_PENG},
        {"Hu", "胡", ChoiceHu, WIK_CHI_HU},
    };
}

std::vector<Vector3> ClaimRules::closeButtonPlaces() {
    return {{500, -156, -40}, {336, -156, -40}, {194, -156, -40},
            {55, -156, -40},  {-85, -156, -40}, {-209, -156, -40}};
}

std::map<int, SeatEffect> RoundStyle::seatEffects() {
    return {
        {ChiEffect, {{"UITeXiao_Chi"}, "吃", "chi"}},
        {PengEffect, {{"UITeXiao_Peng"}, "碰", "peng"}},
        {GangEffect, {{"UITeXiao_Gang"}, "杠", "gang"}},
        {HuEffect, {{"UITeXiao_Hu", "UITeXiao_Hu2", "UITeXiao_Hu3", "UITeXiao_Hu4"}, "胡", "hupai"}},
        {ZiMoEffect, {{"UITeXiao_ZiMo"}, "自摸", "zimo"}},
        {GangShangHuaEffect, {{"UITeXiao_GangShangHua"}, "杠上开花", "zimo"}},
    };
}

// Not part of the default effects; a game has to add these to its own map. The entry for
// GangShangHuaEffect equals the default one, so adding the map also brings back what plainProfile
// erases.
std::map<int, SeatEffect> RoundStyle::specialWins() {
    return {
        {GangShangHuaEffect, {{"UITeXiao_GangShangHua"}, "杠上开花", "zimo"}},
        {QiangGangHuEffect,
         {{"UITeXiao_QiangGangHu", "UITeXiao_QiangGangHu2", "UITeXiao_QiangGangHu3", "UITeXiao_QiangGangHu4"},
          "抢杠胡",
          "hupai"}},
        {HaiDiLaoYueEffect, {{"UITeXiao_HaiDiLaoYue"}, "海底捞月", "zimo"}},
        {HaiDiPaoEffect, {{"UITeXiao_HaiDiPao"}, "海底炮", "hupai"}},
        {GangShangPaoEffect, {{"UITeXiao_GangShangPao"}, "杠上炮", "hupai"}},
    };
}

MahjongProfile plainProfile(int kind, const std::string& panelRoot) {
    MahjongProfile profile;
    profile.kind = kind;
    profile.room.root = panelRoot;
    profile.phrases = friendlyPhrases();
    // Assigning the whole struct puts the widgets not named here back to their own defaults.
    profile.widgets = {.dealers = true};
    profile.shortensScores = false;
    profile.settlementMarksDealer = false;
    profile.returnsToRanks = false;
    profile.soundSet = AudioDictionaries::mandarin;
    profile.effects.erase(GangShangHuaEffect);
    profile.effects[GuoEffect] = {{"UITeXiao_Guo"}, "过", ""};
    // A single name means one effect at the discarder, in place of the default pair for two and
    // three winners.
    profile.duoHuEffects = {"UITeXiao_DuoXiang"};
    profile.marksDealerAtStart = true;
    profile.opensAnGang = true;
    profile.recordChairBytes = true;
    profile.recordOpening = 10;
    profile.recordSort = 1.1;
    profile.recordOpenHand = 0.05;
    profile.recordSortsEnd = true;
    return profile;
}

MahjongProfile southernProfile(int kind, const std::string& panelRoot) {
    auto profile = plainProfile(kind, panelRoot);
    // This replaces the plain profile's widgets as a whole, so dealers has to be named again.
    profile.widgets = {.winds = true, .dealers = true, .spectators = true, .props = true};
    // Taken from a fresh profile, because plainProfile has already overwritten the two default
    // effects.
    profile.duoHuEffects = MahjongProfile().duoHuEffects;
    profile.recordPlaysMusic = false;
    profile.room.rounds = {{4, 4, 0x40}, {8, 8, 0x80}, {16, 16, 0x100}};
    profile.room.cardsWithoutRounds = 2;
    profile.resultSeatBytes = 8;
    // Both flags make the readers consume one more tile, so they must agree with what the game's
    // start and restore records hold.
    profile.startTile = true;
    profile.sceneTile = true;
    profile.recordItems.pass = 220;
    profile.recordSort = 1.2;
    profile.invitesInOpenRoomOnly = false;
    return profile;
}

MahjongProfile goldProfile(int kind, const std::string& panelRoot) {
    auto profile = plainProfile(kind, panelRoot);
    profile.wideResults = true;
    profile.leavesMatches = true;
    profile.room.captionGap = 7;
    profile.tapsDiscard = true;
    // Six places instead of five, closer together, which leaves room for one button beyond the
    // default list.
    profile.buttonPlaces = ClaimRules::closeButtonPlaces();
    profile.startClip = "eff_start";
    profile.dice = RoundStyle::DiceWithWall;
    profile.diceClip = "eff_touzi";
    profile.urgeClip = "eff_bugu";
    profile.endEffect = 1.6;
    return profile;
}

}  // namespace tables
