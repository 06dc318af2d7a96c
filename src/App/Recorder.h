#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "App/ScriptWords.h"
#include "App/TableScript.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ZOzWriter.h"

namespace tables {

// What a line tells can't have happened.
class Impossible : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

// Plays the described rounds of a room over, and notes them as a game server does. The session's data keep
// the room and its users. A game knows its moves.
class Recorder : protected Words {
  public:
    Recorder(int kind, const std::filesystem::path& file);
    virtual ~Recorder() = default;

    void read(const std::string& line);
    void write(const std::filesystem::path& folder) const;
    // What a line can say, each with what is expected behind it.
    std::string commandList() const;

  protected:
    struct Command {
        std::string expected;
        std::function<void()> read;
    };
    // By the line's first word; a line that begins with a chair is under "0".
    std::map<std::string, Command> commands;

    // Words of the line
    int chair() { return valueOf(word(), 0, players() - 1); }
    Bytes fields();
    // Writes what a word among the fields stands for, if it does.
    virtual bool writeWord(const std::string& /*word*/, ZOzWriter& /*writer*/) { return false; }

    void beginRound();
    void add(int item, const Bytes& payload);
    // By chair.
    void settle(const std::vector<int>& scores);
    const std::vector<int>& scores() const { return rounds_.back().scores; }

    static GlobalDataManager& data() { return GlobalDataManager::getInstance(); }
    static int players() { return static_cast<int>(data().users.size()); }
    static User& userAt(int chair);

    const int kind_;

  private:
    struct Round {
        std::vector<int> scores;
        ZOzWriter file;
    };

    World world_;
    const World::Scope scope_;
    TableScript script_;
    std::vector<Round> rounds_;
};

}  // namespace tables
