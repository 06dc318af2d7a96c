#pragma once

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

    const std::unique_ptr<MahjongGame> game;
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

    virtual bool isRecordMode() const = 0;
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
    void SetMagicCard(const std::vector<int>& tiles);
    void PlayCardAudio(int chair, int tile) const;

    // The hand order: wild tiles first, then ascending, empty places last.
    bool SortCardFunction(int a, int b) const;
    void ResetAllCardByChair(int chair);
    void ResetAllCard() { ResetAllCardByChair(ownChair()); }

    virtual void onGetCard(int chair, int tile, int cbActionMask, bool bTail) = 0;
    void ChuPai(int chair, int tile, int actionType);
    void ResetAll() override;

    void showSettlement();
    void PlayHuPaiEffectAtPoint(const Vector3& position);

  protected:
    void InitObj() override;
    void initRoom() override;

    bool awaitsSettlement() const override;
    void endSequences() override;
    virtual std::string soundSet() const { return mahjong.soundSet; }

    // Reads the head of a round's record; the hands in it are those of the given chairs.
    GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs, bool offersAction);
    void beginRound(GameStart start);
    void initCompass();

    Coroutine OpeningAnim();
    Coroutine MountainAnim();
    Coroutine SortCard();
    // What a replay adds after the deal.
    virtual Coroutine showHands() { co_return; }
    virtual double sortTime() const { return 1.1; }
    virtual void firstTurn();

    void takeFromWall(bool bTail);
    void takeFromHand(int chair, int tile);
    void lightTurn(int chair);

    // Lays the claim's meld down. Gives the tiles that came out of the claimer's hand to be seen.
    std::vector<int> layMeld(const OperateResultInfo& result);
    void showMeld(int chair, const std::vector<int>& tiles, int direction, int type, bool animate);
    bool seesAnGang(int chair, int tile) const;
    int meldDirection(int chair, int provider) const;
    void showGangScores(const std::vector<int>& scores);

    void onGameEnd(ZOzReader& reader);
    Coroutine showChiHuAnim();

    void markLastDiscard(int chair);

    Ref<CardMountainController> cardMountainController;
    double chiHuWaitTime = 0;
    // The deal is still running; the first turn hasn't begun.
    bool opening = false;

  private:
    std::vector<std::size_t> otherSeats() const;
    void sortHand(Slots<int>& cards, int places);

    Ref<Animation> mjTaiAnim;
    std::array<Ref<Animation>, 4> cardsAnim;
    Ref<SceneObject> MahjongJianTou;
    Ref<ParticleSystem> huPaiEffect;
    Ref<Animation> StartGameAnim;
};

}  // namespace tables
