#pragma once

#include <initializer_list>
#include <vector>

#include "host/files/picture.h"
#include "javalib/bytes.h"

namespace velmo::loom {

inline void AppendShorts(Bytes& data, std::initializer_list<int> values) {
  for (const int value : values) {
    data.push_back(static_cast<uint8_t>(value >> 8));
    data.push_back(static_cast<uint8_t>(value));
  }
}

/// A picture in one colour.
inline Bytes MakePng(int width, int height, host::Rgba color) {
  const auto pixels = static_cast<size_t>(width) * static_cast<size_t>(height);
  return host::EncodePng(width, height, std::vector(pixels, color));
}

/// An animation that shows `width` x `height` pixels of picture `texture` at (x, y) in each frame.
inline Bytes MakeSeb(int frames, int texture, int x, int y, int width, int height) {
  Bytes seb{0xFF};
  AppendShorts(seb, {1, frames, 2});
  for (const int frame : {0, frames - 1}) {
    AppendShorts(seb, {frame, texture, x, y});
    seb.push_back(0);  // no blending
    AppendShorts(seb, {0, 0, width, height});
    seb.push_back(0);  // not mirrored
  }
  return seb;
}

}  // namespace velmo::loom
