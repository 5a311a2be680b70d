/*
 * Draws the framework's small widgets from the pack's animations and pictures. The waiting wheel
 * turns by the clock, the autosave wheel by one step per draw, and the new mark and the touch
 * ripple follow the frame that the caller passes. The wheels keep their state in variables of this
 * file, so those of one kind share their position wherever they are drawn. Pushed matrices are
 * popped before a method returns.
 */
#include "framework/graphics/graphics.h"
#include "framework/input/pad/pad_button.h"
#include "framework/platform/application_screen.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/util/math/graph.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

constexpr int kEveryLayer = -1;
constexpr int kStepsPerTurn = 12, kStepDegrees = 360 / kStepsPerTurn;

/// The wheel that shows that the program waits.
struct Spinner {
  static constexpr int kStepTime = 100, kPause = 10000;  // milliseconds

  int64_t lastStep = 0;
  int step = 0;

  /// One that was not drawn for a while starts anew.
  void Advance(int64_t now) {
    const int64_t elapsed = now - lastStep;
    // A clock set back counts as a long pause, and so does the first draw, with `lastStep` at 0.
    if (elapsed < 0 || elapsed > kPause) {
      lastStep = now;
      step = 0;
      return;
    }
    const int64_t steps = elapsed / kStepTime;
    // Just the whole steps are taken off, so the rest carries over: 250 ms give 2 steps and leave
    // 50. From step 11 that leads to 13 % 12 = 1.
    lastStep += steps * kStepTime;
    step = static_cast<int>((step + steps) % kStepsPerTurn);
  }
};

Spinner spinner;
int autosaveFrame, autosaveX, autosaveY;

float ScreenScale() {
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  return app ? app->GetScaleRatio(false) / 100 : 1;
}

}  // namespace

void Zuvareza::DrawConnectingAnim(Graphics& g, int x, int y, bool bg) {
  spinner.Advance(JSystem::CurrentTimeMillis());
  const auto left = static_cast<float>(x), top = static_cast<float>(y);
  // Drawn before the rotation is pushed, so the background stands still.
  if (bg) ConnectingBg()->Draw(g, left, top);
  g.PushMatrix(Matrix::Rotate(static_cast<float>(spinner.step * kStepDegrees)));
  ConnectingAnim()->Draw(g, left, top, 0, kEveryLayer);
  g.PopMatrix();
}

void Zuvareza::SetAutoSavePosition(int x, int y) {
  autosaveX = x;
  autosaveY = y;
}

void Zuvareza::DrawAutoSaveAnim(Graphics& g, bool bg, bool scaling) {
  const float scale = scaling ? ScreenScale() : 1;
  const float x = scale * static_cast<float>(autosaveX), y = scale * static_cast<float>(autosaveY);
  g.PushMatrix(Matrix::Scale(scale, scale));
  autosaveFrame = (autosaveFrame + 1) % kStepsPerTurn;
  if (bg) g.FillRect(x - scale * 30, y, 61, 61, Graphics::GetColorOfRGB(0, 0, 0, 128));
  g.PushMatrix(Matrix::Scale(0.5f, 0.5f));
  g.PushMatrix(Matrix::Rotate(static_cast<float>(autosaveFrame * kStepDegrees)));
  ConnectingAnim()->Draw(g, x, y + scale * 37, 0, kEveryLayer);
  g.PopMatrix();
  g.PopMatrix();
  // The half size and the turn are popped by now and do not affect this animation.
  AutoSave()->Draw(g, x, y, 0, kEveryLayer);
  g.PopMatrix();
}

void Zuvareza::DrawButtons(Graphics& g, int x, int y, int buttonFrame, int layer,
                           bool autoKeyReverse, bool force) {
  DrawPadButton(g, x, y, buttonFrame, layer, autoKeyReverse, force);
}

void Zuvareza::DrawNewText(Graphics& g, float x, float y, int frame, float scale) {
  constexpr int kFrames = 16;
  // The pop below tests the same condition, which keeps the matrix stack balanced.
  if (scale != 1) g.PushMatrix(Matrix::Scale(scale, scale));
  NewText()->Draw(g, x, y, frame % kFrames, kEveryLayer);
  if (scale != 1) g.PopMatrix();
}

void Zuvareza::DrawTouchEffect(Graphics& g, float x, float y, int frame, int maxFrame) {
  constexpr int kSide = 80;
  const int length = std::max(maxFrame, 1);
  const int alpha = Graph::Easing(255, 0, length, frame, 0);
  const std::shared_ptr<Image> ripple = GetImage(IMG_TOUCH_EFFECT);
  if (alpha < 1 || !ripple) return;
  const float growth =
      Graph::Easing(1.0f, 1.5f, static_cast<float>(length), static_cast<float>(frame), 0.0f);
  // At screen scale 1 the side grows from 80 towards 120 while the ripple fades; half of it is
  // taken off below to keep the picture centred on the point.
  const float side = ScreenScale() * growth * kSide;
  // The two weights add up to 255: an alpha of 200 leaves 55 for what lies below.
  g.SetRenderMode(Graphics::OP_ADD, alpha, 255 - alpha);
  g.DrawScaledImage(ripple, x - side / 2, y - side / 2, side, side, 0, 0, kSide, kSide);
  g.SetRenderMode();
}

}  // namespace velmo::loom
