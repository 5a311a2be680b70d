/*
 * Tells GIF, PNG and JPEG data apart by their first bytes and reads the picture's size and a first
 * alpha type without decoding it. GetFileFormat decides, and GetAlphaType and GetAreaSize branch
 * on its answer; data of another kind gives an empty name, an unknown type and an empty size. The
 * header's numbers are read through BigEndian, which raises when the data ends too early. A few
 * conversions of sizes and formats follow.
 */
#include <bit>
#include <string_view>

#include "framework/resources/image/image.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

bool StartsWith(std::span<const uint8_t> data, std::string_view magic) {
  return data.size() >= magic.size() &&
         std::equal(magic.begin(), magic.end(), data.begin(),
                    [](char a, uint8_t b) { return static_cast<uint8_t>(a) == b; });
}

/// The unsigned number in `count` bytes at `at`, the highest byte first.
int BigEndian(std::span<const uint8_t> data, size_t at, size_t count) {
  if (at + count > data.size()) throw InvalidDataException(u"The picture's header is cut short.");
  int value = 0;
  // The bytes 01 02 give 0x0102, which is 258.
  for (const uint8_t byte : data.subspan(at, count)) value = value << 8 | byte;
  return value;
}

int LittleEndian16(std::span<const uint8_t> data, size_t at) {
  // Swaps the two bytes of the big-endian reading: 40 01 is read as 0x4001 and becomes 0x0140,
  // which is 320.
  return static_cast<int>(std::rotl(static_cast<uint16_t>(BigEndian(data, at, 2)), 8));
}

/// The segments that begin a frame: C0 to CF but for three that hold tables.
bool IsFrameHeader(int marker) {
  return marker >= 0xFFC0 && marker <= 0xFFCF && marker != 0xFFC4 && marker != 0xFFC8 &&
         marker != 0xFFCC;
}

// Walks from segment to segment, starting behind the two bytes of the file's signature, until a
// frame header turns up. Data without one ends the loop too, as BigEndian raises at the end.
Image::Size JpegSize(std::span<const uint8_t> data) {
  size_t at = 2;
  while (!IsFrameHeader(BigEndian(data, at, 2))) {
    const int length = BigEndian(data, at + 2, 2);
    if (length < 2) throw InvalidDataException(u"The picture has a damaged segment.");
    // The length counts its own two bytes but not the marker's: a segment at 2 with length 16 is
    // followed by one at 20.
    at += 2 + static_cast<size_t>(length);
  }
  // Marker, length and one byte of sample precision come first, then the height and after it the
  // width.
  return {BigEndian(data, at + 7, 2), BigEndian(data, at + 5, 2)};
}

}  // namespace

std::u16string_view Image::GetFileFormat(std::span<const uint8_t> data) {
  if (StartsWith(data, "GIF")) return u"gif";
  if (StartsWith(data, "\x89PNG\r\n\x1a\n")) return u"png";
  if (StartsWith(data, "\xFF\xD8")) return u"jpg";
  return {};
}

int Image::GetAlphaType(std::span<const uint8_t> data) {
  const std::u16string_view format = GetFileFormat(data);
  if (format == u"gif") return ALPHATYPE_ALPHATEST;
  // PNG stays unknown here, which leaves the decision to the scan of the decoded pixels.
  return format == u"jpg" ? ALPHATYPE_OPAQUE : ALPHATYPE_UNKNOWN;
}

Image::Size Image::GetAreaSize(std::span<const uint8_t> data) {
  const std::u16string_view format = GetFileFormat(data);
  if (format == u"gif") return {LittleEndian16(data, 6), LittleEndian16(data, 8)};
  if (format == u"png") return {BigEndian(data, 16, 4), BigEndian(data, 20, 4)};
  return format == u"jpg" ? JpegSize(data) : Size{};
}

// 100 gives 128 and 128 stays 128; zero and negative values come back unchanged.
int Image::GetPowerOf2Value(int value) {
  return value <= 1 ? value : static_cast<int>(std::bit_ceil(static_cast<unsigned>(value)));
}

bool Image::IsAlphaFormat(Format format) {
  return format != Format::RGB24 && format != Format::RGB565;
}

host::PixelFormat Image::GetRenderTextureFormat(Format format) {
  if (format == Format::ARGB4444) return host::PixelFormat::kArgb4444;
  // Formats not named here become ARGB32, RGB24 included, so such a render texture has alpha where
  // the picture had none.
  return format == Format::RGB565 ? host::PixelFormat::kRgb565 : host::PixelFormat::kArgb32;
}

}  // namespace velmo::loom
