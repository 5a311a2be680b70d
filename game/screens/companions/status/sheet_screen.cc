/*
 * Gives the windows about a creature their common part: it gathers creatures from the party's box
 * and draws the one at `focus_` on the page at `scrollValue_`. Subclasses alter the sheet by
 * overriding DrawGear and CountLitStars, which DrawSheet calls.
 */
#include "game/screens/companions/status/sheet_screen.h"

#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/companions/status/sheet.h"

namespace game {

SheetScreen::SheetScreen(const std::vector<int>& places) {
  for (const int place : places) {
    creatures_.push_back(GetPlayer().party_.enemyBox_.at(static_cast<size_t>(place)));
  }
}

void SheetScreen::DrawCompanionWindow(Graphics& g) {
  DrawPagedWindow(g, u"仲間のステータス", focus_, Count());
}

void SheetScreen::DrawSheet(Graphics& g) {
  DrawSheetName(g, Shown());
  DrawScroll(g, 215, 44, 109, ENEMY_STATE_PAGE_ALL, 1);
  DrawInnerBox(g, {9, 41, 204, 109});
  // The gear page shows the equipment slots where the others show the rank, so it leaves before
  // the stars are drawn.
  if (Page() == ENEMY_STATE_PAGE_EQUIP) {
    DrawEquipSlot(g, Shown(), 111, 23);
    return DrawGear(g);
  }
  DrawSheetRank(g, CountLitStars());
  if (Page() == ENEMY_STATE_PAGE_STATE) DrawStatePage(g, Shown(), loopCounter_);
  if (Page() == ENEMY_STATE_PAGE_SKILL) DrawSkillPage(g, Shown());
  if (Page() == ENEMY_STATE_PAGE_AREA) DrawOriginPage(g, Shown());
}

void SheetScreen::DrawGear(Graphics& g) {
  DrawGearPage(g, Shown());
}

// `racialLv_` counts from 0, so the lowest rank lights one star.
int SheetScreen::CountLitStars() const {
  return Shown().racialLv_ + 1;
}

}  // namespace game
