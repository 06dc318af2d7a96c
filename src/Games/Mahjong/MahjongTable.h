#pragma once

#include <algorithm>
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Widgets.h"
#include "Games/Mahjong/MahjongGame.h"
#include "Games/Table/TableLogic.h"
#include "Shell/Table/CardMountainController.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongCentralController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Widgets/UIShaiZi.h"

namespace tables {

class UIFXMJ;

// What live table and replay do alike: the opening and the deal, hands and their order, draws, discards,
// melds, the wall, the round's end. They differ in whose hands they know.
class MahjongTable : public TableLogic {
  public:
    static MahjongTable* getInstance() { return static_cast<MahjongTable*>(TableLogic::getInstance()); }

    explicit MahjongTable(std::unique_ptr<MahjongGame> mahjongGame);

    MahjongGame* const game;  // the first of the parts
    const MahjongProfile& mahjong;

    Ref<MahjongCentralController> mahjongCentralController;
    // By view seat.
    std::array<Ref<MahjongCardController>, 4> cardControllers;
    std::array<Ref<MahjongSeaController>, 4> mahjongSeas;
    Ref<UIShaiZi> shaiZi;

    std::optional<GameStart> gameStart;
    std::optional<GameEndData> gameEndData;
    // The round's wild tiles: none, one or two.
    std::vector<int> MagicIndex;
    int cbLeftCardCount = 0;

    // Calls a moment of every mechanism of the game.
    template <class... Parameters, class... Arguments>
    void tell(void (MahjongPart::*moment)(Parameters...), const Arguments&... arguments) {
        for (auto* part : mahjongParts_) {
            (part->*moment)(arguments...);
        }
    }
    // Whether one of them says so.
    template <class... Parameters, class... Arguments>
    bool anyPart(bool (MahjongPart::*question)(Parameters...), const Arguments&... arguments) {
        return std::ranges::any_of(mahjongParts_,
                                   [&](auto* part) { return (part->*question)(arguments...); });
    }
    const std::vector<MahjongPart*>& mahjongParts() const { return mahjongParts_; }

    virtual bool knowsHand(int chair) const = 0;
    virtual void Vibrate() {}

    UIFXMJ& screen() const;
    // The table components of a seated chair.
    MahjongCardController& handAt(int chair) const;
    MahjongSeaController& seaAt(int chair) const;
    // A tile's name; none for 0 and for what is no tile.
    const std::string& tileName(int tile) const;
    Slots<int>& hand(int chair);
    Slots<int>& cbCardData() { return hand(ownChair()); }

    void setLeftCardCount(int count);
    void SetMagicCard(std::vector<int> tiles);
    void PlayCardAudio(int chair, int tile) const;

    // The hand order: wild tiles first, then ascending, empty places last.
    bool SortCardFunction(int a, int b) const;
    void ResetAllCardByChair(int chair);
    void ResetAllCard() { ResetAllCardByChair(ownChair()); }

    virtual void onGetCard(int chair, int tile, int cbActionMask, bool bTail) = 0;
    void ChuPai(int chair, int tile);
    void onOpenRoomEnterCallbcak() override;
    void onOpenRoomDismissResultCallback(ZOzReader* pSocketData) override;
    void fillSummary(const RoomFinishData& roomFinishData) override;

    // Runs a sequence of the round; what the server says of the round waits for its end.
    void hold(Coroutine sequence);

    void takeFromWall(bool bTail);
    void takeFromHand(int chair, int tile);
    // Takes what another player claims or wins with off the discards, or where it is if it was never told as
    // one: in the hand, as a robbed kong's tile, or in that kong. True if it was in the hand.
    bool takeGiven(int provider, int tile);
    // Once a round, whoever tells of the win first.
    void takeWonDiscard(int discarder, int tile);
    void lightTurn(int chair);
    void markLastDiscard(int chair);
    void showMeld(int chair, const std::vector<int>& tiles, int direction, int type, bool animate);
    int meldDirection(int chair, int provider) const;
    void layOpen(int chair, const std::vector<int>& tiles);
    void showGangScores(const std::vector<int>& scores);
    void PlayHuPaiEffectAtPoint(const Vector3& position);

  protected:
    void InitObj() override;
    void initRoom() override;

    void endSequences() override;
    void clearTable() override;
    void finishDeal() override;
    virtual std::string soundSet() const { return mahjong.soundSet; }
    std::string preferredSoundSet() const;

    // Deals on the opened table.
    void beginRound(GameStart start);
    void initCompass();

    void showDice(RoundStyle::Dice moment);
    Coroutine OpeningAnim();
    Coroutine MountainAnim();
    Coroutine SortCard();
    // What a replay adds after the deal.
    virtual Coroutine showHands() { co_return; }
    virtual double sortTime() const { return 1.1; }
    // Whatever comes before the first turn, and that.
    Coroutine beginTurns();
    void firstTurn();
    bool holds() const override { return held_ > 0; }

    // Lays the claim's meld down. Gives the tiles that came out of the hands to be seen.
    std::vector<int> layMeld(const OperateResultInfo& result);
    int meldType(int chair, int provider, int kind, int tile) const;

    void onGameEnd(ZOzReader& reader);
    // After a discard's win it waits for the word of several winners.
    Coroutine showChiHuAnim(double chiHuWaitTime);

    Ref<CardMountainController> cardMountainController;

  private:
    Coroutine held(Coroutine sequence);
    std::vector<std::size_t> otherSeats() const;
    void showWin(int chair);
    void fillSettlement();
    void sortHand(Slots<int>& cards, int places);

    std::vector<MahjongPart*> mahjongParts_;
    Tasks holding_;  // the sequences that hold the table
    int held_ = 0;   // their number
    bool wonDiscardTaken_ = false;
    bool listed_ = false;

    Ref<Animation> mjTaiAnim;
    std::array<Ref<Animation>, 4> cardsAnim;
    Ref<SceneObject> MahjongJianTou;
    Ref<ParticleSystem> huPaiEffect;
    Ref<Animation> StartGameAnim;
};

}  // namespace tables
