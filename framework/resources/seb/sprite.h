#pragma once

#include <array>
#include <cstddef>
#include <span>

namespace velmo::loom {

/// One sprite of an animation as it is drawn: the picture and the source rectangle, the place
/// relative to the animation's origin, mirroring, blending and colour. An empty one stands for a
/// layer that shows nothing at a frame.
class Sprite {
 public:
  enum Item {
    SP_FRAME_NO,
    SP_TEX_ID,
    SP_U,
    SP_V,
    SP_W,
    SP_H,
    SP_TRANS_X,
    SP_TRANS_Y,
    SP_REVERS_U,
    SP_REVERS_V,
    SP_BLEND,
    SP_COLOR,
    SP_END,
  };

  // Texture numbers below 0 are shapes and marks.
  static constexpr int TEXID_NONE = -1;
  static constexpr int TEXID_FRECT = -2;
  static constexpr int TEXID_RECT = -3;
  static constexpr int TEXID_LINE = -4;
  static constexpr int TEXID_HIDELINE = -8;  // a depth line
  static constexpr int TEXID_HIDERECT = -9;  // a depth mark

  int FrameNo() const { return value_[SP_FRAME_NO]; }
  int TexId() const { return value_[SP_TEX_ID]; }
  int U() const { return value_[SP_U]; }
  int V() const { return value_[SP_V]; }
  int W() const { return value_[SP_W]; }
  int H() const { return value_[SP_H]; }
  int X() const { return value_[SP_TRANS_X]; }
  int Y() const { return value_[SP_TRANS_Y]; }
  bool ReverseU() const { return value_[SP_REVERS_U] != 0; }
  bool ReverseV() const { return value_[SP_REVERS_V] != 0; }
  /// 0 none, 1 translucent, 2 additive, 3 subtractive.
  int Blend() const { return value_[SP_BLEND]; }
  int Color() const { return value_[SP_COLOR]; }

  bool IsEmpty() const { return FrameNo() < 0; }
  explicit operator bool() const { return !IsEmpty(); }
  bool operator==(const Sprite&) const = default;

  int& operator[](int item) { return value_[static_cast<size_t>(item)]; }
  int operator[](int item) const { return value_[static_cast<size_t>(item)]; }
  std::span<const int> Values() const { return value_; }

 private:
  std::array<int, SP_END> value_{-1};
};

}  // namespace velmo::loom
