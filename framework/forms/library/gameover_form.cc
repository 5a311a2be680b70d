/*
 * Paints a fixed message window that asks for a restart, over a darkened screen. It adds no input
 * handling of its own, and Init blanks both soft labels so that no way out is offered.
 */
#include "framework/forms/library/gameover_form.h"

#include "framework/forms/library/window_style.h"
#include "framework/graphics/text/text_layout.h"

namespace velmo::loom {

bool GameoverForm::Init() {
  LibraryFormBase::Init();
  SetSoftLabel(u"", u"");
  return true;
}

void GameoverForm::Draw(Graphics& g) {
  constexpr int kWidth = 200, kHeight = 110;
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF screen = GetScreenSize();
  WindowStyle::Darken(g, screen, 192);
  const float left = screen.Width / 2 - kWidth / 2.0f;
  const float top = screen.Height / 2 - kHeight / 2.0f;
  WindowStyle::DrawWindow(g, left, top, kWidth, kHeight, u"メッセージ");
  // The text box begins below the title bar and is shorter by its height, which centres the text
  // in the window's body.
  TextLayout::Draw(g, u"ゲームを再起動して下さい。", left, top + WindowStyle::TITLE_H, kWidth,
                   kHeight - WindowStyle::TITLE_H, WindowStyle::TEXT_COLOR, WindowStyle::LINE_SPACE,
                   WindowStyle::ANCHOR_MIDDLE);
}

}  // namespace velmo::loom
