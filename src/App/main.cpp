/*
 * Picks what the program does from its first argument: run a table script, write records, print
 * help or, for anything else, show a game. The table of commands drives both the dispatch in play
 * and the usage lines in help. Handlers report wrong arguments by throwing, and main turns any
 * std::exception into a message on the error stream and exit code 2.
 */
#include <algorithm>
#include <cctype>
#include <iostream>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

#include "App/Face/Face.h"
#include "App/Games.h"
#include "App/MessageFields.h"
#include "App/RecordWriter.h"
#include "App/ScriptCommands.h"
#include "App/Show.h"
#include "App/TableScript.h"

using namespace tables;

namespace {

using Arguments = std::span<char*>;

constexpr auto more = "; play --help tells more";

// The script and its picture callback refer to world, which is declared first and so destroyed
// last. The callback has to be set before the script runs.
void run(Arguments arguments) {
    if (arguments.size() != 1) {
        throw std::runtime_error(std::string("expected run FILE") + more);
    }
    World world;
    startLayer();
    TableScript script(world, arguments.front(), [](const std::string& line) { std::cout << line << '\n'; });
    script.picture = [&world](const std::string& file) { Face().save(world, file); };
    script.run();
}

void record(Arguments arguments) {
    if (arguments.size() != 2) {
        throw std::runtime_error(std::string("expected record FILE FOLDER") + more);
    }
    writeRecords(arguments[0], arguments[1]);
}

// [CODE] [--live] [--pictures FOLDER], in any order
void showGame(Arguments arguments) {
    ShowOptions options;
    bool named = false;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string argument = arguments[i];
        if (argument == "--live") {
            // "xlmj --pictures out" gives the game XLMJ and the folder out. The order of the tests
            // matters: --pictures as the last argument has no folder and falls through to the
            // error for words with a dash.
            options.live = true;
        } else if (argument == "--pictures" && i + 1 < arguments.size()) {
            options.pictures = arguments[++i];
        } else if (argument.starts_with("-")) {
            // exchange returns false for the first name and true for a second one, which is
            // refused.
            throw std::runtime_error("expected [GAME] [--live] [--pictures FOLDER], not " + argument + more);
        } else if (std::exchange(named, true)) {
            throw std::runtime_error("expected one game, not " + argument + " too" + more);
        } else {
            options.game = argument;
            // Through unsigned char, because toupper is undefined for negative values, which a
            // plain char may hold.
            std::ranges::transform(argument, options.game.begin(),
                                   [](unsigned char c) { return std::toupper(c); });
        }
    }
    show(options);
}

// Declared early because the table names help and help walks the table.
void help(Arguments);

struct Command {
    std::string_view name;
    std::string_view usage;
    void (*run)(Arguments);
};

constexpr Command commands[] = {
    {"run", "run FILE    plays a table from a text file and prints what leaves it", run},
    {"record", "record FILE FOLDER    writes recorded rounds from their description", record},
    {"--help", "--help      prints this", help},
    {"-h", "", help},
};

void help(Arguments) {
    std::cout
        << "play [GAME] [--live] [--pictures FOLDER]    shows a game's sample rounds, or a live table: in a "
           "window or as pictures\n";
    for (const auto& command : commands) {
        // An entry with an empty usage still works as a command but isn't listed, which suits a
        // second spelling.
        if (!command.usage.empty()) {
            std::cout << "play " << command.usage << '\n';
        }
    }
    std::cout << "\nAt a table, a double click on a tile discards it, and so does dragging it up.\n";
    World world;
    startLayer();
    std::cout << "\nThe games, each with its KIND: " << gameList() << '\n';
    std::cout << "\nThe commands of the text file, one a line; # begins a comment:\n" << commandList();
    std::cout << "\nThe lines of recorded rounds, after \"kind KIND\" and the commands room and user; 0 is "
                 "the chair whose turn it is:\n"
              << recordCommandList() << '\n'
              << fieldsHelp;
}

// Only the first argument can name a command, and the handler gets what comes after it. Without
// arguments showGame runs with its default options.
void play(Arguments arguments) {
    for (const auto& command : commands) {
        if (!arguments.empty() && command.name == arguments.front()) {
            return command.run(arguments.subspan(1));
        }
    }
    showGame(arguments);
}

}  // namespace

int main(int count, char** values) {
    try {
        // Drops the program's own name, so count has to be at least 1.
        play(Arguments(values, static_cast<std::size_t>(count)).subspan(1));
        // Output is buffered, so a failed write may show only at the flush. Checking it here keeps
        // lost output from ending in exit code 0.
        if (!std::cout.flush()) {
            throw std::runtime_error("the output can't be written");
        }
    } catch (const std::exception& error) {
        // What was printed before the failure comes out ahead of the message.
        std::cout.flush();
        std::cerr << "play: " << error.what() << '\n';
        return 2;
    }
}
