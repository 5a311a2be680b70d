/*
 * Draws single sprites outside their animation. A SpritePiece settles at construction whether its
 * sprite has a picture, and its drawing methods do nothing without one. The repeating methods are
 * built on DrawPart, which adds the sprite's offset and cuts from the picture at the sprite's U
 * and V. SpriteFlip works apart from this, by changing the flip mode of the Graphics for as long
 * as it lives.
 */
#include "game/util/sprite_pieces.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/util/arithmetic.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

// An empty sprite answers picture 0.
bool NamesPicture(const Sprite& sprite) {
  return !sprite.IsEmpty() && sprite.TexId() >= 0;
}

}  // namespace

Seb& GetSeb(const ResourceManager& res, int seb) {
  if (!Arithmetic::CheckLength(res.seb, seb) || !res.seb[seb]) {
    throw OutOfRangeException(u"The archive has no animation " + JInteger::ToString(seb) + u".");
  }
  return *res.seb[seb];
}

bool HasFrame(const Seb& seb, int frame) {
  return frame >= 0 && frame < seb.GetMaxFrame();
}

int FilledPart(int size, int ratio) {
  // Multiplies before dividing to keep the fraction: a size of 50 at 33 percent gives 1650 / 100 =
  // 16. A ratio of 120 counts as 100.
  return size * Arithmetic::Clamp(ratio, 0, 100) / 100;
}

SpritePiece::SpritePiece(const Sprite& sprite, std::shared_ptr<Image> image)
    : sprite_(sprite), image_(NamesPicture(sprite) ? std::move(image) : nullptr) {}

SpritePiece::SpritePiece(const Sprite& sprite, const ImageList& images)
    : sprite_(sprite), image_(NamesPicture(sprite) ? images.at(sprite.TexId()) : nullptr) {}

// The image is chosen by looking at sprite_, so sprite_ must stay declared before image_. A layer
// past the last becomes an empty sprite; the frame is passed on unchecked, and HasFrame can test
// it beforehand.
SpritePiece::SpritePiece(const Seb& seb, int frame, int layer)
    : sprite_(layer < seb.GetLayersNum() ? seb.GetSprite(frame, layer) : Sprite()),
      image_(NamesPicture(sprite_) ? seb.GetImage(sprite_.TexId()) : nullptr) {}

SpritePiece::SpritePiece(ResourceManager& res, int seb, int frame, int layer)
    : SpritePiece(GetSeb(res, seb), frame, layer) {}

void SpritePiece::DrawPart(Graphics& g, int x, int y, int width, int height) const {
  if (!image_ || width < 1 || height < 1) return;
  g.DrawImage(image_, x + sprite_.X(), y + sprite_.Y(), sprite_.U(), sprite_.V(), width, height);
}

void SpritePiece::StretchPart(Graphics& g, int x, int y, int width, int height, int partWidth,
                              int partHeight) const {
  if (!image_ || std::min({width, height, partWidth, partHeight}) < 1) return;
  g.DrawScaledImage(image_, x + sprite_.X(), y + sprite_.Y(), width, height, sprite_.U(),
                    sprite_.V(), partWidth, partHeight);
}

void SpritePiece::DrawScaled(Graphics& g, float x, float y, float scaleW, float scaleH) const {
  if (!image_) return;
  // An offset of 4 at a scale of 0.5 moves the picture by 2, so pieces scaled alike around one
  // origin keep their arrangement.
  g.DrawScaledImage(image_, x + sprite_.X() * scaleW, y + sprite_.Y() * scaleH, Width() * scaleW,
                    Height() * scaleH, sprite_.U(), sprite_.V(), Width(), Height());
}

void SpritePiece::RepeatAcross(Graphics& g, int x, int y, int width, int height) const {
  // With a width of 0 the loop below would never advance.
  if (Width() < 1) return;
  for (int done = 0; done < width; done += Width()) {
    // A piece 10 wide over a width of 25 is drawn 10, 10 and then 5 wide.
    DrawPart(g, x + done, y, std::min(width - done, Width()), height);
  }
}

void SpritePiece::RepeatDown(Graphics& g, int x, int y, int height) const {
  if (Height() < 1) return;
  for (int done = 0; done < height; done += Height()) {
    DrawPart(g, x, y + done, Width(), std::min(height - done, Height()));
  }
}

SpriteFlip::SpriteFlip(Graphics& g, const Sprite& sprite)
    : g_(g),
      mode_((sprite.ReverseU() ? Graphics::FLIP_HORIZONTAL : 0) |
            (sprite.ReverseV() ? Graphics::FLIP_VERTICAL : 0)) {
  if (mode_ != Graphics::FLIP_NONE) g_.SetFlipMode(mode_);
}

SpriteFlip::~SpriteFlip() {
  // Goes back to no flip, not to an earlier mode, so a guard ending inside another ends the
  // mirroring of both.
  if (mode_ != Graphics::FLIP_NONE) g_.SetFlipMode(Graphics::FLIP_NONE);
}

}  // namespace game
