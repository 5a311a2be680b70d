#pragma once

namespace velmo::loom {

class InputStream;
class OutputStream;

/// Three coordinates in space. In the geometry of the ground, x and z span the plane and y is the
/// height.
struct Vector3D {
  float x = 0, y = 0, z = 0;

  /// Sets this to u x v; it may be one of them.
  void Cross(const Vector3D& u, const Vector3D& v);
  void Cross(const Vector3D& v) { Cross(*this, v); }
  constexpr float Dot(const Vector3D& v) const { return x * v.x + y * v.y + z * v.z; }
  /// Gives it the length 1. Raises for the zero vector.
  void Normalize();

  void Serialize(OutputStream& os) const;
  void Deserialize(InputStream& stream);

  friend constexpr Vector3D operator+(const Vector3D& a, const Vector3D& b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z};
  }
  friend constexpr Vector3D operator-(const Vector3D& a, const Vector3D& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
  }
  friend constexpr Vector3D operator*(const Vector3D& a, float s) {
    return {a.x * s, a.y * s, a.z * s};
  }
  friend constexpr Vector3D operator/(const Vector3D& a, float s) {
    return {a.x / s, a.y / s, a.z / s};
  }
  bool operator==(const Vector3D&) const = default;
};

}  // namespace velmo::loom
