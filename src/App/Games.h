#pragma once

namespace tables {

class GlobalDataManager;

// Loads the layer into the current World: start-up, the games, and what runs from then on.
void startLayer();

// Makes every game known to the session.
void registerGames(GlobalDataManager& data);

}  // namespace tables
