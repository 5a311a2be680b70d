/*
 * Composes 3x3 matrices stored row by row and applies them to points. As a point stands to the
 * left of the matrix, Post operations multiply on the right and Pre operations on the left.
 * Translating and scaling do so in place, while turning goes through SetConcat. A pivot is handled
 * by moving it to the origin, acting, and moving it back. Arguments are checked for NaN before the
 * first write, so that no throw comes between two steps.
 */
#include "framework/graphics/matrix.h"

#include <algorithm>
#include <cmath>

#include "framework/util/math/fast_math.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

void RequireNumbers(float x, float y) {
  if (std::isnan(x) || std::isnan(y)) {
    throw ArgumentException(u"A matrix needs numbers to move, scale or turn by.");
  }
}

}  // namespace

Matrix Matrix::Translate(float x, float y) {
  return Matrix().PostTranslate(x, y);
}
Matrix Matrix::Scale(float x, float y, float px, float py) {
  return Matrix().PostScale(x, y, px, py);
}
Matrix Matrix::Rotate(float angle, float px, float py) {
  return Matrix().PostRotate(angle, px, py);
}

Matrix& Matrix::Reset() {
  return *this = {};
}
Matrix& Matrix::Set(const Matrix& transform) {
  return *this = transform;
}

Matrix& Matrix::SetValues(std::span<const float> matrix) {
  if (matrix.size() > mtx_.size()) throw OutOfRangeException(u"A matrix has nine values.");
  std::copy(matrix.begin(), matrix.end(), mtx_.begin());
  return *this;
}

void Matrix::GetValues(std::span<float> matrix) const {
  if (matrix.size() > mtx_.size()) throw OutOfRangeException(u"A matrix has nine values.");
  std::copy_n(mtx_.begin(), matrix.size(), matrix.begin());
}

Matrix& Matrix::PostConcat(const Matrix& transform) {
  return SetConcat(*this, transform);
}
Matrix& Matrix::PreConcat(const Matrix& transform) {
  return SetConcat(transform, *this);
}

Matrix& Matrix::SetConcat(const Matrix& a, const Matrix& b) {
  // Built apart because PostConcat and PreConcat pass this matrix as an operand: writing straight
  // into mtx_ would spoil values still to be read.
  std::array<float, 9> product;
  for (size_t row = 0; row < 9; row += 3) {
    for (size_t column = 0; column < 3; ++column) {
      product[row + column] = a.mtx_[row] * b.mtx_[column] + a.mtx_[row + 1] * b.mtx_[column + 3] +
                              a.mtx_[row + 2] * b.mtx_[column + 6];
    }
  }
  mtx_ = product;
  return *this;
}

Matrix& Matrix::PostTranslate(float x, float y) {
  RequireNumbers(x, y);
  // In an affine matrix the third column is 0, 0, 1, so just m6 and m7 change, by x and y.
  for (size_t row = 0; row < 9; row += 3) {
    mtx_[row] += mtx_[row + 2] * x;
    mtx_[row + 1] += mtx_[row + 2] * y;
  }
  return *this;
}

Matrix& Matrix::PreTranslate(float x, float y) {
  RequireNumbers(x, y);
  for (size_t column = 0; column < 3; ++column) {
    mtx_[column + 6] += mtx_[column] * x + mtx_[column + 3] * y;
  }
  return *this;
}

Matrix& Matrix::PostScale(float x, float y, float px, float py) {
  RequireNumbers(x, y);
  RequireNumbers(px, py);
  // Scaling the identity by 2 about px 10 takes m6 to -10, then to -20 with m0 at 2, then back to
  // -10: x 15 maps to 20 and x 10 stays put.
  PostTranslate(-px, -py);
  for (size_t row = 0; row < 9; row += 3) {
    mtx_[row] *= x;
    mtx_[row + 1] *= y;
  }
  return PostTranslate(px, py);
}

Matrix& Matrix::PreScale(float x, float y, float px, float py) {
  RequireNumbers(x, y);
  RequireNumbers(px, py);
  // Each Pre step acts before those already there, so the calls run in reverse: the last one, by
  // -px, is the first to reach a point.
  PreTranslate(px, py);
  for (size_t column = 0; column < 3; ++column) {
    mtx_[column] *= x;
    mtx_[column + 3] *= y;
  }
  return PreTranslate(-px, -py);
}

namespace {

Matrix Rotation(float angle) {
  const float sin = FastMath::Sin(angle), cos = FastMath::Cos(angle);
  // At 90 degrees the point (1, 0) maps to (cos, sin), about (0, 1), which is down on the screen.
  return Matrix().SetValues(std::array{cos, sin, 0.0f, -sin, cos, 0.0f, 0.0f, 0.0f, 1.0f});
}

}  // namespace

Matrix& Matrix::PostRotate(float angle, float px, float py) {
  RequireNumbers(angle, angle);
  RequireNumbers(px, py);
  return PostTranslate(-px, -py).PostConcat(Rotation(angle)).PostTranslate(px, py);
}

Matrix& Matrix::PreRotate(float angle, float px, float py) {
  RequireNumbers(angle, angle);
  RequireNumbers(px, py);
  return PreTranslate(px, py).PreConcat(Rotation(angle)).PreTranslate(-px, -py);
}

Matrix& Matrix::SetTranslate(float x, float y) {
  return *this = Translate(x, y);
}
Matrix& Matrix::SetScale(float x, float y, float px, float py) {
  return *this = Scale(x, y, px, py);
}
Matrix& Matrix::SetRotate(float angle, float px, float py) {
  return *this = Rotate(angle, px, py);
}

void Matrix::MapPoints(float& x, float& y) const {
  // Both are kept, as the line for y needs the old x.
  const float fromX = x, fromY = y;
  x = fromX * mtx_[0] + fromY * mtx_[3] + mtx_[6];
  y = fromX * mtx_[1] + fromY * mtx_[4] + mtx_[7];
}

void Matrix::MapPoints(std::span<const float> src, std::span<float> dst) const {
  // An odd last value is skipped, and `dst` must have room for every pair. Each pair is read
  // before it is written, so both spans may be the same one.
  for (size_t i = 0; i + 1 < src.size(); i += 2) {
    float x = src[i], y = src[i + 1];
    MapPoints(x, y);
    dst[i] = x;
    dst[i + 1] = y;
  }
}

}  // namespace velmo::loom
