#pragma once

#include <map>
#include <optional>
#include <utility>

#include "Games/Table/RecordPlayer.h"
#include "Games/Table/UITable.h"

namespace tables {

// The replay of a game on its own table: all hands lie open, and nobody is asked for anything. A game lists
// the items of its records.
template <class Table>
class RecordTable : public Table {
  public:
    using Table::Table;

    bool isRecordMode() const override { return true; }
    void onGameEventCallback(int, ZOzReader&) override {}
    // The settlement's Next leads to the next record.
    void checkRoundData() override {
        this->ResetAll();
        player_->getNextRecord();
    }

  protected:
    using Items = std::map<int, RecordPlayer::Handler>;
    virtual Items items() = 0;

    // An item takes no more than its profile's time, or so many seconds besides.
    template <class Record>
    RecordPlayer::Handler item(void (Record::*handle)(ZOzReader&), double seconds = 0) {
        return [handler = this->handler(handle), seconds](ZOzReader& reader) {
            handler(reader);
            return seconds;
        };
    }

    void connect() override {}
    void InitObj() override {
        Table::InitObj();
        auto& screen = *UITable::getInstance();
        screen.hideLiveControls();
        player_.emplace(*this, screen.scriptPanel, items());
        screen.placeReplayMenu();
        player_->start();
    }

    // The round's end, with the totals behind it.
    void onRecordEnd(ZOzReader& reader) {
        this->onGameEnd(reader);
        player_->showEndScores(this->roundScores);
    }

    std::optional<RecordPlayer> player_;
};

}  // namespace tables
