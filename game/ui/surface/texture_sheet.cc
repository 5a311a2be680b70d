/*
 * Loads one image from an archive and cuts pictures out of it that carry both a drawn size and a
 * source rectangle in image pixels. Each picture shares ownership of the image, so it can still be
 * drawn after the sheet has let go of it.
 */
#include "game/ui/surface/texture_sheet.h"

#include "framework/graphics/graphics.h"
#include "framework/io/files/jar_inflater.h"
#include "framework/resources/image/image.h"
#include "host/base/failures.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

int Nearest(float pixels) {
  return static_cast<int>(pixels + 0.5f);
}

}  // namespace

void ButtonPicture::Draw(Graphics& g, float x, float y, float drawnWidth, float drawnHeight) const {
  if (!image) return;
  g.DrawScaledImage(image, x, y, drawnWidth, drawnHeight, Nearest(u), Nearest(v),
                    Nearest(sourceWidth), Nearest(sourceHeight));
}

void TextureSheet::Load(const JarInflater& archive, std::u16string_view name) try {
  // Dropped first, so a failed load leaves the sheet empty instead of showing the old image.
  image_.reset();
  const std::optional<Bytes> picture = archive.GetData(name);
  if (!picture) throw IOException(u"The picture is missing.");
  image_ = Image::Load(*picture, Image::Format::Default, Image::Filter::Default);
} catch (const std::exception& failure) {
  host::Failures::Report("loading " + host::ToUtf8(name), failure);
}

int TextureSheet::ImageWidth() const {
  return image_ ? image_->GetWidth() : 0;
}

ButtonPicture TextureSheet::Cut(const Texture& texture, float scale) const {
  // A layout width of 256 and an image 512 wide give 2: a texture at u = 10 is read from pixel 20,
  // while its drawn size depends on `scale` alone.
  const float fineness = static_cast<float>(ImageWidth()) / layoutWidth_;
  return {image_,
          scale * texture.w,
          scale * texture.h,
          fineness * texture.u,
          fineness * texture.v,
          fineness * texture.w,
          fineness * texture.h};
}

}  // namespace game
