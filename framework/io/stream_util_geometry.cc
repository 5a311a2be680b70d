/*
 * Reads and writes the geometry types as their plain numbers, one after the other. Each public
 * function passes its type to one of two templates, which walk the tuple from `Fields()` and let
 * `StreamUtil` encode each element by its own type. That tuple is thus the stored layout: changing
 * its order or a field's type breaks data already saved.
 */
#include <tuple>
#include <type_traits>

#include "framework/io/stream_util.h"
#include "framework/util/location.h"
#include "framework/util/point.h"
#include "framework/util/rect.h"
#include "framework/util/size.h"

namespace velmo::loom {
namespace {

template <typename Value>
Value ReadFields(InputStream& stream) {
  Value value;
  // `T` is deduced from the field, so the field's type alone picks the encoding.
  const auto read = [&stream]<typename T>(T& field) { field = StreamUtil::ReadValue<T>(stream); };
  // The comma fold runs from left to right, which keeps the reads in tuple order. `auto&` needs
  // `Fields()` to give references to the members; copies wouldn't compile.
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

void StreamUtil::WritePoint(OutputStream& os, const Point& value) {
  WriteFields(os, value);
}
void StreamUtil::WritePointF(OutputStream& os, const PointF& value) {
  WriteFields(os, value);
}
void StreamUtil::WriteLocation(OutputStream& os, const Location& value) {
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

}  // namespace velmo::loom
