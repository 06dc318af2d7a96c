#pragma once

#include <optional>
#include <set>

#include "Games/Mahjong/MahjongPart.h"

namespace tables {

// A ready hand that is declared with a discard. The player opens the choice with a button, discards what
// keeps the hand ready, and touches it no more, unless to play what is drawn. The others see that the hand is
// laid down. A game reads the server's answers and tells them.
class DeclaredTing : public MahjongPart {
  public:
    struct Rules {
        int SUB_C_TingPai = 11;   // what a declaring discard goes out as
        bool asksOnce = true;     // after a refusal not again in the round
        bool playsDrawn = false;  // the player himself, not the server
    };

    // Choices and claims of its buttons.
    static constexpr int ChoiceTing = ChoiceOwn + 100, ChoiceCancelTing = ChoiceTing + 1;
    static constexpr int WIK_TING = WIK_OWN << 16, WIK_CANCEL_TING = WIK_OWN << 17;

    // Its buttons and its effect, and the marks at the seats.
    static void extend(MahjongProfile& profile);
    static void buildScene(SceneObject& panel, const MahjongProfile& profile);

    explicit DeclaredTing(const Rules& tingRules) : rules_(tingRules) {}

    bool isDeclared(int chair) const { return declared_.contains(chair); }

    // The server's answer to a declaration.
    void OnReceiveTingPai(int chair, bool BoolTing);
    // Opens the choice, which a claim may force.
    void OnClickTing(bool canCancel = true);

    // The chairs that have declared, as a restore tells them.
    std::set<int> restored;

    void endSequences() override;
    bool mayTouch(int slot) override;
    bool takesDiscard(int slot) override;
    void onOwnTurn() override;
    void onDiscard(int chair, int tile) override;
    void onMeld(const OperateResultInfo& result) override;
    int closedClaims() override;
    int standingClaims() override;
    bool takesChoice(int choice, int tile, int type) override;
    void onHandShown() override;
    void describeHand(HandInfo& hand) const override;
    void onRestore(const GameSceneInfo& scene) override;
    void onRestored(const GameSceneInfo& scene) override;
    void ResetAll() override;

  private:
    void closeChoice();
    void endChoice();
    void show(int chair, bool declared);
    void SetTingIcon(int chair, bool visible);

    // The own hand is laid down, or waits for the answer to that.
    bool isCovered() const;

    const Rules rules_;
    std::set<int> declared_;    // chairs
    std::optional<int> asked_;  // the tile of a declaration without an answer, 0 once it is discarded
    bool refused_ = false;
    bool offered_ = false;     // the player may still open the choice in this turn
    bool showTingPai = false;  // the choice is open
    bool canCancel_ = false;
};

}  // namespace tables
