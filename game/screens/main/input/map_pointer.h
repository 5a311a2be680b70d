#pragma once

#include <optional>

#include "game/world/grid.h"

namespace game {

class MapChip;

/// What the player points at on an island: the place of a finger while it is down and for a moment
/// after, else the cursor. It hides once it has rested for a while.
class MapPointer {
 public:
  static constexpr int CURSOR_HIDE_WAIT = 40;

  Pixel GetDrugPos() const;
  Cell GetCurCellLocation() const;
  MapChip* GetCursorChip() const;

  void Press(Pixel point) { drugPos_ = point; }
  void Lift();
  /// The finger that is down no longer counts.
  void ForgetPress() { drugPos_.reset(); }
  void ForgetLift() { drugEndPos_.reset(); }
  void ForgetTouch() { drugPos_ = drugEndPos_ = std::nullopt; }
  bool IsPressed() const { return drugPos_.has_value(); }
  bool IsTouched() const { return drugPos_ || drugEndPos_; }
  /// Once an update.
  void AgeTouch();

  void ShowCursor() { cursorHideWait_ = CURSOR_HIDE_WAIT; }
  void HideCursor() { cursorHideWait_ = 0; }
  void RestCursor() { cursorHideWait_ -= cursorHideWait_ > 0; }
  bool IsCursorShown() const { return cursorHideWait_ > 0; }
  bool IsShown() const { return IsCursorShown() || IsTouched(); }

 private:
  std::optional<Pixel> drugPos_, drugEndPos_;
  int liftWait_ = 0;  // updates until the place where the finger lifted is forgotten
  int cursorHideWait_ = 0;
};

}  // namespace game
