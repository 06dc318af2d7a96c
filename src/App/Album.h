#pragma once

#include <filesystem>
#include <string>

#include "App/Face/Face.h"
#include "Engine/World.h"

namespace tables {

// Takes a picture of a World whenever the table has changed and come to rest.
class Album {
  public:
    // The folder is made; pictures of an earlier album in it are replaced, other files stay.
    Album(World& world, std::filesystem::path folder);

    // Lets time pass until nothing has changed for `patience` seconds.
    void follow(double patience);
    int pictures() const { return pictures_; }

  private:
    std::filesystem::path page(int number) const;
    void take();

    World& world_;
    const std::filesystem::path folder_;
    Face face_;
    int pictures_ = 0;
    int last_ = 0;
    std::string taken_;
    std::string shown_;
};

}  // namespace tables
