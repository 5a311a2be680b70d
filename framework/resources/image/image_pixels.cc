// Reading and writing single pixels and blocks.

#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/resources/atlas/image_atlas.h"
#include "framework/resources/image/image.h"
#include "framework/resources/image/pixel.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr host::Rgba kOpaqueWhite{255, 255, 255, 255};

// Blends bytes and scales the result to 0 to 1: 100 and 200 at 0.5 give 150 / 255, about 0.59. The
// second Mix works on colours that are already scaled.
host::Color Mix(host::Rgba a, host::Rgba b, float t) {
  const auto mix = [t](uint8_t from, uint8_t to) {
    return (static_cast<float>(from) + static_cast<float>(to - from) * t) / 255;
  };
  return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

host::Color Mix(const host::Color& a, const host::Color& b, float t) {
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t,
          a.a + (b.a - a.a) * t};
}

}  // namespace

// For a picture in an atlas the pixels lie in the atlas's own texture, and the offset is the
// region's place there, counted from the top.
Image::PixelSource Image::GetPixelSource() const {
  if (!IsInAtlas()) return {GetTexture2D()};
  return {atlasRegion_->Atlas->GetImage()->GetTexture2D(), atlasRegion_->X, atlasRegion_->Y};
}

host::Rgba Image::GetPixel(int x, int y) {
  const PixelSource source = GetPixelSource();
  if (!source.texture) return kOpaqueWhite;
  // Callers count rows from the top, the texture from the bottom. In an atlas 100 high, row 5 of a
  // picture placed at 10 is texture row 100 - 1 - 10 - 5 = 84.
  return source.texture->Pixel(source.x + x, source.texture->Height() - 1 - source.y - y);
}

// Whole coordinates hit a pixel exactly; x = 2.25 takes three quarters of column 2 and one of
// column 3. Neighbours beyond the edge repeat the border pixel.
host::Color Image::GetPixelBilinear(float x, float y) {
  const auto clamped = [this](float column, float row) {
    return GetPixel(std::clamp(static_cast<int>(column), 0, width_ - 1),
                    std::clamp(static_cast<int>(row), 0, height_ - 1));
  };
  // Must come before the first call of clamped: with a size of 0 the upper bound would be -1, and
  // std::clamp is undefined when the bounds are crossed.
  if (width_ < 1 || height_ < 1) return host::kWhite;
  const float left = std::floor(x), top = std::floor(y);
  const host::Color upper = Mix(clamped(left, top), clamped(left + 1, top), x - left);
  const host::Color lower = Mix(clamped(left, top + 1), clamped(left + 1, top + 1), x - left);
  return Mix(upper, lower, y - top);
}

int Image::GetARGBPixel(int x, int y) {
  return PixelToArgb(GetPixel(x, y));
}

int Image::GetRGBPixel(int x, int y) {
  return PixelToRgb(GetPixel(x, y));
}

int Image::GetARGBPixelBilinear(float x, float y) {
  return Graphics::ColorToArgb(GetPixelBilinear(x, y));
}

int Image::GetRGBPixelBilinear(float x, float y) {
  return Graphics::ColorToRgb(GetPixelBilinear(x, y));
}

// Returns the rows as the texture stores them, bottom row first, though y still counts from the
// top. Without a texture the result is empty.
std::vector<host::Rgba> Image::GetNativePixels(int x, int y, int width, int height) {
  return UiThread::Run([&] {
    std::vector<host::Rgba> pixels;
    const PixelSource source = GetPixelSource();
    if (!source.texture) return pixels;
    pixels.resize(static_cast<size_t>(width) * static_cast<size_t>(height));
    // The block's lowest row: in a texture 100 high, 20 rows from y = 10 start at 100 - 10 - 20 =
    // 70.
    const int bottom = source.texture->Height() - source.y - y - height;
    source.texture->GetPixels({source.x + x, bottom, width, height}, pixels);
    return pixels;
  });
}

std::vector<host::Rgba> Image::GetPixels(int x, int y, int width, int height) {
  std::vector<host::Rgba> pixels = GetNativePixels(x, y, width, height);
  // An empty result does not have width times height pixels, so it must not reach FlipRows.
  return pixels.empty() ? pixels : FlipRows(std::move(pixels), width, height);
}

std::vector<int> Image::GetARGBPixels(int x, int y, int width, int height) {
  return Converted(GetPixels(x, y, width, height), PixelToArgb);
}

std::vector<int> Image::GetRGBPixels(int x, int y, int width, int height) {
  return Converted(GetPixels(x, y, width, height), PixelToRgb);
}

// Each call applies the texture. For many pixels, one SetPixels, or several SetNativePixels and a
// final Apply, does that work once.
void Image::SetPixel(int x, int y, host::Rgba color) {
  SetPixels(x, y, 1, 1, std::span(&color, 1));
}

void Image::SetARGBPixel(int x, int y, int color) {
  SetPixel(x, y, ArgbToPixel(color));
}

void Image::SetRGBPixel(int x, int y, int color) {
  SetPixel(x, y, RgbToPixel(color));
}

// The block writers all end here. The box counts from the top, but the pixels must already run
// from the bottom row up. Without a texture the write is dropped silently.
void Image::WriteBlock(const host::PixelBox& box, std::span<const host::Rgba> pixels, bool apply) {
  UiThread::Run([&] {
    const auto texture = GetTexture2D();
    if (!texture) return;
    const int bottom = texture->Height() - box.y - box.height;
    texture->SetPixels({box.x, bottom, box.width, box.height}, pixels);
    if (apply) texture->Apply();
  });
}

// Neither flips the rows nor applies the change: the caller passes the bottom row first and calls
// Apply after the last block.
void Image::SetNativePixels(int x, int y, int width, int height,
                            std::span<const host::Rgba> colors) {
  WriteBlock({x, y, width, height}, colors, false);
}

void Image::SetPixels(int x, int y, int width, int height, std::span<const host::Rgba> colors) {
  // The flip works on a copy, since the caller's colours are only viewed.
  WriteBlock({x, y, width, height}, FlipRows({colors.begin(), colors.end()}, width, height), true);
}

void Image::SetARGBPixels(int x, int y, int width, int height, std::span<const int> colors) {
  WriteBlock({x, y, width, height}, FlipRows(Converted(colors, ArgbToPixel), width, height), true);
}

void Image::SetRGBPixels(int x, int y, int width, int height, std::span<const int> colors) {
  WriteBlock({x, y, width, height}, FlipRows(Converted(colors, RgbToPixel), width, height), true);
}

void Image::Clear(int x, int y, int width, int height, int color) {
  const auto pixels = static_cast<size_t>(width) * static_cast<size_t>(height);
  // One colour throughout looks the same either way up, so no flip is needed.
  WriteBlock({x, y, width, height}, std::vector(pixels, ArgbToPixel(color)), true);
}

void Image::Clear(int color) {
  Clear(0, 0, width_, height_, color);
}

void Image::EraseColor(int red, int green, int blue, int alpha) {
  Clear(Graphics::GetColorOfRGB(red, green, blue, alpha));
}

void Image::Apply() {
  UiThread::Run([&] {
    if (const auto texture = GetTexture2D()) texture->Apply();
  });
}

// Null while the picture has no texture, as this does not decode it first. The picture must be
// owned by a shared_ptr, or shared_from_this raises.
std::unique_ptr<Graphics> Image::GetGraphics() {
  return UiThread::Run(
      [&] { return image_ ? std::make_unique<Graphics>(shared_from_this()) : nullptr; });
}

}  // namespace velmo::loom
