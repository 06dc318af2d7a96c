/*
 * Runs the two-player game on top of MahjongGame: it adds the flower, ting and gold room parts and
 * reads what this game appends to the shared messages. Each reader override lets the base take its
 * share first and then goes on with the same reader, so the order of the reads is the order of the
 * message. What readGameScene() finds is left in the restored fields of the parts. The remaining
 * hooks end the trustee mode, show the winning hand and count concealed kongs after a return to
 * the table.
 */
#include "Games/ERQSMJ/ERQSMJGame.h"

#include <array>
#include <bit>

#include "Games/ERQSMJ/ERQSMJHuLogic.h"
#include "Games/GoldRoom/RoomLook.h"
#include "Games/GoldRoom/Shares.h"
#include "Games/GoldRoom/Trustee.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/DODALogic.h"

namespace tables::ERQSMJ {

std::string GetFanXingName(int kind) {
    constexpr std::array names{
        "自摸",   "平胡",   "天胡",   "地胡",     "四杠",     "人胡",     "天听",   "7对",
        "三连刻", "全花",   "清一色", "妙手回春", "海底捞月", "杠上开花", "抢杠胡", "碰碰胡",
        "双暗杠", "混一色", "全求人", "双明杠",   "不求人",   "四归一",   "暗杠",   "门前清",
        "报听",   "花牌",   "明杠",   "边张",     "坎张",     "单钓将",   "字一色",
    };
    // 0x400 has bit 10 as its lowest and gives 清一色. Zero gives 32, which lies beyond the 31 names,
    // and so does bit 31: both return an empty name.
    const auto lowest = static_cast<std::size_t>(std::countr_zero(static_cast<std::uint32_t>(kind)));
    return lowest < names.size() ? names[lowest] : "";
}

ERQSMJGame::ERQSMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile)
    : MahjongGame(mahjongProfile, std::make_unique<ERQSMJHuLogic>()), goldRoom_(goldRoomProfile) {
    constexpr int SUB_S_TINGPAI_RESULTS = 115;
    constexpr int itemTingPai = 214;
    // One handler serves live play and records, since both write the chair the same way here. The
    // 0 it returns is for the record item.
    const auto OnReceiveTingPai = [this](ZOzReader& reader) {
        const int chair = reader.chair(table->GAME_PLAYER);
        table->part<DeclaredTing>()->OnReceiveTingPai(chair, reader.readBoolean());
        return 0;
    };
    messages[SUB_S_TINGPAI_RESULTS] = {OnReceiveTingPai};
    items[itemTingPai] = OnReceiveTingPai;
}

std::vector<std::unique_ptr<TablePart>> ERQSMJGame::makeParts() {
    // Messages and scene readers look their parts up by type, so flowers and ting must be in this
    // list. takesChoice() likewise needs a Trustee on the table.
    auto parts = goldRoomParts(profile, goldRoom_, table->isRecordMode());
    parts.push_back(std::make_unique<Shares>(table->screen(), goldRoom_));
    parts.push_back(std::make_unique<ERQSMJFlowers>());
    parts.push_back(std::make_unique<DeclaredTing>(DeclaredTing::Rules{}));

    const auto& data = GlobalDataManager::getInstance();
    // The label is written only in a gold room whose server data is there; otherwise it stays as
    // the scene built it.
    if (data.isGoldenGame() && data.goldenServerInfo) {
        table->screen().write("JuZi_3DTxt", data.goldenServerInfo->name + "\n底分:" + baseScore(goldRoom_));
    }
    return parts;
}

GameStart ERQSMJGame::readGameStart(ZOzReader& reader, const std::vector<int>& chairs) {
    auto start = MahjongGame::readGameStart(reader, chairs);
    table->part<ERQSMJFlowers>()->readRounds(reader);
    return start;
}

