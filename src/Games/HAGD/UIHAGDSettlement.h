#pragma once

#include <map>
#include <string>

#include "Engine/Widgets.h"
#include "Games/HAGD/HAGDResults.h"
#include "Games/Table/ResultScreen.h"
#include "Shell/GlobalDataManager.h"

namespace tables::HAGD {

// The settlement of a round. A card room's tells which team has won and how its level rose; that of a gold
// room or a replay lists the players by their places, with their scores.
class UIHAGDSettlement : public UISettlement {
  public:
    static UIHAGDSettlement* getInstance() {
        return static_cast<UIHAGDSettlement*>(UISettlement::getInstance());
    }

    static void buildScene(SceneObject& panel);

    explicit UIHAGDSettlement(ScriptPanel& scriptPanel);

    // Either fills the screen without opening it; the users are by chair.
    void Init(const HAGDGameEnd& gameEndData, const std::map<int, User>& users);
    void InitGolden(const HAGDGameEnd& gameEndData, const std::map<int, User>& users);

  private:
    void showRow(const std::string& row, const std::map<int, User>& users, int chair, int Rank);
    void showScore(const std::string& row, const HAGDGameEnd& gameEndData, int chair);
    void showPanel(bool golden);
    void write(const std::string& path, const std::string& text) { need(path)->get<Label>()->text = text; }
};

}  // namespace tables::HAGD
