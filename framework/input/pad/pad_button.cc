/*
 * Draws a pad button in the set of pictures that the canvas's button type selects, then tells the
 * current form which one it was. Before that the frame may be exchanged for the player's OK or
 * cancel button and then for its held look, and the form gets the final number.
 */
#include "framework/input/pad/pad_button.h"

#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/pad/steam_input_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"

namespace velmo::loom {
namespace {

/// The second set of pictures shows some buttons as they look when they are held.
int PressedButton(int frame) {
  // Frames 16 to 19 become 32 to 35.
  return frame >= 16 && frame <= 19 ? frame + 16 : frame;
}

}  // namespace

void DrawPadButton(Graphics& g, int x, int y, int buttonFrame, int layer, bool autoKeyReverse,
                   bool force) {
  constexpr int kAlwaysShown = 7;
  const bool desktop = Config::APPLI_TYPE == Config::APPLITYPE_STEAM;
  if (desktop && buttonFrame != kAlwaysShown && !SteamInputManager::HasController() && !force) {
    return;
  }
  const Canvas& canvas = Canvas::GetInstance();
  // One chain, so a frame is exchanged only once: a 0 that turns into 1 is not then taken for
  // cancel.
  if (autoKeyReverse && buttonFrame == 0) {
    buttonFrame = canvas.GetJoystickKeyOK();
  } else if (autoKeyReverse && buttonFrame == 1) {
    buttonFrame = canvas.GetJoystickKeyCancel();
  }
  if (layer == 1) buttonFrame = PressedButton(buttonFrame);

  const int style = canvas.GetJoystickButtonType();
  // With the pictures off nothing is drawn, but the form below is still told.
  if (style != Canvas::JOYSTICK_BUTTON_OFF) {
    // A style other than PS4 and Xbox takes the Switch pictures.
    const auto& buttons =
        Zuvareza::GetSeb(style == Canvas::JOYSTICK_BUTTON_PS4    ? Zuvareza::BUTTONS_PS4
                         : style == Canvas::JOYSTICK_BUTTON_XBOX ? Zuvareza::BUTTONS_XBOX
                                                                 : Zuvareza::BUTTONS_SWITCH);
    buttons->Draw(g, static_cast<float>(x), static_cast<float>(y), buttonFrame, 0);
  }
  const FormStack* forms = FormStack::GetInstance();
  FormBase* form = Zuvareza::AutoCancelJoystick && forms ? forms->GetCurrentForm() : nullptr;
  if (form) form->SetAutoCancelJoystick(buttonFrame);
}

}  // namespace velmo::loom
