#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "framework/graphics/text/text_format.h"
#include "framework/input/form/form_base.h"
#include "framework/util/text/shared_text.h"
#include "game/screens/base/number_texts.h"
#include "game/util/framework.h"

namespace velmo::loom {
class IApplication;
class TouchEvent;
}  // namespace velmo::loom

namespace game {

class AppData;
class FormManager;
class GamePad;
class GameView;
class SubForm;

/// Where the content and the inner box of a titled window lie, counted from the window's corner.
struct WindowArea {
  /// All four edges belong to it.
  struct Edges {
    int left = 0, top = 0, right = 0, bottom = 0;

    int Width() const { return right - left + 1; }
    int Height() const { return bottom - top + 1; }
  };
  Edges content, box;
};

/// What all screens of the game share: the game-wide objects, the counters that blinking and
/// bobbing follow, the settings behind touch values, soft keys by number, and the titled window.
///
/// Only the top screen is updated. So whoever opens a dialog keeps it in `dialog_`, reads its
/// `result_` in the next update, which comes once the dialog has closed, and lets go of it.
class MyFormBase : public FormBase {
 public:
  static constexpr int TITLE_HEIGHT = 16;
  static constexpr int WNDFLAG_LEFT_ARW = 1, WNDFLAG_RIGHT_ARW = 2, WNDFLAG_BOX = 4;

  explicit MyFormBase(int id);

  // A derived screen calls these first.
  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Resume() override;
  void Suspend() override;
  bool Finish() override;

  /// The settings. Screens answer their own types first.
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  /// Sees the touches while the screen is on top; false takes one for itself.
  virtual bool OnTouchEvent(TouchEvent& /*e*/) { return true; }
  /// Keeps the music of a main screen playing. The screens on top call it in their updates.
  virtual void PlayBGM() {}
  static constexpr int Tv(int type, int value) { return type | (value & 0xffff); }
  static constexpr int TouchValueType(int value) { return value & ~0xffff; }
  static constexpr bool Check(int flag, int bit) { return (flag & bit) != 0; }

  using FormBase::Pop;
  using FormBase::Push;
  /// A message with one button, whose answer nobody reads.
  bool Push(std::u16string_view text);
  /// A question, kept in `dialog_`. TABs separate the labels of its buttons.
  bool Push(std::u16string_view text, std::u16string_view cmds, int defaultSelect = 0);
  bool Pop(int result);
  /// On top, in a program that has the focus.
  bool Active() const;

  using FormBase::SetSoftLabel;
  /// By their numbers in `AppData`'s table of labels.
  void SetSoftLabel(int left, int right);

  static bool Jp();
  static bool En();
  static SharedText LT(std::u16string_view text);
  /// TABs separate what goes in place of "<0>", "<1>" and so on.
  static SharedText LT(std::u16string_view text, std::u16string_view arg);
  static SharedText LT(std::u16string_view text, int64_t arg);
  static TextFormat LF(std::u16string_view format) { return TextFormat::Create(format); }

  /// A titled window in the middle of the screen. It leaves the origin at the window's corner. Its
  /// page arrows can't be touched.
  WindowArea DrawWindow(Graphics& g, int width, int height, std::u16string_view title,
                        int sideSpace, int topSpace, int bottomSpace, int flag, int page = 0,
                        int pageMax = -1);
  /// The window of a list, whose page arrows press the left and the right key.
  void DrawWindow(Graphics& g, int width, int height, int top, std::u16string_view title, int page,
                  int pageMax, bool origin);
  static int GetBoxHeaderY(int boxTop) { return boxTop - 16; }
  static int GetBoxFooterY(int boxBottom) { return boxBottom + 4; }

  // Pairs of bobbing arrows that click a direction key or, with `Press`, hold it.
  void AddTouchLR(Graphics& g, int x, int y, int w);
  /// Fingers may stray to the right of the pair, but not past `end`.
  void AddTouchLRPress(Graphics& g, int x, int y, int w, std::optional<int> end = {});
  void AddTouchUD(Graphics& g, int x, int y, int h);
  void AddTouchUDPress(Graphics& g, int x, int y, int h);

  // Set by `Init`; they all outlive the screen.
  IApplication* app_ = nullptr;
  AppData* apdat_ = nullptr;
  Canvas* canvas_ = nullptr;
  FormManager* formMan_ = nullptr;
  GameView* view_ = nullptr;
  GamePad* pad_ = nullptr;

  int update_ = 0;  // updates so far
  int draw_ = 0;    // paints so far: what bobs goes on while the screen is covered
  std::shared_ptr<SubForm> dialog_;
  int result_ = -1;

 private:
  int ArrowBob() const { return draw_ % 20 / 5; }
  /// Answers the touch area of the right one, if it can be touched.
  std::shared_ptr<TouchComponent> AddSideArrows(Graphics& g, int id, int x, int y, int w);
  void AddUpDownArrows(Graphics& g, int id, int x, int y, int h);
  void DrawPageArrows(Graphics& g, int width, int height, int flag);

  // my_form_base_settings.cc
  void ApplySetting(int type, int value, bool changed);
  void ApplyOrientation(int orientation);
};

/// The next value of a counter that runs for ever.
constexpr int NextCount(int count) {
  return (count + 1) % INT32_MAX;
}

}  // namespace game
