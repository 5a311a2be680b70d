#include <gmock/gmock.h>

#include "framework/graphics/offscreen/offscreen.h"
#include "game/island/human/human.h"
#include "game/screens/main/game_form.h"
#include "tests/game/support/full_island.h"
#include "tests/game/support/snapshot.h"
#include "tests/support/allocations.h"

namespace game {
namespace {

using host::Rgba;

/// The game screen's layer with the map, at its own size.
class MapLayer {
 public:
  MapLayer()
      : layer_(**std::ranges::find(Offscreen::All(), &GameForm::Current(), &Offscreen::GetOwner)),
        pixels_(layer_.GetWidth() * layer_.GetHeight()) {
    dynamic_cast<host::RenderTexture&>(*layer_.GetImage()->GetImage())
        .Read({0, 0, layer_.GetWidth(), layer_.GetHeight()}, pixels_);
  }

  /// Whether such a pixel can come of those within two of the place, as scaling mixes them.
  bool BlendsTo(Rgba shown, Pixel at) const {
    int least = INT32_MAX, most = 0;
    for (int y = at.y - 2; y <= at.y + 2; ++y) {
      for (int x = at.x - 2; x <= at.x + 2; ++x) {
        const int row = layer_.GetHeight() - 1 - y;
        const int brightness = Brightness(pixels_.at(row * layer_.GetWidth() + x));
        least = std::min(least, brightness);
        most = std::max(most, brightness);
      }
    }
    return Brightness(shown) >= least - 3 && Brightness(shown) <= most + 3;
  }

 private:
  Offscreen& layer_;
  std::vector<Rgba> pixels_;
};

class PictureTest : public testing::Test, protected SubScreenGame {
 protected:
  PictureTest() : SubScreenGame({.size = kTall}) {}

  static MapCamera& Camera() { return GameForm::Current().Camera(); }
  static constexpr Rect kLand{40, 80, 160, 120};
};

TEST_F(PictureTest, DuskIsWarmNightIsDarkAndDawnBetween) {
  const auto landAt = [this](int hour) {
    SetClock(hour);
    Look("hour_" + std::to_string(hour));
    return Snapshot().MeanOf(kLand);
  };
  const Rgba day = landAt(9), dusk = landAt(18), night = landAt(23), dawn = landAt(6);
  EXPECT_GT(dusk.r - dusk.b, day.r - day.b + 10);
  EXPECT_LT(Brightness(night), Brightness(dawn) - 20);
  EXPECT_LT(Brightness(dawn), Brightness(day) - 20);
}

TEST_F(PictureTest, LampsAndCampFiresGlowAtNight) {
  SetClock(23);
  for (const int model : {row::chips::LAMP, row::chips::CAMP_FIRE}) {
    MapChip& chip = FindRoomFor(app().chipModel_[model]);
    chip.PutBuilding(model, true);
    Camera().SetCursor(Map::GetCellCenter(chip.GetCell()));
    const Pixel foot = Camera().MapToScreen(Map::GetCellCenter(chip.GetCell()));
    const Rect around(foot.x - 15, foot.y - 40, 30, 45);
    const Rgba unlit = Snapshot().MeanOf(around);
    player().UpdataMapInfo();  // which lists the lights
    Look("light_" + std::to_string(model));
    EXPECT_GT(Snapshot().MeanOf(around).r, unlit.r + 35) << model;
  }
}

TEST_F(PictureTest, WhatStandsInFrontOfAFireHidesItsLight) {
  SetClock(23);
  Map& map = player().GetHomeMap();
  MapChip& fire = FindRoomFor(app().chipModel_[row::chips::CAMP_FIRE]);
  fire.PutBuilding(row::chips::CAMP_FIRE, true);
  map.GetAryMapChip(fire.GetCell() + Cell{1, 1})
      ->PutBuilding(FindModel(ChipModel::TYPE_HOME).id_, true);
  player().UpdataMapInfo();
  Camera().SetCursor(Map::GetCellCenter(fire.GetCell()));
  Look("hidden_light");

  const Pixel foot = Camera().MapToScreen(Map::GetCellCenter(fire.GetCell()));
  const Rect behind(foot.x - 5, foot.y - 26, 10, 6), roof(foot.x - 5, foot.y - 8, 10, 12);
  const Snapshot lit;
  map.lightChip_.clear();
  const Snapshot unlit;
  EXPECT_GT(lit.MeanOf(behind).r, unlit.MeanOf(behind).r + 15);
  EXPECT_EQ(lit.MeanOf(roof), unlit.MeanOf(roof));
}

TEST_F(PictureTest, AZoomIsAScaledCopyAboutTheMiddleWithoutSeams) {
  FillIsland();
  app().humans_[Human::TYPE_ENEMY].clear();  // balloons are not part of the layer
  SetClock(9);
  GameForm::Current().ChangeState(GameForm::STATE_REPLACE);  // time stands
  Step(60);
  const Pixel centre = Camera().GetCentre();
  for (const int scale : {200, 133, 60}) {
    Camera().SetScale(scale);
    const Snapshot zoomed;
    EXPECT_NEAR(Camera().GetCentre().x, centre.x, 2);
    EXPECT_NEAR(Camera().GetCentre().y, centre.y, 2);

    const MapLayer layer;
    int strange = 0;
    for (int y = kLand.Y; y < kLand.Bottom(); ++y) {
      for (int x = kLand.X; x < kLand.Right(); ++x) {
        const Pixel at = Camera().ScreenToMap({x, y}) + Camera().GetViewOffset();
        strange += !layer.BlendsTo(zoomed.At({x, y}), at);
      }
    }
    EXPECT_EQ(strange, 0) << scale;
    Look("zoom_" + std::to_string(scale));
  }
}

TEST_F(PictureTest, NewLayersShowTheMapInTheirFirstPaint) {
  const Rgba before = Snapshot().MeanOf(kLand);
  GameForm::Current().Init();
  EXPECT_NEAR(Brightness(Snapshot().MeanOf(kLand)), Brightness(before), 40);
}

TEST_F(PictureTest, ASteadyPaintOfAFullIslandAllocatesNothing) {
  MakeLate();
  FillIsland();
  SetClock(21);
  Step(100);
  const auto allocationsUnder = [this](SubFormPtr window) {
    Open(std::move(window));
    Step(40);
    const int before = CountAllocations();
    Step(20);
    return CountAllocations() - before;
  };
  EXPECT_EQ(allocationsUnder(SubForm::MakeWait(1000)), 0);
  app().RemoveAllSubForms();
  EXPECT_EQ(allocationsUnder(SubForm::Create(SubForm::TYPE_MAIN_MENU)), 0);
  Look("full_island_menu");
  app().RemoveAllSubForms();
  GameForm::Current().BuildMode(FindModel(ChipModel::TYPE_DOJO).id_);
  EXPECT_EQ(allocationsUnder(SubForm::MakeWait(1000)), 0) << "the places near homes glow";
}

}  // namespace
}  // namespace game
