/*
 * Converts between UTF-16 text and named encodings through ICU. Each call opens its own converter,
 * gives it a buffer of the largest size that the result may need, and cuts the buffer to the
 * length reported. The converter closes itself when the call ends, by an exception as well.
 */
#include "javalib/encoding.h"

#include <unicode/ucnv.h>

#include <memory>

#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

struct CloseConverter {
  void operator()(UConverter* converter) const { ucnv_close(converter); }
};
using Converter = std::unique_ptr<UConverter, CloseConverter>;

Converter Open(std::u16string_view encoding) {
  // Texts of that name are little-endian here; the library takes the other order for granted.
  const std::string name = encoding == u"UTF-16" ? "UTF-16LE" : host::ToUtf8(encoding);
  UErrorCode error = U_ZERO_ERROR;
  // ICU would open its default converter for an empty name; leaving the pointer null makes that an
  // unknown encoding instead.
  Converter converter(name.empty() ? nullptr : ucnv_open(name.c_str(), &error));
  if (!converter || U_FAILURE(error)) {
    throw ArgumentException(u"There is no encoding named \"" + std::u16string(encoding) + u"\".");
  }
  return converter;
}

}  // namespace

std::u16string Decode(std::span<const uint8_t> bytes, std::u16string_view encoding) {
  const Converter converter = Open(encoding);
  std::u16string text(bytes.size() * 2, u'\0');  // the most that any encoding makes of a byte
  UErrorCode error = U_ZERO_ERROR;
  const int32_t length = ucnv_toUChars(
      converter.get(), text.data(), static_cast<int32_t>(text.size()),
      reinterpret_cast<const char*>(bytes.data()), static_cast<int32_t>(bytes.size()), &error);
  // Three bytes get room for six units; if they encode a single character of one unit, one
  // remains.
  text.resize(static_cast<size_t>(length));
  return text;
}

Bytes Encode(std::u16string_view text, std::u16string_view encoding) {
  const Converter converter = Open(encoding);
  const auto units = static_cast<int32_t>(text.size());
  // ICU's macro adds ten units to the length before it multiplies, which leaves room for escape
  // sequences. Five units at no more than three bytes each reserve 45 bytes.
  Bytes bytes(static_cast<size_t>(
      UCNV_GET_MAX_BYTES_FOR_STRING(units, ucnv_getMaxCharSize(converter.get()))));
  UErrorCode error = U_ZERO_ERROR;
  const int32_t length =
      ucnv_fromUChars(converter.get(), reinterpret_cast<char*>(bytes.data()),
                      static_cast<int32_t>(bytes.size()), text.data(), units, &error);
  bytes.resize(static_cast<size_t>(length));
  return bytes;
}

}  // namespace velmo::loom
