/*
 * Turns a text into a std::any that holds exactly the requested type, by comparing the type with
 * each supported one in turn. Rectangles go through PartOf, once for each of their four numbers.
 */
#include "framework/app/serialized_value.h"

#include "framework/graphics/graphics.h"
#include "framework/util/text/blanks.h"
#include "host/base/geometry.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// The number behind "NAME:".
float PartOf(std::u16string_view text, std::u16string_view name) {
  // For "width" in "(x:0, y:0, width:10, height:10)" the text behind the colon is "10,
  // height:10)", and the comma ends the number at "10".
  const size_t at = text.find(name);
  const size_t colon = at == text.npos ? at : text.find(u':', at);
  if (colon == text.npos) throw FormatException(u"The rectangle has no " + std::u16string(name));
  const std::u16string_view rest = TrimBlanks(text.substr(colon + 1));
  return JFloat::ParseFloat(rest.substr(0, rest.find_first_not_of(u"-0123456789.")));
}

}  // namespace

std::any ParseSerializedValue(std::type_index type, std::u16string_view text) {
  if (type == typeid(int32_t)) return JInteger::ParseInt(text);
  if (type == typeid(int64_t)) return JLong::ParseLong(text);
  // Any other spelling, "TRUE" or "1" included, is false and not an error.
  if (type == typeid(bool)) return text == u"True" || text == u"true";
  if (type == typeid(float)) return JFloat::ParseFloat(text);
  if (type == typeid(double)) return JDouble::ParseDouble(text);
  if (type == typeid(std::u16string)) return std::u16string(text);
  if (type == typeid(host::Color))
    return Graphics::ArgbToColor(static_cast<int>(JLong::ParseLong(text)));
  if (type == typeid(host::Area)) {
    return host::Area{PartOf(text, u"x"), PartOf(text, u"y"), PartOf(text, u"width"),
                      PartOf(text, u"height")};
  }
  throw NotSupportedException(u"un suppoerted type");
}

}  // namespace velmo::loom
