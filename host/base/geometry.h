#pragma once

#include <array>
#include <cstddef>

namespace host {

/// A colour of four parts from 0 to 1; alpha is not multiplied into the others.
struct Color {
  float r = 0, g = 0, b = 0, a = 0;
  bool operator==(const Color&) const = default;
};

inline constexpr Color kWhite{1, 1, 1, 1};
inline constexpr Color kBlack{0, 0, 0, 1};

struct Vector2 {
  float x = 0, y = 0;
  bool operator==(const Vector2&) const = default;
};

struct Vector3 {
  float x = 0, y = 0, z = 0;
  bool operator==(const Vector3&) const = default;
};

/// Left, top and size; which way y grows is up to whom it is handed.
struct Area {
  float x = 0, y = 0, width = 0, height = 0;

  float Right() const { return x + width; }
  float Bottom() const { return y + height; }
  bool Contains(float px, float py) const {
    return px >= x && px < Right() && py >= y && py < Bottom();
  }
  bool operator==(const Area&) const = default;
};

/// A 4x4 matrix for column vectors: in a product the rightmost factor applies first.
struct Matrix4 {
  std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};  // column by column

  float& At(int row, int column) { return m[static_cast<size_t>(column * 4 + row)]; }
  float At(int row, int column) const { return m[static_cast<size_t>(column * 4 + row)]; }

  static Matrix4 Translate(float x, float y, float z);
  static Matrix4 Scale(float x, float y, float z);
  /// Maps the box of these edges to the renderer's; `front` is nearest to the viewer.
  static Matrix4 Orthographic(float left, float right, float bottom, float top, float front,
                              float back);

  Vector3 Apply(const Vector3& point) const;
  bool operator==(const Matrix4&) const = default;
};

Matrix4 operator*(const Matrix4& a, const Matrix4& b);

}  // namespace host
