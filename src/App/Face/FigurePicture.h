#pragma once

#include "App/Face/Picture.h"
#include "Shell/Table/SpineAnimController.h"

namespace tables {

// A player's figure of this size in pixels.
Picture figurePicture(const SpineAnimController::Figure& figure, int width, int height);

}  // namespace tables
