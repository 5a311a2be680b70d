#pragma once

#include "game/util/framework.h"

// The right half of the list of companions, in the coordinates of its window.
namespace game {

class Enemy;
class Equip;

enum ColumnPage : int {
  ENEMY_LIST_PAGE_HP_MP,
  ENEMY_LIST_PAGE_PARAM,
  ENEMY_LIST_PAGE_SLOT,
  ENEMY_LIST_PAGE_EQUIP,
  ENEMY_LIST_PAGE_OTHER,
  ENEMY_LIST_PAGE_END,
};

struct Columns {
  void DrawTitles(Graphics& g) const;
  void DrawRow(Graphics& g, const Enemy& companion, int top) const;

  ColumnPage page;
  /// Under the cursor; null on an empty row.
  const Enemy* chosen;
  /// What the player is about to put on, if anything.
  const Equip* piece;
  int tick;
};

}  // namespace game
