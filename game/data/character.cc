/*
 * Turns a table line into an islander and draws it layer by layer from body animations that
 * everybody shares. The texture number of a layer decides what fills it: from 100 on a shared
 * picture, from 0 a slot of `imgID_`, below 0 an extra of the camp fire. Only `find_` is listed as
 * a field; the table supplies the rest.
 */
#include "game/data/character.h"

#include <algorithm>
#include <array>

#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/data/survival.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "game/util/sprite_pieces.h"
#include "host/base/failures.h"

namespace game {
namespace {

using namespace anim::body;

// What a layer of a body animation can name, besides the slot of a part.
constexpr int kFirstSharedPicture = 100;
constexpr int kMeal = -99;
constexpr int kGlow = -100;
/// Its width is odd, so it would jump by a pixel when it is mirrored.
constexpr int kOffCentrePicture = 105;

/// Those of explorations, where the party heads to the right; they lie in a row.
bool IsMirrored(int seb) {
  // The range test relies on the numbers from `CHOP` to `OPEN_CHEST` being consecutive, so an
  // animation numbered in between is mirrored too.
  constexpr std::array others{COOK_RIGHT, DIG, CHEER_RIGHT, MOW, WATER, EAT_RIGHT, STAND_RIGHT};
  return (seb >= CHOP && seb <= OPEN_CHEST) || std::ranges::count(others, seb) > 0;
}

bool IsAtCampFire(int seb) {
  return seb == COOK || seb == COOK_RIGHT || seb == EAT || seb == EAT_RIGHT;
}

// Reads the flip mode, so the mirror has to be set before any layer is drawn.
void DrawShared(Graphics& g, const Sprite& layer, int x, int y) {
  if (layer.TexId() == kOffCentrePicture && g.GetFlipMode() == Graphics::FLIP_HORIZONTAL) --x;
  DrawLayer(g, AppData::GetInstance().resBody_->GetImage(layer.TexId()), layer, x, y);
}

// The head slot and the other slots look in different archives, so the same number names a
// different picture in each.
void DrawPart(Graphics& g, const Sprite& layer, int picture, int x, int y) {
  if (picture < 0) return;
  AppData& app = AppData::GetInstance();
  const ResourceManager& archive =
      layer.TexId() == Character::IMG_HEAD ? *app.resHead_ : *app.resBody_;
  DrawLayer(g, archive.GetImage(picture), layer, x, y);
}

void DrawCampLayer(Graphics& g, const Sprite& layer, int x, int y, int frame) {
  if (layer.TexId() == kMeal) {
    DrawLayer(g, GetMealImage(), layer, x, y);
  } else if (layer.TexId() == kGlow && AppData::GetTimeZone() != AppData::TIME_ZONE_DAY_TIME) {
    // Switches every 8 frames between 0 and 2: frame 5 gives 0, frame 12 gives 1 * 2 = 2, frame 20
    // gives 0 again.
    const int pulse = frame / 8 % 2 * 2;
    AppData::DrawLight(g, x + 2 + layer.X(), y + 4 + layer.Y(), layer.U() / 2, pulse);
  }
}

}  // namespace

Character Character::UnPack(std::u16string_view text) {
  Character person;
  TableLine line(text);
  line.Int(person.id_).Text(person.name_).Int(person.islandID_).Flag(person.firstFind_);
  line.Int(person.occupationID_).List(person.imgID_);
  line.Int(person.workPowDef_, person.workPowMax_, person.workDef_, person.workMax_);
  return person;
}

void Character::ListFields(Fields& fields) {
  fields.Flag(find_);
}

// Starts from `workDef_`, the work of a tick, not from the stamina in `workPowDef_`.
int Character::GetWorkPow() const {
  int power = workDef_;
  for (const Survival& tool : AppData::GetInstance().survivalList_) power += tool.GetHarvestSpeed();
  return power;
}

Island* Character::GetIsland() const {
  return AppData::GetInstance().islandList_.Find(islandID_);
}

// The handler covers the whole body: a slot beyond the end of `imgID_` makes `at` throw, which is
// reported with the id and animation, and the remaining layers are left out.
void Character::Draw(Graphics& g, int x, int y, int seb, int frame, bool option) const try {
  const MirrorScope mirror(g, IsMirrored(seb));
  if (seb == SLEEP_IN_TENT) y += 7;
  for (const Sprite& layer : GetSeb(*AppData::GetInstance().resBody_, seb).GetSprites(frame)) {
    if (!layer) continue;
    if (layer.TexId() >= kFirstSharedPicture) {
      DrawShared(g, layer, x, y);
    } else if (!option && layer.TexId() >= 0) {
      DrawPart(g, layer, imgID_.at(layer.TexId()), x, y);
    } else if (!option && IsAtCampFire(seb)) {
      DrawCampLayer(g, layer, x, y, frame);
    }
  }
} catch (const std::exception& failure) {
  host::Failures::Report(
      "drawing character " + std::to_string(id_) + " in animation " + std::to_string(seb), failure);
}

// `Frame` advances the one shared animation, so two calls in the same frame move it on twice for
// everybody who uses it.
void Character::Draw(Graphics& g, int x, int y, int seb) const {
  Seb& animation = GetSeb(*AppData::GetInstance().resBody_, seb);
  animation.Frame();
  Draw(g, x, y, seb, animation.GetCurFrame());
}

}  // namespace game
