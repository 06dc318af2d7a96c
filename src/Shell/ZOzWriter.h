#pragma once

#include "Shell/ZOzReader.h"

namespace tables {

// Writes what ZOzReader reads.
class ZOzWriter {
  public:
    void reset() { bytes_.clear(); }
    void writeByte(int value) { write(value, 1); }
    void writeBoolean(bool value) { write(value, 1); }
    void writeUShort(int value) { write(value, 2); }
    void writeInt(int value) { write(value, 4); }
    void writeUInt(std::uint32_t value) { write(value, 4); }
    void writeLong(std::int64_t value) { write(value, 8); }
    // Cut to the field's units, one of which ends the text.
    void writeGString(const std::string& text, int units);
    void writeBytes(const Bytes& more) { bytes_.insert(bytes_.end(), more.begin(), more.end()); }

    const Bytes& bytes() const { return bytes_; }

  private:
    void write(std::int64_t value, int width);

    Bytes bytes_;
};

}  // namespace tables
