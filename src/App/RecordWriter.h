#pragma once

#include <filesystem>

namespace tables {

// Writes the record files of a room's rounds, and their list, from a description in text. Throws ScriptError
// when a line can't be read or tells of a round that can't be played; nothing is written then.
//
//   kind 740
//   room, user            as in a table's script
//   round                 a round begins
//   item 212 FIELDS       any item of the game
//
// Mahjong:
//
//   round 12 -4 -4 -4     with what each chair won
//   hand 0 W1 W2 ...      a chair's tiles, for who begins the fourteenth as the last
//   start FIELDS          the game's record of the round's start
//   0 draw W5 discard EA  a chair's turn; or tail W5 from the wall's tail, chi W4 W6, peng, gang W5
//   score 3 -1 -1 -1      what the last kong earned each chair
//   end FIELDS            the game's record of the round's end
//
// In FIELDS the words hands, melds, scores and totals stand for what came of the lines above.
//
// Dou Di Zhu:
//
//   hand 0 JOKER H2 ...   a chair's 17 cards
//   bids 0 yes 1 no       who wants to be the lord, in turn
//   bottom D3 H5 SK       the cards left over, which the lord gets
//   doubles 0 1 2         who doubles the stake, or doubles it twice, by chair
//   0 D3 C3               a chair's turn; or pass
//   end
void writeRecords(const std::filesystem::path& description, const std::filesystem::path& folder);

}  // namespace tables
