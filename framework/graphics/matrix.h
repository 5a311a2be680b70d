#pragma once

#include <array>
#include <span>

namespace velmo::loom {

/// An affine 2D transform over row vectors: x' = x·m0 + y·m3 + m6, y' = x·m1 + y·m4 + m7. "Post"
/// operations act after what the matrix does already, "Pre" operations before it. Angles are in
/// degrees and turn clockwise on the screen. What is not a number raises an `ArgumentException` and
/// leaves the matrix as it was.
class Matrix {
 public:
  static Matrix Translate(float x, float y);
  static Matrix Scale(float x, float y, float px = 0, float py = 0);
  static Matrix Rotate(float angle, float px = 0, float py = 0);

  Matrix& Reset();
  Matrix& Set(const Matrix& transform);
  /// Replaces as many values as are given, from the first on.
  Matrix& SetValues(std::span<const float> matrix);
  void GetValues(std::span<float> matrix) const;
  bool IsIdentity() const { return *this == Matrix(); }

  Matrix& PostConcat(const Matrix& transform);
  Matrix& PreConcat(const Matrix& transform);
  /// Does `a` first, then `b`.
  Matrix& SetConcat(const Matrix& a, const Matrix& b);

  Matrix& PostTranslate(float x, float y);
  Matrix& PreTranslate(float x, float y);
  Matrix& PostScale(float x, float y, float px = 0, float py = 0);
  Matrix& PreScale(float x, float y, float px = 0, float py = 0);
  Matrix& PostRotate(float angle, float px = 0, float py = 0);
  Matrix& PreRotate(float angle, float px = 0, float py = 0);

  Matrix& SetTranslate(float x, float y);
  Matrix& SetScale(float x, float y, float px = 0, float py = 0);
  Matrix& SetRotate(float angle, float px = 0, float py = 0);

  void MapPoints(float& x, float& y) const;
  /// Pairs of x and y.
  void MapPoints(std::span<const float> src, std::span<float> dst) const;
  void MapPoints(std::span<float> pts) const { MapPoints(pts, pts); }

  bool operator==(const Matrix&) const = default;

 private:
  std::array<float, 9> mtx_{1, 0, 0, 0, 1, 0, 0, 0, 1};
};

}  // namespace velmo::loom
