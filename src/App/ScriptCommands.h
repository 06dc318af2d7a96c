#pragma once

#include <string>
#include <vector>

#include "App/TableScript.h"

namespace tables {

// The steps that a line of a script becomes. Throws what was expected of a wrong line.
std::vector<TableScript::Step> readCommand(TableScript& script, const std::string& line);

// The commands, one a line.
std::string commandList();

}  // namespace tables
