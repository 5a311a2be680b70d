#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "framework/graphics/graphics.h"
#include "framework/input/keys.h"
#include "game/screens/sub/scroll.h"
#include "game/screens/sub/sub_form.h"
#include "game/screens/sub/widgets.h"
#include "game/state/colors.h"

namespace game {

class Player;

/// The base of the small class that each window, menu or scene is. It holds only that screen's own
/// state and lives in its source file, of which others know just the opener. Its `SubForm` owns it
/// and calls the steps; the rest of this class may be used from `Init` on.
class SubScreen {
 public:
  virtual ~SubScreen() = default;

  /// Each time the screen is pushed.
  virtual void Init() {}
  /// While it is on top.
  virtual void Update() = 0;
  /// Origin and clip are put back afterwards.
  virtual void Draw(Graphics& /*g*/) {}
  virtual void Finish() {}
  /// Of a screen that goes through steps, for the report of a failure.
  virtual int GetProcessStep() const { return 0; }

  /// For touch values that do more than set a number; true takes the value.
  virtual bool OnTouchValue(int /*type*/, int /*value*/) { return false; }
  /// False takes the touch.
  virtual bool OnTouchEvent(TouchEvent& /*e*/) { return true; }

 protected:
  SubForm& Form() const { return *form_; }
  static AppData& App();
  static Player& GetPlayer();
  static GameView& View();
  bool IsOnTop() const;

  // Keys, as of this update.
  static bool Pressed(Keys key);
  static bool Repeats(Keys key);
  static bool Held(Keys key);
  static bool Selected() { return Pressed(Keys::Select); }
  /// The soft key that shows this label.
  static bool SoftKey(int label);
  static bool Back();
  /// -1 while left or up repeats, 1 while right or down does, else 0.
  static int SideStep() { return Repeats(Keys::Right) - Repeats(Keys::Left); }
  static int UpDownStep() { return Repeats(Keys::Down) - Repeats(Keys::Up); }
  /// They stay until they are set again.
  void SetSoftLabels(int left, int right);

  // Other screens. Each goes directly above this one, so the first that is pushed is seen first.
  /// None is passed over.
  void Push(std::shared_ptr<FormBase> form);
  void Tell(std::u16string_view text);
  /// `then` gets the form's result, in place of this screen's next update.
  void Await(SubFormPtr form, std::function<void(int result)> then);
  /// A question for yes or no.
  void Confirm(std::u16string_view text, std::function<void()> onYes,
               int defaultSelect = SubForm::kYes);
  /// A share code may hold a "/", which words may not.
  enum class TextKind { kWords, kCode };
  /// Has the player type a text; `then` is not called when they back out.
  void EnterText(std::u16string_view label, std::u16string_view text, int maxLength,
                 std::function<void(const std::u16string&)> then, TextKind kind = TextKind::kWords);
  /// False for an event that runs only once and has done so.
  static bool RunEvent(int event, std::u16string_view rep = {});
  static void RunEventOr(int firstTime, int later);

  void Close() { form_->Pop(); }
  void Close(int result) { form_->Pop(result); }

  /// Lets touch areas with values of this type read and set a field. `select_` and `scrollValue_`
  /// are bound from the start.
  void Bind(int valueType, int& field);

  // The cursor of a list.
  /// Up and down move it round `num` rows, of which `showMax` are visible.
  void ScrollControl(int num, int showMax);
  /// After it was moved in another way.
  void ScrollUpdate(int num, int showMax);
  static void DrawScroll(Graphics& g, int x, int y, int height, int num, int showMax);

  /// A text that can be chosen, centred on x. The active one has the bar and the hand.
  void DrawCommand(Graphics& g, std::u16string_view text, int x, int y, bool active,
                   const TouchCommand& touch, int anchor = Graphics::ANCHOR_CENTER, int margin = 4,
                   int activeColor = Colors::COLOR_COMMAND_TEXT);
  /// The same with a bar that is hardly wider than the text.
  void DrawSelect(Graphics& g, std::u16string_view text, int x, int y, bool active,
                  const TouchCommand& touch, int anchor = Graphics::ANCHOR_CENTER) {
    DrawCommand(g, text, x, y, active, touch, anchor, 1);
  }
  /// The same in a row `w` wide, and without the hand.
  static void DrawWideCommand(Graphics& g, std::u16string_view text, int x, int y, int w,
                              int anchor, bool active, const TouchCommand& touch);
  /// A window whose title counts pages, with arrows that press left and right.
  void DrawPagedWindow(Graphics& g, std::u16string_view title, int page, int pageMax,
                       int width = kWindowWidth, int height = kWindowHeight);
  void DrawLRArrow(Graphics& g, int x, int y, int w, bool addTouch = true);
  /// The backdrop of most scenes, 180 by 80.
  static void DrawMeadow(Graphics& g, int x, int y);

  int select_ = 0;       // the row that the cursor is on
  int scrollValue_ = 0;  // the first row that can be seen
  int loopCounter_ = 0;  // updates so far

 private:
  friend class SubForm;

  /// One update: the answer that was waited for, or else the screen's own step.
  void Step();
  void ShowSoftLabels() const;
  int* FindBound(int valueType);

  SubForm* form_ = nullptr;
  int leftLabel_ = 0, rightLabel_ = 0;
  std::function<void(int)> then_;
  std::vector<std::pair<int, int*>> bound_;
};

}  // namespace game
