/*
 * Gets pictures and sizes of texts from the device, which answers in bytes, and turns them into
 * images and sizes. Both kinds of picture take the same path: the bytes are asked for first, then
 * MakeImage decodes them inside UiThread::Run. An empty answer is no error: it gives a null image
 * or an empty size, so callers must check for that.
 */
#include "framework/io/streams/stream_util.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/image/image.h"
#include "framework/util/geometry/size.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using host::Device;

host::Rgba ToPixel(uint32_t argb) {
  // The casts keep the lowest eight bits: 0xFF102030 gives red 0x10, green 0x20, blue 0x30 and
  // alpha 0xFF.
  return {static_cast<uint8_t>(argb >> 16), static_cast<uint8_t>(argb >> 8),
          static_cast<uint8_t>(argb), static_cast<uint8_t>(argb >> 24)};
}

/// The device's picture has its rows from the top, an image has them from the bottom.
std::shared_ptr<Image> MakeImage(const Bytes& data) {
  if (data.empty()) return nullptr;
  ByteArrayInputStream stream(data);
  const int width = StreamUtil::ReadInt(stream), height = StreamUtil::ReadInt(stream);
  // After the two numbers exactly four bytes for each pixel must be left: 24 for a picture of 3 by
  // 2. Checked before the pixels are allocated, and the loops below rely on it.
  if (width < 1 || height < 1 || int64_t{width} * height * 4 != stream.Available()) {
    throw InvalidDataException(u"The device's picture of a text has no pixels for its size.");
  }
  std::vector<host::Rgba> pixels(static_cast<size_t>(width) * static_cast<size_t>(height));
  // Reads forward but fills from the last row: with a height of 3 the rows go to 2, 1 and 0.
  for (int row = height - 1; row >= 0; --row) {
    host::Rgba* const line = pixels.data() + static_cast<std::ptrdiff_t>(row) * width;
    for (int x = 0; x < width; ++x) line[x] = ToPixel(StreamUtil::ReadUnsignedInt(stream));
  }
  const auto image =
      Image::CreateImage(width, height, Image::Format::ARGB32, Image::Filter::Default);
  image->SetNativePixels(0, 0, width, height, pixels);
  image->Apply();
  return image;
}

}  // namespace

std::shared_ptr<Image> VelmoPlugin::MakeFontTexture(std::u16string_view text, int color, int size) {
  const Bytes picture = AskDevice({}, &Device::MakeFontTexture, text, color, size);
  // The bytes are captured by copy, so the work on the UI thread does not refer to this function's
  // variable.
  return UiThread::Run([picture] { return MakeImage(picture); });
}

std::shared_ptr<Image> VelmoPlugin::MakeFontTextureBold(std::u16string_view text, int color,
                                                        int size, int outlineWidth,
                                                        int outlineQuality) {
  const Bytes picture =
      AskDevice({}, &Device::MakeFontTextureBold, text, color, size, outlineWidth, outlineQuality);
  return UiThread::Run([picture] { return MakeImage(picture); });
}

SizeF VelmoPlugin::GetFontTextureSize(std::u16string_view text, int size) {
  const Bytes answer = AskDevice({}, &Device::GetFontTextureSize, text, size);
  if (answer.empty()) return {};
  ByteArrayInputStream stream(answer);
  // Read on its own first, as the width comes before the height in the answer.
  const float width = StreamUtil::ReadFloat(stream);
  return {width, StreamUtil::ReadFloat(stream)};
}

}  // namespace velmo::loom
