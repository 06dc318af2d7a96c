#pragma once

#include "App/Recorder.h"
#include "Games/Mahjong/MahjongProfile.h"

namespace tables {

// Rounds of mahjong.
class TileRecorder : public Recorder {
  public:
    TileRecorder(int kind, const std::filesystem::path& file);

  protected:
    struct Seat {
        std::vector<int> standing;
        int drawn = 0;
        std::vector<WeaveItem> melds;

        bool hasToDiscard() const { return (standing.size() + (drawn ? 1 : 0)) % 3 == 2; }
        // What remains stands in order. False when there are too few.
        bool remove(int tile, int copies);
    };

    // What a chair can do at its turn, by the word for it.
    std::map<std::string, std::function<void()>> moves;

    int tile();
    void remove(int tile, int copies = 1);
    int newTile();
    int claimable() const;
    void claim(int kind);
    void addClaim(int provider, int tile, int kind);
    Seat& seat() { return seats_.at(turn_); }

    int turn_ = 0;  // the chair whose it is

  private:
    bool writeWord(const std::string& word, ZOzWriter& writer) override;
    void writeHands(ZOzWriter& writer) const;
    void writeMelds(ZOzWriter& writer) const;

    std::vector<int> wonScores();

    void round();
    void hand();
    void score();
    void turn();

    // What the chair does whose turn it is.
    void take(bool tail);
    void discard();
    void chi();
    void peng();
    void gang();
    void addBytes(int item, std::initializer_list<int> bytes);
    const std::string& name(int tile) const { return profile_.m_cbCardDataArray.at(tile); }

    const MahjongProfile& profile_;
    std::vector<Seat> seats_;  // by chair
    std::map<int, int> seen_;  // copies of each tile
    int discarded_ = 0;        // what may be claimed, and whose it was
    int discarder_ = 0;
};

}  // namespace tables
