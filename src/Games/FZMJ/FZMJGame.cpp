/*
 * Sets up a Fuzhou table and reads what the server or a record tells of it. makeParts joins the
 * gold room's parts with the flowers and the gold tile, and the readers put what the shared
 * structures don't hold straight into those two, so the parts must exist before a start or a scene
 * is read. Fields that nobody wants are still read, since the next one begins where they end. At
 * the end of a round the tallies become the score lines of the player at the bottom.
 */
#include "Games/FZMJ/FZMJGame.h"

#include "Games/FZMJ/FZMJHuLogic.h"
#include "Games/GoldRoom/Trustee.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/MahjongMessage.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables::FZMJ {

namespace {

// The round's flowers, as the winner counts them.
struct Tally {
    const char* name;
    const char* lost = nullptr;  // what a loser reads
};

// Index from zero of the nameless row below, whose text comes from handKindName. Rows put in
// before it must move this number too.
constexpr int handKind = 9;
constexpr Tally tallies[]{
    {"明杠"},     {"暗杠"}, {"花牌"}, {"金牌"}, {"四花齐放"},       {"一枝独秀"},
    {"无花无杠"}, {"抢金"}, {"天胡"}, {""},     {"自摸", "被自摸"},
};

std::string handKindName(int count, int cbHutype) {
    // The first match wins, so 0x05 has to stand before 0x04: a type of 0x05 holds both bits and
    // reads 天胡, while 0x04 without 0x01 reads 抢金胡.
    constexpr std::pair<int, const char*> kinds[]{{0x08, "清一色"}, {0x10, "混一色"}, {0x20, "金龙"},
                                                  {0x40, "金雀"},   {0x100, "金坎"},  {0x80, "三金倒"},
                                                  {0x05, "天胡"},   {0x04, "抢金胡"}};
    if (count == 1) {
        return "平胡";
    }
    for (const auto& [bits, name] : kinds) {
        if ((cbHutype & bits) == bits) {
            return name;
        }
    }
    return "";
}

}  // namespace

FZMJGame::FZMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile)
    : MahjongGame(mahjongProfile, std::make_unique<FZMJHuLogic>()), goldRoom_(goldRoomProfile) {
    messages[SUB_S_GANG_SCORE] = {};  // the kongs' scores come with the round's
    items[212] = [this](ZOzReader& reader) {
        table->part<Trustee>()->onTrustee(reader);
        return 0;
    };
}

const FlowerRules& FZMJGame::flowerRules() {
    static const FlowerRules rules{.first = Tile::East,
                                   .slotMarks = "DownAnchor/",
                                   .marked = 0.5,
                                   .filled = 0.5,
                                   .after = 0.5,
                                   .drawnAgain = 0.5,
                                   .drawnMarked = 0.5};
    return rules;
}

std::vector<std::unique_ptr<TablePart>> FZMJGame::makeParts() {
    auto flowers = std::make_unique<FZMJFlowers>(flowerRules());
    // The gold part keeps a reference to the flowers. Moving the unique_ptr into the list leaves
    // the object itself in place, so the reference stays good.
    auto gold = std::make_unique<FZMJGold>(*flowers);
    auto parts = goldRoomParts(profile, goldRoom_, table->isRecordMode());
    parts.push_back(std::move(flowers));
    parts.push_back(std::move(gold));
    return parts;
}

