#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "Games/Mahjong/MahjongPart.h"
#include "Games/Mahjong/MahjongProfile.h"
#include "Games/Mahjong/OwnWin.h"

namespace tables {

// What one game adds to the shared mahjong table, the same for live and replayed rounds: what its records
// look like, its wins, and as the first of its parts whatever it does at the moments that the table tells.
class MahjongGame : public MahjongPart {
  public:
    MahjongGame(const MahjongProfile& mahjongProfile, std::unique_ptr<HuLogic> winAnalysis)
        : profile(mahjongProfile), huLogic(std::move(winAnalysis)) {}

    const MahjongProfile& profile;
    const std::unique_ptr<HuLogic> huLogic;

    // The mechanisms that the game has besides, made once the table's screen stands.
    virtual std::vector<std::unique_ptr<TablePart>> makeParts() { return {}; }

    // Before the dealer is marked.
    virtual Coroutine rollDice() { co_return; }

    // The records, by default as the profile's layout tells. The hands of a start are those of the given
    // chairs. A game with more fields calls these and reads on.
    virtual GameStart readGameStart(ZOzReader& reader, const std::vector<int>& chairs);
    virtual GameSceneInfo readGameScene(ZOzReader& reader);
    virtual GameEndData BuildGameEndData(ZOzReader& reader) = 0;

  protected:
    // The first steps of a restore, for a game with fields between them: the turn, with the wall and who
    // plays automatically, and the discards.
    virtual void readSceneTurn(ZOzReader& reader, GameSceneInfo& scene);
    virtual void readSceneDiscards(ZOzReader& reader, GameSceneInfo& scene);

    // Where a chair sits as the own player sees it, in the words of the score lines; nobody is all others.
    std::string direction(int chair) const;
    // Several of them: 三家, 上家、对家, 下家.
    std::string seatsText(const std::vector<int>& chairs) const;
    static std::vector<int> winnersOf(const GameEndData& data);
    // The wins that the own player's score has lines of.
    std::vector<OwnWin> ownWins(const GameEndData& data, const std::set<int>& liable = {}) const;
    // How the hand was won, and the names of the rights, in the order of the list.
    static std::string BackHuData(const std::string& how, int rights,
                                  const std::vector<std::pair<int, const char*>>& names);

    // The beginning of most games' round ends: hands, what won in a number of bytes, on whose tile, the
    // melds.
    GameEndData readGameEndHead(ZOzReader& reader, int rightBytes = 4) const;

    // The restore's wild tiles, behind the ting tiles.
    virtual std::vector<int> readMagicIndex(ZOzReader&) { return {}; }
};

}  // namespace tables
