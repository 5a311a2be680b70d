#include "game/screens/main/area_pins.h"

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/area.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kPinLayer = 1, kPinRise = 24;

Seb& GateAnimation() {
  return GetSeb(*AppData::GetInstance().resGame_, anim::game::AREA_GATE);
}

bool WearsPin(const MapChip& gate) {
  const Area* area = gate.GetArea();
  return area && area->searchEnd_ && !area->break_;
}

Pixel PinOrigin(const MapChip& gate) {
  return {gate.GetDrawX(), gate.GetDrawHeightY() - kPinRise};
}

}  // namespace

void DrawAreaPins(Graphics& g, Pixel viewOffset, const MapChip* pointedAt) {
  Seb& animation = GateAnimation();
  for (const MapChip* gate : AppData::GetPlayer().GetCurrentMap().areaParent_) {
    if (!WearsPin(*gate)) continue;
    Pixel origin = viewOffset + PinOrigin(*gate);
    // There the area's glow has it already, but under the veil of night.
    if (pointedAt && pointedAt->areaID_ == gate->areaID_) origin.y += kPinRise;
    animation.Draw(g, origin.x, origin.y, animation.GetCurFrame(), kPinLayer);
  }
}

const MapChip* GetPinnedChipAt(Pixel point) {
  constexpr int kSlack = 3;  // it bobs while one aims
  const Sprite pin = GateAnimation().GetSprite(GateAnimation().GetCurFrame(), kPinLayer);
  const Rect reach(pin.X() - kSlack, pin.Y() - kSlack, pin.W() + 2 * kSlack, pin.H() + 2 * kSlack);
  for (const MapChip* gate : AppData::GetPlayer().GetCurrentMap().areaParent_) {
    const Pixel off = point - PinOrigin(*gate);
    if (WearsPin(*gate) && reach.Contains(off.x, off.y)) return gate;
  }
  return nullptr;
}

}  // namespace game
