/*
 * Shows a fading logo by the clock and not by counting frames. Each Draw works out the time since
 * the first one, paints through DrawLogo and calls End once three seconds have passed. The caller
 * stops drawing when IsDisposed is true, since a further Draw would reach End again.
 */
#include "framework/app/splash_screen.h"

#include "framework/graphics/graphics.h"
#include "framework/input/canvas/canvas.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/util/math/graph.h"
#include "host/program/program.h"
#include "host/window/screen.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

constexpr int64_t kLength = 3000, kFadeIn = 300, kFadeOut = 2000, kFadeLength = 500;  // ms

}  // namespace

SplashScreen::SplashScreen() : frameRate_(host::Program::FrameRate()) {
  host::Program::SetFrameRate(60);
}

// Each branch hands Easing the time since its own fade began: 500 ms is 200 of 500 on the way up,
// 2100 ms is 100 of 500 on the way down.
int SplashScreen::Opacity(int64_t time) {
  const int64_t opacity =
      time < kFadeOut ? Graph::Easing(int64_t{0}, int64_t{255}, kFadeLength, time - kFadeIn, 0)
                      : Graph::Easing(int64_t{255}, int64_t{0}, kFadeLength, time - kFadeOut, 0);
  return static_cast<int>(opacity);
}

void SplashScreen::Draw() {
  const int64_t now = JSystem::CurrentTimeMillis();
  // A clock set back from 5000 to 4200 starts the splash over at time 0, so the time is never
  // negative.
  if (beginTime_ <= 0 || now < beginTime_) beginTime_ = now;  // the clock may go back
  const int64_t time = now - beginTime_;
  DrawLogo(time);
  if (time >= kLength) End();
}

void SplashScreen::DrawLogo(int64_t time) {
  Canvas& canvas = Canvas::GetInstance();
  Graphics* g = canvas.BeginPaint();
  if (!g) return;
  const int screenWidth = host::Screen::Width(), screenHeight = host::Screen::Height();
  g->FillRect(0, 0, static_cast<float>(screenWidth), static_cast<float>(screenHeight),
              Graphics::GetColorOfRGB(41, 49, 57));
  const Sprite logo = Zuvareza::Splash()->GetSprite(0, 0);
  const std::shared_ptr<Image> image = logo ? Zuvareza::GetImage(logo.TexId()) : nullptr;
  if (image && logo.W() > 0) {
    // Multiplied before dividing: a 300 x 100 logo at width 400 gets height 133, where 100 / 300
    // first would give 0.
    const int width = canvas.GetWidth() / 2, height = width * logo.H() / logo.W();
    const int x =
        canvas.GetWidth() / 2 - canvas.GetWidth() / 4 + (screenWidth - canvas.GetWidth()) / 2;
    // Both offsets centre the logo on the screen: screen 600, canvas 480 and logo 200 high give 60
    // + 240 - 100 = 200.
    const int y = (screenHeight - canvas.GetHeight()) / 2 + canvas.GetHeight() / 2 - height / 2;
    const int opacity = Opacity(time);
    g->PushRenderMode(Graphics::OP_ADD, opacity, 255 - opacity);
    g->DrawScaledImage(image, static_cast<float>(x), static_cast<float>(y),
                       static_cast<float>(width), static_cast<float>(height), 0, 0, logo.W(),
                       logo.H());
    g->PopRenderMode();
  }
  canvas.EndPaint();
}

void SplashScreen::End() {
  // Set before the callback, which thus finds the splash disposed and the old frame rate back.
  disposed_ = true;
  host::Program::SetFrameRate(frameRate_);
  if (OnFinishedMethod) OnFinishedMethod();
}

}  // namespace velmo::loom
