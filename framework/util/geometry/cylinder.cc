#include "framework/util/geometry/cylinder.h"

#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// Names the height before the radius, unlike the order in which they are stored.
template <typename Number, typename Shape>
std::u16string Write(const Shape& shape) {
  if (shape.IsEmpty()) return u"null";
  const auto& base = shape.Base;
  return u"( X:" + Number::ToString(base.Position.X) + u" Y:" + Number::ToString(base.Position.Y) +
         u" H:" + Number::ToString(base.Position.H) + u" Height:" + Number::ToString(shape.Height) +
         u" Radius:" + Number::ToString(base.Radius) + u" )";
}

}  // namespace

std::u16string Cylinder::ToString() const {
  return Write<JInteger>(*this);
}
std::u16string CylinderF::ToString() const {
  return Write<JFloat>(*this);
}

}  // namespace velmo::loom
