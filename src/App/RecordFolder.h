#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Shell/PlayRecord.h"

namespace tables {

// The recorded rounds of one room: a folder of record files, with their list in "rounds.txt". That has a line
// for each round, the first round first: the file's name, then what each user won as userid:score.
class RecordFolder {
  public:
    // Throws when the list or one of its files is missing or wrong.
    explicit RecordFolder(std::filesystem::path path);

    // The rounds as a replay starts with them.
    std::shared_ptr<PlayRecord> playRecord() const;
    // The file of a round on the list; no other is given out.
    std::optional<Bytes> file(const std::string& name) const;

  private:
    std::filesystem::path path_;
    std::vector<RecordEntry> rounds_;
};

}  // namespace tables
