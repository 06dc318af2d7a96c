#pragma once

#include <memory>
#include <optional>

#include "Games/Mahjong/MahjongTable.h"
#include "Games/Table/RecordPlayer.h"

namespace tables {

// The replayed mahjong table: every hand is known and lies open, and nobody is asked for anything.
class DODARecordLogic : public MahjongTable {
  public:
    explicit DODARecordLogic(std::unique_ptr<MahjongGame> mahjongGame)
        : MahjongTable(std::move(mahjongGame)) {}

    bool isRecordMode() const override { return true; }
    bool knowsHand(int) const override { return true; }

    void onGameEventCallback(int, ZOzReader&) override {}
    bool holdsItem(int identifier) const override;
    void checkRoundData() override;
    void onGetCard(int chair, int tile, int cbActionMask, bool bTail) override;

  protected:
    void connect() override {}
    void InitObj() override;

    Coroutine showHands() override;
    double sortTime() const override { return mahjong.recordSort; }
    std::string soundSet() const override {
        return mahjong.recordAsksMandarin       ? preferredSoundSet()
               : mahjong.recordSoundSet.empty() ? MahjongTable::soundSet()
                                                : mahjong.recordSoundSet;
    }

    // The handlers of the record's items give the seconds that an item takes.
    double onGameStart(ZOzReader& reader);
    double onUserOutCard(ZOzReader& reader);
    double onSendCard(ZOzReader& reader);
    double onOperateResult(ZOzReader& reader);
    double onOperatePass(ZOzReader& reader);
    double onGangScore(ZOzReader& reader);
    double onRecordEnd(ZOzReader& reader);

  private:
    std::optional<RecordPlayer> player_;
};

}  // namespace tables
