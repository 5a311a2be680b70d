#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "framework/util/geometry/circle.h"
#include "framework/util/geometry/hit.h"
#include "framework/util/geometry/point.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/geometry/vector3d.h"

namespace velmo::loom {

class Transform;

/// Plane geometry and integer math. Forms that take a `Vector3D` work on the ground (x and z), the
/// others on X and Y. Angles are in degrees.
class VelmoMath {
 public:
  static constexpr float PI = 3.1415927f;

  // Hit tests. A point on an edge is outside a rectangle, and inside everything else; rectangles
  // and circles that touch do meet.
  static bool CheckHitPointRect(int x, int y, int rcx, int rcy, int rcw, int rch);
  static bool CheckHitPointRect(float x, float y, float rcx, float rcy, float rcw, float rch);
  static bool CheckHitPointRect(const Point& p, const Rect& rc);
  static bool CheckHitPointRect(const PointF& p, const RectF& rc);
  static bool CheckHitPointCircle(const Vector3D& pos1, const Vector3D& pos2, float r);
  static bool CheckHitPointCircle(const PointF& p, const CircleF& circle);
  static bool CheckHitCircle(const Vector3D& pos1, float rad1, const Vector3D& pos2, float rad2);
  static bool CheckHitCircle(const CircleF& c1, const CircleF& c2);
  static bool CheckHitPointBox(const Vector3D& point, const Vector3D& min, const Vector3D& max);
  static bool CheckHitPointBox(const PointF& point, const PointF& min, const PointF& max);
  static bool CheckHitPointTriangle(const Vector3D& p, const Vector3D& v1, const Vector3D& v2,
                                    const Vector3D& v3);
  static bool CheckHitPointTriangle(const PointF& p, const PointF& v1, const PointF& v2,
                                    const PointF& v3);
  static bool CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2);
  static bool CheckHitRect(float x1, float y1, float w1, float h1, float x2, float y2, float w2,
                           float h2);
  static bool CheckHitRect(const RectF& rect1, const RectF& rect2);
  /// A convex polygon, in either winding.
  static bool IsContainPoint(std::span<const Vector3D> v, float x, float z);
  static bool IsContainPoint(std::span<const PointF> v, float x, float z);

  // Segments.

  /// Where the segment from `pos1` along `vec1` enters the circle; one that starts inside misses.
  static bool CheckHitLineCircle(const Vector3D& pos1, const Vector3D& vec1, const Vector3D& pos2,
                                 float r, Vector3D* cross = nullptr);
  static Hit CheckHitLineCircle(const PointF& p1, const PointF& p2, const CircleF& circle);
  /// Whether AB and CD cross, and where. Parallel segments never do.
  static bool CheckHitLine(int ax, int ay, int bx, int by, int cx, int cy, int dx, int dy,
                           std::array<int, 2>* cross = nullptr);
  static bool CheckHitLine(float ax, float ay, float bx, float by, float cx, float cy, float dx,
                           float dy, std::array<float, 2>* cross = nullptr);
  static Hit CheckHitLine(const PointF& a, const PointF& b, const PointF& c, const PointF& d);
  /// Whether two segments have a point in common, touching and overlapping ones included.
  static bool CheckHitLinePlane(const PointF& a1, const PointF& a2, const PointF& b1,
                                const PointF& b2);
  static bool CheckHitLinePlane(const Vector3D& a1, const Vector3D& a2, const Vector3D& b1,
                                const Vector3D& b2);
  static bool CheckHitLinePlane(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y,
                                float b2x, float b2y);
  static bool CheckHitLineRect(const PointF& p1, const PointF& p2, float rcx, float rcy, float rcw,
                               float rch);
  static bool CheckHitLineRect(const Vector3D& p1, const Vector3D& p2, float rcx, float rcy,
                               float rcw, float rch);

  // Endless lines.

