#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>

#include "game/screens/main/game_form.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {

/// A played game that is given nothing but keys, or nothing but the mouse.
class Controls : public PlayedIsland {
 public:
  using Key = host::Key;
  enum Device { kKeys, kMouse };

  Controls(Device device, Setup setup) : PlayedIsland(std::move(setup)), mouse_(device == kMouse) {}

  void GoOn() { mouse_ ? Click({ViewWidth() / 2.0f, ViewHeight() / 2.0f}) : Press(kSelect); }
  /// For so many frames, and to the end of whatever is said in them.
  void Listen(int frames = 10) {
    for (int presses = 0; frames > 0 && presses < 500;) {
      if (ShowsTalk()) {
        GoOn();
        ++presses;
      } else {
        Step();
        --frames;
      }
    }
  }

  void LeftLabel() { mouse_ ? ClickLabel(GamePad::ID_SOFT1, Keys::Soft1) : Press(kLeftLabel); }
  void RightLabel() { mouse_ ? ClickLabel(GamePad::ID_SOFT2, Keys::Soft2) : Press(kRightLabel); }

  /// Brings one of the top screen's values there, by this key or by a click on its area.
  void MoveTo(int areaId, int type, int value, Key key) {
    Step(kUnfolding);
    if (mouse_) return ClickOn(areaId, type | value);
    for (int presses = 0; Top()->GetTouchValue(type, 0) != value; ++presses) {
      if (presses == 20) throw std::runtime_error("The cursor never gets there.");
      Press(key);
    }
  }
  /// The same, and takes it.
  void Choose(int areaId, int type, int value, Key key = Key::kDown) {
    MoveTo(areaId, type, value, key);
    if (!mouse_) Press(kSelect);
  }
  void TakeOnlyCommand() { mouse_ ? ClickOn(GameView::ID_KEYCLICK, 0) : Press(kSelect); }
  void AnswerYes() {
    WaitFor(SubForm::TYPE_DIALOG);
    Choose(GameView::ID_DLGSEL, GameView::VALUE_SELECT, SubForm::kYes, Key::kLeft);
  }

  /// While building: the cursor goes to the cell, and is pressed there.
  void Confirm(Cell cell) {
    const Pixel goal = Map::GetCellCenter(cell);
    if (mouse_ && Map::GetCellLocation(Cursor().x, Cursor().y) != cell) {
      DragIntoView(goal);
      if (Map::GetCellLocation(Cursor().x, Cursor().y) != cell) Click(PlaceOf(cell));
      WaitForForm(AppData::FORMID_GAME);
    }
    Pick(goal);
    Listen(2);
  }
  /// A point of the map in view.
  void Pick(Pixel goal) {
    if (mouse_) {
      DragIntoView(goal);
      const Pixel place = Camera().MapToScreen(goal);
      return Click({static_cast<float>(place.x), static_cast<float>(place.y)});
    }
    for (int presses = 0; presses < 500; ++presses) {
      const Pixel way = goal - Cursor();
      if (std::abs(way.x) > 2) {
        Press(way.x > 0 ? Key::kRight : Key::kLeft);
      } else if (std::abs(way.y) > 2) {
        Press(way.y > 0 ? Key::kDown : Key::kUp);
      } else {
        break;
      }
    }
    Press(kSelect);
  }

  bool UsesMouse() const { return mouse_; }

 private:
  static constexpr int kUnfolding = 6;

  static MapCamera& Camera() { return GameForm::Current().Camera(); }
  static Pixel Cursor() { return Camera().GetCursor(); }

  void ClickOn(int areaId, int value) {
    if (!ClickArea(areaId, value)) throw std::runtime_error("There is nothing to click on.");
  }

  void ClickLabel(int id, Keys key) {
    Step(kUnfolding);
    const GamePad& pad = GamePad::GetInstance();
    const GameView& view = GameView::GetInstance();
    const auto area = pad.GetComponent(id, static_cast<int>(key));
    if (!area) throw std::runtime_error("The soft key is not shown.");
    const auto inView = [&](int onPad, int padCorner, int viewCorner) {
      return (onPad * pad.GetScaleRatio() + 100 * (padCorner - viewCorner)) / view.GetScaleRatio();
    };
    Click({inView(area->paintX + 10, pad.GetX(), view.GetX()),
           inView(area->paintY + 10, pad.GetY(), view.GetY())});
  }

  /// Slowly, so that the map does not glide on.
  void DragIntoView(Pixel goal) {
    constexpr int kNear = 70, kLongest = 40;
    const Place grip{ViewWidth() / 2.0f - 70, ViewHeight() / 2.0f};
    for (int drags = 0; drags < 20; ++drags) {
      const Pixel way = goal - Camera().GetCentre();
      if (std::abs(way.x) < kNear && std::abs(way.y) < kNear) return;
      Drag(grip,
           {grip.x - std::clamp(way.x, -kLongest, kLongest),
            grip.y - std::clamp(way.y, -kLongest, kLongest)},
           kLongest / 2);
    }
  }

  const bool mouse_;
};

}  // namespace game
