/*
 * Gives surface tests a screen they can script and a program to run it in. SurfaceTest waits for
 * the title and pushes the probe over it; Paint then swaps what the probe draws, and the helpers
 * look up the resulting touch areas and click them. Touches come back through SetTouchValue or as
 * keys collected by Update, so a test reads both from the probe.
 */
#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/canvas/canvas.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_game.h"

namespace game {

/// A screen that draws what a test says, keeps touch values, and notes the keys that reach it.
class ProbeScreen : public FormBase {
 public:
  explicit ProbeScreen(int id = 50) : FormBase(id) {}

  bool Update() override {
    for (const Keys key :
         {Keys::Left, Keys::Up, Keys::Right, Keys::Down, Keys::Select, Keys::Soft1, Keys::Soft2}) {
      // Keys of the same frame are noted in the order of this list, and keys outside it not at
      // all.
      if (Canvas::GetInstance().CheckKeyPulse(key)) keys.push_back(key);
    }
    return true;
  }
  void Draw(Graphics& g) override {
    if (paint) paint(g);
  }
  bool IsShowLowerForm() override { return true; }
  // One value a type, whatever the index; asking for an unknown type adds it as 0.
  int GetTouchValue(int type, int /*index*/) override { return values[type]; }
  void SetTouchValue(int type, int value) override { values[type] = value; }

  std::function<void(Graphics&)> paint;
  std::map<int, int> values;
  std::vector<Keys> keys;
};

/// The real program, with a probe over its title screen.
class SurfaceTest : public testing::Test, protected PlayedGame {
 protected:
  explicit SurfaceTest(Size size = kTall)
      : PlayedGame({.size = size, .dataFolder = {}, .answers = {}}) {
    EXPECT_TRUE(StepUntil([] { return Top() && Top()->GetId() == AppData::FORMID_TITLE; }));
    Step(2);
    FormManagerBase::GetInstance()->Push(probe);
    Step(4);
  }

  void Paint(std::function<void(Graphics&)> paint) {
    probe->paint = std::move(paint);
    // Areas come from drawing, so they exist only after a step. The function stays in use until
    // the next Paint, and what it captures by reference must last as long.
    Step(2);
  }

  using Box = std::array<int, 4>;
  static Box BoxOf(const SurfaceBase& surface, int id, int value) {
    const auto area = surface.GetComponent(id, value);
    return area ? Box{area->x, area->y, area->width, area->height} : Box{};
  }
  static Box BoxOf(int id, int value) { return BoxOf(GameView::GetInstance(), id, value); }

  static GamePad& Pad() { return GamePad::GetInstance(); }
  static GameView& View() { return GameView::GetInstance(); }
  static int32_t& StoredMode() {
    return AppData::GetInstance().SystemInt(AppData::SYSSAVEI_PADMODE);
  }

  /// In the units of the game view.
  static Place MiddleOfKey(int id, int value) {
    const auto [x, y, width, height] = BoxOf(Pad(), id, value);
    EXPECT_GT(width, 0) << "key " << id;
    const auto toView = [](float units, int start) {
      // Both ratios are in percent, so start is scaled by 100 to match: 150 units at 200, with a
      // start of 30 and a view ratio of 300, give (30000 - 3000) / 300 = 90.
      return (units * Pad().GetScaleRatio() - 100.0f * start) / View().GetScaleRatio();
    };
    return {toView(x + width / 2, View().GetX()), toView(y + height / 2, View().GetY())};
  }
  void ClickKey(int id, int value) { Click(MiddleOfKey(id, value)); }

  const std::shared_ptr<ProbeScreen> probe = std::make_shared<ProbeScreen>();
};

}  // namespace game
