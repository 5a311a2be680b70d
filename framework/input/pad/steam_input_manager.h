#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "framework/input/pad/joystick.h"

namespace velmo::loom {

class Image;
class TouchComponent;
class TouchOption;

/// The controller of the desktop build, which is never connected here, and the buttons on its
/// screen that lead to the pages of the pad, the keyboard and the store. UI thread only.
class SteamInputManager {
 public:
  /// A part of the controller.
  class Button {
   public:
    explicit Button(std::u16string name) : name_(std::move(name)) {}
    virtual ~Button() = default;

    const std::u16string& Name() const { return name_; }
    /// Went down since the last call.
    bool Pulse() { return std::exchange(pulse_, false); }
    explicit operator bool() const { return State; }
    virtual void Update();
    /// Its picture, or none.
    virtual std::shared_ptr<Image> GetImage() const { return nullptr; }
    /// Turns a picture that is all white dark, so that it shows on light ground.
    static void CreateVisibility(Image& img);

    float X = 0, Y = 0;
    bool State = false;

   protected:
    bool pulse_ = false;
    std::shared_ptr<Image> image_;

   private:
    const std::u16string name_;
  };
  class DigialButton : public Button {
   public:
    using Button::Button;
    bool Check() const { return false; }
    std::shared_ptr<Image> GetImage() const override { return image_; }
  };
  class AnalogButton : public Button {
   public:
    using Button::Button;
    bool Check() const { return false; }
    std::shared_ptr<Image> GetImage() const override { return image_; }
  };
  struct ButtonSet {
    DigialButton Up{u"Up"}, Down{u"Down"}, Left{u"Left"}, Right{u"Right"}, SoftL{u"L"}, SoftR{u"R"},
        TriggerL{u"TriggerL"}, TriggerR{u"TriggerR"}, Start{u"Start"}, Option{u"Option"},
        Select{u"A"}, Back{u"B"}, X{u"X"}, Y{u"Y"};
    AnalogButton StickL{u"StickL"}, StickR{u"StickR"};
  };
  static ButtonSet& Buttons();

  /// How the caller registers a touch area: context, id, x, y, width, height, value, option.
  using AddTouchDelegate = std::function<std::shared_ptr<TouchComponent>(
      Graphics&, int, int, int, int, int, int, std::shared_ptr<TouchOption>)>;

  static void DrawButton(Graphics& g, int x, int y, int id, const AddTouchDelegate& method);
  static void DrawKeyboardButton(Graphics& g, int x, int y, int id, const AddTouchDelegate& method);
  /// Asks for a review until it was used once.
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
  static void ShowBindingPanel() {}
  static void Vibrator(int64_t /*ms*/) {}
  static void StartVibration() {}
  static void StopVibration() {}
  static void Dipose() {}
  static std::shared_ptr<Image> GetDPadImage() { return nullptr; }
  /// The same for every button; none without the framework's pictures.
  static std::shared_ptr<Image> GetMouseButtonImage(int button);

  /// The review button shows again, as if it had never been used.
  static void ForgetReview();

 private:
  static bool IsReviewed();
  static void OpenReview();

  static constexpr std::u16string_view PREF_STEAM_REVIEW = u"@STEAM_THANKS";
  static inline int steamThanksState_ = -1;  // -1: not read yet, 1: the button was used
};

}  // namespace velmo::loom
