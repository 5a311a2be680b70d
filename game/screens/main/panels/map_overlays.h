#pragma once

#include "game/util/framework.h"

// What is laid over the picture of a map at the size of the screen, whatever the zoom.
namespace game {

struct GameScene;

/// Food, wood and medals, at the right under the top bar.
void DrawPointGauges(Graphics& g);
/// The name of the island in view.
void DrawIslandBanner(Graphics& g);
/// The markers, the helicopter, and the cursor with the label of its island.
void DrawWorldOverlay(Graphics& g, const GameScene& scene);

// "You are here", and "a course has been begun here".
void DrawPlayerMarker(Graphics& g, int x, int y);
void DrawCourseMarker(Graphics& g, int x, int y);

}  // namespace game
