/*
 * Draws a connecting animation and a privacy policy image on whatever surface is current, and
 * draws nothing when there is none. The policy image is also registered as a touch area: its id
 * and value choose the pressed frame and identify the component, whose touch event then opens the
 * policy page in the browser.
 */
#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_base.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/input/surface/touch_event.h"
#include "framework/input/surface/touch_option.h"
#include "framework/platform/browser.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kAllLayers = -1;

void OpenPrivacyPolicy(const TouchEvent& event) {
  // Acts on the release alone, so that one tap doesn't open the page at each stage of the touch.
  if (event.type != TouchEvent::TYPE_UP) return;
  Browser::Open(Config::PORTAL_ADDRESS + u"priv.html?pid=" + JInteger::ToString(Config::PID));
}

}  // namespace

void Zuvareza::DrawConnectingAnim(Graphics& g, bool bg) {
  const SurfaceBase* surface = SurfaceManagerBase::CurrentSurface();
  if (surface) DrawConnectingAnim(g, surface->GetGameWidth() / 2, surface->GetGameHeight() / 2, bg);
}

void Zuvareza::DrawPrivacyPolicy(Graphics& g, int x, int y, int anchor) {
  DrawPrivacyPolicy(g, x, y, 3, anchor);
}

void Zuvareza::DrawPrivacyPolicy(Graphics& g, int x, int y, int touchId, int anchor) {
  // The touch area reaches this margin beyond the image on each side: an image of 100 by 40 gets
  // an area of 120 by 60.
  constexpr int kValue = 310, kMargin = 10;
  SurfaceBase* surface = SurfaceManagerBase::CurrentSurface();
  if (!surface) return;
  const Rect size = PrivacyPolicy()->GetBRect();
  const auto [left, top] = Graphics::GetAnchorPosition(x, y, size.Width, size.Height, anchor);
  const int frame = surface->CheckTouch(touchId, kValue) ? 1 : 0;
  PrivacyPolicy()->Draw(g, static_cast<float>(left), static_cast<float>(top), frame, kAllLayers);
  // Drawing is relative to the origin of `g`, so the origin is added for the touch area to lie
  // over the image.
  surface->AddTouchComponent(
      touchId, g.GetOriginX() + left - kMargin, g.GetOriginY() + top - kMargin,
      size.Width + 2 * kMargin, size.Height + 2 * kMargin, kValue,
      TouchOption::Create(TouchOption::FLAG_SAME_ID)->OnTouchEvent(OpenPrivacyPolicy));
}

}  // namespace velmo::loom
