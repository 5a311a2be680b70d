/*
 * Keeps the distance sailed and slides the bottom panel open or shut. ChangeSailingBottomState
 * sets the aim and restarts the frame count; each call of SailingBottomUpData then moves the
 * height one step towards it.
 */
#include "game/island/player/voyage.h"

#include <algorithm>
#include <cstdlib>

#include "framework/util/math/graph.h"
#include "game/util/framework.h"

namespace game {
namespace {

constexpr int kSlideFrames = 80;
constexpr int kSlideEdging = 50;
constexpr int kSnapDistance = 2;

}  // namespace

void Voyage::Start(float length) {
  sailingMoveLengthNow_ = 0;
  sailingMoveLengthMax_ = length;
}

void Voyage::Advance(float distance) {
  // Never passes the end: 95 plus 10 on a crossing of 100 gives 100.
  sailingMoveLengthNow_ = std::min(sailingMoveLengthNow_ + distance, sailingMoveLengthMax_);
}

void Voyage::ForgetEncounters() {
  mapEnemy_.clear();
  mapApperEnemyCount_ = -1;
}

void Voyage::ChangeSailingBottomState(PanelState state) {
  sailingBottomState_ = state;
  sailingBottomFrame_ = 0;
}

// Shuts the panel at once, without a slide.
void Voyage::ClearSailingBottomInfo() {
  ChangeSailingBottomState(SAILING_BOTTOM_STATE_CLOSE);
  sailingBottomHeight_ = 0;
}

// The easing starts anew from the present height in every tick, so the panel closes in on its aim.
void Voyage::SailingBottomUpData() {
  // The count stops at 80, and from there on the height stays as it is.
  sailingBottomFrame_ = std::min(sailingBottomFrame_, kSlideFrames - 1) + 1;
  if (sailingBottomFrame_ == kSlideFrames) return;
  const bool opening = sailingBottomState_ == SAILING_BOTTOM_STATE_OPEN;
  sailingBottomHeight_ = Graph::Easing(sailingBottomHeight_, opening ? BOTTOM_HEIGHT : 0,
                                       kSlideFrames, sailingBottomFrame_, kSlideEdging);
  // From 39 on, an opening panel jumps to its full 41.
  if (opening && std::abs(sailingBottomHeight_ - BOTTOM_HEIGHT) <= kSnapDistance) {
    sailingBottomHeight_ = BOTTOM_HEIGHT;
  }
}

}  // namespace game
