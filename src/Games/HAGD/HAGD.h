#pragma once

namespace tables {

class GlobalDataManager;

// Registers Guandan for its card rooms and gold rooms.
void registerHAGD(GlobalDataManager& data);

}  // namespace tables
