#pragma once

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/world/grid.h"

// The part of a map that the camera sees, unzoomed, from the ground up.
namespace game {

class MapCamera;
class Sky;
struct GameScene;

/// Where it lies in the layer.
Rect UnzoomedView(const MapCamera& camera);

/// With the sky and the lights.
void DrawLandAndPeople(Graphics& g, const GameScene& scene, Sky& sky);
/// What the night must not darken: balloons, badges and the figures of unexplored areas.
void DrawIslandMarks(Graphics& g, const GameScene& scene);

void DrawWorld(Graphics& g, const GameScene& scene, Sky& sky);
/// Without those who travel on it.
void DrawShakenWorld(Graphics& g, const GameScene& scene, Sky& sky, Pixel shake);

}  // namespace game
