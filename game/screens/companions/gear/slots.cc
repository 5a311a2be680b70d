/*
 * Draws a companion's gear slots as a row of squares 20 pixels apart, worn pieces first and free
 * slots after them. The preview is painted over that row, so it must come second and be given the
 * same place and `changeIndex`.
 */
#include "game/screens/companions/gear/slots.h"

#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/sub/paint.h"

namespace game {
namespace {

constexpr int kPitch = 20;
enum SlotFrame : int { kFree, kAccessory, kWeapon };

/// The result is where the next slot goes.
int DrawSlots(Graphics& g, int count, SlotFrame frame, int x, int y) {
  for (int slot = 0; slot < count; ++slot, x += kPitch) {
    paint::WindowItem(g, anim::windowitem::SLOT, x, y, frame);
  }
  return x;
}

int DrawSlotsOf(Graphics& g, const Equip& piece, int x, int y) {
  return DrawSlots(g, piece.GetSlotNum(), piece.IsWeapon() ? kWeapon : kAccessory, x, y);
}

}  // namespace

void DrawEquipSlot(Graphics& g, const Enemy& enemy, int x, int y, int changeIndex) {
  // Gear may take more slots by now than when it was put on.
  const paint::Clip owned(g, {x, y, kPitch * enemy.equipMax_, kPitch});
  for (int position = 0; position < std::ssize(enemy.GetEquip()); ++position) {
    // The piece being replaced doesn't move `x`, so later ones close the gap. An index of -1 skips
    // none.
    if (position != changeIndex) x = DrawSlotsOf(g, *enemy.GetEquip(position), x, y);
  }
  DrawSlots(g, enemy.GetEquipEmptySlot(changeIndex), kFree, x, y);
}

void DrawSlotPreview(Graphics& g, const Enemy& wearer, const Equip& piece, int x, int y, int tick,
                     int changeIndex) {
  // Shown for ticks 0 to 7, hidden for 8 to 15, and so on.
  if (wearer.CheckEquip(&piece, changeIndex) != Enemy::EQUIP_ERR_NO || tick / 8 % 2 != 0) return;
  DrawSlotsOf(g, piece, x + kPitch * wearer.GetEquipSlot(changeIndex), y);
}

}  // namespace game
