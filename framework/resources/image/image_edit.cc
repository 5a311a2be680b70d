// Changing a picture as a whole: opacity, key colour, size, sampling, and the atlas it lies in.

#include <algorithm>

#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/image/image.h"
#include "framework/resources/image/pixel.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

// Opacity comes before anything kept in alphaType_: 0 and 1 to 254 are answered outright. At full
// opacity the pixels are scanned once, while the type is still unknown, and the result is kept
// until SetAlpha resets it. A picture whose image_ is no PixelTexture counts as opaque.
int Image::GetAlphaType() {
  if (alpha_ == 0) return ALPHATYPE_ALPHATEST;
  if (alpha_ < 255) return ALPHATYPE_TRANSPARENT;
  if (alphaType_ != ALPHATYPE_UNKNOWN) return alphaType_;
  alphaType_ = UiThread::Run([&] {
    const auto texture = std::dynamic_pointer_cast<host::PixelTexture>(image_);
    return texture ? FindAlphaType(texture->Pixels()) : ALPHATYPE_OPAQUE;
  });
  return alphaType_;
}

// Alphas {0, 255} give ALPHATEST, {128, 255} OPATRANS and {0, 128} TRANSPARENT, since one
// translucent pixel outweighs the clear ones. An alpha of 2 still counts as clear, 3 as
// translucent. No pixels at all give OPAQUE.
int Image::FindAlphaType(std::span<const host::Rgba> pixels) {
  constexpr int kClear = 2;  // up to a hundredth
  bool clear = false, translucent = false, opaque = false;
  for (const host::Rgba& pixel : pixels) {
    clear |= pixel.a <= kClear;
    translucent |= pixel.a > kClear && pixel.a < 255;
    opaque |= pixel.a == 255;
  }
  if (translucent) return opaque ? ALPHATYPE_OPATRANS : ALPHATYPE_TRANSPARENT;
  return clear ? ALPHATYPE_ALPHATEST : ALPHATYPE_OPAQUE;
}

// Writes one alpha over all pixels, so holes cut by the key colour are lost and going back to 255
// does not restore them. alpha_ keeps the value as given, while the pixels get it clamped: 300 is
// stored, 255 is written.
void Image::SetAlpha(int alpha) {
  UiThread::Run([&] {
    const auto texture = GetTexture2D();
    if (!texture || alpha == alpha_) return;
    alpha_ = alpha;
    std::vector<host::Rgba> pixels(texture->Pixels().begin(), texture->Pixels().end());
    for (host::Rgba& pixel : pixels) pixel.a = static_cast<uint8_t>(std::clamp(alpha, 0, 255));
    texture->SetPixels({0, 0, texture->Width(), texture->Height()}, pixels);
    texture->Apply();
    // At full opacity the kept type no longer fits the pixels, so the next GetAlphaType scans
    // again. Below that an unknown type may stay, because GetAlphaType answers from alpha_ before
    // it looks at alphaType_.
    if (alpha >= 255) {
      alphaType_ = ALPHATYPE_UNKNOWN;
    } else if (alphaType_ == ALPHATYPE_OPAQUE || alphaType_ == ALPHATYPE_ALPHATEST) {
      alphaType_ = ALPHATYPE_TRANSPARENT;
    }
  });
}

void Image::SetTransparentEnabled(bool enabled) {
  UiThread::Run([&] {
    const auto texture = GetTexture2D();
    if (!texture) return;
    const bool hadAlpha = texture->Format() != host::PixelFormat::kRgb24 &&
                          texture->Format() != host::PixelFormat::kRgb565;
    std::vector<host::Rgba> pixels(texture->Pixels().begin(), texture->Pixels().end());
    const host::Rgba key = RgbToPixel(transparentColor_);
    // The key is compared by red, green and blue alone, so a pixel matches whatever its alpha.
    // When disabling, the pixels stay as read, and their alpha goes with the change to a format
    // without one.
    for (host::Rgba& pixel : pixels) {
      const bool isKey = pixel.r == key.r && pixel.g == key.g && pixel.b == key.b;
      if (enabled && isKey) pixel.a = 0;
    }
    // The texture can be kept when its format already suits the request. Enabling on RGB565 needs
    // a new ARGB32 texture, while disabling on RGB565 writes in place and stays RGB565.
    if (enabled == hadAlpha) {
      texture->SetPixels({0, 0, texture->Width(), texture->Height()}, pixels);
      texture->Apply();
    } else {
      ReplaceTexture(enabled ? host::PixelFormat::kArgb32 : host::PixelFormat::kRgb24,
                     texture->Width(), texture->Height(), pixels);
    }
    // Only a type known as opaque is raised. The others allow for clear pixels already, and an
    // unknown one is found by the next scan.
    if (!enabled) {
      alphaType_ = ALPHATYPE_OPAQUE;
    } else if (alphaType_ == ALPHATYPE_OPAQUE) {
      alphaType_ = ALPHATYPE_ALPHATEST;
    }
  });
}

