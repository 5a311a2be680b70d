#include "demo/game_view.h"

#include <algorithm>

#include "framework/app/application.h"
#include "framework/forms/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/touch_event.h"

namespace demo {

using velmo::loom::FormManagerBase;
using velmo::loom::Graphics;
using velmo::loom::IApplication;
using velmo::loom::TouchEvent;

void GameView::Fit() {
  IApplication& app = *IApplication::GetCurrentApp();
  const int width = app.GetWidth(), height = app.GetHeight();
  const int pixels = std::max(1, std::min(width / WIDTH, height / HEIGHT));
  app.SetScaleRatio(static_cast<float>(pixels * 100));
  SetScaleRatio(app.GetScaleRatio(false));
  SetLocation(0, 0);
  SetSize(width, height);
}

void GameView::Draw(Graphics& g) {
  g.SetRenderRect(GetX(), GetY(), GetWidth(), GetHeight());
  g.Scale(GetScaleRatio());
  FormManagerBase::GetInstance()->Draw(g);
  g.Scale(100);
  g.ClearRenderRect();
}

void GameView::OnTouchEvent(TouchEvent& e) {
  if (e.type != TouchEvent::TYPE_CLICK) return;
  const int value = e.component->value;
  e.component->SetTouchValue(value & ~0xFFFF, value & 0xFFFF);
}

}  // namespace demo
