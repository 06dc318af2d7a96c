#pragma once

namespace tables {

// A gold room is left at will between the rounds; any other is left together, which is asked first.
void quitRoom();

}  // namespace tables
