#pragma once

#include "Games/HMCP/HMCPRecords.h"
#include "Games/Table/ResultScreen.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables::HMCP {

// The settlement of a round: every player's cards, win and score, by chair.
class UIHMCPSettlement : public UISettlement {
  public:
    static UIHMCPSettlement* getInstance() {
        return static_cast<UIHMCPSettlement*>(UISettlement::getInstance());
    }

    static void buildScene(SceneObject& panel);

    explicit UIHMCPSettlement(ScriptPanel& scriptPanel);

    // Fills the screen without opening it.
    void Init(const HMCPGameEnd& gameEndData);

  private:
    void showPlayer(const std::string& line, const User& user) const;
    void showCards(const std::string& line, const HMCPGameEnd::Seat& seat) const;
    void showResult(const std::string& line, const HMCPGameEnd::Seat& seat) const;

    const ScriptPanel panel_;
};

}  // namespace tables::HMCP
