/*
 * Writes the content to a neighbouring file and renames that over the target, so a failed write
 * leaves the old file in place.
 */
#include "Engine/putFile.h"

#include <fstream>
#include <stdexcept>

namespace tables {

void putFile(const std::filesystem::path& file, std::string_view content) {
    std::error_code failure;
    if (file.has_parent_path()) {
        std::filesystem::create_directories(file.parent_path(), failure);
    }
    auto beside = file;
    beside += ".new";
    std::ofstream bytes(beside, std::ios::binary);
    bytes << content;
    // Closing flushes the rest, so a late write error shows before the rename.
    bytes.close();
    if (bytes) {
        std::filesystem::rename(beside, file, failure);
    }
    if (!bytes || failure) {
        std::filesystem::remove(beside, failure);
        throw std::runtime_error("the file " + file.string() + " can't be written");
    }
}

}  // namespace tables
