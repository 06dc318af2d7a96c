#pragma once

#include <functional>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "Games/Mahjong/MahjongTable.h"
#include "Games/Mahjong/TingHints.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables {

enum ServerMessage : int {
    SUB_S_GAME_START = 100,
    SUB_S_OUT_CARD = 101,
    SUB_S_SEND_CARD = 102,
    SUB_S_OPERATE_NOTIFY = 104,
    SUB_S_OPERATE_RESULT = 105,
    SUB_S_GAME_END = 106,
    SUB_S_GANG_SCORE = 110,
    SUB_S_TING_PAI = 111,
    SUB_S_WAITOUTPAI = 112,
    SUB_S_GangPaiInfo = 113,
};

enum ClientMessage : int { MDM_GF_GAME = 100, SUB_C_OUT_CARD = 1, SUB_C_OPERATE_CARD = 3 };

// The live mahjong table: the server's messages, the player's turn with its touches, offered claims and their
// answers, and the table's return after a lost connection.
class DODALogic : public MahjongTable {
  public:
    // An operation offered to the own player and not answered yet.
    struct Operation {
        int wResumeUser = 0;
        int cbActionMask = 0;
        int cbActionCard = 0;
    };

    explicit DODALogic(std::unique_ptr<MahjongGame> mahjongGame);

    bool isRecordMode() const override { return false; }
    bool knowsHand(int chair) const override { return chair == ownChair(); }

    // The rules that the win analysis asks for.
    bool canHu7Dui = true;
    bool qingyiseSuanFan = false;

    bool canSendCard = false;
    std::optional<Operation> Operater;
    std::vector<WeaveItem> cbOperateCards;  // the own melds
    std::vector<int> playedCards;           // copies in sight of every tile

    void onGameEventCallback(int wSubCmdID, ZOzReader& pszData) override;
    void onFrameGameSceneCallback(ZOzReader& pszData) override;

    void OnMahjongPress(int slot, bool pressed) override;
    void OnMahjongClick(int slot) override;
    void OnMahjongDoubleClick(int slot) override;
    void onUIControlCallback(int typeName, int cardData = 0, int operaterType = 0) override;
    void offerAgain() override;
    void ShowTingData() override { hints_.ShowTingData(); }

    void onGetCard(int chair, int tile, int cbActionMask, bool bTail) override;
    void UserSendCard(int slot);
    void ResetAll() override;
    void ShowChuPaiTextAnim(bool visible);
    void Vibrate() override;

    std::vector<ChiType> calculateChiType(int tile);

  protected:
    using Handler = std::function<void(ZOzReader&)>;
    // A game adds, replaces or removes handlers.
    std::map<int, Handler> messages;

    void initRoom() override;

    void endSequences() override;
    void firstTurn() override;
    std::string soundSet() const override;

    void onGameStart(ZOzReader& reader);
    void onUserOutCard(ZOzReader& reader);
    void onSendCard(ZOzReader& reader);
    void onOperateNotify(ZOzReader& reader);
    void onOperateResult(ZOzReader& reader);
    void onGangScore(ZOzReader& reader);
    void onWaitOutPai(ZOzReader& reader);
    void onGangPaiInfo(ZOzReader& reader);

    void sendOutCardMsg(int tile);
    void sendOperateCard(int cbOperateCode, int cbOperateCard);

    void onHandleOperate(const Operation& operation);
    void checkChiCount();
    void checkGangCount();
    bool isAnGang(int tile);
    std::vector<int> gangCandidates();
    // The offer is over, and its buttons and choosers with it.
    void endOffer();

    void HideUIByCardSended();
    void ShowPlayedCards(int tile, bool isHighlight);
    void calculatePlayedCards(const std::vector<int>& tiles);
    void CheckHandCard();
    bool IsDoubleClickMode() const;
    void beginOwnTurn();

    Coroutine DragMahjong();
    void StopDragMahjong();
    void StartVibrateCountdown();
    void StopVibrateCountdown();
    Coroutine Countdown();

  private:
    struct GameSceneInfo;

    GameSceneInfo readGameScene(ZOzReader& reader) const;
    void restoreDiscards(const GameSceneInfo& scene);
    void restoreMelds(const GameSceneInfo& scene);
    void RebuildGame(const GameSceneInfo& scene);
    void RecalculateGangCount(int cbActionMask);
    void sendMessage(int message, std::initializer_list<int> bytes);
    double dragRise() const;

    TingHints hints_;
    std::vector<ChiType> chiTypes;
    std::vector<int> gangPaiCard;
    int lastHighlightCard = 0;
    std::optional<double> pressPositionY;
    int moveCardIndex = 0;
    CoroutineHandle dragMahjongCoroutine;
    CoroutineHandle countdownCoroutine;
    // What arrives while the tiles are dealt waits for the first turn.
    std::vector<std::pair<int, ZOzReader>> waiting_;
};

}  // namespace tables
