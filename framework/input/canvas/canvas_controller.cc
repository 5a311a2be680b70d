/*
 * Keeps which controller is in use and where the screen cursor stands. The mode is a position in
 * CONTROLLER_TABLE, and every change of the cursor goes through SetScreenCursor, which holds it
 * inside the screen.
 */
#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/settings/config.h"

namespace velmo::loom {

void Canvas::InitController() {
  // Without this list the methods for button pictures return at once.
  if (Config::IsConsole() || Language::IsJoystickEmulation()) joystickButtonDraw_.emplace();
  SetScreenCursor(static_cast<float>(GetWidth() / 2), static_cast<float>(GetHeight() / 2));
}

void Canvas::ChangeControllerType() {
  // With two entries in the table the position goes 0, 1, 0. The stick's reading is cleared too,
  // so that none is carried over into the new mode.
  controllerIndex_ = (controllerIndex_ + 1) % std::size(CONTROLLER_TABLE);
  joystickPointer_ = {};
}

void Canvas::SetScreenCursor(float cursorX, float cursorY) {
  const auto inside = [](float at, int size) {
    const auto edge = static_cast<float>(SIDE_LIMIT);
    // The lower limit is applied last and wins on a screen too small for both. At a size of 1280,
    // 2000 becomes 1272 and -5 becomes 8.
    return std::max(std::min(at, static_cast<float>(size) - edge), edge);
  };
  screenCursor_ = {inside(cursorX, GetWidth()), inside(cursorY, GetHeight())};
}

void Canvas::JumpScreenCursor(float cursorX, float cursorY) {
  SetScreenCursor(cursorX, cursorY);
}

std::optional<host::Vector2> Canvas::GetScreenCursor() const {
  return IsJoystick() ? std::nullopt : std::optional(screenCursor_);
}

std::optional<Canvas::JoystickPointer> Canvas::GetJoystickPointer(bool enableAsobi) const {
  // With the play at 0.1, a strength of 0.05 counts as centred and 0.1 does not.
  const bool centred = joystickPointer_.strength < joystickPointerAsobi_;
  return enableAsobi && centred ? std::nullopt : std::optional(joystickPointer_);
}

}  // namespace velmo::loom
