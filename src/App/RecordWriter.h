#pragma once

#include <filesystem>

// Writes the record files of a room's rounds, and their list, from a description in text. Throws ScriptError
// when a line can't be read or tells of a round that can't be played; nothing is written then.
//
//   kind 740
//   room, user            as in a table's script
//   round 12 -4 -4 -4     a round begins; what each chair won in it
//   hand 0 W1 W2 ...      a chair's tiles, for who begins the fourteenth as the last
//   start FIELDS          the game's record of the round's start
//   0 draw W5 discard EA  a chair's turn; or tail W5 from the wall's tail, chi W4 W6, peng, gang W5
//   score 3 -1 -1 -1      what the last kong earned each chair
//   item 212 FIELDS       any other item of the game
//   end FIELDS            the game's record of the round's end
//
// In FIELDS the words hands, melds, scores and totals stand for what came of the lines above.
void writeRecords(const std::filesystem::path& description, const std::filesystem::path& folder);
