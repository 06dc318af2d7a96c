#pragma once

#include <array>
#include <string>

#include "Games/Cards/UICardTable.h"
#include "Games/Table/TablePart.h"

namespace tables::HAGD {

// Before the first round of a card room the players choose their teams here: chairs 0 and 2 are the red ones,
// 1 and 3 the blue ones. Who has no chair yet waits below. The table comes into sight with the round.
class TeamBoard : public TablePart {
  public:
    static void buildScene(SceneObject& panel);

    // A card room that hasn't played yet.
    static bool choosing();
    // Who may start the first round: the owner, once all chairs are taken, until all are ready.
    static bool mayStart();

    explicit TeamBoard(UICardTable& screen);

    // Shows the session's users.
    void refresh();

    void UserStateChange(std::uint32_t, int, int) override { refresh(); }
    void onRoundStart() override { refresh(); }

  private:
    struct Team {
        std::string name;
        std::array<int, 2> chairs;
        std::string full;  // the answer to who comes too late
    };
    static const std::array<Team, 2> teams;

    void open(bool visible);
    void join(const Team& team);
    void showButtons(const Team& team);

    UICardTable& screen_;
    bool open_ = false;
};

}  // namespace tables::HAGD
