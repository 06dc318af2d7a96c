#pragma once

class GlobalDataManager;

// Makes every game known to the session.
void registerGames(GlobalDataManager& data);
