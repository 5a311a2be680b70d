#pragma once

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"

// The four pages that tell all about one creature, in the coordinates of their window.
namespace game {

class Enemy;

/// The party mark and the name.
void DrawSheetName(Graphics& g, const Enemy& creature);
void DrawSheetRank(Graphics& g, int stars);

void DrawStatePage(Graphics& g, Enemy& creature, int tick);
/// Only what is worn: a cursor goes below it.
void DrawGearPage(Graphics& g, const Enemy& creature);
Rect GetGearRow(int position);
void DrawSkillPage(Graphics& g, const Enemy& creature);
void DrawOriginPage(Graphics& g, const Enemy& creature);

}  // namespace game
