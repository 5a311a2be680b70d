/*
 * Measures the frame rate, times laps and sets pictures to expire, all on state kept in this
 * source's own variables. CheckFpsBoost feeds the clock to a FrameCounter and, when a second has
 * passed, rebuilds the list of steps that GetFpsSkipNum walks through. The stopwatch needs
 * StartCalTime first, since each CheckCalTime measures from the mark before it. AddLifeImage
 * collects weak references, which AllUnuseImage later visits.
 */
#include "game/util/lib/tuning.h"

#include <algorithm>
#include <array>
#include <memory>
#include <vector>

#include "framework/resources/resource_manager.h"
#include "framework/settings/config.h"
#include "game/util/arrays.h"
#include "game/util/lib/numbers.h"
#include "host/system/system.h"

namespace game {
namespace {

constexpr int kWantedFps = 20;

/// The frames of the last few seconds.
class FrameCounter {
 public:
  /// True when this frame begins a new second.
  bool Count(int64_t now) {
    if (now <= secondEnd_) {
      ++frames_;
      return false;
    }
    secondEnd_ = now + 1000;
    // The frame that opens a second belongs to it, so the count restarts at 1. The very first call
    // stores 0, which Average leaves out.
    samples_[next_] = std::exchange(frames_, 1);
    next_ = (next_ + 1) % samples_.size();
    return true;
  }

  /// 0 before anything was counted.
  int Average() const {
    const auto counted = std::ranges::count_if(samples_, [](int frames) { return frames > 0; });
    // Samples of 14 and 15 give (1 + 29) / 2 = 15.
    return counted == 0 ? 0 : (1 + Arrays::Sum(samples_)) / static_cast<int>(counted);
  }

 private:
  int64_t secondEnd_ = -1;
  int frames_ = 0;
  std::array<int, 5> samples_{};
  size_t next_ = 0;
};

std::vector<int> StepsForEachFrame(int fps) {
  constexpr int kAlwaysDouble = 12, kNeverDouble = 18;
  if (fps <= kAlwaysDouble) return {2};
  if (fps >= kNeverDouble) return {1};
  std::vector<int> steps(static_cast<size_t>(fps), 1);
  // At 15 frames a second, (20 - 15) / 2 = 2 of the 15 entries become 2; the shuffle then scatters
  // them.
  std::fill_n(steps.begin(), (kWantedFps - fps) / 2, 2);
  LibNumbers::Shuffle(steps);
  return steps;
}

FrameCounter frameCounter;
std::vector<int> frameSkipList{1};
size_t frameSkipCount = 0;

std::vector<int64_t> laps;
int64_t lapStart = 0;

std::vector<std::weak_ptr<Image>> lifeImages;

void LetExpire(Image& image) {
  image.SetExpiration(true, kWantedFps);
}

}  // namespace

void LibTuning::InitFpsBoost() {
  // The step list stays in force until a whole second has been counted anew.
  frameCounter = {};
}

bool LibTuning::CheckFpsBoost() {
  constexpr int kSlowFps = 15;
  const bool newSecond = frameCounter.Count(host::System::MonotonicMillis());
  const int fps = frameCounter.Average();
  if (newSecond && fps > 0) {
    frameSkipList = StepsForEachFrame(fps);
    frameSkipCount = 0;
  }
  return fps > 0 && fps < kSlowFps;
}

int LibTuning::GetFpsSkipNum() {
  // The list must never be empty, or this would divide by zero; StepsForEachFrame returns at least
  // one entry.
  frameSkipCount = (frameSkipCount + 1) % frameSkipList.size();
  return frameSkipList[frameSkipCount];
}

void LibTuning::StartCalTime() {
  if (!Config::DEBUG) return;
  laps.clear();
  lapStart = host::System::MonotonicMillis();
}

void LibTuning::CheckCalTime() {
  if (!Config::DEBUG) return;
  const int64_t now = host::System::MonotonicMillis();
  // The mark moves to now in the same step, so laps follow each other without a gap.
  laps.push_back(now - std::exchange(lapStart, now));
}

std::span<const int64_t> LibTuning::GetCalTimes() {
  return laps;
}

void LibTuning::AddLifeImage(ResourceManager& res) {
  for (const std::shared_ptr<Image>& image : res.img) {
    if (image && Config::DEBUG) LetExpire(*image);
    lifeImages.push_back(image);
  }
}

void LibTuning::AllUnuseImage() {
  for (const std::weak_ptr<Image>& noted : lifeImages) {
    if (const std::shared_ptr<Image> image = noted.lock()) LetExpire(*image);
  }
}

}  // namespace game
