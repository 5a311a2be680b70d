#pragma once

#include <cstdint>
#include <mutex>
#include <vector>

#include "framework/resources/seb/sprite.h"
#include "framework/util/geometry/rect.h"

namespace velmo::loom {

class InputStream;

/// What a sprite animation's file holds: for each layer its key sprites, by frame. It never changes
/// once read, so animations share it between threads.
class SebData {
 public:
  SebData() = default;
  /// Raises when the data ends early or its version is unknown.
  explicit SebData(InputStream& stream);

  int Frames() const { return frames_; }
  int Layers() const { return static_cast<int>(layers_.size()); }

  /// The sprite of a layer at a frame, moved between two keys; an empty one before the first and
  /// after the last.
  Sprite At(int layer, int frame) const;

  /// What encloses all that a frame, or the whole animation, shows.
  Rect Bounds(int frame) const;
  const Rect& Bounds() const;
  /// The same by the pixels, where the file tells them.
  Rect PixelBounds(int frame) const;
  const Rect& PixelBounds() const;

 private:
  /// One sprite as it is stored.
  struct Key {
    int16_t frame = 0, texId = 0, u = 0, v = 0, w = 0, h = 0, x = 0, y = 0;
    bool reverseU = false, reverseV = false;
    uint8_t blend = 0;
    int32_t color = 0;
  };
  class Reader;

  static Sprite ToSprite(const Key& key);
  void MeasureWhole() const;

  int frames_ = 0;
  std::vector<std::vector<Key>> layers_;
  std::vector<Rect> pixelRects_;

  mutable std::once_flag measured_;
  mutable Rect whole_, wholePixels_;
};

}  // namespace velmo::loom
