#include "framework/util/color.h"

#include "framework/graphics/graphics.h"
#include "framework/io/streams/stream_util.h"
#include "javalib/numbers.h"

namespace velmo::loom {

Color::Color(const host::Color& color) : color_(Graphics::ColorToArgb(color)) {}

host::Color Color::GetColor() const {
  return Graphics::ArgbToColor(color_);
}

std::u16string Color::ToString() const {
  return u"ARGB(" + JInteger::ToString(A()) + u"," + JInteger::ToString(R()) + u"," +
         JInteger::ToString(G()) + u"," + JInteger::ToString(B()) + u")";
}

void Color::Serialize(OutputStream& os) const {
  StreamUtil::WriteInt(os, color_);
}
void Color::Deserialize(InputStream& stream) {
  color_ = StreamUtil::ReadInt(stream);
}

}  // namespace velmo::loom
