#pragma once

#include <string_view>

#include "framework/graphics/rectangle.h"

namespace velmo::loom {

/// While one lives, it is told what is put on the screen, in the order of drawing and in the
/// window's pixels: for checks of a layout. There is one at a time. UI thread only.
class PaintWatcher {
 public:
  /// Null in ordinary runs.
  static PaintWatcher* Current() { return current_; }

  PaintWatcher() { current_ = this; }
  virtual ~PaintWatcher() { current_ = nullptr; }
  PaintWatcher(const PaintWatcher&) = delete;
  PaintWatcher& operator=(const PaintWatcher&) = delete;

  /// As it is read: translated, without markup. `area` is that of its first line.
  virtual void OnText(std::u16string_view text, const RectangleF& area, const RectangleF& clip) = 0;
  virtual void OnOutline(const RectangleF& area) = 0;
  virtual void OnFill(const RectangleF& area) = 0;
  /// Without its margins.
  virtual void OnTouchArea(int id, const RectangleF& area) = 0;

 private:
  static inline PaintWatcher* current_ = nullptr;
};

}  // namespace velmo::loom
