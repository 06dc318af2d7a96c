#pragma once

namespace tables {

class GlobalDataManager;

// Registers Dou Di Zhu for its card rooms and gold rooms.
void registerDDZ(GlobalDataManager& data);

}  // namespace tables
