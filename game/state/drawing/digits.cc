/*
 * Writes numbers and short texts as rows of digit pictures. Each drawing method makes a
 * short-lived DigitFont, which takes the size of a cell from the picture of 0, finds the upper
 * left corner from the anchor and the count of cells, and then walks along the characters. Plain
 * text goes through Write, which gives every character a cell; grouped numbers go through
 * WalkGrouped, where commas and backslashes take none. The count used for the anchor may therefore
 * differ from the cells that are really filled.
 */
#include "game/state/drawing/digits.h"

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/research.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/util/lib/shapes.h"
#include "game/util/number_text.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

constexpr int kCommaFrame = 11, kUnitFrame = 12, kMinusFrame = 45;

/// One of the animations of digits, with the room between its characters.
class DigitFont {
 public:
  DigitFont(Graphics& g, int seb, int padding)
      : g_(g), seb_(GetSeb(Archives::CommonArchive(), seb)), padding_(padding) {}

  int Step() const { return cell_.W() + padding_; }
  // The last cell has no padding after it: 3 cells 8 wide with a padding of 1 make 26. No cells at
  // all give minus the padding.
  int Width(size_t cells) const { return static_cast<int>(cells) * Step() - padding_; }
  Pixel Corner(int x, int y, size_t cells, int anchor) const {
    return LibShapes::GetAnchorPos(x, y, Width(cells), cell_.H(), anchor);
  }
  bool HasFrame(int frame) const { return frame < seb_.GetMaxFrame(); }

  void DrawFrame(int frame, int x, int y) const { seb_.Draw(g_, x, y, frame, -1); }
  /// A blank, and whatever else comes before '0', has no picture.
  void DrawCharacter(char16_t c, int x, int y) const {
    if (c >= u'0') DrawFrame(c - u'0', x, y);
  }
  // The pen is left after the last character, so that several texts can follow each other.
  // Characters without a picture still move it.
  void Write(std::u16string_view text, Pixel& pen) const {
    for (const char16_t c : text) {
      DrawCharacter(c, pen.x, pen.y);
      pen.x += Step();
    }
  }

  /// Calls `visit(c, x)` for each character but backslashes; commas take no room. Answers the end.
  template <typename Visit>
  int WalkGrouped(std::u16string_view text, int x, Visit visit) const {
    for (const char16_t c : text) {
      if (c == u'\\') continue;
      visit(c, x);
      // A comma gets the position of the digit after it. With a step of 8 from 0, "1,234" has its
      // 1 at 0, the comma and the 2 both at 8, and ends at 32.
      if (c != u',') x += Step();
    }
    return x;
  }
  /// After the digits, which they overlap.
  void DrawCommas(std::u16string_view text, int x, int y) const {
    WalkGrouped(text, x, [&](char16_t c, int at) {
      if (c == u',') DrawFrame(kCommaFrame, at - 1, y + 5);
    });
  }

 private:
  Graphics& g_;
  Seb& seb_;
  // Initialized from `seb_`, which must therefore be declared before it.
  const Sprite cell_ = seb_.GetSprite(0, 0);
  const int padding_;
};

}  // namespace

void DigitDrawing::DrawNumImage(Graphics& g, int seb, int64_t value, int x, int y, int padding,
                                int anchor) {
  DrawNumImage(g, seb, {}, value, {}, x, y, padding, anchor);
}

void DigitDrawing::DrawNumImage(Graphics& g, int seb, std::u16string_view header, int64_t value,
                                std::u16string_view footer, int x, int y, int padding, int anchor) {
  const DigitFont font(g, seb, padding);
  const NumberText number(value);
  Pixel pen = font.Corner(x, y, header.size() + number.view().size() + footer.size(), anchor);
  font.Write(header, pen);
  // Where the sign has no picture it still counts for the anchor.
  if (value < 0 && font.HasFrame(kMinusFrame)) {
    font.DrawFrame(kMinusFrame, pen.x, pen.y);
    pen.x += font.Step();
  }
  // The minus comes before '0' and would leave only a blank cell in Write, so it is cut off here
  // and drawn above from a frame of its own.
  font.Write(number.view().substr(value < 0 ? 1 : 0), pen);
  font.Write(footer, pen);
}