GameStart FZMJGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    const bool record = table->isRecordMode();
    const int players = table->GAME_PLAYER;
    // A record stores a chair in another width than a live message, so each has its own read.
    const auto readChair = [&] { return record ? reader.chairByte(players) : reader.chair(players); };
    const auto readHand = [&] { return Slots<int>(reader.tiles(profile.handSlots, profile.MAX_INDEX())); };
    GameStart start;
    start.dice_1 = reader.count(6);
    start.dice_2 = reader.count(6);
    start.wbankerUser = readChair();
    start.wCurrentUser = readChair();
    const int next = reader.readByte();  // claims, or in a record the gold tile
    start.cbUserAction = record ? WIK_NULL : profile.codes.claimOf(next);
    for (const int chair : chairs) {
        start.cbCardDatas[chair] = readHand();
    }
    if (!record) {
        reader.readByte();  // the server's wall count
    }
    for (const int chair : chairs) {
        // The hands as they stand after the flower rounds. FZMJFlowers::beforeFirstTurn lays them
        // out once the rounds have been shown.
        table->part<FZMJFlowers>()->cbFillEndCardData[chair] = readHand();
    }
    if (record) {
        reader.readByte();
    }
    start.cbOutCardTime = reader.readByte();
    start.cbOperateTime = reader.readByte();
    return start;
}

void FZMJGame::readSceneTurn(ZOzReader& reader, GameSceneInfo& scene) {
    MahjongGame::readSceneTurn(reader, scene);
    // Assigning the whole struct also lowers the two other flags. readGameScene only raises them
    // with |=, so without this an old true would stay.
    table->part<FZMJGold>()->restored = {.bQiangGold = reader.readBoolean()};
}

void FZMJGame::readSceneDiscards(ZOzReader& reader, GameSceneInfo& scene) {
    MahjongGame::readSceneDiscards(reader, scene);
    auto& flowers = table->part<FZMJFlowers>()->restored;
    // Emptied first, or a second restore would append behind the old counts.
    flowers.clear();
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        flowers.push_back(reader.readUShort());
    }
}

GameSceneInfo FZMJGame::readGameScene(ZOzReader& reader) {
    auto scene = MahjongGame::readGameScene(reader);
    scene.MagicIndex = {scene.cbMagicIndex};
    // The scene holds one flag for all chairs, then the other for all chairs. Each is read to keep
    // the place, but only the own chair's value counts.
    for (bool FZMJGold::Restored::*flag :
         {&FZMJGold::Restored::bHaveTingKan, &FZMJGold::Restored::bUserTingKan}) {
        for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
            const bool set = reader.readBoolean();
            table->part<FZMJGold>()->restored.*flag |= set && chair == table->ownChair();
        }
    }
    return scene;
}

GameEndData FZMJGame::BuildGameEndData(ZOzReader& reader) {
    const int players = table->GAME_PLAYER;
    auto data = readGameEndHead(reader);
    const auto winners = winnersOf(data);
    // The last winner's type stands for the round. Without a winner it is 0, and then no line is
    // listed.
    const int cbHutype = winners.empty() ? 0 : data.seats[winners.back()].cbHuRight1;
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readLong();
    }
    reader.skip(8 * players);  // totals

    const int own = table->bottomChair();
    const bool listed = data.seats[own].lGameScore != 0 && cbHutype != 0;
    for (int row = 0; row < static_cast<int>(std::size(tallies)); ++row) {
        // Read before the row is judged, or a skipped row would shift all that follow.
        const int count = reader.readUShort();
        if (count == 0 || !listed) {
            continue;
        }
        const bool won = data.seats[own].hasHu;
        const auto& [name, lost] = tallies[row];
        // A count of 2 in the first row gives 明杠 with 2 for a winner and -2 for a loser. In the
        // last row a loser reads 被自摸 instead of 自摸.
        data.selfScoreInfos.push_back({row == handKind ? handKindName(count, cbHutype)
                                       : lost && !won  ? lost
                                                       : name,
                                       "", won ? 1.0 * count : -1.0 * count, ""});
    }
    return data;
}

// Goes by the stored end data, not by the scores passed in: the sound needs a win and a real seat
// in wPointGunUser.
void FZMJGame::onRoundEnd(const std::vector<std::int64_t>&) {
    const auto& end = *table->gameEndData;
    if (end.huCount > 0 && table->isSeat(end.wPointGunUser)) {
        table->PlayAudio("eff_flash");
    }
}

}  // namespace tables::FZMJ
