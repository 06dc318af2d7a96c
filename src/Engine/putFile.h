#pragma once

#include <filesystem>
#include <string_view>

namespace tables {

// Replaces a file by a whole new one, or throws and leaves it as it was. Makes its folder.
void putFile(const std::filesystem::path& file, std::string_view content);

}  // namespace tables
