/*
 * Checks that drawing an exploration uses up no random numbers. If it did, the course of the game
 * would depend on how often the screen is painted.
 */
#include <gtest/gtest.h>

#include "framework/graphics/graphics.h"
#include "framework/resources/image/image.h"
#include "game/data/survival.h"
#include "game/world/search/search_course.h"
#include "tests/game/support/exploring.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using CourseStripTest = SubScreenTest;

TEST_F(CourseStripTest, PaintingItTakesNoneOfTheGamesChance) {
  for (Survival& tool : app().survivalList_) tool.Find();
  Survival& snack = *player().GetSurvival(Survival::TYPE_HUNGRY);
  snack.lvData_.at(snack.lv_).searchEffect_ = {1, 500};
  SearchCourse& run = exploring::BeginRun(exploring::CourseOf(exploring::FirstArea()));
  run.StartSearch();
  for (int tick = 0; tick < 30; ++tick) run.ProSearch();
  const auto picture = Image::CreateImage(240, 64, Image::Format::ARGB32, Image::Filter::Point);

  // The number that follows this seed is noted first. Then the same seed is set again and the
  // strip drawn in between, so a single number taken while drawing would shift the next one.
  AppData::Randomize(7);
  const int next = AppData::GetRandInt(1'000'000);
  AppData::Randomize(7);
  run.DrawSearch(*picture->GetGraphics(), 0, 64, 240, 64, /*isBattle=*/false);
  EXPECT_EQ(AppData::GetRandInt(1'000'000), next);
}

}  // namespace
}  // namespace game
