/*
 * Wraps a vector so that game positions counted from 1 serve as indexes. Both subscripts pass
 * through checked, which throws for a slot outside the list; iteration goes straight to the
 * vector, in slot order.
 */
#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <vector>

namespace tables {

// A list that is counted from 1 and knows its bounds: hand places, seats, rounds.
template <class T>
class Slots {
  public:
    Slots() = default;
    // Parentheses matter with numbers: Slots<int>(3) holds three zeros, while Slots<int>{3} holds
    // the single value 3.
    explicit Slots(int count, const T& value = T()) : values_(static_cast<std::size_t>(count), value) {}
    Slots(std::initializer_list<T> values) : values_(values) {}
    explicit Slots(std::vector<T> values) : values_(std::move(values)) {}

    int size() const { return static_cast<int>(values_.size()); }
    bool has(int slot) const { return slot >= 1 && slot <= size(); }

    decltype(auto) operator[](int slot) { return values_[checked(slot)]; }
    decltype(auto) operator[](int slot) const { return values_[checked(slot)]; }

    auto begin() { return values_.begin(); }
    auto end() { return values_.end(); }
    auto begin() const { return values_.begin(); }
    auto end() const { return values_.end(); }

    bool operator==(const Slots&) const = default;

  private:
    std::size_t checked(int slot) const {
        if (!has(slot)) {
            throw std::out_of_range("slot " + std::to_string(slot) + " of " + std::to_string(size()));
        }
        // Slot 1 is element 0; slot 0 has already been refused above.
        return static_cast<std::size_t>(slot - 1);
    }

    std::vector<T> values_;
};

}  // namespace tables
