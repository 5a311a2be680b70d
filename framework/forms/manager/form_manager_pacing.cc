/*
 * Chooses the target frame rate and, at the end of each step, measures the real one and counts
 * down a requested vibration.
 */
#include "framework/forms/manager/form_manager_base.h"
#include "framework/util/profiler.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

constexpr int kLoadingFps = 120;
constexpr int64_t kSecond = 1000, kVibration = 50;  // milliseconds

}  // namespace

int FormManagerBase::GetTargetFps() const {
  if (IsFormChanging()) return kLoadingFps;
  const FormBase* top = GetTopForm();
  return top && top->frameRate_ != -1 ? top->frameRate_ : tagFps_;
}

/// What ends every step.
void FormManagerBase::OnUpdated() {
  Canvas& canvas = Canvas::GetInstance();
  if (softlabel_) canvas.UpdateSoftLabel();
  softlabel_ = true;
  Canvas::BackLight(true);
  const int64_t now = JSystem::CurrentTimeMillis();
  if (now - profilerTime_ >= kSecond) {
    Profiler::SecondUpdate();
    profilerTime_ = now;
  }
  if (tagFps_ > 0) {
    const int64_t elapsed = now - std::exchange(oldTime_, now);
    MeasureFps(now);
    // A clock that was set back gives a negative time. One nominal step then stands in for it,
    // 1000 / 30 = 33 ms at a tagFps_ of 30.
    Vibrate(elapsed < 0 ? kSecond / tagFps_ : elapsed);
  }
  Updated();
}

void FormManagerBase::MeasureFps(int64_t now) {
  if (now - fpsTime_ < kSecond) {
    ++frameCount_;
    return;
  }
  // The step that closes the second isn't counted, and the result is never below 1.
  fps_ = frameCount_ < 2 ? 1 : frameCount_;
  frameCount_ = 0;
  fpsTime_ = now;
}

void FormManagerBase::StartVibrator(int ms) {
  vibeTime_ = ms;
  vibeFlag_ = Vibration::Requested;
}

void FormManagerBase::Vibrate(int64_t elapsed) {
  if (vibeFlag_ == Vibration::None) return;
  if (vibeFlag_ == Vibration::Requested) {
    Canvas::Vibrator(kVibration);
    vibeFlag_ = Vibration::Running;
  }
  // A request of 100 with steps of 33 ms falls to 67, 34, 1 and -32, so it ends in the fourth
  // step.
  vibeTime_ -= elapsed;
  if (vibeTime_ > 0) return;
  vibeTime_ = 0;
  vibeFlag_ = Vibration::None;
}

}  // namespace velmo::loom
