#pragma once

#include <filesystem>
#include <functional>
#include <istream>
#include <limits>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "Engine/Widgets.h"
#include "Engine/World.h"
#include "Shell/ZOzReader.h"

namespace tables {

// A line that can't be read or played, with its place in the file.
class ScriptError : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

// Plays a table's server and its player's fingers from a text file, one command a line. What leaves the table
// is printed as it happens.
class TableScript {
  public:
    using Print = std::function<void(const std::string& line)>;

    // Reads and checks every line; the table stays as it is.
    TableScript(World& world, const std::filesystem::path& file, Print print);
    TableScript(World& world, const std::filesystem::path& name, std::istream&& text, Print print);
    TableScript(const TableScript&) = delete;
    ~TableScript();

    // Plays the first lines; the others follow as the world's time passes.
    void start();
    bool done() const { return next_ == steps_.size() && timer_ == 0; }
    // Plays all lines and lets the time pass for them.
    void run();

    // What a line becomes.
    struct Step {
        std::function<void()> play;
        double wait = 0;                // seconds, after it
        std::vector<int> awaited = {};  // client messages; one of them must have been sent before it
        int line = 0;
    };

    const std::filesystem::path file;
    void print(const std::string& line) const { (*print_)(line); }
    // Draws the table as it is into a file.
    std::function<void(const std::string& file)> picture;
    // What the finger holds.
    Touch held;
    // The client message awaited last.
    Bytes message;

  private:
    void proceed();
    bool takeMessage(const std::vector<int>& awaited);
    void pause(double seconds);
    [[noreturn]] void fail(int line, const std::string& what) const;

    World& world_;
    const std::shared_ptr<const Print> print_;
    std::vector<Step> steps_;
    std::size_t next_ = 0;
    std::uint64_t timer_ = 0;
    double wait_ = 0;
    // How long a message has been awaited, and may be: a player has all the time there is.
    double waited_ = 0;
    double patience_ = std::numeric_limits<double>::infinity();
    double look_ = 0.1;  // seconds between looks for it
};

}  // namespace tables
