/*
 * Works out from the clock how much of a text has been typed. Frame turns the time since
 * `beginTime_` into `pos_`, in thousandths of a step, and the measuring methods spend those steps
 * block by block. Reset sets `beginTime_` to 0, which Frame takes as not yet begun. Flush jumps to
 * the end by moving the beginning into the past, so that the next Frame does not fall back.
 */
#include <algorithm>

#include "framework/graphics/text/text_layout.h"
#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

constexpr int kStepTime = 50;  // milliseconds; `speed_` is what is typed in it

}  // namespace

void TextLayout::Frame() {
  const int64_t now = JSystem::CurrentTimeMillis();
  if (beginTime_ == 0) beginTime_ = now - kStepTime;   // the first letter shows at once
  // If the last time was 5000, the beginning 3000 and the clock now says 4000, the beginning moves
  // to 2000 and 2000 milliseconds have still passed.
  if (now < lastTime_) beginTime_ -= lastTime_ - now;  // the clock was set back
  lastTime_ = now;
  // Updates that catch up within one frame type on, though the clock stands still.
  const int frame = RunState::TotalFrames();
  if (lastAppFrame_ == frame) timeOffset_ += kStepTime;
  lastAppFrame_ = frame;
  pos_ = GetPosition(now + timeOffset_ - beginTime_);
  for (TextBlock& block : textBlocks_) {
    if (block.blink > 0) block.blinkCnt = (block.blinkCnt + 1) % (2 * block.blink);
  }
}

int64_t TextLayout::GetPosition(int64_t milliseconds) const {
  const int64_t end = GetEndPosition();
  // Without a speed the whole text is there at once. At 1000, 120 milliseconds give 2400: two
  // whole steps.
  if (speed_ <= 0) return end;
  return std::clamp<int64_t>(milliseconds * speed_ / kStepTime, 0, end);
}

void TextLayout::Reset() {
  // Otherwise a Frame in the same application frame would count as catching up and add time.
  lastAppFrame_ = -1;
  pos_ = beginTime_ = lastTime_ = timeOffset_ = 0;
}

void TextLayout::SetSpeed(int speed) {
  // Half as fast again outside Japanese, cut to a whole number: 5 becomes 7.
  speed_ = Language::Japanese() ? speed : speed * 3 / 2;
}

void TextLayout::Flush() {
  pos_ = GetEndPosition();
  // The inverse of GetPosition. For 1000 at speed 300 the division gives 166, which would lead
  // back to only 996; 167 gives 1002, which is clamped to the end.
  const int64_t time = speed_ > 0 ? pos_ * kStepTime / speed_ + 1 : kStepTime;  // rounded up
  beginTime_ = JSystem::CurrentTimeMillis() - time;
}

int TextLayout::GetNextHeight() const {
  // Takes the time from the clock and not from `pos_`; a text not yet begun counts as far as its
  // first Frame would bring it.
  const int64_t time = beginTime_ == 0 ? kStepTime : JSystem::CurrentTimeMillis() - beginTime_;
  int64_t steps = GetPosition(time) / 1000;
  int height = 0;
  for (const TextBlock& block : textBlocks_) {
    if (steps <= 0) break;
    if (block.icon) continue;
    height =
        std::max(height, static_cast<int>(block.y + static_cast<float>(block.font.GetHeight())));
    steps -= block.Steps();
  }
  return height;
}

int TextLayout::StringWidth() const {
  int64_t steps = pos_ / 1000;
  const float left = textBlocks_.empty() ? 0 : textBlocks_.front().x;
  float right = left;
  for (const TextBlock& block : textBlocks_) {
    if (steps <= 0) break;
    // An icon counts with its full width, a partly typed block only with the letters that show.
    const bool whole = block.icon || steps >= block.Steps();
    right = block.x + (whole ? block.width : block.font.Measure(LettersOf(block, steps)));
    steps -= block.Steps();
  }
  return static_cast<int>(right - left);
}

void TextLayout::SetTextCheckSize(int size) {
  if (Config::DEBUG) textCheckSize_ = size;
}

}  // namespace velmo::loom
