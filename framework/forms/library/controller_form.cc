/*
 * Shows a panel that explains the pad's cursor mode, with a two-pose animation. Start pushes the
 * form once per run; Update advances the animation and closes the form, and Draw fits the panel to
 * the screen.
 */
#include "framework/forms/library/controller_form.h"

#include <algorithm>
#include <utility>

#include "framework/forms/library/window_style.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/text/text_layout.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"

namespace velmo::loom {
namespace {

// Each pose lasts 12 updates: frames 0 to 11 show pose 0, 12 to 23 pose 1, and then the count
// starts over.
constexpr int kPadPoseFrames = 12, kPadFrames = 2 * kPadPoseFrames;
constexpr float kWidth = 310, kHeight = 170;  // of the panel
constexpr int kTextColor = static_cast<int>(0xFF1E1E1E);

}  // namespace

void ControllerForm::Start() {
  // Sets the flag and tests its old value in one step. Nothing here clears it again, so later
  // calls return at once.
  if (std::exchange(disp, true)) return;
  FormManagerBase::GetInstance()->Push(std::make_shared<ControllerForm>());
}

bool ControllerForm::Init() {
  LibraryFormBase::Init();
  frame_ = 0;
  SetSoftLabel(u"", u"戻る");
  return true;
}

bool ControllerForm::OnTouchEvent(TouchEvent& e) {
  if (e.component->id == ID_DLGCMD) OnTouchDlgCmd(e.type, e.component->value, e);
  return false;
}

bool ControllerForm::Update() {
  LibraryFormBase::Update();
  frame_ = (frame_ + 1) % kPadFrames;
  // Leaving the cursor mode closes the panel too, just like the select key or back, so the form
  // goes away at its first update if the mode is off.
  if (!canvas_->IsScreenCursor() || canvas_->CheckKeyPulse(Canvas::KEY_SELECT) ||
      IsPushSoftLabel(u"戻る", 0)) {
    Pop();
  }
  return true;
}

void ControllerForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF screen = GetRenderSize(g);
  WindowStyle::Darken(g, screen, 128);
  // Narrow screens show it smaller.
  const float scale = std::min(1.0f, screen.Width / (kWidth + 10));
  // Centres the panel at its scaled size. On a screen 240 wide the scale is 240 / 320 = 0.75, and
  // the left edge lies at 120 - 116.25 = 3.75.
  float x = screen.Width / 2 - scale * kWidth / 2;
  float y = screen.Height / 2 - scale * kHeight / 2;
  g.PushMatrix(Matrix::Scale(scale, scale));
  g.BeginLocalCoordination(x, y);
  DrawPanel(g, x, y);
  g.EndLocalCoordination();
  g.PopMatrix();
  AddTouch(ID_DLGCMD, nullptr);
}

void ControllerForm::DrawPanel(Graphics& g, float x, float y) const {
  Seb& picture = *Zuvareza::ScreenCursor();
  picture.Draw(g, x, y, 0, Zuvareza::SCREEN_CURSOR_WINDOW);
  TextLayout::Draw(g,
                   u"<btn=10>ボタンを押すとカーソルモードになります。<br>"
                   u"<btn=16,1>/<btn=29,0>でカーソルを移動して<br>"
                   u"<btn=3>/<btn=0>ボタンでタッチしたのと同じ動きをするよ<br>"
                   u"もう一度、<btn=10>ボタンを押すと元に戻ります。",
                   x + 24, y + 16, 263, 80, kTextColor, WindowStyle::LINE_SPACE, 0);
  const int pose = frame_ / kPadPoseFrames;
  g.PushMatrix(Matrix::Scale(0.5f, 0.5f));
  picture.Draw(g, x + 100, y + 120, pose, Zuvareza::SCREEN_CURSOR_FINGER);
  g.PopMatrix();
  picture.Draw(g, x + 171, y + 102, pose, Zuvareza::SCREEN_CURSOR_VEVUVIDA_PS4);
}

}  // namespace velmo::loom
