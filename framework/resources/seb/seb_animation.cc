/*
 * Moves automatic animations on by one frame for each paint. MarkDrawn lists an animation once per
 * paint, ThisFrameRenderAnimation advances those listed, and ResetThisFrameRender empties the
 * list. Advancing must come before emptying, or nothing would move.
 */
#include <vector>

#include "framework/graphics/depth_info.h"
#include "framework/resources/seb/seb.h"
#include "framework/settings/run_state.h"

namespace velmo::loom {
namespace {

/// The animations that this paint has shown by their current frame, each once.
std::vector<Seb*>& ShownNow() {
  static std::vector<Seb*> shown;
  return shown;
}

}  // namespace

Seb::~Seb() {
  // Otherwise the list would keep a pointer to a destroyed animation.
  if (isThisFrameRender_) std::erase(ShownNow(), this);
}

void Seb::MarkDrawn() {
  if (!AutoAnimation || isThisFrameRender_) return;
  const int now = RunState::TotalFrames();
  // Drawn at 7 and again at 8, it goes on; drawn next at 9, it starts anew.
  if (now - lastRenderFrame_ > 1) currentFrame_ = 0;
  lastRenderFrame_ = now;
  isThisFrameRender_ = true;
  ShownNow().push_back(this);
}

void Seb::ThisFrameRenderAnimation() {
  for (Seb* seb : ShownNow()) {
    if (seb->GetMaxFrame() > 0) seb->currentFrame_ = (seb->currentFrame_ + 1) % seb->GetMaxFrame();
  }
}

void Seb::ResetThisFrameRender() {
  for (Seb* seb : ShownNow()) seb->isThisFrameRender_ = false;
  ShownNow().clear();
}

void Seb::Frame() {
  if (AutoAnimation || !RunState::commonFramesUpdate_ || GetMaxFrame() < 1) return;
  currentFrame_ = (currentFrame_ + 1) % GetMaxFrame();
}

}  // namespace velmo::loom
