#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "framework/input/joystick.h"

namespace velmo::loom {

class Image;
class TouchComponent;
class TouchOption;

/// Buttons on the screen of the desktop build that lead to the pad's, the keyboard's and the
/// store's pages. UI thread only.
class SteamInputManager {
 public:
  /// How the caller registers a touch area: context, id, x, y, width, height, value, option.
  using AddTouchDelegate = std::function<std::shared_ptr<TouchComponent>(
      Graphics&, int, int, int, int, int, int, std::shared_ptr<TouchOption>)>;

  static void DrawButton(Graphics& g, int x, int y, int id, const AddTouchDelegate& method);
  static void DrawKeyboardButton(Graphics& g, int x, int y, int id, const AddTouchDelegate& method);
  static void DrawReviewButton(Graphics& g, int x, int y, int anchor, int id,
                               const AddTouchDelegate& method,
                               Joystick::Buttons button = Joystick::Buttons::None) {
    DrawReviewButton(g, x, y, 1, anchor, id, method, button);
  }
  static void DrawReviewButton(Graphics& g, int x, int y, float scale, int anchor, int id,
                               const AddTouchDelegate& method,
                               Joystick::Buttons button = Joystick::Buttons::None);

  static bool HasController() { return false; }
  static bool IsSteamDeck() { return false; }
  static void Update() {}

  static std::shared_ptr<Image> GetMouseButtonImage(int button);

  /// The review button shows again, as if it had never been used.
  static void ForgetReview();

 private:
  static constexpr std::u16string_view PREF_STEAM_REVIEW = u"@STEAM_THANKS";
  static inline int steamThanksState_ = -1;  // -1: not read yet, 1: the button was used
};

}  // namespace velmo::loom
