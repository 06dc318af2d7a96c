/*
 * Puts a recorded round on the mahjong table through RecordTable, with all hands known. Sorting
 * time and voices come from the profile, and the handlers read their fields from a ZOzReader.
 */
#pragma once

#include "Games/Mahjong/MahjongTable.h"
#include "Games/Table/RecordTable.h"

namespace tables {

// The replayed mahjong table.
class DODARecordLogic : public RecordTable<MahjongTable> {
  public:
    using RecordTable::RecordTable;

    bool knowsHand(int) const override { return true; }
    bool holdsItem(int identifier) const override;
    void onGetCard(int chair, int tile, int cbActionMask, bool bTail) override;

  protected:
    Items items() override;

    Coroutine showHands() override;
    double sortTime() const override { return mahjong.recordSort; }
    std::string soundSet() const override {
        // recordAsksMandarin is tested first, so recordSoundSet counts only while that flag is
        // off; left empty, it gives way to MahjongTable's choice.
        return mahjong.recordAsksMandarin       ? preferredSoundSet()
               : mahjong.recordSoundSet.empty() ? MahjongTable::soundSet()
                                                : mahjong.recordSoundSet;
    }

    void onGameStart(ZOzReader& reader);
    void onUserOutCard(ZOzReader& reader);
    void onSendCard(ZOzReader& reader);
    void onOperateResult(ZOzReader& reader);
    void onOperatePass(ZOzReader& reader);
    void onGangScore(ZOzReader& reader);
};

}  // namespace tables
