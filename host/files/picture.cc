#include "host/files/picture.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>

#include "host/base/exception.h"
#include "host/base/text.h"

namespace host {
namespace {

constexpr int kLongestSide = 16384;

bool IsJpeg(std::span<const uint8_t> file) {
  return file.size() > 1 && file[0] == 0xFF && file[1] == 0xD8;
}

bool MakeRoom(Picture& picture, int64_t width, int64_t height) {
  if (width < 1 || height < 1 || width > kLongestSide || height > kLongestSide) return false;
  picture.width = static_cast<int>(width);
  picture.height = static_cast<int>(height);
  picture.pixels.resize(static_cast<size_t>(width * height));
  return true;
}

/// A negative stride makes libpng take rows from the bottom.
png_int_32 BottomUp(int width) {
  return -width * static_cast<int>(sizeof(Rgba));
}

std::optional<PictureSize> ReadPngSize(std::span<const uint8_t> file) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) return std::nullopt;
  const PictureSize size{static_cast<int>(png.width), static_cast<int>(png.height)};
  png_image_free(&png);
  return size;
}

std::optional<Picture> DecodePng(std::span<const uint8_t> file) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&png, file.data(), file.size())) return std::nullopt;
  png.format = PNG_FORMAT_RGBA;
  Picture picture;
  if (!MakeRoom(picture, png.width, png.height) ||
      !png_image_finish_read(&png, nullptr, picture.pixels.data(), BottomUp(picture.width),
                             nullptr)) {
    png_image_free(&png);
    return std::nullopt;
  }
  return picture;
}

using JpegDecoder = std::unique_ptr<void, int (*)(tjhandle)>;

std::optional<PictureSize> ReadJpegSize(tjhandle decoder, std::span<const uint8_t> file) {
  PictureSize size;
  int subsampling = 0, colorspace = 0;
  const int result = tjDecompressHeader3(decoder, file.data(), file.size(), &size.width,
                                         &size.height, &subsampling, &colorspace);
  return result == 0 ? std::optional(size) : std::nullopt;
}

std::optional<Picture> DecodeJpeg(std::span<const uint8_t> file) {
  const JpegDecoder decoder(tjInitDecompress(), tjDestroy);
  const std::optional<PictureSize> size = ReadJpegSize(decoder.get(), file);
  Picture picture;
  if (!size || !MakeRoom(picture, size->width, size->height)) return std::nullopt;
  auto* pixels = reinterpret_cast<unsigned char*>(picture.pixels.data());
  const int result = tjDecompress2(decoder.get(), file.data(), file.size(), pixels, size->width, 0,
                                   size->height, TJPF_RGBA, TJFLAG_BOTTOMUP);
  if (result != 0 && tjGetErrorCode(decoder.get()) == TJERR_FATAL) return std::nullopt;
  return picture;
}

}  // namespace

std::optional<PictureSize> ReadPictureSize(std::span<const uint8_t> file) {
  if (!IsJpeg(file)) return ReadPngSize(file);
  return ReadJpegSize(JpegDecoder(tjInitDecompress(), tjDestroy).get(), file);
}

std::optional<Picture> DecodePicture(std::span<const uint8_t> file) {
  return IsJpeg(file) ? DecodeJpeg(file) : DecodePng(file);
}

std::vector<uint8_t> EncodePng(int width, int height, std::span<const Rgba> pixels) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.width = static_cast<png_uint_32>(width);
  png.height = static_cast<png_uint_32>(height);
  png.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
  std::vector<uint8_t> file(size);
  if (!png_image_write_to_memory(&png, file.data(), &size, 0, pixels.data(), BottomUp(width),
                                 nullptr)) {
    throw IOException(u"A picture can't be written as PNG: " + ToUtf16(png.message));
  }
  file.resize(size);
  return file;
}

}  // namespace host
