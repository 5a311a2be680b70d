/*
 * Draws a text that is already laid out, block by block, as far as typing has come. Draw makes the
 * blocks anew if the scale changed, sets up the state for the call, and deals out the typed steps
 * to the blocks in their order. DrawBlock leaves out what lies above or below the box and passes
 * the rest on as letters, a button or a pictograph. The switches for pictographs, buttons and
 * color tags are shared by all layouts, and Backdrop turns them off for as long as it lives.
 */
#include <limits>

#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/resources/zuvareza.h"

namespace velmo::loom {
namespace {

/// Letters that matrices squeeze from above are squeezed as much from the sides.
void KeepLetterShape(Graphics& g) {
  // A font of 10 by 20 whose cell comes out 10 by 10 has lost half its height and none of its
  // width: the ratio is 0.5, and the letters are narrowed to half. From a ratio of 1 on nothing is
  // pushed.
  const float width = g.GetFont().GetWidth();
  const auto height = static_cast<float>(g.GetFont().GetHeight());
  const RectangleF cell = g.GetTransRect({0, 0, width, height});
  const float ratio = (cell.Height() / height) / (cell.Width() / width);
  if (ratio < 1) g.PushMatrix(Matrix::Scale(ratio, 1));
}

/// The letters were converted when they were laid out.
class ConvertedHindi {
 public:
  ConvertedHindi() { Language::SetUnicodeToChanakyaEnable(false); }
  ~ConvertedHindi() { Language::SetUnicodeToChanakyaEnable(true); }
};

}  // namespace

// Each old value is kept while the switch goes off, so Backdrops can nest: the inner one finds
// false and puts false back.
TextLayout::Backdrop::Backdrop()
    : pictographs_(std::exchange(pictographVisible_, false)),
      buttons_(std::exchange(buttonVisible_, false)),
      colors_(std::exchange(colorTagEnable_, false)) {}

TextLayout::Backdrop::~Backdrop() {
  pictographVisible_ = pictographs_;
  buttonVisible_ = buttons_;
  colorTagEnable_ = colors_;
}

void TextLayout::Draw(Graphics& g, float dx, float dy, int scrollV) {
  // The blocks belong to one scale, so this must come before anything below reads them.
  if (g.GetScale() != scaleRatio_) {
    scaleRatio_ = g.GetScale();
    MakeTextBlocks();
  }
  const StateScope state(g);
  // KeepLetterShape pushes a matrix and pops none, so it has to come after the StateScope.
  if (g.CheckLocalMatrix()) KeepLetterShape(g);
  const LocalScope local(g, dx, dy);
  const PlainTextScope plain;
  const FixedFontSize size;
  const ConvertedHindi converted;
  const ColorScope color(g, color_);
  DrawCheckRects(g, dx, dy);
  if (overArea_) {
    // Room for two more units below: a height of 30 clips at 32. A height of -1 stays as it is.
    const float descenders = height_ > 0 && !Language::Japanese() ? 2 : 0;
    g.ClipRect(dx, dy, width_, height_ + descenders, true);
  }
  // `pos_` counts thousandths of a step. With 7 steps and blocks of 5 and 4, the first block gets
  // 7, the second the 2 that are left, and a third is not reached.
  int64_t steps = pos_ / 1000;
  for (const TextBlock& block : textBlocks_) {
    if (steps <= 0) break;
    // The text moves with the scrolling but the box does not, so DrawBlock gets both tops.
    DrawBlock(g, block, dx, dy - static_cast<float>(scrollV), dy, steps);
    steps -= block.Steps();
  }
  // Pictographs get this count of drawings; it stops at the largest int, as overflow would be
  // undefined.
  if (draw_ < std::numeric_limits<int>::max()) ++draw_;
}

/// The box, where somebody wants to see it, and around it a mark where the text became too small.
void TextLayout::DrawCheckRects(Graphics& g, float dx, float dy) const {
  if (width_ == -1 || height_ == -1) return;
  const auto outline = [&](float distance, int color) {
    g.DrawRect2(dx - distance, dy - distance, width_ + 2 * distance, height_ + 2 * distance, color);
  };
  if (renderRectVisible_) outline(2, Graphics::LIME);
  if (textCheckSize_ == 0 || !autoScale_ || textBlocks_.empty()) return;
  const int size = GetRenderingFontSize(), wanted = font_.GetHeight();
  // With a check size of 10, letters of 9 that should have 16 are marked, but letters of 8 that
  // should have 8 are not. With -1 whatever is smaller than wanted is marked.
  if (size >= (textCheckSize_ == -1 ? wanted : textCheckSize_) || size == wanted) return;
  outline(2, Graphics::RED);
  outline(3, Graphics::RED);
}

void TextLayout::DrawBlock(Graphics& g, const TextBlock& block, float x, float y, float boxY,
                           int64_t steps) {
  // Looked up by name at each drawing, so a pictograph removed since the layout was made is left
  // out instead of leaving a dangling pointer.
  const Pictograph* const pictograph = block.icon && block.icon->tag == Markup::Tag::Pictograph
                                           ? GetPictograph(block.icon->name)
                                           : nullptr;
  const int height = block.font.GetHeight();
  const RectF area = pictograph ? pictograph->GetArea(*block.icon, height, draw_)
                                : RectF(0, 0, block.width, static_cast<float>(height));
  const float top = y + block.y + area.Top(), bottom = y + block.y + area.Bottom();
  // For a box from 100 to 150, a block ending at 99 is skipped and one starting at 150 is still
  // drawn. Without a height nothing is skipped.
  if (height_ != -1 && (bottom < boxY || boxY + height_ < top)) return;

  const StateScope state(g);
  // The block's offset goes either into the matrix or into x and y; in both it would count twice.
  if (g.CheckLocalMatrix()) {
    g.PushMatrix(Matrix::Translate(block.x, block.y));
  } else {
    x += block.x;
    y += block.y;
  }
  g.SetColor(colorTagEnable_ ? block.color : color_);
  if (!block.icon) {
    DrawLetters(g, block, x, y, steps);
  } else if (block.icon->tag == Markup::Tag::Button) {
    // A hidden icon keeps its place and its steps, so the text around it does not move.
    if (buttonVisible_) DrawButton(g, block, x, y);
  } else if (pictograph && pictographVisible_) {
    pictograph->Draw(g, *block.icon, x, y, height, draw_);
  }
}

void TextLayout::DrawLetters(Graphics& g, const TextBlock& block, float x, float y,
                             int64_t steps) const {
  // Frame runs the counter from 0 to twice `blink`, less one: with 3, it shows at 0 to 2 and hides
  // at 3 to 5.
  if (block.blink > 0 && block.blinkCnt >= block.blink) return;
  const std::u16string_view letters = LettersOf(block, steps);
  g.PushFont(block.font);
  // Reads the color that DrawBlock has just set; a letter that is at all transparent gets no
  // border.
  const bool opaque = Graphics::GetColorElements(g.GetColor()).A == 255;
  if (block.borderColor && opaque && colorTagEnable_) {
    g.DrawStringBold(letters, x, y, *block.borderColor);
  } else {
    g.DrawString(letters, x, y);
  }
}

void TextLayout::DrawButton(Graphics& g, const TextBlock& block, float x, float y) {
  constexpr float kPictureScale = 0.25f;  // of the pack's buttons, for a font of 12 pixels
  const auto height = static_cast<float>(block.font.GetHeight());
  // A font of 24 pixels gives 0.25 * 24 / 12 = 0.5.
  const float scale = kPictureScale * height / 12;
  g.PushMatrix(Matrix::Translate(height * 0.5f + 1, height * 0.5f));
  g.PushMatrix(Matrix::Scale(scale, scale));
  const ValueScope cancel(Zuvareza::AutoCancelJoystick, false);
  Zuvareza::DrawButtons(g, static_cast<int>(x), static_cast<int>(y), block.icon->Number(0),
                        block.icon->Number(1), true, true);
}

}  // namespace velmo::loom
