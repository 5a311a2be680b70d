/*
 * Paints a page about sending a save and reads its start key in the same call. `Draw` brackets
 * everything between `BeginPaint` and `EndPaint` and picks the text by `sendState_`. The key only
 * changes that state; whoever owns the page has to act on it and to set it back.
 */
#include "game/state/drawing/sending_page.h"

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/input/canvas/canvas.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

void DrawLine(Graphics& g, std::u16string_view text, int y, int color = Graphics::WHITE) {
  constexpr int kMiddle = 120;
  g.SetColor(color);
  g.DrawString(text, kMiddle, y, Graphics::ANCHOR_CENTER);
}

void DrawError(Graphics& g, std::u16string_view error, bool copy) {
  g.SetColor(Graphics::WHITE);
  g.DrawRect(1, 1, 237, 147);
  g.DrawRect(1, 150, 237, 88);
  DrawLine(g, u"【エラー情報】", 5);
  TextLayout::Draw(g, error, 5, 20, 230, 100, Graphics::WHITE, 0, Graphics::ANCHOR_LEFT);
  if (copy) DrawLine(g, u"[＊]キーでコピー出来ます", 133, Graphics::AQUA);
}

}  // namespace

void SendingPage::Draw(std::u16string_view error, bool copy) {
  Canvas& canvas = Canvas::GetInstance();
  const GameView& view = GameView::GetInstance();
  Graphics& g = *canvas.BeginPaint();
  g.SetColor(0, 0, 64);
  g.FillRect(0, 0, view.GetGameWidth(), view.GetGameHeight());
  if (!error.empty()) DrawError(g, error, copy);
  // With an error shown the lines move into the lower box, which starts at 150; otherwise they
  // stand near the middle.
  const int y = error.empty() ? 106 : 186;
  if (sendState_ == SENDSTATE_CONNECTING) {
    DrawLine(g, u"セーブデータの送信中...", y);
    DrawLine(g, u"電源キーを押さないでください。", y + 16);
  } else {
    DrawLine(g, u"決定キーを押すと送信を開始します。", y);
    // Read only while waiting, so a press during the sending has no effect. The new text appears
    // with the next `Draw`.
    if (canvas.CheckKeyPulse(Canvas::KEY_SELECT)) sendState_ = SENDSTATE_CONNECTING;
  }
  canvas.EndPaint();
}

}  // namespace game
