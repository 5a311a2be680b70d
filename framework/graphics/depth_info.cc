/*
 * Turns what an animation stores about a depth group into ground lines and a bounding box that
 * other code can use.
 */
#include "framework/graphics/depth_info.h"

#include <utility>

#include "framework/resources/seb/seb.h"

namespace velmo::loom {

void DepthInfo::CreateDepthLines(const Sprite& sp, int scale) {
  depthLines.clear();
  // Y values are multiplied by `scale`, X values are not. A direction of (0, 0) gives no segment.
  for (const auto& [dx, dy] : {std::pair(sp.U(), sp.V()), std::pair(sp.W(), sp.H())}) {
    if (dx == 0 && dy == 0) continue;
    depthLines.insert(depthLines.end(),
                      {sp.X(), sp.Y() * scale, sp.X() + dx, (sp.Y() + dy) * scale});
  }
  if (depthLines.empty()) depthLines.assign(DLINE_SIZE, 0);
}

void DepthInfo::SetBoundingRect(int x, int y, int width, int height) {
  bound_ = {static_cast<int16_t>(x), static_cast<int16_t>(y), static_cast<int16_t>(width),
            static_cast<int16_t>(height)};
}

std::array<int, 4> DepthInfo::GetBoundingRect(int x, int y) const {
  auto [left, top, width, height] = std::array<int, 4>{bound_[0], bound_[1], bound_[2], bound_[3]};
  // Mirroring works in whole pixels about the middle, so odd sizes end up one pixel off.
  if (seb_->IsFlipHorizontal()) left = -width / 2 * 2 - left;
  // With height 5 and top -2 this gives -4 + 2 = -2, where an exact mirror gives -3.
  if (seb_->IsFlipVertical()) top = -height / 2 * 2 - top;
  return {x + left, y + top, width, height};
}

}  // namespace velmo::loom
