#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace velmo::loom {

class Seb;
class Sprite;

/// One depth group of a frame of a sprite animation: a run of its sprites that are drawn at one
/// depth. Groups may mark lines on the ground by which objects are ordered on the map.
class DepthInfo {
 public:
  static constexpr int DLINE_X1 = 0, DLINE_Y1 = 1, DLINE_X2 = 2, DLINE_Y2 = 3, DLINE_SIZE = 4;

  explicit DepthInfo(const Seb& seb) : seb_(&seb) {}

  int depth = 0;  // in depth units times `scale`
  int x = 0, y = 0;
  int scale = 1;
  int start = 0, length = 0;  // its sprites in the frame's list
  bool isDefaultDepth = false;
  std::vector<int> depthLines;  // one or two segments

  /// A depth-line sprite holds up to two directions, (U, V) and (W, H), from its place.
  void CreateDepthLines(const Sprite& sp, int scale);
  /// Each value is kept in 16 bits.
  void SetBoundingRect(int x, int y, int width, int height);
  /// Left, top, width and height with the animation at (x, y), mirrored as it is.
  std::array<int, 4> GetBoundingRect(int x, int y) const;
  int GetLast() const { return start + length - 1; }

 private:
  const Seb* seb_;
  std::array<int16_t, 4> bound_{};
};

}  // namespace velmo::loom
