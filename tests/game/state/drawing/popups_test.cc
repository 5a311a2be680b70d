/*
 * Plays a Japanese game and checks that the explanation of each building model, shown as a notice,
 * is painted as one piece of text.
 */
#include "game/state/drawing/popups.h"

#include <set>

#include "framework/graphics/paint_watcher.h"
#include "game/data/chip_model.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

struct Texts : PaintWatcher {
  void OnText(std::u16string_view text, const RectangleF&, const RectangleF&) override {
    seen.emplace(text);
  }
  void OnOutline(const RectangleF&) override {}
  void OnFill(const RectangleF&) override {}
  void OnTouchArea(int, const RectangleF&) override {}

  std::set<std::u16string> seen;
};

TEST(PopupsTest, WhatIsSaidOfAChosenBuildingStandsOnOneLine) {
  SubScreenGame game({.locale = "ja_JP"});
  Texts texts;
  for (const ChipModel& model : game.app().chipModel_) {
    // Notices take turns, so one left over would hold up the next.
    game.app().RemoveAllPopup();
    game.app().AddPopup(model.explain_);
    // The whole explanation must arrive in a single OnText call; broken into two lines it would
    // never match.
    EXPECT_TRUE(game.StepUntil([&] { return texts.seen.contains(model.explain_); }, 60))
        << testing::PrintToString(model.explain_);
  }
}

}  // namespace
}  // namespace game
