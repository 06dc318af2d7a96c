/*
 * Replays a recorded round through the handlers that DDZTable also gives the live table. The
 * record's entry numbers are mapped to them, and only the deal is handled differently, because a
 * record holds all the hands and not just the own one. When the round is over the replay returns
 * to the main menu.
 */
#include "Games/DDZ/JQDDZRecordLogic.h"

#include "Games/GoldRoom/Trustee.h"
#include "Shell/GameSocketBase.h"

namespace tables::DDZ {

// The scores at the seats stay as they were.
JQDDZRecordLogic::Items JQDDZRecordLogic::items() {
    // The part is looked up once and kept in the handler, so makeParts has to run before this.
    const auto onTrustee = [part = part<Trustee>()](ZOzReader& reader) {
        part->onTrustee(reader);
        return 0.0;
    };
    return {
        {200, item(&JQDDZRecordLogic::onSendCard)},      {201, item(&JQDDZRecordLogic::onBrightCard)},
        {202, item(&JQDDZRecordLogic::onCallLord)},      {203, item(&JQDDZRecordLogic::onSnagLord)},
        {204, item(&JQDDZRecordLogic::onLordConfirmed)}, {205, item(&JQDDZRecordLogic::onDoubleScore)},
        {206, item(&JQDDZRecordLogic::onOutCard)},       {207, item(&JQDDZRecordLogic::onPassCard)},
        {208, item(&JQDDZRecordLogic::onGameEnd)},       {209, onTrustee},
        {210, [](ZOzReader&) { return 0.0; }},  // a time-out shows nothing
    };
}

void JQDDZRecordLogic::checkRoundData() {
    GameSocketBase::getInstance().backToMainMenu();
}

// The other hands lie as the record has them until something changes them.
void JQDDZRecordLogic::onSendCard(ZOzReader& reader) {
    reader.readInt();  // lBaseScore
    std::vector<Cards> dealt;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        dealt.push_back(readCards(reader, cards.handSlots));
    }
    const int lTotalMulti = reader.readInt();
    // Someone who had no seat in the round watches it from chair 0.
    const int own = isSeat(ownChair()) ? ownChair() : 0;
    beginRound(dealt[own], lTotalMulti);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (chair != own) {
            // A reference into mingPaiCard, so the sort below changes the stored hand. It comes
            // after showHand, which has by then laid the cards out in the record's order.
            Cards& shown = mingPaiCard[seatSlot(chair)] = dealt[chair];
            showHand(chair);
            cards.rules.SortPoker(shown);
        }
    }
}

}  // namespace tables::DDZ
