/*
 * Converts colours between packed bytes and the engine's fractions, and writes them as text or as
 * one int.
 */
#include "framework/util/color.h"

#include "javalib/data_input_stream.h"
#include "javalib/data_output_stream.h"
#include "javalib/numbers.h"

namespace velmo::loom {

Color::Color(const host::Color& color) {
  // The small addition keeps a product that lands just below a whole number from losing one; 0.5
  // still gives 127. Set then clamps the parts.
  const auto part = [](float value) { return static_cast<int>(value * 255 + 0.001f); };
  Set(part(color.r), part(color.g), part(color.b), part(color.a));
}

host::Color Color::GetColor() const {
  const auto part = [](int value) { return static_cast<float>(value) / 255; };
  return {part(R()), part(G()), part(B()), part(A())};
}

std::u16string Color::ToString() const {
  return u"ARGB(" + JInteger::ToString(A()) + u"," + JInteger::ToString(R()) + u"," +
         JInteger::ToString(G()) + u"," + JInteger::ToString(B()) + u")";
}

void Color::Serialize(OutputStream& os) const {
  DataOutputStream(os).WriteInt(color_);
}
void Color::Deserialize(InputStream& stream) {
  color_ = DataInputStream(stream).ReadInt();
}

}  // namespace velmo::loom
