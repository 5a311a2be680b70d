#pragma once

#include "framework/util/math/graph.h"
#include "game/util/framework.h"
#include "game/util/places.h"

// How things move in the scenes of explorations. Each is a function of the time that has passed.
namespace game {

/// Starts fast and ends slowly.
inline int EaseOut(int from, int to, int length, int frame) {
  return Graph::Easing(from, to, length, frame, 80);
}

inline Pixel EaseOut(Pixel from, Pixel to, int length, int frame) {
  return {EaseOut(from.x, to.x, length, frame), EaseOut(from.y, to.y, length, frame)};
}

inline int Linear(int from, int to, int length, int frame) {
  return Graph::Easing(from, to, length, frame, 0);
}

/// 0 and 1 in turn, each for `period` frames.
constexpr int Bob(int frame, int period) {
  return frame / period % 2;
}

/// A height that swings towards `pull` and comes to rest at `end` after some twenty frames.
inline int Hop(int pull, int end, int frame) {
  constexpr int kWhole = 4096, kStep = 204;
  return Graph::Bezier(0, 0, 0, pull, 0, end, frame > kWhole / kStep ? kWhole : frame * kStep)[1];
}

/// A cell that drops from the sky, sinks in a little and settles.
namespace drop {

inline constexpr int kImpact = 11, kLanded = 17;

/// How far below its place it is, so many frames after it was let go.
inline int Offset(int age) {
  constexpr int kSky = -200, kDent = 5;
  return age < kImpact ? EaseOut(kSky, kDent, 10, age) : EaseOut(kDent, 0, 5, age - kImpact);
}

}  // namespace drop

}  // namespace game
