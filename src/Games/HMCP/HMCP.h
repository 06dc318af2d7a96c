#pragma once

namespace tables {

class GlobalDataManager;

// Registers the long-card game.
void registerHMCP(GlobalDataManager& data);

}  // namespace tables
