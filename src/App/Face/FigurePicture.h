#pragma once

#include "App/Face/Picture.h"
#include "Shell/Table/SpineAnimController.h"

// A player's figure of this size in pixels.
Picture figurePicture(const SpineAnimController::Figure& figure, int width, int height);
