#pragma once

#include <string>

namespace tables {

// The strip over the table that shows broadcast messages ("UIGameMsg").
class UIGameMsg {
  public:
    // Where the table leaves room: so high above its middle.
    static void Show(const std::string& text, double height);
    // Begins to close it.
    static void ShowTween();
    static void CloseTween();
};

}  // namespace tables
