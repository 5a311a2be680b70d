/*
 * Draws what lies on top of the game: touch ripples and, in debug mode, lines of text about the
 * screen and the open forms. A touch only adds an entry to touchEffects_; each DrawTouchEffect
 * then ages the entries, draws them and drops those that are over, so their speed depends on how
 * often it is called. The debug methods push a font, write their lines through DrawStringBG and
 * pop the font again.
 */
#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_stack.h"
#include "framework/platform/application_screen.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "host/window/screen.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

// Indexed by controller type, so the order has to follow the CONTROLLER_TYPE constants.
constexpr std::u16string_view kControllerNames[] = {u"JoyStick", u"RemoteController",
                                                    u"ScreenCusror"};
constexpr int kShade = static_cast<int>(0x80000000);  // half-clear black

}  // namespace

void Canvas::AddTouchEffect(float x, float y) {
  // A rate below 1 turns the ripples off, and nothing is stored.
  if (Config::TOUCH_EFFECT_FPS < 1) return;
  touchEffects_.push_back({static_cast<int>(x), static_cast<int>(y), 0});
}

void Canvas::DrawTouchEffect(Graphics& g) {
  // A ripple lasts half of the configured rate. At 60 that is 30 frames: it is drawn with frames 1
  // to 29 and removed when it reaches 30.
  const int frames = Config::TOUCH_EFFECT_FPS / 2;
  std::erase_if(touchEffects_, [&](TouchEffect& effect) {
    if (++effect.frame >= frames) return true;
    Zuvareza::DrawTouchEffect(g, static_cast<float>(effect.x), static_cast<float>(effect.y),
                              effect.frame, frames);
    return false;
  });
}

void Canvas::DrawStringBG(Graphics& g, std::u16string_view text, int x, int y, int fontSize,
                          int textColor, int bgColor, int anchor) {
  // The width is measured in the font that g has now, so the caller has to push the font of
  // fontSize first or the box won't fit the text.
  const int width = g.StringWidth(text);
  // The box needs its left edge, while the text is placed by its anchor. Anchored right at x 1272
  // with a width of 200, the box starts at 1072; without the right flag x is taken as the left
  // edge.
  const int left = anchor & Graphics::ANCHOR_RIGHT ? x - width : x;
  g.FillRect(static_cast<float>(left), static_cast<float>(y + 1), static_cast<float>(width),
             static_cast<float>(fontSize), bgColor);
  g.DrawString(text, static_cast<float>(x), static_cast<float>(y), anchor, textColor);
}

void Canvas::DrawDebugInfo(Graphics& g) {
  if (!Config::DEBUG) return;
  // A line is the font size and 2 pixels of space, which puts the two lines at 112 and 150.
  constexpr int kFontSize = 36, kLine = 38;
  const std::u16string screen = u"Screen(" + JString::ValueOf(host::Screen::Width()) + u"," +
                                JString::ValueOf(host::Screen::Height()) + u")";
  const int right = GetWidth() - 8;
  g.PushFont(kFontSize);
  DrawStringBG(g, screen, right, 112, kFontSize, Graphics::WHITE, kShade, Graphics::ANCHOR_RIGHT);
  DrawStringBG(g, kControllerNames[ControllerType()], right, 112 + kLine, kFontSize,
               Graphics::WHITE, kShade, Graphics::ANCHOR_RIGHT);
  g.PopFont();
}

void Canvas::DrawDebugForm(Graphics& g) {
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  const FormStack* forms = FormStack::GetInstance();
  // The screen and the form stack may both be missing, so this has to come before their first use.
  if (!Config::DEBUG || !app || !forms) return;
  // The ratio is in percent: 100 gives a font of 12 pixels and 150 one of 18.
  const int size = static_cast<int>(app->GetScaleRatio(false) * 12 / 100);
  g.PushFont(size);
  for (int i = 0; i < forms->GetFormsNum(); ++i) {
    const FormBase& form = *forms->GetForm(i);
    // A form without a soft label shows an empty place between the brackets.
    const std::u16string line = form.ToString() + u"    SoftKey(" +
                                form.GetLeftSoftLabel().value_or(u"") + u"," +
                                form.GetRightSoftLabel().value_or(u"") + u")";
    DrawStringBG(g, line, 8, 112 + i * (size + 2), size, Graphics::WHITE, kShade,
                 Graphics::ANCHOR_LEFT);
  }
  g.PopFont();
}

}  // namespace velmo::loom
