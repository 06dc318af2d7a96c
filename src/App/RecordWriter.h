#pragma once

#include <filesystem>
#include <string>

namespace tables {

// Writes the record files of a room's rounds, and their list, from a description in text: its kind, the room
// and its users as in a table's script, and the rounds. Throws ScriptError when a line can't be read or tells
// of a round that can't be played; nothing is written then.
void writeRecords(const std::filesystem::path& description, const std::filesystem::path& folder);

// The lines of a round, by game.
std::string recordCommandList();

}  // namespace tables
