/*
 * Maps points through translations, scalings and rotations, alone and combined, and compares the
 * results with worked values. A second test checks that a refused operation leaves its matrix as
 * it was.
 */
#include "framework/graphics/matrix.h"

#include <gtest/gtest.h>

#include <cmath>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

struct Case {
  const char* name;
  Matrix matrix;
  float x, y, toX, toY;
};

TEST(MatrixTest, PointsGoWhereTheOperationsSay) {
  const Matrix moved = Matrix::Translate(10, 0);
  // Pre operations reach the point first, Post operations last: x = 3 gives (3 + 10) * 2 = 26 with
  // PostScale and 3 * 2 + 10 = 16 with PreScale. They work on copies, so moved stays the same for
  // the next row.
  const Case cases[] = {
      {"identity", {}, 3, 4, 3, 4},
      {"moved", moved, 3, 4, 13, 4},
      {"moved, then scaled", Matrix(moved).PostScale(2, 2), 3, 4, 26, 8},
      {"scaled, then moved", Matrix(moved).PreScale(2, 2), 3, 4, 16, 8},
      {"scaled about a point", Matrix::Scale(2, 2, 5, 5), 6, 5, 7, 5},
      {"scaled about a point before", Matrix(moved).PreScale(2, 2, 5, 5), 6, 5, 17, 5},
      {"turned clockwise", Matrix::Rotate(90), 1, 0, 0, 1},
      {"turned about a point", Matrix::Rotate(90, 2, 2), 3, 2, 2, 3},
      {"turned before", Matrix(moved).PreRotate(90), 1, 0, 10, 1},
      {"moved before", Matrix::Scale(2, 2).PreTranslate(1, 1), 0, 0, 2, 2},
  };
  for (const Case& test : cases) {
    float x = test.x, y = test.y;
    test.matrix.MapPoints(x, y);
    EXPECT_NEAR(x, test.toX, 1e-5) << test.name;
    EXPECT_NEAR(y, test.toY, 1e-5) << test.name;
  }
}

TEST(MatrixTest, WhatIsNoNumberIsRefusedAndChangesNothing) {
  Matrix matrix = Matrix::Translate(1, 2);
  // The refusal must leave no step half done, not even the shift to the point (5, 5), since the
  // matrix is compared afterwards.
  EXPECT_THROW(matrix.PostScale(std::nanf(""), 1, 5, 5), ArgumentException);
  EXPECT_THROW(matrix.PreRotate(std::nanf("")), ArgumentException);
  EXPECT_EQ(matrix, Matrix::Translate(1, 2));
}

}  // namespace
}  // namespace velmo::loom
