#pragma once

#include <cstdint>
#include <string_view>

#include "framework/graphics/graphics.h"
#include "framework/util/geometry/rect.h"
#include "game/numbers/interface_animations.h"
#include "game/util/framework.h"

// The strokes that windows are painted with, one line each. Colours are 0xRRGGBB, and texts are
// translated as they are drawn.
namespace game::paint {

inline constexpr int kBlack = 0x1E1E1E, kGray = 0x808080, kWhite = 0xFFFFFF, kBlue = 0x0084FF,
                     kRed = 0xFF0000, kBrown = 0x865C48;
/// Behind whatever the cursor is on.
inline constexpr int kChosen = 0xF5B569;

inline constexpr int kLeft = Graphics::ANCHOR_LEFT, kCentre = Graphics::ANCHOR_CENTER,
                     kRight = Graphics::ANCHOR_RIGHT, kMiddle = Graphics::ANCHOR_MIDDLE;

/// The colour that lies `part` of `whole` on the way from one to the other.
int Mix(int from, int to, int part, int whole);

void Fill(Graphics& g, const Rect& area, int color);
/// Covers one pixel more each way than a fill of the same area.
void Outline(Graphics& g, const Rect& area, int color);
/// From top to bottom, in bands `step` high.
void Gradient(Graphics& g, const Rect& area, int from, int to, int step);
/// Darkens by half.
void Dim(Graphics& g, const Rect& area);

void Text(Graphics& g, std::u16string_view text, int x, int y, int color, int anchor = kLeft);
/// On one line that shrinks to `width`; the anchor says where (x, y) lies on it.
void TextFit(Graphics& g, std::u16string_view text, int x, int y, int width, int color,
             int anchor = kLeft);
/// With markup, wrapped and shrunk into a box.
void TextIn(Graphics& g, std::u16string_view text, const Rect& box, int color, int anchor = kMiddle,
            int lineSpace = 6);
inline void TextCentred(Graphics& g, std::u16string_view text, const Rect& box, int color) {
  TextIn(g, text, box, color, kCentre | kMiddle);
}
void BoldText(Graphics& g, std::u16string_view text, int x, int y, int color, int outline,
              int anchor = kLeft);

// A frame of an animation, by archive.
inline constexpr int kRunningFrame = -1;
void Frame(Graphics& g, ResourceManager& archive, int animation, int x, int y,
           int frame = kRunningFrame);
void Common(Graphics& g, int animation, int x, int y, int frame = kRunningFrame);
void Game(Graphics& g, int animation, int x, int y, int frame = kRunningFrame);
void WindowItem(Graphics& g, int animation, int x, int y, int frame = kRunningFrame);
void Tobiran(Graphics& g, int animation, int x, int y);

/// `digits` is one of the sets `anim::com::DIGITS_`.
void Number(Graphics& g, int digits, int64_t value, int x, int y, int anchor = kLeft,
            int padding = 0);
/// The frames of a full set after its ten digits.
enum Sign : int {
  kColon = 10,
  kComma,
  kMoneyUnit,
  kTimes,
  kPlus,
  kMinus,
  kSlash,
  kSmallMoneyUnit,
  kHalfPlus,
  kHalfMinus,
};
/// The frames of `anim::com::ARROW`.
enum Arrow : int { kLeftArrow, kRightArrow, kUpArrow, kDownArrow };

/// Blue digits for what the player can afford, else red ones.
constexpr int CostDigits(bool affordable) {
  return affordable ? anim::com::DIGITS_BLUE : anim::com::DIGITS_RED;
}

/// What is drawn while it lives stays inside the area.
class Clip {
 public:
  Clip(Graphics& g, const Rect& area);
  ~Clip() { g_.PopClip(); }

 private:
  Graphics& g_;
};

/// Draws from another point of the view while it lives.
class Origin {
 public:
  Origin(Graphics& g, int x, int y);
  ~Origin() { g_.PopOrigin(); }

 private:
  Graphics& g_;
};

/// Draws translucently while it lives; 255 is opaque.
class Opacity {
 public:
  static constexpr int kHalf = 128;

  Opacity(Graphics& g, int opacity);
  ~Opacity() { g_.PopRenderMode(); }

 private:
  Graphics& g_;
};

/// Texts are set in this size while it lives.
class FontSize {
 public:
  FontSize(Graphics& g, int size) : g_(g) { g.PushFont(size); }
  ~FontSize() { g_.PopFont(); }

 private:
  Graphics& g_;
};

/// The same for English texts alone.
class EnglishFont {
 public:
  EnglishFont(Graphics& g, int size);
  ~EnglishFont() { g_.PopFont(); }

 private:
  Graphics& g_;
};

}  // namespace game::paint
