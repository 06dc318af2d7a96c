/*
 * Turns script text into numbered commands and takes texts apart into words or parts. Comments and
 * blank lines are gone before a command is stored, and reading a word past the end throws
 * UnexpectedWord.
 */
#include "App/ScriptWords.h"

namespace tables {

// "a,,b" gives "a", "" and "b"; an empty text gives one empty part.
std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts(1);
    for (const char c : text) {
        if (c == separator) {
            parts.emplace_back();
        } else {
            parts.back() += c;
        }
    }
    return parts;
}

std::string join(const std::vector<std::string>& parts, const std::string& separator) {
    std::string all;
    for (const auto& part : parts) {
        all += (all.empty() || part.empty() ? "" : separator) + part;
    }
    return all;
}

std::string Words::word() {
    std::string next;
    if (!(words_ >> next)) {
        throw UnexpectedWord();
    }
    return next;
}

std::vector<ScriptLine> readLines(std::istream& text) {
    constexpr auto blank = " \t\r";
    std::vector<ScriptLine> lines;
    int number = 0;
    for (std::string line; std::getline(text, line);) {
        if (++number == 1 && line.starts_with("\xEF\xBB\xBF")) {
            line.erase(0, 3);
        }
        for (auto hash = line.find('#'); hash != line.npos; hash = line.find('#', hash + 1)) {
            // In "a#b #c" the first # follows a letter and stays; the second cuts the line.
            if (hash == 0 || line.find_first_of(blank, hash - 1) == hash - 1) {
                line.resize(hash);
            }
        }
        if (line.find_first_not_of(blank) == line.npos) {
            continue;
        }
        if (line.find_first_of(blank) == 0 && !lines.empty()) {
            // The command keeps the number of its first line, and the indent separates the words.
            lines.back().text += line;
        } else {
            lines.push_back({number, line});
        }
    }
    return lines;
}

}  // namespace tables
