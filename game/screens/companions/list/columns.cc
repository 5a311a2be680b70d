/*
 * Draws the right half of the companion list for the current page: the titles, then one row for
 * each companion. Both methods of `Columns` switch on `page`, so a new page needs a case in each.
 * The gear page differs from the rest: its title line holds the chosen companion's slots, and one
 * panel spreads over the rows. A piece about to be put on shows up as a blinking preview in the
 * slots.
 */
#include "game/screens/companions/list/columns.h"

#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/screens/companions/gear/slots.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {
namespace {

void DrawThreeTitles(Graphics& g, std::initializer_list<std::u16string_view> titles) {
  // The centres are 121, 157 and 193. The numbers in `DrawValues` keep the same pitch of 36, one
  // pixel further left.
  int centre = 121;
  for (const std::u16string_view title : titles) {
    paint::TextFit(g, title, centre, 27, 34, paint::kBlue, paint::kCentre);
    centre += 36;
  }
}

void DrawSlots(Graphics& g, const Columns& columns, const Enemy& companion, int x, int y) {
  DrawEquipSlot(g, companion, x, y);
  // Compares addresses, so `chosen` must point to the very companion being drawn and not to a
  // copy. No `changeIndex` is passed: the piece counts as an addition.
  if (columns.piece && &companion == columns.chosen) {
    DrawSlotPreview(g, companion, *columns.piece, x, y, columns.tick);
  }
}

void DrawCondition(Graphics& g, const Enemy& companion, int top) {
  DrawLevel(g, companion, 120, top + 5);
  const Life hp = Life::Hp(companion), mp = Life::Mp(companion);
  // The word takes the place of the HP number alone; both bars and the MP are still drawn.
  if (companion.IsDead()) {
    paint::Common(g, anim::com::STATUS_WORD, 143, top + 4, AppData::BALLOON_OOKEGA);
  } else {
    hp.DrawNumber(g, 172, top + 5);
  }
  hp.DrawBar(g, 143, top + 16, 28);
  mp.DrawNumber(g, 206, top + 5);
  mp.DrawBar(g, 178, top + 16, 28);
}

void DrawValues(Graphics& g, const Enemy& companion, int top) {
  int centre = 120;
  // The order must match the titles that `DrawTitles` gives for this page.
  for (const int value : {Enemy::PARAM_ATK_MAX, Enemy::PARAM_DEF_MAX, Enemy::PARAM_SPD_MAX}) {
    paint::Number(g, anim::com::DIGITS_YELLOW, companion.GetParam(value), centre, top + 5,
                  paint::kCentre);
    centre += 36;
  }
}

void DrawGearPanel(Graphics& g, const Enemy& companion, const Equip* piece, int rowTop) {
  paint::Outline(g, {103, 44, 106, 102}, paint::kChosen);
  paint::Outline(g, {104, 45, 104, 100}, 0xFFCFA8);
  paint::Fill(g, {105, 46, 103, 99}, 0xF4F5F1);
  int y = 48;
  for (const int id : companion.GetEquip()) {
    // What is worn is held as indices into the list of gear kinds.
    const Equip& worn = AppData::GetInstance().equipList_[id];
    worn.DrawIcon(g, 105, y - 2);
    paint::TextIn(g, worn.name_, {124, y, 68, 12}, paint::kBlack);
    AppData::DrawNumStar(g, worn.GetSlotNum(), 198, y + 5);
    y += 21;
  }
  // By now `y` is one line below the last piece: with two worn, 48 + 2 * 21 = 90. The offer to add
  // goes there.
  if (companion.CheckEquip(piece) == Enemy::EQUIP_ERR_NO) {
    paint::Text(g, u"装備を追加する", 156, y, paint::kBlue, paint::kCentre);
  }
  paint::WindowItem(g, anim::windowitem::PANEL_TAIL, 98, rowTop + 7);
}

void DrawNature(Graphics& g, const Enemy& companion, int top) {
  companion.DrawFeature(g, 108, top + 5, 34);
  paint::TextFit(g, companion.GetPersonalityStr(), 182, top + 5, 52, paint::kBlack, paint::kCentre);
}

}  // namespace

void Columns::DrawTitles(Graphics& g) const {
  const auto shortName = [](int name) { return Enemy::GetParamName(name, true); };
  switch (page) {
    case ENEMY_LIST_PAGE_HP_MP:
      return DrawThreeTitles(g, {u"LV", u"HP", u"MP"});
    case ENEMY_LIST_PAGE_PARAM:
      return DrawThreeTitles(
          g, {shortName(Enemy::NAME_ATK), shortName(Enemy::NAME_DEF), shortName(Enemy::NAME_SPD)});
    case ENEMY_LIST_PAGE_SLOT:
      return paint::Text(g, u"装備スロット", 121, 26, paint::kBlue);
    case ENEMY_LIST_PAGE_EQUIP:
      // On an empty row there is nobody whose slots could be shown.
      if (chosen) DrawSlots(g, *this, *chosen, 107, 24);
      return;
    default:
      paint::TextIn(g, u"属性", {108, 27, 44, 12}, paint::kBlue);
      return paint::TextCentred(g, u"性格", {156, 27, 52, 12}, paint::kBlue);
  }
}

void Columns::DrawRow(Graphics& g, const Enemy& companion, int top) const {
  switch (page) {
    case ENEMY_LIST_PAGE_HP_MP:
      return DrawCondition(g, companion, top);
    case ENEMY_LIST_PAGE_PARAM:
      return DrawValues(g, companion, top);
    case ENEMY_LIST_PAGE_SLOT:
      return DrawSlots(g, *this, companion, 104, top + 2);
    case ENEMY_LIST_PAGE_EQUIP:
      // Just one row draws the panel, whose place is fixed. The row's `top` serves only to set the
      // tail beside the chosen companion.
      if (&companion == chosen) DrawGearPanel(g, companion, piece, top);
      return;
    default:
      return DrawNature(g, companion, top);
  }
}

}  // namespace game
