/*
 * Draws the shared look from the layers of one window animation, with fixed colours and spacing
 * from the header. Callers give the inner area, and the border is added outside it.
 */
#include "framework/forms/library/window_style.h"

#include "framework/graphics/text/text_layout.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"

namespace velmo::loom {
namespace {

// In the animation `Zuvareza::Window`.
constexpr int kWindowFrame = 0, kPlainButton = 1, kSelectedButton = 2;
constexpr int kFrameLayer = 0, kTitleLayer = 9;

}  // namespace

void WindowStyle::Darken(Graphics& g, SizeF screen, int alpha) {
  g.FillRect(0, 0, screen.Width, screen.Height, Graphics::GetColorOfRGB(0, 0, 0, alpha));
}

void WindowStyle::DrawWindow(Graphics& g, float x, float y, int width, int height) {
  Seb& window = *Zuvareza::Window();
  // A window 152 wide at x = 50 gets a frame 168 wide from x = 42. The title bar follows, so that
  // it lies over the frame.
  window.DrawRectLayer(g, x - BORDER, y - BORDER, width + 2 * BORDER, height + 2 * BORDER,
                       kWindowFrame, kFrameLayer);
  window.DrawHorizontalLayer(g, x, y, width, kWindowFrame, kTitleLayer);
}

void WindowStyle::DrawWindow(Graphics& g, float x, float y, int width, int height,
                             std::u16string_view title) {
  DrawWindow(g, x, y, width, height);
  g.SetColor(TITLE_COLOR);
  g.DrawString(title, x + static_cast<float>(width / 2), y + 5, ANCHOR_TITLE);
}

void WindowStyle::DrawButton(Graphics& g, float x, float y, int width, std::u16string_view label,
                             bool selected) {
  // Only the width stretches; the label is centred in `BUTTON_H`, whatever the selection.
  Zuvareza::Window()->DrawHorizontalLayer(g, x, y, width, selected ? kSelectedButton : kPlainButton,
                                          kFrameLayer);
  TextLayout::Draw(g, label, x, y, static_cast<float>(width), BUTTON_H,
                   selected ? SELECTED_COLOR : TEXT_COLOR, LINE_SPACE, ANCHOR_MIDDLE);
}

}  // namespace velmo::loom