/// `pixels` run from the bottom. The sampling stays.
void Image::ReplaceTexture(host::PixelFormat format, int width, int height,
                           std::span<const host::Rgba> pixels) {
  auto texture = std::make_shared<host::PixelTexture>(width, height, format);
  // The filter is read from the old texture, so image_ must be set and this has to come before
  // SetTexture.
  texture->SetFilter(image_->FilterMode());
  texture->SetPixels({0, 0, width, height}, pixels);
  width_ = width;
  height_ = height;
  SetTexture(std::move(texture));
}

// Fractions are cut off: a width of 15 at 50 percent becomes 7.
void Image::Resize(float percentage) {
  Resize(static_cast<int>(static_cast<float>(width_) * percentage / 100),
         static_cast<int>(static_cast<float>(height_) * percentage / 100));
}

void Image::Resize(int width, int height) {
  Resize(width, height, 0, 0, width_, height_);
}

// Takes the nearest source pixel, without blending. Pictures in an atlas are refused before any
// work is done. The format is kept, and the source rectangle counts from the top left.
void Image::Resize(int width, int height, int srcX, int srcY, int srcWidth, int srcHeight) {
  if (atlasRegion_) throw InvalidOperationException(u"アトラス化されています");
  UiThread::Run([&] {
    const auto texture = GetTexture2D();
    if (!texture) return;
    const std::vector<host::Rgba> source = GetPixels(srcX, srcY, srcWidth, srcHeight);
    std::vector<host::Rgba> pixels;
    pixels.reserve(static_cast<size_t>(width) * static_cast<size_t>(height));
    // GetPixels gives the top row first but ReplaceTexture wants the bottom one first, hence the
    // count downwards.
    for (int row = height - 1; row >= 0; --row) {
      for (int column = 0; column < width; ++column) {
        const int x = column * srcWidth / width;
        // Shrinking 4 rows to 2 takes source rows 1 and 3. Enlarging 2 rows to 4 gives -1 for row
        // 0, which the max lifts to 0.
        const int y = std::max(0, (row + 1) * srcHeight / height - 1);
        pixels.push_back(source[static_cast<size_t>(y * srcWidth + x)]);
      }
    }
    ReplaceTexture(texture->Format(), width, height, pixels);
  });
}

void Image::SetFilterMode(Filter filter) {
  UiThread::Run([&] {
    if (const auto texture = GetTexture2D()) texture->SetFilter(ToHostFilter(filter));
  });
}

void Image::SetWrapMode(bool repeat) {
  UiThread::Run([&] {
    const auto texture = GetTexture2D();
    if (texture) texture->SetWrap(repeat ? host::Wrap::kRepeat : host::Wrap::kClamp);
  });
}

// An id of -1 means no atlas. The order matters: the picture is decoded while it has no id, taken
// out of its old atlas, and only then given the new id. CheckUse swallows decoding errors, so
// image_ may still be null; that returns Failure, but the id stays and a later Upload joins that
// atlas. With atlases switched off nothing changes, not even the id.
Image::Result Image::SetImageAtlasId(int id) {
  return UiThread::Run([&] {
    ImageAtlasManager& atlases = ImageAtlasManager::GetInstance();
    if (!atlases.IsEnabled()) return Result::Failure;
    if (!atlasRegion_) imageAtlasId_ = -1;  // else its first use would join the old one
    CheckUse();
    atlases.AtlasToImage(*this);
    imageAtlasId_ = id;
    if (id == -1) return Result::Success;
    return image_ ? atlases.ImageToAtlas(id, shared_from_this()) : Result::Failure;
  });
}

}  // namespace velmo::loom
