#pragma once

#include <charconv>
#include <istream>
#include <limits>
#include <locale>
#include <sstream>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

namespace tables {

// A word that isn't what its place asks for.
class UnexpectedWord : public std::runtime_error {
  public:
    UnexpectedWord() : std::runtime_error("a value is out of its range") {}
};

template <class T>
T valueOf(const std::string& text, T low = std::numeric_limits<T>::lowest(),
          T high = std::numeric_limits<T>::max()) {
    T value{};
    bool whole = false;
    if constexpr (std::is_integral_v<T>) {
        const char* end = text.data() + text.size();
        const auto [stop, error] = std::from_chars(text.data(), end, value);
        whole = error == std::errc() && stop == end;
    } else {  // not every library has this for numbers with a point
        std::istringstream number(text);
        number.imbue(std::locale::classic());
        whole = number >> std::noskipws >> value && number.peek() == std::istringstream::traits_type::eof();
    }
    if (!whole || !(value >= low && value <= high)) {
        throw UnexpectedWord();
    }
    return value;
}

// A text without any separator is one part.
std::vector<std::string> split(const std::string& text, char separator);
// Leaves out empty parts.
std::string join(const std::vector<std::string>& parts, const std::string& separator);

// A line, read from left to right.
class Words {
  public:
    bool atEnd() { return (words_ >> std::ws).eof(); }
    std::string word();

  protected:
    std::istringstream words_;
};

// A command with the number of its line.
struct ScriptLine {
    int number = 0;
    std::string text;
};

// The commands of a text: an indented line goes on with the one before. What is behind a # that stands by
// itself or starts a word is a comment.
std::vector<ScriptLine> readLines(std::istream& text);

}  // namespace tables
