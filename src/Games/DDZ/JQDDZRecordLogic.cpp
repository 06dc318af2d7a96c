#include "Games/DDZ/JQDDZRecordLogic.h"

#include "Games/DDZ/DDZParts.h"
#include "Games/GoldRoom/Trustee.h"

namespace tables {

void JQDDZRecordLogic::InitObj() {
    DDZTable::InitObj();
    addRecordParts(*this);
    const auto handler = [this](auto handle) {
        return [this, handle](ZOzReader& reader) {
            (this->*handle)(reader);
            return 0.0;
        };
    };
    const auto onTrustee = [part = part<Trustee>()](ZOzReader& reader) {
        part->onTrustee(reader);
        return 0.0;
    };
    screen().hideLiveControls();
    player_.emplace(*this, screen().scriptPanel,
                    std::map<int, RecordPlayer::Handler>{
                        {200, handler(&JQDDZRecordLogic::onSendCard)},
                        {201, handler(&JQDDZRecordLogic::onBrightCard)},
                        {202, handler(&JQDDZRecordLogic::onCallLord)},
                        {203, handler(&JQDDZRecordLogic::onSnagLord)},
                        {204, handler(&JQDDZRecordLogic::onLordConfirmed)},
                        {205, handler(&JQDDZRecordLogic::onDoubleScore)},
                        {206, handler(&JQDDZRecordLogic::onOutCard)},
                        {207, handler(&JQDDZRecordLogic::onPassCard)},
                        {208, handler(&JQDDZRecordLogic::onGameEnd)},
                        {209, onTrustee},
                        {210, [](ZOzReader&) { return 0.0; }},  // a time-out shows nothing
                    });
    player_->start();
}

// The other hands lie as the record has them until something changes them.
void JQDDZRecordLogic::onSendCard(ZOzReader& reader) {
    reader.readInt();  // lBaseScore
    std::vector<Cards> dealt;
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        dealt.push_back(readCards(reader, cards.handSlots));
    }
    const int lTotalMulti = reader.readInt();
    const int own = isSeat(ownChair()) ? ownChair() : 0;
    beginRound(dealt[own], lTotalMulti);
    for (int chair = 0; chair < GAME_PLAYER; ++chair) {
        if (chair != own) {
            Cards& shown = mingPaiCard[seatSlot(chair)] = dealt[chair];
            showHand(chair);
            cards.rules.SortPoker(shown);
        }
    }
}

}  // namespace tables
