/*
 * Draws what the player sees while forms change: a filled screen with a label and a wheel turned
 * by the elapsed time. DrawAsyncChange starts the clock on its first frame and fills with black,
 * while DrawLoading takes colour, opacity and text from its caller and reads the same clock. If
 * asyncMethod_ is set, it replaces both pictures.
 */
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

constexpr int kOpaque = 255, kEdge = 4, kFontSize = 8;

void FillScreen(Graphics& g, const SurfaceBase& surface, int alpha, int color) {
  if (alpha <= 0) return;
  // Alpha 100 weights the fill with 100 and what lies below with 155, together 255. From 255 up a
  // plain fill does.
  const bool blends = alpha < kOpaque;
  if (blends) g.PushRenderMode(Graphics::OP_ADD, alpha, kOpaque - alpha);
  g.FillRect(0, 0, static_cast<float>(surface.GetGameWidth()),
             static_cast<float>(surface.GetGameHeight()), color);
  if (blends) g.PopRenderMode();
}

/// A label in the lower right corner, below a wheel that turns in steps.
void DrawSpinner(Graphics& g, const SurfaceBase& surface, std::u16string_view text,
                 int64_t elapsed) {
  constexpr int kSteps = 12, kStepTime = 100;  // of a turn, milliseconds
  constexpr float kScale = 0.13f;
  const int width = surface.GetGameWidth(), height = surface.GetGameHeight();
  g.PushFont(kFontSize);
  const int textWidth = g.StringWidth(text);
  g.PushMatrix(Matrix::Scale(kScale, kScale));
  // Whole-number division makes the steps: 1550 ms is step 15, 15 % 12 is 3, and 3 * 360 / 12 is
  // 90 degrees. A full turn takes 1200 ms.
  g.PushMatrix(Matrix::Rotate(static_cast<float>(elapsed / kStepTime % kSteps * 360 / kSteps)));
  Zuvareza::ConnectingAnim()->Draw(g, static_cast<float>(width - textWidth / 2 - kEdge),
                                   static_cast<float>(height - 20), 0, -1);
  g.PopMatrix();
  g.PopMatrix();
  g.SetColor(255, 255, 255);
  g.DrawString(text, static_cast<float>(width - textWidth - kEdge),
               static_cast<float>(height - kEdge), Graphics::ANCHOR_BOTTOM);
  g.PopFont();
}

}  // namespace

void FormManagerBase::DrawAsyncChange(Graphics& g) {
  const int64_t now = JSystem::CurrentTimeMillis();
  if (asyncBeginTime_ == 0) asyncBeginTime_ = now;
  if (asyncMethod_) return asyncMethod_(g, now - asyncBeginTime_);
  const SurfaceBase* surface = SurfaceManagerBase::CurrentSurface();
  if (!surface) return;
  FillScreen(g, *surface, kOpaque, Graphics::BLACK);
  DrawSpinner(g, *surface, u"Loading", now - asyncBeginTime_);
}

void FormManagerBase::DrawLoading(Graphics& g, int screenAlpha, int screenColor,
                                  std::u16string_view text) {
  const int64_t elapsed = JSystem::CurrentTimeMillis() - asyncBeginTime_;
  if (asyncMethod_) return asyncMethod_(g, elapsed);
  const SurfaceBase* surface = SurfaceManagerBase::CurrentSurface();
  if (!surface) return;
  // Pushed only after the early returns, so that the pop at the end matches it on each path.
  g.PushOrigin(0, 0, false);
  FillScreen(g, *surface, screenAlpha, screenColor);
  DrawSpinner(g, *surface, text, elapsed);
  g.PopOrigin();
}

}  // namespace velmo::loom
