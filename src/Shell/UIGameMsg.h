#pragma once

#include <string>

namespace tables {

// The strip over the table that shows broadcast messages ("UIGameMsg").
class UIGameMsg {
  public:
    static void Show(const std::string& text);
    // Begins to close it.
    static void ShowTween();
    static void CloseTween();
};

}  // namespace tables
