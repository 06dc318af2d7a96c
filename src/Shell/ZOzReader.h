#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace tables {

using Bytes = std::vector<std::uint8_t>;

// Reads a message body or a record file in order: little-endian, a boolean one byte, texts UTF-16 there and
// UTF-8 here. Nothing outside the data is ever read: past the end every field is zero, and overrun() tells.
class ZOzReader {
  public:
    explicit ZOzReader(Bytes bytes = {}) : bytes_(std::move(bytes)) {}

    int readByte() { return static_cast<int>(read(1)); }
    bool readBoolean() { return readByte() != 0; }
    int readUShort() { return static_cast<int>(read(2)); }
    int readShort() { return static_cast<std::int16_t>(read(2)); }
    int readInt() { return static_cast<std::int32_t>(read(4)); }
    std::uint32_t readUInt() { return static_cast<std::uint32_t>(read(4)); }
    std::int64_t readLong() { return static_cast<std::int64_t>(read(8)); }
    // A field of a fixed number of UTF-16 units; the text ends at the first zero.
    std::string readGString(int units);

    // Checked fields: a value outside its range reads as none.
    int chair(int seats) { return chairOf(readUShort(), seats); }
    int chairByte(int seats) { return chairOf(readByte(), seats); }
    int tile(int highest);
    int count(int most);
    std::vector<int> tiles(int number, int highest);
    std::vector<int> ints(int number);

    void skip(std::size_t bytes);
    void reset() { position_ = 0; }
    void seek(std::size_t position) { position_ = std::min(position, bytes_.size()); }
    std::size_t position() const { return position_; }
    std::size_t size() const { return bytes_.size(); }
    bool atEnd() const { return position_ >= bytes_.size(); }
    bool overrun() const { return overrun_; }

  private:
    std::uint64_t read(std::size_t width);
    static int chairOf(int value, int seats);

    Bytes bytes_;
    std::size_t position_ = 0;
    bool overrun_ = false;
};

}  // namespace tables
