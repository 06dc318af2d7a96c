/*
 * Loads a room's recorded rounds from their list and hands them to a replay. The constructor
 * parses the list into rounds_ and reads each file's header once, so a folder that can't be
 * replayed fails there; playRecord and file then read from disk again when asked.
 */
#include "App/RecordFolder.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace tables {

namespace {

// A line such as "round1 1001:5 1002:-5" gives the file round1 and two scores.
RecordEntry readRound(const std::string& line) {
    std::istringstream words(line);
    RecordEntry round;
    words >> round.replaycode;
    // A name with a directory part, such as a/round1, differs from its own last part and is
    // refused.
    bool right = std::filesystem::path(round.replaycode).filename() == round.replaycode;
    for (std::string word; words >> word;) {
        std::istringstream pair(word);
        std::uint32_t user = 0;
        char colon = 0;
        // The user is read before it serves as the key of the score. Reaching the end of the word
        // is required, so 1001:5x fails.
        right = right && pair >> user >> colon >> round.scoreDatas[user] && colon == ':' && pair.eof();
    }
    if (!right) {
        throw std::runtime_error("expected a file's name and userid:score pairs, not \"" + line + "\"");
    }
    return round;
}

}  // namespace

RecordFolder::RecordFolder(std::filesystem::path path) : path_(std::move(path)) {
    const auto list = path_ / "rounds.txt";
    std::ifstream text;
    // An unopened stream yields no lines, so a missing list ends in the same error as an empty
    // one.
    if (std::filesystem::is_regular_file(list)) {
        text.open(list);
    }
    for (std::string line; std::getline(text, line);) {
        if (line.find_first_not_of(" \t\r") != line.npos) {
            rounds_.push_back(readRound(line));
        }
    }
    if (rounds_.empty()) {
        throw std::runtime_error("there are no recorded rounds in " + list.string());
    }
    for (const auto& round : rounds_) {
        // A missing file counts as empty bytes here and is reported through its missing header.
        if (ZOzReader reader(file(round.replaycode).value_or(Bytes())); !ReadRecordHeader(reader)) {
            throw std::runtime_error((path_ / round.replaycode).string() + " is no recorded round");
        }
    }
}

std::shared_ptr<PlayRecord> RecordFolder::playRecord() const {
    auto record = std::make_shared<PlayRecord>();
    // The constructor refuses an empty list, so front() exists.
    record->pConverData = ZOzReader(file(rounds_.front().replaycode).value_or(Bytes()));
    record->header = ReadRecordHeader(record->pConverData).value_or(RecordHeader());
    // The list is turned round, last round first, while the data and header above are those of the
    // first round.
    record->recordList = Slots<RecordEntry>(std::vector(rounds_.rbegin(), rounds_.rend()));
    return record;
}

std::optional<Bytes> RecordFolder::file(const std::string& name) const {
    const bool listed = std::ranges::find(rounds_, name, &RecordEntry::replaycode) != rounds_.end();
    if (!listed || !std::filesystem::is_regular_file(path_ / name)) {
        return {};
    }
    std::ifstream bytes(path_ / name, std::ios::binary);
    if (!bytes) {
        return {};
    }
    return Bytes(std::istreambuf_iterator(bytes), {});
}

}  // namespace tables