int DigitDrawing::DrawNumImage(Graphics& g, int seb, std::u16string_view text, int x, int y,
                               int padding, int anchor) {
  const DigitFont font(g, seb, padding);
  Pixel pen = font.Corner(x, y, text.size(), anchor);
  font.Write(text, pen);
  return font.Width(text.size());
}

int DigitDrawing::DrawCommaNum(Graphics& g, int seb, int64_t value, int x, int y, int anchor) {
  const DigitFont font(g, seb, 0);
  // Anchored by the number without commas, since they take no room: 1234 counts 4 cells although
  // its grouped text has 5 characters. A minus counts, and leaves a blank cell.
  const int left = font.Corner(x, y, NumberText(value).view().size(), anchor).x;
  const NumberText grouped = NumberText::Grouped(value);
  font.WalkGrouped(grouped.view(), left, [&](char16_t c, int at) { font.DrawCharacter(c, at, y); });
  font.DrawCommas(grouped.view(), left, y);
  return left;
}

int DigitDrawing::DrawMoneyNumImage(Graphics& g, std::u16string_view text, int seb, int x, int y,
                                    int padding, int anchor, int type) {
  constexpr size_t kUnitCells = 2;
  const DigitFont font(g, seb, padding);
  const size_t cells = text.size() + (type == WITH_UNIT ? kUnitCells : 0);
  const int left = font.Corner(x, y, cells, anchor).x;
  // The end that the walk answers is where the unit goes. "\1,234" is anchored as 8 cells, 6
  // characters and 2 for the unit, but the unit begins after only 4 steps. Without a unit the
  // commas are not drawn either.
  const int end =
      font.WalkGrouped(text, left, [&](char16_t c, int at) { font.DrawCharacter(c, at - 1, y); });
  if (type == WITH_UNIT) {
    font.DrawFrame(kUnitFrame, end, y);
    font.DrawCommas(text, left, y);
  }
  return font.Width(cells);
}

void DigitDrawing::DrawNumAnime(Graphics& g, std::u16string_view text, int seb, int x, int y,
                                int padding, int anchor, std::span<const int> table, int frame,
                                bool reverse, int interval) {
  const DigitFont font(g, seb, padding);
  Pixel pen = font.Corner(x, y, text.size(), anchor);
  if (reverse) pen.x += (static_cast<int>(text.size()) - 1) * font.Step();
  // Each character is `interval` frames behind the one before. In reverse, "123" at frame 4 with
  // an interval of 3 shows the 3 by entry 4 and the 2 by entry 1; the 1 would be at -2, so the
  // loop stops before it.
  for (size_t i = 0; i < text.size() && !(reverse && frame < 0); ++i, frame -= interval) {
    const char16_t c = text[reverse ? text.size() - 1 - i : i];
    // A blank uses up its turn in the rhythm but does not move the pen, although it counts for the
    // anchor.
    if (c == u' ') continue;
    // Outside the table a character rests at its normal height, both before its hop and after it.
    font.DrawCharacter(c, pen.x, pen.y - (AppData::CheckLength(table, frame) ? table[frame] : 0));
    pen.x += reverse ? -font.Step() : font.Step();
  }
}

void DigitDrawing::DrawNumStar(Graphics& g, int count, int x, int y) {
  constexpr int kLit = 1;
  Archives::CommonArchive().DrawSeb(g, x, y, anim::com::STAR, kLit);
  if (count > 1) DrawNumImage(g, anim::com::DIGITS_TINY, count, x + 3, y - 1);
}

void DigitDrawing::DrawNumResearchIcon(Graphics& g, const Research& research, int x, int y,
                                       int count) {
  AppData::GetInstance().resWindowItem_->DrawSeb(g, x, y, anim::windowitem::SLOT, 0);
  research.DrawIcon(g, x + 1, y - 1);
  DrawNumImage(g, anim::com::DIGITS_TINY, count, x + 11, y + 7);
}

}  // namespace game
