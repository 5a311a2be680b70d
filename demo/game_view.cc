/*
 * Scales the game to the window by whole pixels, draws the current form and puts the soft key
 * buttons on top. Fit picks the scale, and Draw applies it around everything it paints. Each
 * button registers a touch area as it is drawn, and a click on it comes back through OnTouchEvent
 * and is passed on as a key press.
 */
#include "demo/game_view.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/forms/form_manager_base.h"
#include "framework/forms/window_style.h"
#include "framework/graphics/graphics.h"
#include "framework/input/canvas.h"
#include "framework/input/surface/touch_event.h"

namespace demo {

using velmo::loom::Canvas;
using velmo::loom::FormManagerBase;
using velmo::loom::Graphics;
using velmo::loom::IApplication;
using velmo::loom::TouchEvent;
using velmo::loom::WindowStyle;

namespace {

constexpr int kSoftKey = 900;  // the id of their touch areas

}  // namespace

void GameView::Fit() {
  IApplication& app = *IApplication::GetCurrentApp();
  // The canvas has another shape while pictures of the screen are taken.
  const Canvas& canvas = Canvas::GetInstance();
  const int width = canvas.GetWidth(), height = canvas.GetHeight();
  // Whole division picks the largest scale at which both sides fit: 800 x 600 gives min(3, 2) = 2,
  // so 400 x 300 units are seen. A window smaller than the game would give 0 and stays at 1.
  const int pixels = std::max(1, std::min(width / WIDTH, height / HEIGHT));
  // The ratio is in percent, so 100 is one pixel to a unit.
  app.SetScaleRatio(static_cast<float>(pixels * 100));
  SetScaleRatio(app.GetScaleRatio(false));
  SetLocation(0, 0);
  SetSize(width, height);
}

void GameView::Draw(Graphics& g) {
  g.SetRenderRect(GetX(), GetY(), GetWidth(), GetHeight());
  g.Scale(GetScaleRatio());
  FormManagerBase::GetInstance()->Draw(g);
  DrawSoftKey(g, Canvas::SOFT_KEY_1);
  DrawSoftKey(g, Canvas::SOFT_KEY_2);
  g.Scale(100);
  g.ClearRenderRect();
}

void GameView::DrawSoftKey(Graphics& g, int key) {
  constexpr int kWidth = 64, kHeight = 16, kEdge = 6, kReach = 8;
  const Canvas::SoftLabel& label = Canvas::GetInstance().GetSoftLabel(key);
  // Without a label there is no button and no touch area either, so the key cannot be clicked.
  if (!label || label->empty()) return;
  const int x = key == Canvas::SOFT_KEY_1 ? kEdge : GetGameWidth() - kEdge - kWidth;
  const int y = GetGameHeight() - kEdge - kHeight;
  // The number of the key's bit, which OnTouchEvent shifts into a mask.
  const int value = Canvas::KEYID_SOFT1 + key;
  WindowStyle::DrawButton(g, static_cast<float>(x), static_cast<float>(y), kWidth, *label,
                          CheckTouch(kSoftKey, value));
  // Reaches 8 units past the button on each side, which makes 80 x 32 for a finger to hit.
  AddTouchComponent(kSoftKey, x - kReach, y - kReach, kWidth + 2 * kReach, kHeight + 2 * kReach,
                    value, nullptr);
}

void GameView::OnTouchEvent(TouchEvent& e) {
  if (e.component->id != kSoftKey || e.type != TouchEvent::TYPE_CLICK) return;
  Canvas::GetInstance().KeyClick(1 << e.component->value);
}

}  // namespace demo
