#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "Games/Mahjong/MahjongMessage.h"
#include "Games/Mahjong/MahjongTable.h"
#include "Games/Mahjong/TingHints.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

// The live mahjong table: the server's messages, the player's turn with its touches, offered claims and their
// answers, and the table's return after a lost connection.
class DODALogic : public MahjongTable {
  public:
    explicit DODALogic(std::unique_ptr<MahjongGame> mahjongGame);

    bool knowsHand(int chair) const override { return chair == ownChair(); }

    // The reference game's rules for the win analysis. Other games tell theirs by describeHand.
    bool canHu7Dui = true;
    bool qingyiseSuanFan = false;

    bool canSendCard = false;
    std::optional<Operation> Operater;      // not answered yet
    std::vector<WeaveItem> cbOperateCards;  // the own melds
    std::vector<int> playedCards;           // copies in sight of every tile
    std::vector<GangOption> gangPaiCard;    // the kongs that the server sees in the own hand

    void OnMahjongPress(int slot, bool pressed) override;
    void OnMahjongClick(int slot) override;
    void OnMahjongDoubleClick(int slot) override;
    // A tap on the hand as it lies now.
    void OnPressMahjong(int slot);
    void onUIControlCallback(int typeName, int cardData = 0, int operaterType = 0) override;
    void offerAgain() override;
    void ShowTingData() override { hints.ShowTingData(); }

    void onGetCard(int chair, int tile, int cbActionMask, bool bTail) override;
    void UserSendCard(int slot);
    void ShowChuPaiTextAnim(bool visible);
    void Vibrate() override;

    // For the game's own messages: the shared steps behind the common ones.
    void onUserOutCard(ZOzReader& reader);
    void onSendCard(ZOzReader& reader);
    void onGangPaiInfo(ZOzReader& reader);
    void onOperateNotify(ZOzReader& reader);
    void onOperateResult(ZOzReader& reader);
    void onHandleOperate(const Operation& operation);
    void calculatePlayedCards(const std::vector<int>& tiles);
    void beginOwnTurn();
    // The player has discarded, or can't any more.
    void endOwnTurn();
    // The offer is over, and its buttons and choosers with it.
    void endOffer();
    // The action buttons of what is offered now.
    void showOffer();
    void sendOperateCard(int cbOperateCode, int cbOperateCard);
    // A single one is taken at once, several open their chooser.
    void choose(const std::vector<ChiType>& types);
    void choose(const std::vector<GangOption>& options);
    // The kongs to choose from. Another's discard is the only one; at the own turn those that the server has
    // told decide, or the hand's own where it told none.
    std::vector<GangOption> gangCandidates(std::vector<GangOption> told, int cbActionMask);

    std::vector<ChiType> calculateChiType(int tile);
    bool IsDoubleClickMode() const;

    TingHints hints;

  protected:
    void initRoom() override;
    void restore(ZOzReader& pszData) override;
    void endSequences() override;
    void clearTable() override;
    void leaveTurn() override;
    std::string soundSet() const override { return preferredSoundSet(); }

    void onGameStart(ZOzReader& reader);
    void onGangScore(ZOzReader& reader);
    void onWaitOutPai(ZOzReader& reader);
    void onTingPai(ZOzReader& reader);

    void sendOutCardMsg(int tile);

    int gangCode(int tile);
    std::vector<WeaveItem>::iterator ownPeng(int tile);

    void HideUIByCardSended();
    void ShowPlayedCards(int tile, bool isHighlight);
    void CheckHandCard();
    bool mayTouch(int slot);
    bool mayPlay(int slot);

    Coroutine DragMahjong();
    void StopDragMahjong();
    void StartVibrateCountdown();
    void StopVibrateCountdown();
    Coroutine Countdown();

  private:
    void settleTurn(GameSceneInfo& scene) const;
    int ownOffer(const GameSceneInfo& scene) const;
    void restoreDiscards(const GameSceneInfo& scene);
    void restoreMelds(const GameSceneInfo& scene);
    void RebuildGame(const GameSceneInfo& scene);
    std::vector<GangOption> RecalculateGangCount(int cbActionMask);
    double dragRise() const;

    Touch touchHand() const;
    bool discards(const Touch& touch) const;

    std::vector<ChiType> chiTypes;
    int lastHighlightCard = 0;
    std::optional<Touch> touch_;  // that goes on, where the app tells of it
    std::array<Touch, 2> taps_;   // the last two
    std::optional<double> pressPositionY;
    int moveCardIndex = 0;
    CoroutineHandle dragMahjongCoroutine;
    CoroutineHandle countdownCoroutine;
};

}  // namespace tables
