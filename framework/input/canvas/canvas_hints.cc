/*
 * Keeps a list of button pictures and draws those that the current paint asked for.
 * ResetJoystickButtonDraw unmarks all entries, SetJoystickButtonDraw marks or adds one, and
 * DrawJoystickButtons draws the marked ones, so a paint has to call them in that order. Unmarked
 * entries stay in the list and are found again by button and registerID. All of it does nothing
 * while the list is absent.
 */
#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_base.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/pad/joystick.h"
#include "framework/input/pad/steam_input_manager.h"
#include "framework/platform/application_screen.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/graph.h"
#include "host/window/screen.h"

// Pictures of pad buttons beside what they do.
namespace velmo::loom {
namespace {

constexpr int kPulseFrame = 168;  // of the screen cursor: from here on the pictures are larger

bool IsDesktop() {
  return Config::APPLI_TYPE == Config::APPLITYPE_STEAM;
}

/// Without a pad the desktop still tells which keys stand for some buttons.
bool IsOnKeyboard(int button, const Canvas::SoftLabel& rightLabel) {
  using Buttons = Joystick::Buttons;
  const auto is = [button](Buttons other) { return button == static_cast<int>(other); };
  // X and Y count always, but R only while the right soft key shows one of these texts for "back"
  // or "menu". The comparison is exact, and a missing label matches none.
  if (is(Buttons::X) || is(Buttons::Y)) return true;
  return is(Buttons::R) &&
         (rightLabel == u"戻る" || rightLabel == u"メニュー" || rightLabel == u"ﾒﾆｭｰ");
}

}  // namespace

void Canvas::SetJoystickButtonDraw(int button, int x, int y, int registerID, int scale) {
  if (!joystickButtonDraw_) return;
  if (IsDesktop()) {
    // With no controller connected, a button that no key stands for is not registered.
    if (!SteamInputManager::HasController() && !IsOnKeyboard(button, GetSoftLabelR())) return;
    const ApplicationScreen* const app = ApplicationScreen::GetScreen();
    if (steamOffsetEnable_ && app) {
      // Moves the position from the game's area to the whole screen, in which that area is
      // centred: a screen 1920 wide and a game 1280 wide add 320 to x.
      x += (host::Screen::Width() - app->GetWidth()) / 2;
      y += (host::Screen::Height() - app->GetHeight()) / 2;
    }
  }
  // The same button can be shown in several places at once, as long as each has its own
  // registerID.
  const auto known = std::ranges::find_if(*joystickButtonDraw_, [&](const JoystickButton& hint) {
    return hint.button == button && hint.registerID == registerID;
  });
  if (known != joystickButtonDraw_->end()) {
    // A known picture is marked and moved; its life stays as it was.
    known->disp = true;
    known->x = x;
    known->y = y;
    return;
  }
  joystickButtonDraw_->push_back(
      {button, registerID, true, x, y, JOYSTICK_BUTTON_DRAWLIFE_MAX, scale});
  // Reached only when a picture is new to the list, so the top form is told of a button then and
  // not at each paint.
  const FormStack* const forms = FormStack::GetInstance();
  if (FormBase* const top = forms ? forms->GetTopForm() : nullptr)
    top->SetAutoCancelJoystick(button);
}

void Canvas::ResetJoystickButtonDraw() {
  if (!joystickButtonDraw_) return;
  for (JoystickButton& hint : *joystickButtonDraw_) hint.disp = false;
}

void Canvas::RaiseJoystickButtonDraw() {
  if (!joystickButtonDraw_) return;
  // Goes over the whole list, including pictures that are not marked in this paint.
  for (JoystickButton& hint : *joystickButtonDraw_) hint.life = JOYSTICK_BUTTON_DRAWLIFE_MAX;
}

void Canvas::DrawJoystickButtons(Graphics& g) {
  if (!joystickButtonDraw_) return;
  const ApplicationScreen* const app = ApplicationScreen::GetScreen();
  // On the desktop the size follows the game's scale, given in percent: a ratio of 450 gives 4.5 *
  // 240 / 1080, which is 1. Elsewhere the pictures keep their size.
  float scale = IsDesktop() && app ? app->GetScaleRatio(false) / 100 * 240 / 1080 : 1;
  // Frames 168 to 191 of the cursor's animation, 24 out of 192, show the pictures a tenth larger.
  // The counter moves in DrawScreenCursor, so the pulse stands still unless that is called.
  if (screenCursorDrawFrame_ >= kPulseFrame) scale *= 1.1f;
  // A failure here is logged and costs only the pictures that were still to come; the rest of the
  // frame goes on.
  try {
    const StateScope state(g);
    if (scale != 1) g.PushMatrix(Matrix::Scale(scale, scale));
    for (const JoystickButton& hint : *joystickButtonDraw_) {
      if (hint.disp && hint.life > 0) DrawJoystickButton(g, hint);
    }
  } catch (const std::exception& failure) {
    Log::Info(u"The pictures of the pad's buttons can't be drawn", failure);
  }
}

void Canvas::DrawJoystickButton(Graphics& g, const JoystickButton& hint) {
  const StateScope state(g);
  // The scale is in percent, so 100 gives 1 and needs no matrix.
  const float scale = static_cast<float>(hint.scale) / 100;
  if (scale != 1) g.PushMatrix(Matrix::Scale(scale, scale));
  const int alpha = Graph::Easing(0, 255, JOYSTICK_BUTTON_DRAWLIFE_MAX, hint.life, 0);
  // The two weights add up to 255: an alpha of 200 goes with 55, and one of 255 with 0.
  g.PushRenderMode(Graphics::OP_ADD, alpha, 255 - alpha);
  Zuvareza::DrawButtons(g, hint.x, hint.y, hint.button, 0, true);
}

void Canvas::ChangeJoystickButtonType() {
  // Goes through the styles 0 to 3 and from 3 back to 0, which is OFF.
  joystickButtonType_ = (joystickButtonType_ + 1) % JOYSTICK_BUTTON_MAX;
}

}  // namespace velmo::loom
