#pragma once

#include "Engine/World.h"
#include "Games/HMCP/HMCPRecords.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables {

// The settlement of a round: every player's cards, win and score, by chair.
class UIHMCPSettlement {
  public:
    static UIHMCPSettlement* getInstance() { return World::current().find<UIHMCPSettlement>(); }

    static void buildScene(SceneObject& panel);

    explicit UIHMCPSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it.
    void Init(const HMCPGameEnd& gameEndData);
    void Open() { root_->SetActive(true); }
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }
    void OnClickNext();

  private:
    void showPlayer(const std::string& line, const User& user) const;
    void showCards(const std::string& line, const HMCPGameEnd::Seat& seat) const;
    void showResult(const std::string& line, const HMCPGameEnd::Seat& seat) const;

    const ScriptPanel panel_;
    const Ref<SceneObject> root_;
};

}  // namespace tables
