/*
 * Builds and applies 4x4 matrices kept as 16 floats, with the element of row r and column c at r *
 * 4 + c. Translate, Scale and Rotate each make a simple matrix and hand it to Multiply, which puts
 * it on the right of the present one; LookAt starts afresh. TransVector applies the result to a
 * point.
 */
#include "framework/util/geometry/transform.h"

#include <algorithm>
#include <cmath>

#include "javalib/exceptions.h"
#include "javalib/jmath.h"

namespace velmo::loom {
namespace {

void RequireFinite(std::initializer_list<float> values) {
  for (float value : values) {
    if (std::isinf(value)) throw ArgumentException(u"");
  }
}

void RequireRoom(size_t count) {
  if (count > 16) throw OutOfRangeException(u"A matrix has 16 elements.");
}

size_t Checked(int index) {
  // Tested as an int, since a negative index would become a huge size_t.
  if (index < 0 || index >= 16) throw OutOfRangeException();
  return static_cast<size_t>(index);
}

}  // namespace

void Transform::Set(std::span<const float> matrix) {
  RequireRoom(matrix.size());
  std::copy(matrix.begin(), matrix.end(), mtx_.begin());
}

void Transform::Get(std::span<float> matrix) const {
  RequireRoom(matrix.size());
  std::copy_n(mtx_.begin(), matrix.size(), matrix.begin());
}

void Transform::Set(int index, float value) {
  mtx_[Checked(index)] = value;
}

float Transform::Get(int index) const {
  return mtx_[Checked(index)];
}

void Transform::Multiply(const Transform& transform) {
  // Written aside, because each old element is needed for four sums and transform may be this same
  // matrix.
  Elements product{};
  for (size_t row = 0; row < 4; ++row) {
    for (size_t column = 0; column < 4; ++column) {
      float sum = 0;
      for (size_t k = 0; k < 4; ++k) sum += mtx_[row * 4 + k] * transform.mtx_[k * 4 + column];
      product[row * 4 + column] = sum;
    }
  }
  mtx_ = product;
}

void Transform::Transpose() {
  for (size_t row = 0; row < 4; ++row) {
    // Stops short of the diagonal: going through the whole row would swap each pair twice and undo
    // it.
    for (size_t column = 0; column < row; ++column) {
      std::swap(mtx_[row * 4 + column], mtx_[column * 4 + row]);
    }
  }
}

void Transform::Translate(const Vector3D& v) {
  RequireFinite({v.x, v.y, v.z});
  Multiply(Transform({1, 0, 0, v.x, 0, 1, 0, v.y, 0, 0, 1, v.z, 0, 0, 0, 1}));
}

void Transform::Scale(const Vector3D& v) {
  RequireFinite({v.x, v.y, v.z});
  Multiply(Transform({v.x, 0, 0, 0, 0, v.y, 0, 0, 0, 0, v.z, 0, 0, 0, 0, 1}));
}

void Transform::Rotate(Vector3D axis, float angle) {
  RequireFinite({axis.x, axis.y, axis.z, angle});
  if (axis == Vector3D() && angle != 0) throw ArgumentException(u"");
  axis.Normalize();
  const auto [x, y, z] = axis;
  const auto s = static_cast<float>(std::sin(JMath::ToRadians(angle)));
  const auto c = static_cast<float>(std::cos(JMath::ToRadians(angle)));
  const float t = 1 - c;
  // Axis (0, 0, 1) and 90 degrees give s 1, c 0 and t 1, but for rounding, and (1, 0, 0) turns to
  // (0, 1, 0).
  Multiply(Transform({c + x * x * t, x * y * t - z * s, x * z * t + y * s, 0,  //
                      x * y * t + z * s, c + y * y * t, y * z * t - x * s, 0,  //
                      x * z * t - y * s, y * z * t + x * s, c + z * z * t, 0,  //
                      0, 0, 0, 1}));
}

void Transform::LookAt(const Vector3D& position, const Vector3D& look, Vector3D& up) {
  Vector3D front = look - position;
  front.Normalize();
  up.Normalize();
  Vector3D side, above;
  side.Cross(front, up);
  above.Cross(side, front);
  // The rows are the axes of the view, with above negated to make y point down.
  mtx_ = {side.x,  side.y,  side.z,  0, -above.x, -above.y, -above.z, 0,
          front.x, front.y, front.z, 0, 0,        0,        0,        1};
  // Multiplied on the right, so a point is first moved relative to position and then turned.
  Translate(position * -1);
}

Vector3D Transform::TransVector(const Vector3D& v) const {
  const auto& m = mtx_;
  // The point counts as (x, y, z, 1), which is how m[3], m[7] and m[11] add the shift.
  return {v.y * m[1] + v.x * m[0] + v.z * m[2] + m[3], v.y * m[5] + v.x * m[4] + v.z * m[6] + m[7],
          v.y * m[9] + v.x * m[8] + v.z * m[10] + m[11]};
}

void Transform::TransVectorXY(float& x, float& y) const {
  const Vector3D result = TransVector({x, y, 0});
  x = result.x;
  y = result.y;
}

void Transform::TransVectorXZ(float& x, float& z) const {
  const Vector3D result = TransVector({x, 0, z});
  x = result.x;
  z = result.z;
}

}  // namespace velmo::loom
