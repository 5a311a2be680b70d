#include "game/screens/main/panels/chip_bar.h"

#include <utility>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "framework/util/text/blanks.h"
#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/island/building.h"
#include "game/island/player.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/panels/bottom_band.h"
#include "game/screens/main/panels/map_overlays.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

/// Answers the room that it took.
int DrawIslandName(Graphics& g, const BottomBand& band, int y) {
  const bool known = AppData::GetPlayer().CheckEventFlag(Player::FLAG_WORLD_MAP_OK);
  if (!known) return 5;
  const std::u16string& name = AppData::GetPlayer().GetCurrentIsland().GetName();
  const int wanted = g.StringWidth(name) + g.StringWidth(u" ") + 5;
  const int width = std::min(wanted, 72 - band.Shortfall() + band.Extra());
  band.Label(name, 8, y, width);
  return width;
}

// The banner keeps its size at every zoom, about the middle that it would have on the map.
Pixel BannerCorner(const MapCamera& camera, const MapChip& gate) {
  const Rect view = MapCamera::ViewRect();
  const Rect plate = GetSeb(*AppData::GetInstance().resGame_, anim::game::NAME_PLATE).GetBRect();
  const int acrossPercent = camera.GetGameWidth() * 100 / view.Width;
  const int downPercent = camera.GetGameHeight() * 100 / view.Height;
  const int lift = std::max(camera.GetScale() - 100, 0) / 10;
  const Pixel at = camera.GetViewOffset() + Pixel{gate.GetDrawX(), gate.GetDrawHeightY()};
  return {(at.x - 31) * 100 / acrossPercent + (plate.Width * 100 / acrossPercent - plate.Width) / 2,
          (at.y - lift - 42) * 100 / downPercent +
              (plate.Height * 100 / downPercent - plate.Height) / 2};
}

void DrawWaitingChests(Graphics& g, Pixel corner) {
  const auto chests = AppData::GetPlayer().search_.CountChestsOfCourse();
  if (chests == 0) return;
  paint::Game(g, anim::game::CHEST_PLATE, corner.x + 34, corner.y + 55);
  paint::Game(g, anim::game::RED_CHEST, corner.x + 49, corner.y + 71, 0);
  paint::Common(g, anim::com::DIGITS_YELLOW, corner.x + 59, corner.y + 61, paint::kTimes);
  paint::Number(g, anim::com::DIGITS_YELLOW, chests, corner.x + 77, corner.y + 60, paint::kCentre);
}

void DrawBanner(Graphics& g, const Area& area, Pixel corner) {
  paint::Game(g, anim::game::NAME_PLATE, corner.x, corner.y);
  paint::Number(g, anim::com::DIGITS_YELLOW, area.lv_, corner.x + 69, corner.y + 21,
                paint::kCentre);
  paint::TextFit(g, area.name_, corner.x + 61, corner.y + 4, 114, paint::kBlack, paint::kCentre);

  const SearchCourse* run = AppData::GetPlayer().search_.searchCourse_.get();
  if (!area.CheckSearchCourse(run)) return;
  if (run->IsActive()) DrawPlayerMarker(g, corner.x + 40, corner.y + 34);
  DrawCourseMarker(g, corner.x + 66, corner.y + 46);
  DrawWaitingChests(g, corner);
}

void DrawAreaBanners(Graphics& g, const MapCamera& camera, const MapChip& chip) {
  const Area* area = chip.GetArea();
  if (!area) return;
  for (const MapChip* gate : AppData::GetPlayer().GetCurrentMap().areaParent_) {
    if (gate->areaID_ == chip.areaID_) DrawBanner(g, *area, BannerCorner(camera, *gate));
  }
}

}  // namespace

void ChipBar::Draw(Graphics& g, const GameScene& scene) {
  const std::optional<int> offset = Slide(scene.pointer.IsShown());
  const MapChip* chip = scene.pointer.GetCursorChip();
  if (!offset || !chip) return;
  if (chip->CheckSearchEnd()) DrawChipInfo(g, *chip, *offset);
  DrawAreaBanners(g, scene.camera, *chip);
}

std::optional<int> ChipBar::Slide(bool shown) {
  constexpr int kBarHeight = 22, kBend = 80;
  if (shown) {
    closeFrame_ = 0;
    openFrame_ = std::min(openFrame_ + 1, kSlidePaints);
    return Graph::Easing(kBarHeight, 0, kSlidePaints, openFrame_, kBend);
  }
  openFrame_ = 0;
  if (closeFrame_ == kSlidePaints) return std::nullopt;
  return Graph::Easing(0, kBarHeight, kSlidePaints, ++closeFrame_, kBend);
}

void ChipBar::DrawChipInfo(Graphics& g, const MapChip& chip, int offset) {
  const BottomBand band(g);
  const paint::EnglishFont small(g, 10);
  const int y = BottomBand::kTextY + offset;
  band.DrawBar(offset);
  const int x = 8 + DrawIslandName(g, band, y);
  band.Label(chip.GetName(), x, y, std::max(band.Extra(), 60) - band.Shortfall() + 52);
  DrawAddress(g, band, chip, offset);
}

void ChipBar::DrawAddress(Graphics& g, const BottomBand& band, const MapChip& chip, int offset) {
  if (std::exchange(addressed_, chip.GetCell()) != chip.GetCell()) {
    address_ = TrimBlanks(MyFormBase::LT(u"住所"));
    address_ += u"  " + Unit(chip.GetAX(), false) + u"," + Unit(chip.GetAY(), false);
  }
  const bool worked = chip.building_ && chip.GetModel().IsHarvest();
  const int width = band.Extra() + (MyFormBase::Jp() ? 64 : 54) - band.Shortfall();
  band.Label(address_, band.Right() - width - (worked ? 40 : 12), BottomBand::kTextY + offset,
             width, paint::kRight);
  if (!worked) return;
  AppData::DrawMater(g, anim::com::WORK_GAUGE, band.Right() - 32, 225 + offset,
                     chip.building_->GetWorkProgressRatio());
}

}  // namespace game
