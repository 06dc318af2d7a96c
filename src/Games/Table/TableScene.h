#pragma once

#include <string>

#include "Engine/Scene.h"

// The groups that the scenes of all tables are built from, with their places on the canvas.

SceneObject& addLabel(SceneObject& parent, const std::string& path, Vector3 position,
                      const std::string& text = "", double size = 24);
SceneObject& addSprite(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& picture, double width = 0, double height = 0);
SceneObject& addButton(SceneObject& parent, const std::string& path, Vector3 position,
                       const std::string& caption, double width = 150, double height = 56);

void addSeat(SceneObject& panel, int slot);
void addRoomWidgets(SceneObject& panel);
void addSettlement(SceneObject& panel);
void addOver(SceneObject& panel);
