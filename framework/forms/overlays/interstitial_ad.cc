/*
 * Loads a full-screen advert, counts down to it and shows it, while the paint tells the player
 * what is going on. Load and Show block their thread and poll the plugin's state. They speak to
 * DrawLoading through the atomic flags below, which all adverts share. A unit ID must be set
 * before Load; Show waits for a load still in progress, and disposes of the advert once it has
 * left the Show state.
 */
#include "framework/forms/overlays/interstitial_ad.h"

#include <algorithm>
#include <atomic>
#include <cstdint>

#include "framework/graphics/graphics.h"
#include "framework/graphics/text/font.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_base.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/lang/language.h"
#include "framework/platform/application_screen.h"
#include "framework/util/log.h"
#include "host/window/screen.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

// In milliseconds, as is kPoll.
constexpr int64_t kLongestLoad = 20000;
constexpr int64_t kPoll = 10;

// What the player is told while a worker waits. The workers write, the paint reads.
std::atomic<bool> showLoading_ = false, showCountDown_ = false, isEnabledCountDown_ = true;
std::atomic<int64_t> showCountBegin_ = 0;

void DrawLabelBox(Graphics& g, float x, float y, float width, float height, float margin) {
  g.SetColor(0, 0, 0, 128);
  g.FillRect(x, y, width, height);
  g.SetColor(255, 255, 255);
  g.DrawRect2(x - margin, y - margin, width + 2 * margin, height + 2 * margin);
}

/// The lower edge of the game's main surface, in pixels.
int BottomOfGame() {
  const SurfaceManagerBase* manager = Canvas::GetInstance().GetSurfaceManager();
  if (!manager || manager->GetSurfaceList().empty()) return host::Screen::Height();
  const SurfaceBase& main = *manager->GetSurfaceList().front();
  return main.GetY() + main.GetHeight();
}

/// At the lower right; the box reaches past the screen, so that its right border is not seen.
void DrawCountDown(Graphics& g, float ratio) {
  constexpr float kHeight = 17, kPast = 10;
  // One second more than the count-down lasts, because the division rounds down: after 500 ms 3500
  // / 1000 shows 3, and after 2900 ms 1100 / 1000 still shows 1 and not 0.
  const int64_t left = showCountBegin_ + 4000 - JSystem::CurrentTimeMillis();
  const std::u16string text = Language::LT(u"広告まで <0>秒", std::max<int64_t>(0, left / 1000));
  const auto width = static_cast<float>(g.StringWidth(text) + 20);
  // Pixels times 100 over the ratio are units of the scaled graphics: at a ratio of 300, a screen
  // 1080 pixels wide has 360.
  const float x = static_cast<float>(host::Screen::Width()) * 100 / ratio - width + kPast;
  const float y = static_cast<float>(BottomOfGame()) * 100 / ratio - kHeight - 5;
  DrawLabelBox(g, x, y, width, kHeight, 0);
  g.DrawString(text, x + 5, y + 4);
}

/// In the middle; the dots come and go while the box keeps its size.
void DrawLoadingLabel(Graphics& g, float ratio) {
  std::u16string label = Language::LT(u"広告読み込み中");
  const int width = g.StringWidth(label + u"...");
  const int height = g.GetFont().GetHeight();
  const float x = static_cast<float>(host::Screen::Width()) * 100 / ratio * 0.5f -
                  static_cast<float>(width / 2);
  const float y = static_cast<float>(host::Screen::Height()) * 100 / ratio * 0.5f -
                  static_cast<float>(height / 2);
  // One more dot every 200 ms, from none to three, then from the start again after 800 ms.
  label.append(static_cast<size_t>(JSystem::CurrentTimeMillis() / 200 % 4), u'.');
  DrawLabelBox(g, x - 12, y - 2, static_cast<float>(width + 24), static_cast<float>(height + 4), 1);
  g.DrawString(label, x, y);
}

}  // namespace

InterstitialAd::InterstitialAd() {
  isEnabledCountDown_ = true;
}

void InterstitialAd::SetAdUnitId(std::u16string_view value) {
  adUnitId_ = AdMobPlugin::ChooseUnitId(value);
}

bool InterstitialAd::Load() {
  if (!adUnitId_) throw ArgumentException(u"広告IDが未設定");
  showLoading_ = true;
  object_ = AdMobPlugin::LoadInterstitialAd(*adUnitId_);
  WaitWhileLoading();
  showLoading_ = false;
  // False after a timeout as well. The advert is kept in that case, so a later Show can go on
  // waiting for it.
  return IsLoaded();
}

void InterstitialAd::WaitWhileLoading() const {
  // Ends on a state other than Load, an error included, so callers have to look at the state
  // themselves.
  const int64_t begin = JSystem::CurrentTimeMillis();
  while (GetState() == static_cast<int>(State::Load) &&
         JSystem::CurrentTimeMillis() - begin <= kLongestLoad) {
    JThread::Sleep(kPoll);
  }
}

int InterstitialAd::GetState() const {
  return AdMobPlugin::GetInterstitialAdState(object_);
}

bool InterstitialAd::IsLoaded() const {
  const int state = GetState();
  return state == static_cast<int>(State::Loaded) || state == static_cast<int>(State::Show);
}

void InterstitialAd::Show() {
  if (GetState() == static_cast<int>(State::Load)) {
    showLoading_ = true;
    WaitWhileLoading();
  }
  showLoading_ = false;
  // Nothing was loaded, or the advert was disposed of; the player sees no count-down for it.
  if (!object_) return;
  if (isEnabledCountDown_) {
    // Set before the flag, so a paint that sees the count-down running also has its new start.
    showCountBegin_ = JSystem::CurrentTimeMillis();
    showCountDown_ = true;
    while (JSystem::CurrentTimeMillis() - showCountBegin_ < COUNTDOWN_MILISECOND) {
      JThread::Sleep(kPoll);
    }
    showCountDown_ = false;
  }
  AdMobPlugin::ShowInterstitialAd(object_);
  while (GetState() == static_cast<int>(State::Show)) JThread::Sleep(kPoll);
  // An advert is shown once: after this, Show returns early until Load has been called again.
  Dispose();
}

void InterstitialAd::Dispose() {
  // These flags belong to all adverts, so disposing of one also hides the notice of another.
  showLoading_ = false;
  showCountDown_ = false;
  object_.reset();
}

void InterstitialAd::DisableShowLoading() {
  showLoading_ = false;
}
void InterstitialAd::SetEnabledCountDown(bool enabled) {
  isEnabledCountDown_ = enabled;
}

void InterstitialAd::DrawLoading(Graphics& g) {
  // Disabling the count-down while it runs hides the notice at once, but Show still waits out its
  // time. If both notices are due, the count-down is drawn.
  const bool countsDown = isEnabledCountDown_ && showCountDown_;
  if (!countsDown && !showLoading_) return;
  const float ratio = ApplicationScreen::GetScreen()->GetScaleRatio(false);
  g.Scale(ratio);
  g.PushFont(countsDown ? 9 : 10);
  // A failure must not leave this method, or PopFont would be skipped and the font would stay
  // pushed.
  try {
    countsDown ? DrawCountDown(g, ratio) : DrawLoadingLabel(g, ratio);
  } catch (const std::exception& failure) {
    Log::Info(u"The notice of an advert can't be drawn", failure);  // the picture goes on without
  }
  g.PopFont();
  g.Scale(ratio);
}

}  // namespace velmo::loom
