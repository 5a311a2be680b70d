/*
 * Turns the numbers of the geometry types into text and bytes, and reads them back from bytes.
 * Each method casts itself to Self, takes the tuple from Fields and lets std::apply spread it over
 * a comma fold, which goes from left to right, so text and stream share one order. The Write and
 * Read overloads pick the format by the type of the field.
 */
#include "framework/util/geometry/value_type.h"

#include <tuple>

#include "framework/util/geometry/cylinder.h"
#include "framework/util/geometry/location.h"
#include "framework/util/geometry/padding.h"
#include "framework/util/geometry/point.h"
#include "framework/util/geometry/rect.h"
#include "framework/util/geometry/size.h"
#include "javalib/data_input_stream.h"
#include "javalib/data_output_stream.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

void Write(OutputStream& os, int32_t value) {
  DataOutputStream(os).WriteInt(value);
}
void Write(OutputStream& os, float value) {
  DataOutputStream(os).WriteFloat(value);
}
void Read(InputStream& stream, int32_t& value) {
  value = DataInputStream(stream).ReadInt();
}
void Read(InputStream& stream, float& value) {
  value = DataInputStream(stream).ReadFloat();
}

}  // namespace

template <typename Self>
std::u16string ValueType<Self>::ToString() const {
  if (empty_) return u"null";
  std::u16string text = u"( ";
  const char16_t* const* name = Self::NAMES;
  const auto add = [&](auto value) {
    // Steps through NAMES together with the fields: Point(1, 2, 0) becomes ( X:1 Y:2 H:0 ).
    text.append(*name++).append(u":").append(JString::ValueOf(value)).append(u" ");
  };
  std::apply([&](auto... values) { (add(values), ...); }, static_cast<const Self&>(*this).Fields());
  return text + u")";
}

template <typename Self>
void ValueType<Self>::Serialize(OutputStream& os) const {
  // Checked first, so that nothing of an empty value reaches the stream.
  if (empty_) throw InvalidOperationException(u"An empty value can't be written.");
  std::apply([&](auto... values) { (Write(os, values), ...); },
             static_cast<const Self&>(*this).Fields());
}

template <typename Self>
void ValueType<Self>::Deserialize(InputStream& stream) {
  // The auto& is what lets the fields themselves be filled, not copies.
  std::apply([&](auto&... values) { (Read(stream, values), ...); },
             static_cast<Self&>(*this).Fields());
}

// The bodies are only visible here, so a type needs its line in this list for the methods to link.
template class ValueType<Point>;
template class ValueType<PointF>;
template class ValueType<Size>;
template class ValueType<SizeF>;
template class ValueType<Rect>;
template class ValueType<RectF>;
template class ValueType<Padding>;
template class ValueType<PaddingF>;
template class ValueType<Location>;
template class ValueType<Circle>;
template class ValueType<CircleF>;
template class ValueType<Cylinder>;
template class ValueType<CylinderF>;

}  // namespace velmo::loom
