#include <iostream>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "App/Face/Face.h"
#include "App/Games.h"
#include "App/RecordWriter.h"
#include "App/ScriptCommands.h"
#include "App/Show.h"
#include "App/TableScript.h"

using namespace tables;

namespace {

using Arguments = std::span<char*>;

void run(Arguments arguments) {
    if (arguments.size() != 1) {
        throw std::runtime_error("expected run FILE");
    }
    World world;
    startLayer();
    TableScript script(world, arguments.front(), [](const std::string& line) { std::cout << line << '\n'; });
    script.picture = [&world](const std::string& file) { Face().save(world, file); };
    script.run();
}

void record(Arguments arguments) {
    if (arguments.size() != 2) {
        throw std::runtime_error("expected record FILE FOLDER");
    }
    writeRecords(arguments[0], arguments[1]);
}

// [CODE] [--live] [--pictures FOLDER], in any order
void showGame(Arguments arguments) {
    ShowOptions options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string argument = arguments[i];
        if (argument == "--live") {
            options.live = true;
        } else if (argument == "--pictures" && i + 1 < arguments.size()) {
            options.pictures = arguments[++i];
        } else if (argument.starts_with("-")) {
            throw std::runtime_error("expected [GAME] [--live] [--pictures FOLDER], not " + argument);
        } else {
            options.game = argument;
        }
    }
    show(options);
}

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
};

void help(Arguments) {
    std::cout
        << "play [GAME] [--live] [--pictures FOLDER]    shows a game's sample rounds, or a live table: in a "
           "window or as pictures\n";
    for (const auto& command : commands) {
        std::cout << "play " << command.usage << '\n';
    }
    World world;
    startLayer();
    std::cout << "\nThe games, each with its KIND: " << gameList() << '\n';
    std::cout << "\nThe commands of the text file, one a line; # begins a comment:\n" << commandList();
}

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
        play(Arguments(values, static_cast<std::size_t>(count)).subspan(1));
    } catch (const std::exception& error) {
        std::cout.flush();
        std::cerr << "play: " << error.what() << '\n';
        return 2;
    }
}
