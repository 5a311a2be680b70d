#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/input/form/form_base.h"
#include "framework/input/surface/touch_event.h"
#include "framework/util/geometry/size.h"

namespace velmo::loom {

class SurfaceBase;
struct DialogButton;

/// What the ready-made screens have in common: touches on their buttons become selections and keys,
/// and areas are registered only while the screen is on top.
///
/// A touch value packs a type into its high half and a number into its low one.
class LibraryFormBase : public FormBase {
 public:
  static constexpr int ID_DLGCMD = 2;  // a button of a dialog
  static constexpr int ID_ARROW = 18;
  static constexpr int ID_SWITCH = 31;

  static constexpr int VALUE_KEY = 0x10000;     // the number is a key's bit
  static constexpr int VALUE_SELECT = 0x20000;  // a row or button
  static constexpr int VALUE_BOOL = 0x50000;

  explicit LibraryFormBase(int formId) : FormBase(formId) {}

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;

  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  /// False when the event is used up.
  virtual bool OnTouchEvent(TouchEvent& e);

 protected:
  void OnTouchDlgCmd(int type, int v, TouchEvent& e);
  void OnTouchArrow(int type, int v, TouchEvent& e);

  // Sets a value, and the further ones that the area's option names, on the top form or on `va`.
  static TouchValueAccessor* GetTouchValueAccessor();
  static void Set(TouchValueAccessor& va, int type, int value, const TouchComponent& c);
  static void Set(TouchValueAccessor& va, int value, const TouchComponent& c);
  static void Set(int type, int value, const TouchComponent& c);
  static void Set(int value, const TouchComponent& c);
  static int Get(int type);
  static int Get(TouchValueAccessor& va, int type);
  static constexpr int Tv(int type, int value) { return type | (value & 0xFFFF); }
  /// As `Tv`, for a type that may also stand in the low half.
  static int Join(int type, int v);
  static int GetKey(const TouchComponent& c, int defaultKey);

  // Registers an area on the surface that is being drawn. The rectangle is in its units, or counts
  // from the origin of `g`.
  static void AddTouch(int ID, int x, int y, int w, int h, int value, TouchOption::Ptr option);
  static void AddTouch(Graphics& g, int ID, int x, int y, int w, int h, int value,
                       TouchOption::Ptr option);
  static void AddTouch(Graphics& g, int ID, int x, int y, int w, int h, TouchOption::Ptr option);
  static void AddTouch(int ID, int x, int y, int w, int h, TouchOption::Ptr option);
  /// The whole screen.
  static void AddTouch(int ID, TouchOption::Ptr option);

  /// To the next row or button, or the one before, and around the ends.
  void MoveSelection(int step);
  /// Draws the buttons of a window side by side, and registers an area with the id `ID` for each. A
  /// button on its own is pressed by a touch anywhere.
  void DrawButtonRow(Graphics& g, const std::vector<DialogButton>& buttons, int ID, float left,
                     float y, int windowWidth, int buttonWidth) const;

  /// The game's surface in its units.
  SizeF GetViewSize() const;
  /// The application's area in the same units.
  static SizeF GetScreenSize();
  /// The area into which `g` draws now.
  static SizeF GetRenderSize(const Graphics& g);

  /// Whether the soft key that shows the label was pressed, or `key`; 0 for no other key.
  bool IsPushSoftLabel(std::u16string_view softlabel, int key);

  // Texts in the player's language.
  static std::u16string LT(std::u16string_view text);
  static std::u16string LT(std::u16string_view text, std::u16string_view arg);
  static std::u16string LT(std::u16string_view text, int64_t arg);
  static std::u16string Replace(std::u16string_view text, std::u16string_view arg);
  static std::u16string Replace(std::u16string_view text, std::u16string_view oldStr,
                                std::u16string_view newStr);

  Canvas* canvas_ = nullptr;
  SurfaceBase* view_ = nullptr;  // the surface into which screens draw
  int update_ = 0, draw_ = 0;    // calls so far
  int select_ = 0;
  /// What can be selected. Touches on areas that the screen before left behind choose nothing.
  int choices_ = std::numeric_limits<int>::max();
};

}  // namespace velmo::loom
