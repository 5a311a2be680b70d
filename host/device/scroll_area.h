#pragma once

#include "host/base/geometry.h"

namespace host {

/// A part of a box whose contents may be higher than the box has room for. They move with the
/// wheel, with a drag and with the keys for pages.
class ScrollArea {
 public:
  /// Takes what the player does in this step. `height` is that of the contents.
  void Update(const Area& at, float height);
  float Offset() const { return offset_; }
  /// The pointer moves the contents, so it is not choosing any of them.
  bool IsDragged() const { return dragged_; }
  /// Moves the contents until this part of them can be seen.
  void Show(float top, float height);
  void DrawBar() const;

 private:
  void MoveTo(float offset);

  Area at_;
  float height_ = 0, offset_ = 0;
  float grip_ = 0;  // where the pointer holds the contents
  float pressed_at_ = 0;
  bool held_ = false, dragged_ = false;
};

}  // namespace host
