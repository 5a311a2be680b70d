/*
 * Gives a layer its texture. `FollowLayout` asks the callback for the logical size, lowers the
 * density until the device can hold the result, and passes pixels to `Resize`, which makes a new
 * texture only when the rounded size or the format differs. A new texture brings a new image and
 * dynamic context and leaves the picture empty.
 */
#include <algorithm>

#include "framework/graphics/offscreen/offscreen.h"
#include "framework/resources/image/pixel.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kSmallestSide = 32;
constexpr int kUnquestionedSide = 1024;  // every device draws into textures of this size

/// The side that textures are held to on this device.
int GetLargestSide() {
  static const int largest = [] {
    const int allowed = host::RenderTexture::LargestSide();
    // A device that allows 3000 is held to 2048, one that allows less than 2048 to 1024.
    for (const int side : {8192, 4096, 2048}) {
      if (side <= allowed) return side;
    }
    return kUnquestionedSide;
  }();
  return largest;
}

}  // namespace

void Offscreen::FollowLayout() {
  int width = 0, height = 0;
  auto format = Image::Format();
  auto filter = Image::Filter::Point;
  layout_(width, height, format, filter);
  // The callback may have disposed the layer, whose image is then gone.
  if (dispose_) return;
  const int density = AdjustDensity(width, height, density_);
  // Static meshes were drawn at the scale of the old density.
  if (density != useDensity_) staticRendered_ = false;
  useDensity_ = density;
  Resize(density * width, density * height, format, filter);
  if (density > 1) image_->SetStandardResolution(GetWidth() / density, GetHeight() / density);
}

void Offscreen::Resize(int width, int height, Image::Format format, Image::Filter filterMode) {
  const auto side = [](int length) {
    return std::max(Image::GetPowerOf2Value(length), kSmallestSide);
  };
  const host::PixelFormat pixels = Image::GetRenderTextureFormat(format);
  // The rounded sides are compared, so a slightly different layout can keep its texture and
  // picture.
  const bool fits = image_ && GetWidth() == side(width) && GetHeight() == side(height) &&
                    image_->GetImage()->Format() == pixels;
  if (!fits) MakeTexture(side(width), side(height), pixels);
  image_->GetImage()->SetFilter(ToHostFilter(filterMode));
  image_->SetAlphaType(Image::IsAlphaFormat(format) ? Image::ALPHATYPE_ALPHATEST
                                                    : Image::ALPHATYPE_OPAQUE);
}

void Offscreen::MakeTexture(int width, int height, host::PixelFormat format) {
  if (image_) image_->Dispose();
  const auto texture = std::make_shared<host::RenderTexture>(width, height, format);
  texture->SetTransient();
  image_ = std::make_shared<Image>(texture);
  image_->SetName(u"Offscreen");
  camera_->SetTarget(texture);
  graDynamics_ = std::make_unique<Graphics>(*this, true);
  if (graStatics_) graStatics_->Init(image_);
  // Needs the new target and the new dynamic context, so it comes after both.
  Clear(0);
  // Comes last, as it copies the cleared image and turns the camera to the copy.
  if (blur_) KeepSharpPicture();
}

int Offscreen::AdjustDensity(int width, int height, int density) {
  const int longest = std::max(width, height);
  if (density * longest <= kUnquestionedSide) return density;
  const int largest = GetLargestSide();
  // For a longest side of 1000, a density of 4 and a limit of 2048, 4000 and 3000 are too large
  // and 2000 fits, giving 2. It stops at 1 even if that is still too large.
  int fitting = density;
  while (fitting > 1 && fitting * longest > largest) --fitting;
  static bool warned = false;
  if (fitting != density && Config::DEBUG && !std::exchange(warned, true)) {
    Log::Info(u"オフスクリーンの解像度が最大サイズを超えたため、density が " +
              JInteger::ToString(density) + u" から " + JInteger::ToString(fitting) +
              u" へ低下しました。");
  }
  return fitting;
}

}  // namespace velmo::loom
