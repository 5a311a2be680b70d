/*
 * Paints the additive glow of lamps and camp fires outside the daytime. Map::DrawLight walks the
 * list of lights, reads from one layer of each animation where the bright core sits, and drops
 * lights that are out of view or have no entry in the depth list. The glow is then drawn at the
 * depth of that entry, as three nested flares and a small spot.
 */
#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/seb/seb.h"
#include "game/data/chip_model.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "game/util/render_queues.h"
#include "game/util/sprite_pieces.h"
#include "game/world/animations.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// The layers whose mark is the bright core of the light.
constexpr int kLampLayer = 1, kCampFireLayer = 2;

/// The lines that one ray is made of.
constexpr struct {
  int offset, percent;
} kRayLines[] = {{-2, 60}, {-1, 80}, {0, 100}, {1, 80}, {2, 60}};

void FillEllipse(Graphics& g, const Rect& box) {
  g.FillArc(box.X, box.Y, box.Width, box.Height, 0, 360);
}

// Two crossing diagonals, each a bundle of lines that get shorter away from the middle one. A box
// 24 wide gives half lengths of 7, 9, 12, 9 and 7, since the division drops the rest. Only the
// width counts, so the rays run at 45 degrees even in a flat box.
void DrawRays(Graphics& g, const Rect& box) {
  const Point centre = box.Center();
  for (const int slant : {1, -1}) {
    for (const auto [offset, percent] : kRayLines) {
      const int reach = box.Width / 2 * percent / 100;
      g.DrawLine(centre.X - slant * reach, centre.Y + offset - reach, centre.X + slant * reach,
                 centre.Y + offset + reach, 1);
    }
  }
}

void DrawFlare(Graphics& g, const Rect& box, int strength, bool rays) {
  g.SetRenderMode(Graphics::OP_ADD, strength, 255);
  if (rays) DrawRays(g, box);
  FillEllipse(g, box);
}

// The flares add up where they overlap, so the light grows towards the core. A core of 8 by 8 lies
// in flares 24 and 12 wide, which start 8 and 2 to its left.
void DrawGlow(Graphics& g, const Rect& core, bool rays) {
  const int x = core.X, y = core.Y, w = core.Width, h = core.Height;
  g.SetColor(64, 32, 16);
  DrawFlare(g, {x - w, y - h, 3 * w, 3 * h}, 100, rays);
  DrawFlare(g, {x - w / 4, y - h / 4, w + w / 2, h + h / 2}, 150, rays);
  DrawFlare(g, core, 255, rays);
  g.SetColor(128, 64, 32);
  FillEllipse(g, {x + w / 2, y + h / 2, w / 4, h / 4});
  g.SetRenderMode();
}

/// Generous, since the view begins below the top bar.
bool ShinesInto(const Rect& view, const Rect& core) {
  // Only the core's corner is tested. The widest flare ends two core widths to the right of it,
  // which twice the longer side covers.
  const int reach = 2 * std::max(core.Width, core.Height) + Map::CHIP_W;
  return Rect(view.X - reach, view.Y - reach, view.Width + 2 * reach, view.Height + 2 * reach)
      .Contains(core.X, core.Y);
}

/// The cell's entry in the depth list; none far outside of the view.
const AppData::GameObject* FindDrawn(const MapChip& chip, Pixel offset) {
  const Pixel at = offset + Pixel{chip.GetDrawX(), chip.GetDrawHeightY()};
  const auto objects = AppData::GetInstance().GetZSortObjects(AppData::ZLIST_NORMAL);
  const auto found = std::ranges::find_if(objects, [&](const AppData::GameObject& object) {
    return object.type == AppData::GOBJTYPE_MAPCHIP && object.id == chip.GetModelID() &&
           object.x == at.x && object.y == at.y;
  });
  return found == objects.end() ? nullptr : &*found;
}

}  // namespace

void Map::DrawLight(Graphics& g, int ofX, int ofY) const {
  if (AppData::GetTimeZone() == AppData::TIME_ZONE_DAY_TIME || !AppData::CheckQuality()) return;
  g.SetRenderMode();
  const StateScope state(g);
  g.PushRenderQueue(kLightQueue);
  for (const MapChip* chip : lightChip_) {
    if (chip->IsUnknown() || chip->IsBuildingSite()) continue;
    const bool fire = chip->GetModelID() == row::chips::CAMP_FIRE;
    const int layer = fire ? kCampFireLayer : kLampLayer;
    const Seb& animation = GetSeb(*AppData::GetInstance().resChip_, chip->GetModel().seb_);
    if (layer >= animation.GetLayersNum()) continue;
    const Sprite mark = animation.GetSprite(chip->GetFrame(), layer);
    if (!IsMark(mark)) continue;
    const int x = chip->GetDrawX() + mark.X(), y = chip->GetDrawHeightY() + mark.Y();
    // Compared without ofX and ofY, unlike the depth list below; with no draw area set, every
    // light passes.
    if (drawArea_ && !ShinesInto(*drawArea_, {x, y, mark.W(), mark.H()})) continue;
    const AppData::GameObject* drawn = FindDrawn(*chip, {ofX, ofY});
    if (!drawn) continue;
    // Whatever stands in front hides it.
    const ValueScope depth(g.GetMeshManager().CurrentDepth, drawn->drawnDepth);
    DrawGlow(g, {ofX + x, ofY + y, mark.W(), mark.H()}, /*rays=*/!fire);
  }
}

}  // namespace game
