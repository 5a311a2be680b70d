/*
 * Builds, multiplies and applies 4x4 matrices. The builders start from the identity that a new
 * `Matrix4` holds and set only what differs.
 */
#include "host/base/geometry.h"

namespace host {

Matrix4 Matrix4::Translate(float x, float y, float z) {
  Matrix4 result;
  result.At(0, 3) = x;
  result.At(1, 3) = y;
  result.At(2, 3) = z;
  return result;
}

Matrix4 Matrix4::Scale(float x, float y, float z) {
  Matrix4 result;
  result.At(0, 0) = x;
  result.At(1, 1) = y;
  result.At(2, 2) = z;
  return result;
}

// Scales each axis to a length of 2 around 0: with left 0 and right 200, x becomes x / 100 - 1.
// Opposite edges must differ, or this divides by zero.
Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float front,
                              float back) {
  Matrix4 result;
  result.At(0, 0) = 2 / (right - left);
  result.At(1, 1) = 2 / (top - bottom);
  result.At(2, 2) = 2 / (back - front);
  result.At(0, 3) = -(right + left) / (right - left);
  result.At(1, 3) = -(top + bottom) / (top - bottom);
  result.At(2, 3) = -(back + front) / (back - front);
  return result;
}

// Takes the point's fourth part as 1, so that the translation counts, and ignores the bottom row.
Vector3 Matrix4::Apply(const Vector3& p) const {
  return {At(0, 0) * p.x + At(0, 1) * p.y + At(0, 2) * p.z + At(0, 3),
          At(1, 0) * p.x + At(1, 1) * p.y + At(1, 2) * p.z + At(1, 3),
          At(2, 0) * p.x + At(2, 1) * p.y + At(2, 2) * p.z + At(2, 3)};
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
  Matrix4 result;
  for (int row = 0; row < 4; ++row) {
    for (int column = 0; column < 4; ++column) {
      float sum = 0;
      for (int k = 0; k < 4; ++k) sum += a.At(row, k) * b.At(k, column);
      result.At(row, column) = sum;
    }
  }
  return result;
}

}  // namespace host
