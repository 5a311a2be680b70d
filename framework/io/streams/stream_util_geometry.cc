/*
 * Moves geometry values in and out of streams without a tag or a presence flag in front, so a
 * reader must already know which type comes next. Most types go through ReadFields and
 * WriteFields, which walk the tuple from the value's Fields() and hand each member to the typed
 * ReadValue and WriteValue. The order of Fields() is therefore the stored order for both
 * directions. Vector3D uses its own Serialize and Deserialize, and FixedFloat travels as one long.
 */
#include <tuple>

#include "framework/io/streams/stream_util.h"
#include "framework/util/geometry/circle.h"
#include "framework/util/geometry/cylinder.h"
#include "framework/util/geometry/location.h"
#include "framework/util/geometry/point.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/geometry/size.h"
#include "framework/util/geometry/vector3d.h"
#include "framework/util/math/fixed_float.h"

namespace velmo::loom {
namespace {

template <typename Value>
Value ReadFields(InputStream& stream) {
  Value value;
  // T is deduced from the member itself, so its declared type picks the encoding; changing a
  // member from int32_t to float changes what is read here and written by WriteFields.
  const auto read = [&stream]<typename T>(T& field) { field = StreamUtil::ReadValue<T>(stream); };
  // The comma fold runs strictly left to right, which keeps the reads in stored order. Fields()
  // has to yield references here, since the reads assign through them into value.
  std::apply([&read](auto&... fields) { (read(fields), ...); }, value.Fields());
  return value;
}

template <typename Value>
void WriteFields(OutputStream& os, const Value& value) {
  const auto write = [&os](const auto& field) { StreamUtil::WriteValue(os, field); };
  std::apply([&write](const auto&... fields) { (write(fields), ...); }, value.Fields());
}

}  // namespace

Point StreamUtil::ReadPoint(InputStream& stream) {
  return ReadFields<Point>(stream);
}
PointF StreamUtil::ReadPointF(InputStream& stream) {
  return ReadFields<PointF>(stream);
}
Location StreamUtil::ReadLocation(InputStream& stream) {
  return ReadFields<Location>(stream);
}
Circle StreamUtil::ReadCircle(InputStream& stream) {
  return ReadFields<Circle>(stream);
}
CircleF StreamUtil::ReadCircleF(InputStream& stream) {
  return ReadFields<CircleF>(stream);
}
Cylinder StreamUtil::ReadCylinder(InputStream& stream) {
  return ReadFields<Cylinder>(stream);
}
CylinderF StreamUtil::ReadCylinderF(InputStream& stream) {
  return ReadFields<CylinderF>(stream);
}
Rect StreamUtil::ReadRect(InputStream& stream) {
  return ReadFields<Rect>(stream);
}
RectF StreamUtil::ReadRectF(InputStream& stream) {
  return ReadFields<RectF>(stream);
}
Size StreamUtil::ReadSize(InputStream& stream) {
  return ReadFields<Size>(stream);
}
SizeF StreamUtil::ReadSizeF(InputStream& stream) {
  return ReadFields<SizeF>(stream);
}
// There is no presence flag in this form. A Vector3D stored through WriteValue or WriteObject has
// a boolean in front, so the two forms can't be read for each other.
Vector3D StreamUtil::ReadVector3D(InputStream& stream) {
  Vector3D value;
  value.Deserialize(stream);
  return value;
}
Vector3D StreamUtil::ReadVector3D_iOS_OLD(InputStream& stream) {
  Vector3D value;
  // The list fixes the order x, y, z, and each component goes through the separate float decoder
  // instead of ReadFloat.
  for (float* field : {&value.x, &value.y, &value.z}) *field = ReadFloat_iOS_OLD(stream);
  return value;
}
FixedFloat StreamUtil::ReadFixedFloat(InputStream& stream) {
  // The long is taken as a count of hundredths without scaling here, so WriteFixedFloat has to
  // store the same unit.
  return FixedFloat::OfHundredths(ReadLong(stream));
}

void StreamUtil::WritePoint(OutputStream& os, const Point& value) {
  WriteFields(os, value);
}
void StreamUtil::WritePointF(OutputStream& os, const PointF& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteLocation(OutputStream& os, const Location& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteCircle(OutputStream& os, const Circle& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteCircleF(OutputStream& os, const CircleF& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteCylinder(OutputStream& os, const Cylinder& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteCylinderF(OutputStream& os, const CylinderF& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteRect(OutputStream& os, const Rect& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteRectF(OutputStream& os, const RectF& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteSize(OutputStream& os, const Size& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteSizeF(OutputStream& os, const SizeF& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteVector3D(OutputStream& os, const Vector3D& value) {
  value.Serialize(os);
}
void StreamUtil::WriteFixedFloat(OutputStream& os, FixedFloat value) {
  WriteLong(os, value.Value());
}

}  // namespace velmo::loom
