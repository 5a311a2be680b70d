#include <algorithm>

#include "framework/input/surface/surface_base.h"

namespace velmo::loom {
namespace {

/// A type of value stands in the high half.
constexpr int TypeOf(int value) {
  return value & ~0xFFFF;
}

}  // namespace

void SurfaceBase::OnScrollBg(TouchEvent& e) {
  const TouchComponent& track = *e.component;
  const auto bar = GetScrollBarComponent();
  if (e.type != TouchEvent::TYPE_DOWN || !bar || !bar->option || bar->option->args.size() < 3) {
    return;
  }
  const int perLine = track.option->args[0];
  const bool horizontal = track.option->args[1] != 0;
  const int total = bar->option->args[0], visible = bar->option->args[1];
  const int cursorType = bar->option->args[2];
  if (visible >= total) return;

  // The middle of what will be in sight goes where the track was touched.
  const int touched =
      horizontal ? (e.x - track.x) * total / track.width : (e.y - track.y) * total / track.height;
  const int top = std::clamp(touched - visible / 2, 0, total - visible);
  if (cursorType != -1) {
    const int type = TypeOf(cursorType);
    const int cursor = bar->GetTouchValue(type);
    if (cursor < perLine * top || cursor >= perLine * (visible + top)) {
      const int last = perLine * total - 1;
      const int moved = cursor % perLine + std::min(perLine * top, last);
      bar->SetTouchValue(type, std::min(moved, last));
    }
  }
  bar->SetTouchValue(TypeOf(bar->value), top);
  if (touch_) TouchDown(bar->id);  // a finger that has lifted again holds nothing
}

}  // namespace velmo::loom
