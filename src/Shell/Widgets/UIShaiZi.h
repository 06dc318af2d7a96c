#pragma once

#include "Engine/Scene.h"

namespace tables {

// The two dice on the table. While shown they roll for a moment, then lie.
class UIShaiZi : public Component {
  public:
    std::string_view typeName() const override { return "UIShaiZi"; }

    void Init(int first, int second) {
        faces_[0] = first;
        faces_[1] = second;
    }
    void Show();
    void Close();

    int face(int die) const { return faces_[die]; }
    // The seconds that they still roll.
    double rolling() const;

  private:
    int faces_[2] = {1, 1};
    double shown_ = 0;
};

}  // namespace tables
