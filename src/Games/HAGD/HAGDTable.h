#pragma once

#include <array>
#include <memory>
#include <vector>

#include "Games/Cards/CardTable.h"
#include "Games/HAGD/HAGDHand.h"
#include "Games/HAGD/HAGDRecords.h"
#include "Games/HAGD/HAGDRules.h"
#include "Games/HAGD/UIHAGD.h"

namespace tables::HAGD {

// What live table and replay do alike: the deal, tribute, plays, the finishing places, the round's end. The
// messages of the one are the record items of the other.
class HAGDTable : public CardTable {
  public:
    static HAGDTable* getInstance() { return static_cast<HAGDTable*>(TableLogic::getInstance()); }

    explicit HAGDTable(const CardProfile& cardProfile);

    HAGDRules level;  // the round's
    Series series;

    UIHAGD& screen() const { return *UIHAGD::getInstance(); }
    HAGDHand& columns() const { return static_cast<HAGDHand&>(*hand); }
    bool isWild(int card) const override { return level.isWild(card); }

    using CardTable::finishDeal;
    bool sendPayTribute(bool pays, int card);
    // Asks the server for the hand. The player's columns go back into it.
    void sendCleanCard();

    void showRound() override { SetDuiJu(); }

  protected:
    static constexpr int dealtCards = 27;

    // Gold rooms tell the multiple, and number the steps of the tribute in their own way. All rounds are
    // recorded like theirs.
    bool golden() const { return isRecordMode() || GlobalDataManager::getInstance().isGoldenGame(); }

    void onPayTribute(ZOzReader& reader);
    void onOutCard(ZOzReader& reader);
    void onPassCard(ZOzReader& reader);
    void onSystemMessage(ZOzReader& reader);
    void onGameEnd(ZOzReader& reader);

    void beginRound(const HAGDGameStart& start);
    // The teams' levels, and whose this round's is.
    void showSeries(const Series& reached, int wBanKerUser);
    void UpdateRoomBeiShu(Multiple lTotalMulti) override;
    void playCards(const OutCardInfo& info, bool reconnect = false);

    // The room's rounds or, where these don't tell its end, how often the ace was passed.
    void SetDuiJu();

    std::array<int, 4> reachedPlaces{};  // by chair, of those who have played all cards in this round

    void clearTable() override;
    void enterTable() override;
    std::unique_ptr<OwnHand> makeHand(std::function<void()> onPick) override;
    std::vector<int> outCardBytes(const OutCard& play) const override;

  private:
    Coroutine Send_MyCard(int wBanKerUser);
    Coroutine KangGongAnimation();
    Coroutine endAnim(HAGDGameEnd end);

    void holdPlay();
    void payCard(const PayTributeInfo& info);
    void giveCard(int chair, int card);
    void openPlay(int leader);

    CoroutineHandle opening_;
    bool opened_ = false;  // the banker has the lead, as there was no tribute
};

}  // namespace tables::HAGD
