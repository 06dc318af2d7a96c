/*
 * Fits the shared mahjong game to this game's own messages. The constructor enters handlers for
 * live messages and for recorded items; a win notice takes the same path in both. It shows the win
 * at once and sets huTold_, by which onRoundEnd knows not to show the winning tile again. Messages
 * are read strictly in field order, so a field that isn't used must still be read or skipped.
 */
#include "Games/AHHFMJ/AHHFMJGame.h"

#include <algorithm>

#include "Games/AHHFMJ/AHHFMJHuLogic.h"
#include "Games/AHHFMJ/AHHFMJScores.h"
#include "Games/GoldRoom/Tickets.h"
#include "Games/GoldRoom/goldRoomParts.h"
#include "Games/Mahjong/DODALogic.h"

namespace tables::AHHFMJ {

static constexpr int players = 4;
static constexpr int ticketsForGang = 1;

// Tests run in order of precedence: with both bits set, GangShangHua is chosen over HaiDi.
static int ziMoEffect(int how) {
    return how & AHHFMJEnd::GangShangHua ? GangShangHuaEffect
           : how & AHHFMJEnd::HaiDi      ? HaiDiLaoYueEffect
                                         : ZiMoEffect;
}

static int chiHuEffect(int how, bool several) {
    // GangHouPao goes before the effect for several winners, so it is shown even when more than
    // one player wins.
    if (several && !(how & AHHFMJEnd::GangHouPao)) {
        return YiPaoDuoXiangEffect;
    }
    return how & AHHFMJEnd::GangHouPao ? GangShangPaoEffect : HuEffect;
}

AHHFMJGame::AHHFMJGame(const MahjongProfile& mahjongProfile, const GoldRoomProfile& goldRoomProfile)
    : MahjongGame(mahjongProfile, std::make_unique<AHHFMJHuLogic>()), goldRoom_(goldRoomProfile) {
    constexpr int SUB_S_CHIHUNOTIFY = 121;
    // The same notice is message 121 in live play and item 218 in a recording.
    constexpr int itemChiHuNotify = 218;
    messages[SUB_S_SEND_CARD] = {[this](ZOzReader& reader) { onSendCard(reader); }};
    messages[SUB_S_GANG_SCORE] = {[this](ZOzReader& reader) {
        const int wChairID = reader.chair(players);
        table->showGangScores(reader.ints(players));
        // The scores are shown in any case; the ticket needs a chair that is a real seat.
        if (table->isSeat(wChairID)) {
            table->part<Tickets>()->ShowTicketAnim(wChairID, ticketsForGang);
        }
    }};
    items[profile.recordItems.gangScore] = [this](ZOzReader& reader) {
        // A recorded item has one byte before the scores; unread, it would shift them all.
        reader.readByte();
        table->showGangScores(reader.ints(players));
        return -profile.itemTime;
    };
    messages[SUB_S_CHIHUNOTIFY] = {[this](ZOzReader& reader) { onChiHuNotify(reader); }};
    items[itemChiHuNotify] = [this](ZOzReader& reader) {
        onChiHuNotify(reader);
        return 0;
    };
}

std::vector<std::unique_ptr<TablePart>> AHHFMJGame::makeParts() {
    return goldRoomParts(profile, goldRoom_, table->isRecordMode());
}

// Without a chair the last tiles are turned up, and whom they complete may win.
void AHHFMJGame::onSendCard(ZOzReader& reader) {
    constexpr int lastTiles = 4;
    // The fields are read from a copy, so that the shared handler can still read the whole message
    // from its start.
    auto fields = reader;
    const int tile = fields.tile(profile.MAX_INDEX());
    const int claims = profile.codes.read(fields);
    if (fields.chair(players) != INVALID_CHAIR) {
        return live()->onSendCard(reader);
    }
    live()->endOffer();
    for (int taken = 0; taken < lastTiles; ++taken) {
        table->takeFromWall(false);
    }
    constexpr int onlyPass = WIK_BU_GANG;  // a claim without a button
    // Only a win can be claimed on these tiles. Claims with the WIK_CHI_HU bit are cut down to it,
    // other claims leave nothing but the pass, and none stays WIK_NULL.
    live()->onHandleOperate({table->ownChair(),
                             claims & WIK_CHI_HU ? WIK_CHI_HU
                             : claims            ? onlyPass
                                                 : WIK_NULL,
                             tile});
}

void AHHFMJGame::onChiHuNotify(ZOzReader& reader) {
    const bool bIsZimo = reader.readBoolean();
    const auto cbHuKind = reader.ints(players);
    const int cbChiHuCard = reader.tile(profile.MAX_INDEX());
    // These skips keep the place in the message: too short or too long, and the chair and scores
    // after them would be wrong.
    reader.skip(2 * players);  // wins so far
    const int wPointUser = reader.chair(players);
    reader.skip(2 * 4 * players);  // kongs and multiples
    std::vector<std::int64_t> cbHuScore(players);
    std::ranges::generate(cbHuScore, [&reader] { return reader.readInt(); });

    std::vector<int> winners;
    for (int chair = 0; chair < players; ++chair) {
        if (cbHuKind[chair] > 0) {
            winners.push_back(chair);
        }
    }
    // What follows relies on this: winners.back() needs a winner, and a win on a discard needs a
    // payer whose chair can index won. The whole notice has been read by now.
    if (!table->gameStart || winners.empty() || (!bIsZimo && !table->isSeat(wPointUser))) {
        return;
    }
    huTold_ = true;
    // There may be no live logic, so it is asked for before its offer, turn and hints are ended.
    if (auto* logic = live()) {
        logic->endOffer();
        logic->endOwnTurn();
        logic->hints.HideAllTingPaiControl();
    }
    // A recorded gold room tells what each seat won or lost, others what each winner takes.
    std::vector<std::int64_t> won(players);
    if (table->isRecordMode() && GlobalDataManager::getInstance().isGoldenGame()) {
        won = cbHuScore;
    } else if (bIsZimo) {
        // Everyone first loses the winner's score, then the winner's entry is turned round: with a
        // score of 5 the others have -5 each and the winner -5 * (1 - 4) = 15.
        won.assign(players, -cbHuScore[winners.back()]);
        won[winners.back()] *= 1 - players;
    } else {
        // The payer pays each winner separately: for scores of 3 and 5 he ends at -8.
        for (const int winner : winners) {
            won[winner] += cbHuScore[winner];
            won[wPointUser] -= cbHuScore[winner];
        }
    }
    for (int chair = 0; chair < players; ++chair) {
        if (won[chair] != 0) {
            table->screen().ShowGangScoreAnim(table->seatSlot(chair), won[chair]);
        }
    }

    if (bIsZimo) {
        // A self-drawn win has one winner; should several chairs be marked, the highest counts, as
        // above for the scores.
        showZiMo(winners.back(), cbChiHuCard, cbHuKind[winners.back()]);
    } else {
        table->screen().PlayDuoHu(static_cast<int>(winners.size()), table->ConvertUserChair(wPointUser));
        for (const int winner : winners) {
            showChiHu(winner, cbChiHuCard, cbHuKind[winner], wPointUser);
        }
        // Only after the loop, since showChiHu looks for the payer's last discard to place its
        // effect.
        table->takeWonDiscard(wPointUser, cbChiHuCard);
    }
    table->screen().ReSetReadyPlayQH();
}

void AHHFMJGame::showZiMo(int winner, int tile, int cbHuKind) {
    constexpr int HaiDi = 0x800;
    constexpr int GangShangHua = 0x200;
    if (auto* logic = live()) {
        logic->calculatePlayedCards({tile});
    }
    // A dealt hand may win with any of its tiles; one of the last tiles was never in it.
    if (table->knowsHand(winner) && table->hand(winner)[profile.handSlots] != 0) {
        table->takeFromHand(winner, tile);
    }
    auto& shown = table->handAt(winner);
    // The extra slot behind the hand is emptied, as the winning tile is shown on its own next.
    shown.SetCard(profile.handSlots, "", false);
    shown.ShowHuCard(table->tileName(tile));
    table->screen().PlayQianghuaHupai();
    // HaiDi is tested first, so a kind of 0xA00, which has both bits, gives HaiDiLaoYueEffect.
    const int effect = cbHuKind & HaiDi          ? HaiDiLaoYueEffect
                       : cbHuKind & GangShangHua ? GangShangHuaEffect
                                                 : ZiMoEffect;
    table->screen().ShowUIAnim(effect, table->ConvertUserChair(winner), winner);
    table->PlayAudio("eff_flash");
}

void AHHFMJGame::showChiHu(int winner, int tile, int cbHuKind, int wPointUser) {
    constexpr int QiangGang = 0x100;
    table->screen().ShowUIAnim(cbHuKind & QiangGang ? QiangGangHuEffect : HuEffect,
                               table->ConvertUserChair(winner), winner);
    table->handAt(winner).ShowHuCard(table->tileName(tile));
    table->screen().PlayQianghuaHupai();
    // GetLastCard fills in the place. If it finds no card, both the effect and its sound are left
    // out.
    if (Vector3 place; table->seaAt(wPointUser).GetLastCard(place)) {
        table->PlayHuPaiEffectAtPoint(place);
        table->PlayAudio("eff_flash");
    }
}

GameEndData AHHFMJGame::BuildGameEndData(ZOzReader& reader) {
    // Reads one number for each entry of Amounts. Some calls below drop the result and serve only
    // to move the reader on.
    const auto readAmounts = [&reader] {
        AHHFMJEnd::Amounts amounts;
        std::ranges::generate(amounts, [&reader] { return static_cast<double>(reader.readLong()); });
        return amounts;
    };
    // The shared head comes first in the message and already fills the payer, the winning tile and
    // each seat's cbHuRight1, which are used below.
    auto data = readGameEndHead(reader);
    AHHFMJEnd end;
    end.wPointGunUser = data.wPointGunUser;
    for (int chair = 0; chair < players; ++chair) {
        end.cbHuInfo.at(chair) = data.seats[chair].cbHuRight1;
    }
    readAmounts();  // the kongs' scores
    for (auto& seat : data.seats) {
        seat.lGameScore = reader.readLong();
    }
    readAmounts();  // totals
    end.huangZhuang = reader.readBoolean();
    end.gangs = readGangRecords(reader, players, table->bottomChair());
    std::ranges::generate(end.feiHu, readAmounts);
    end.lZhuangScorre = readAmounts();
    end.ziMoBool = reader.readBoolean();
    end.lianZhuangCount = reader.readByte();

    const auto winners = winnersOf(data);
    // A payer that is no seat means that the win was self-drawn.
    const bool zimo = !table->isSeat(data.wPointGunUser);
    for (const int winner : winners) {
        const int how = end.cbHuInfo.at(winners.front());
        // A recording never counts as several here, so its winners get the effects of a single
        // win.
        const bool several = winners.size() > 1 && !table->isRecordMode();
        data.seats[winner].effects = {zimo ? ziMoEffect(how) : chiHuEffect(how, several)};
        // The table takes the tile out of the hand, which it has left before or never was in.
        if (zimo && table->knowsHand(winner) && table->hand(winner)[profile.handSlots] == 0) {
            // Only an empty slot is filled, so a drawn tile that is still in the hand stays as it
            // is.
            table->hand(winner)[profile.handSlots] = data.cbChiHuCard;
        }
    }
    // The banker comes from the round's start, so gameStart must still be set when the end
    // arrives.
    data.selfScoreInfos = AHHFMJScoreLines(table->bottomChair(), table->gameStart->wbankerUser, end,
                                           [this](int chair) { return direction(chair); });
    return data;
}

// The last winner shows the tile, unless all have done so before.
void AHHFMJGame::onRoundEnd(const std::vector<std::int64_t>&) {
    const auto winners = winnersOf(*table->gameEndData);
    for (const int winner : winners) {
        // With winners 1 and 3 and no notice before, 1 loses its fourteenth card and 3 keeps it;
        // after a notice both lose it.
        if (huTold_ || winner != winners.back()) {
            table->gameEndData->seats[winner].fourteenthCard = 0;
        }
    }
}

}  // namespace tables::AHHFMJ