// In gold rooms the seats keep their gold.
GameSceneInfo ERQSMJGame::readGameScene(ZOzReader& reader) {
    constexpr int mostFlowers = 8;
    const int players = table->GAME_PLAYER;
    auto scene = MahjongGame::readGameScene(reader);
    // The flower tiles themselves are passed over, eight bytes for each player, and only the
    // counts behind them are kept.
    reader.skip(players * mostFlowers);
    auto& flowers = table->part<ERQSMJFlowers>()->restored;
    // Emptied first, because a scene can arrive more than once and the counts are found by their
    // position, the chair.
    flowers.clear();
    for (int chair = 0; chair < players; ++chair) {
        flowers.push_back(reader.count(mostFlowers));
    }
    auto& declared = table->part<DeclaredTing>()->restored;
    declared.clear();
    for (int chair = 0; chair < players; ++chair) {
        if (reader.readBoolean()) {
            declared.insert(chair);
        }
    }
    auto& data = GlobalDataManager::getInstance();
    // Replaces the scores the scene brought. A chair without a user, or a user without a score,
    // shows 0.
    for (int chair = 0; chair < players && data.isGoldenGame(); ++chair) {
        const auto* user = data.getUserByChair(chair);
        scene.seats[chair].score = user ? user->lScore.value_or(0) : 0;
    }
    return scene;
}

// Who answers plays for himself again.
bool ERQSMJGame::takesChoice(int, int, int) {
    // The message is sent only while the trustee plays, so an ordinary choice causes no traffic.
    // The result is false either way.
    if (auto& trustee = *table->part<Trustee>(); trustee.isTrustee) {
        trustee.sendTrustee(false);
    }
    return false;
}

// The own winning hand, too, is what the server says.
Coroutine ERQSMJGame::beforeWinners() {
    const int own = table->ownChair();
    if (live() && table->isSeat(own) && table->gameEndData->seats[own].hasHu) {
        // Works on a copy, so the settlement keeps the tiles as they came. Cut or filled to one
        // less than the slots and closed with a 0, the hand has the full length with its last slot
        // empty.
        auto tiles = table->gameEndData->seats[own].cbCardData;
        tiles.resize(profile.handSlots - 1);
        tiles.push_back(0);
        table->hand(own) = Slots<int>(std::move(tiles));
        table->ResetAllCardByChair(own);
    }
    co_return;
}

// The opponent's concealed kong lies covered, but its tile counts as seen.
void ERQSMJGame::onRestore(const GameSceneInfo& scene) {
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        for (const auto& meld : scene.seats[chair].melds) {
            // The own kongs are left out. For another seat four copies of the tile are counted at
            // once.
            if (chair != table->ownChair() && meld.cbWeaveKind == WIK_AN_GANG) {
                live()->calculatePlayedCards(std::vector(4, meld.cbCenterCard));
            }
        }
    }
}

GameEndData ERQSMJGame::BuildGameEndData(ZOzReader& reader) {
    constexpr int mostFans = 31;
    const int players = table->GAME_PLAYER;
    auto data = readGameEndHead(reader);
    reader.ints(players);  // kong scores
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readLong();
    }
    // For two players these are 8 * 2 + 1 + 8 * 2 = 33 bytes.
    reader.skip(8 * players + 1 + 8 * players);  // totals, a drawn round, the hands' scores

    const int own = table->bottomChair();
    const bool golden = GlobalDataManager::getInstance().isGoldenGame();
    // An entry is a kind, one score for each chair and a multiple. All of it is read even though
    // only the bottom seat's score is shown.
    for (int left = reader.count(mostFans); left > 0; --left) {
        const auto name = GetFanXingName(reader.readInt());
        std::vector<std::int64_t> KindScore;
        for (int chair = 0; chair < players; ++chair) {
            KindScore.push_back(reader.readLong());
        }
        // Read in every room to stay in step with the message, but appended to the name only in
        // gold rooms.
        const auto multiple = "    " + std::to_string(reader.readByte()) + "倍";
        data.selfScoreInfos.push_back(
            {name + (golden ? multiple : ""), "", static_cast<double>(KindScore[own]), ""});
    }
    return data;
}

}  // namespace tables::ERQSMJ
