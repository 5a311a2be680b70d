#pragma once

#include <algorithm>
#include <limits>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"

namespace game {

/// How far a number of points reach.
class Extent {
 public:
  void Include(int x, int y) {
    left_ = std::min(left_, x);
    top_ = std::min(top_, y);
    right_ = std::max(right_, x);
    bottom_ = std::max(bottom_, y);
  }

  bool IsEmpty() const { return left_ > right_; }
  /// From the least to the greatest of each coordinate; all 0 without points.
  Rect Span() const {
    return IsEmpty() ? Rect() : Rect(left_, top_, right_ - left_, bottom_ - top_);
  }

 private:
  using Limits = std::numeric_limits<int>;

  int left_ = Limits::max(), top_ = Limits::max();
  int right_ = Limits::min(), bottom_ = Limits::min();
};

}  // namespace game
