#pragma once

#include <array>
#include <span>

#include "framework/util/geometry/vector3d.h"

// This game doesn't use it.
namespace velmo::loom {

/// A 4x4 matrix, row by row, for column vectors. What is built last acts first on a point. The
/// bottom row is never used.
class Transform {
 public:
  using Elements = std::array<float, 16>;

  constexpr Transform() = default;

  /// Replaces the first elements, as many as there are (16 at most).
  void Set(std::span<const float> matrix);
  void Get(std::span<float> matrix) const;
  void Set(int index, float value);
  float Get(int index) const;
  void SetIdentity() { *this = Transform(); }
  void Multiply(const Transform& transform);
  void Transpose();
  // Never supported: these leave the matrix as it is.
  void Invert() {}
  void RotateQuat(const Vector3D& /*v*/, float /*w*/) {}

  // Infinite numbers raise an `ArgumentException`.
  void Translate(const Vector3D& v);
  void Scale(const Vector3D& v);
  /// Turns about an axis by an angle in degrees. Only the angle 0 may go without an axis, and it
  /// then fails like the axis does.
  void Rotate(Vector3D axis, float angle);
  /// The view from `position` towards `look`; it has y downwards. `up` is normalised.
  void LookAt(const Vector3D& position, const Vector3D& look, Vector3D& up);

  Vector3D TransVector(const Vector3D& v) const;
  /// The same for points with z = 0, or y = 0, whose other coordinate does not matter.
  void TransVectorXY(float& x, float& y) const;
  void TransVectorXZ(float& x, float& z) const;

  bool operator==(const Transform&) const = default;

 private:
  explicit constexpr Transform(const Elements& elements) : mtx_(elements) {}

  Elements mtx_{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
};

}  // namespace velmo::loom
