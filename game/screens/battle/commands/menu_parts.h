#pragma once

#include <span>
#include <string_view>

#include "framework/util/geometry/rect.h"
#include "game/screens/battle/battle_scene.h"
#include "game/util/places.h"

// What the battle's menus share. They draw from the corner of the panel.
namespace game {

/// 1 for the key that leads on, -1 for the one that leads back, also while it is held; else 0.
int ReadUpDown();
int ReadLeftRight();
/// Down and right both lead on.
int ReadAnyArrow();
constexpr int Wrapped(int index, int count) {
  return (index % count + count) % count;
}
bool IsBackPressed();

/// The running text, which a tap anywhere dismisses.
void DrawNotice(Graphics& g, const BattleScene& scene);

struct MenuRow {
  std::u16string_view label;
  int icon;
};
struct MenuColumn {
  std::span<const MenuRow> rows;
  int focus, barWidth;
  int touchType;
  /// Otherwise it only shows what was chosen, and a touch leads back to it.
  bool active = true;
};
/// The commands at the left of the panel.
void DrawMenuColumn(Graphics& g, const BattleScene& scene, const MenuColumn& column, Pixel corner);

/// The rule above the panel's last line, from x to its right edge.
void DrawFooterRule(Graphics& g, int x, int top);
/// Attribute, level and rank, as that last line.
void DrawLvInfo(Graphics& g, int x, int top, int width, const Fighter& fighter);
/// A target can be touched in its row and on the stage.
void AddTargetTouches(Graphics& g, const Rect& row, const Fighter& fighter, int value);

}  // namespace game