  /// The foot of the perpendicular from `p`; none when a1 and a2 are one point.
  static std::optional<Vector3D> GetCrossPlane(const Vector3D& a1, const Vector3D& a2,
                                               const Vector3D& p);
  static Hit GetCrossPlane(const PointF& a1, const PointF& a2, const PointF& p);
  /// Where two lines cross; infinite or NaN when they are parallel.
  static void GetCrossLine(float v1x, float v1y, float v2x, float v2y, float v3x, float v3y,
                           float v4x, float v4y, float& cx, float& cy);
  static Vector3D GetCrossLine(float v1x, float v1y, float v2x, float v2y, float v3x, float v3y,
                               float v4x, float v4y);
  static Vector3D GetCrossLine(const Vector3D& v1, const Vector3D& v2, const Vector3D& v3,
                               const Vector3D& v4);
  static PointF GetCrossLine(const PointF& v1, const PointF& v2, const PointF& v3,
                             const PointF& v4);

  // Angles and measures.

  /// The direction of (x, z), from +z towards +x: 0 to 360.
  static float VecToAngle(float x, float z);
  /// The angle from the first vector to the second, 0 to 360, counter-clockwise with y upwards.
  static float VecToAngle(float v1x, float v1y, float v2x, float v2y);
  static float GetDifferenceAngle(float angle1, float angle2);
  /// The point on a 240 x 240 view, and its depth. The matrix keeps the move to the point.
  static std::array<float, 3> TransPoint(float x, float y, float z, Transform& viewMatrix,
                                         int viewAngle);
  /// AB . CD, AB . AC, and of two vectors.
  static int DotProduct(int ax, int ay, int bx, int by, int cx, int cy, int dx, int dy);
  static float DotProduct(float ax, float ay, float bx, float by, float cx, float cy, float dx,
                          float dy);
  static int DotProduct(int ax, int ay, int bx, int by, int cx, int cy);
  static float DotProduct(float ax, float ay, float bx, float by, float cx, float cy);
  static float DotProduct(float v1x, float v1y, float v2x, float v2y);
  static float GetDistance(float x1, float y1, float x2, float y2);
  static float GetDistanceSq(float x1, float y1, float x2, float y2);
  /// 1 when P lies left of P1 to P2 with y upwards, -1 right of it, 0 on it.
  static int GetLineSide(float px, float py, float x1, float y1, float x2, float y2);
  static Vector3D GetNormalVector(const Vector3D& p1, const Vector3D& p2, const Vector3D& p3);
  static PointF GetNormalVector2D(const PointF& v1, const PointF& v2);
  static std::array<float, 2> GetNormalVector2D(float x1, float y1, float x2, float y2);
  /// Ballistics on flat ground. NaN when the distance is out of reach.
  static float GetArrivalAngle(float speed, float gravity, float distance);
  static float GetArrivalDistance(float speed, float gravity, float angle);
  static float GetArrivalSpeed(float gravity, float angle, float distance);

  // Triangles. Circles are centre x, centre y, radius.
  using CircleResult = std::array<float, 3>;
  static float GetTriangleArea(float ax, float ay, float bx, float by, float cx, float cy);
  static CircleResult GetInscribedCircle(float ax, float ay, float bx, float by, float cx,
                                         float cy);
  static CircleResult GetCircumscribedCircle(float ax, float ay, float bx, float by, float cx,
                                             float cy);
  /// The circle beyond AB (0), BC (1) or CA (2).
  static CircleResult GetEscribedCircle(float ax, float ay, float bx, float by, float cx, float cy,
                                        int side = 0);

  // Integers.

  static int Pow(int x, int y);
  /// The root without its fraction; one below a square gives the root of the square. 0 for negative
  /// numbers.
  static int64_t Sqrt(int64_t c);
  static float Cbrt(float c);
  static void Sort(std::span<int> list);
  /// Sorts the rows by one column, not stably. `upOrDown` off gives them the other way round.
  static std::vector<std::vector<int>> QSort(std::vector<std::vector<int>>& data, int target,
                                             bool upOrDown);
  /// The cells of a straight line, both ends included. `isXInc`: x changes at every step.
  static std::vector<Point> GetLine(int x1, int y1, int x2, int y2, bool* isXInc = nullptr);
};

}  // namespace velmo::loom
