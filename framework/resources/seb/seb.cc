/*
 * Answers what an animation shows at a frame: its sprites, pixels and bounding rectangles. What
 * was read lies in a constant SebData that copies share, while flips and the current frame belong
 * to each Seb. Mirroring is therefore applied to the results: the mirror mark is taken off the
 * frame number, SebData is asked for the plain frame, and the answer is turned round.
 */
#include "framework/resources/seb/seb.h"

#include <algorithm>

#include "framework/graphics/depth_info.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb_data.h"
#include "javalib/byte_array_input_stream.h"

namespace velmo::loom {
namespace {

std::shared_ptr<const SebData> Read(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  return std::make_shared<const SebData>(stream);
}

/// Mirrors a sprite about the animation's origin. Sprites of even sizes land exactly, odd ones one
/// pixel aside; a depth line turns its directions round.
void Mirror(Sprite& sprite, int place, int direction, int size, int reverse) {
  // Toggled, not set, so a sprite that the file already mirrors comes out plain.
  sprite[reverse] = sprite[reverse] == 0;
  if (sprite.TexId() == Sprite::TEXID_HIDELINE) {
    for (int item : {place, direction, size}) sprite[item] = -sprite[item];
  } else {
    // A sprite at 4 with size 16 covers 4 to 20 and moves to -20, covering -20 to -4. With size 15
    // it moves to -18 instead of the exact -19.
    sprite[place] = -2 * (sprite[size] / 2) - sprite[place];
  }
}

}  // namespace

Seb::Seb() : data_(std::make_shared<const SebData>()) {}
Seb::Seb(std::span<const uint8_t> data) : data_(Read(data)) {}
Seb::Seb(InputStream& stream) : data_(std::make_shared<const SebData>(stream)) {}
// Flips, current frame, offset and depth runs start at their defaults. The mark of having been
// drawn must not be copied either, since the copy is not in the list of shown animations.
Seb::Seb(const Seb& other) : name_(other.name_), resource_(other.resource_), data_(other.data_) {}

void Seb::Reverse(bool u, bool v) {
  flipHorizontal_ = u;
  flipVertical_ = v;
}

void Seb::Dispose() {
  // Replaces this object's share; copies keep the data they hold.
  data_ = std::make_shared<const SebData>();
  currentFrame_ = 0;
  depthInfoList_.clear();
}

std::u16string Seb::ToString() const {
  return u"[" + name_ + u"] Seb";
}
int Seb::GetMaxFrame() const {
  return data_->Frames();
}
int Seb::GetLayersNum() const {
  return data_->Layers();
}

std::shared_ptr<Image> Seb::GetImage(int texId) const {
  return resource_ ? resource_->GetImage(texId) : nullptr;
}

int Seb::GetFlipFrame(int frame, bool flip) {
  // An existing mirror mark is replaced, not added to: 10003 without flip gives 3, and with flip
  // stays 10003.
  return GetRemoveFlipFrame(frame) + (flip ? FLIP_FRAME : 0);
}

int Seb::WrapFrame(int frame) const {
  const int frames = std::max(GetMaxFrame(), 1);
  // With 8 frames, 10012 becomes 10004: the 10000 is kept and 12 wraps to 4. The lower bound of 1
  // above avoids a division by zero.
  return frame / FLIP_FRAME * FLIP_FRAME + frame % FLIP_FRAME % frames;
}

Sprite Seb::GetSprite(int frameNo, int lineNo) const {
  Sprite sprite = data_->At(lineNo, GetRemoveFlipFrame(frameNo));
  if (!sprite) return sprite;
  // A mirrored frame of a mirrored animation is plain again, hence the comparison for inequality.
  // Frame numbers carry no such mark for the vertical direction.
  if (IsFlipFrame(frameNo) != flipHorizontal_) {
    Mirror(sprite, Sprite::SP_TRANS_X, Sprite::SP_U, Sprite::SP_W, Sprite::SP_REVERS_U);
  }
  if (flipVertical_) {
    Mirror(sprite, Sprite::SP_TRANS_Y, Sprite::SP_V, Sprite::SP_H, Sprite::SP_REVERS_V);
  }
  return sprite;
}

std::span<const Sprite> Seb::GetSprites(int frameNo) {
  sprites_.clear();
  for (int layer = 0; layer < GetLayersNum(); ++layer) {
    sprites_.push_back(GetSprite(frameNo, layer));
  }
  return sprites_;
}

bool Seb::CheckEmpty(int frame) const {
  for (int layer = 0; layer < GetLayersNum(); ++layer) {
    const Sprite sprite = GetSprite(GetRemoveFlipFrame(frame), layer);
    // Pictures count as visible, and so do the shapes numbered from TEXID_LINE up to TEXID_FRECT;
    // marks outside that range do not.
    const bool visible = sprite && (sprite.TexId() >= 0 || (sprite.TexId() <= Sprite::TEXID_FRECT &&
                                                            sprite.TexId() >= Sprite::TEXID_LINE));
    // One side may be zero, as in a level line, and the sprite still shows.
    if (visible && (sprite.W() != 0 || sprite.H() != 0)) return false;
  }
  return true;
}

int Seb::GetPixel(int frame, int layer, int x, int y) const {
  constexpr int kBlack = static_cast<int>(0xFF000000);
  const Sprite sprite = GetSprite(frame, layer);
  const std::shared_ptr<Image> image = sprite ? GetImage(sprite.TexId()) : nullptr;
  // Coordinates count from the sprite's corner in its picture, whatever the mirroring.
  return image ? image->GetARGBPixel(x + sprite.U(), y + sprite.V()) : kBlack;
}

int Seb::GetTextureColor(int frame, int layer) const {
  return GetPixel(frame, layer, 0, 0);
}

// What encloses the animation, mirrored as it is.

Rect Seb::Mirrored(Rect rc, int frame) const {
  // The same formula as in Mirror, so that the rectangle moves along with its sprites.
  if (IsFlipFrame(frame) != flipHorizontal_) rc.X = -2 * (rc.Width / 2) - rc.X;
  if (flipVertical_) rc.Y = -2 * (rc.Height / 2) - rc.Y;
  return rc;
}

Rect Seb::GetBRect() const {
  // Frame 0 merely stands for a number without a mirror mark; the rectangle covers the whole
  // animation.
  return Mirrored(data_->Bounds(), 0);
}
Rect Seb::GetBRect(int frame) const {
  return Mirrored(data_->Bounds(GetRemoveFlipFrame(frame)), frame);
}
Rect Seb::GetBRect(int frame, int layer) const {
  const Sprite sprite = GetSprite(frame, layer);
  // GetSprite has mirrored the sprite already, so Mirrored must not be applied again.
  return sprite ? Rect(sprite.X(), sprite.Y(), sprite.W(), sprite.H()) : Rect();
}
Rect Seb::GetPixelRect() const {
  return Mirrored(data_->PixelBounds(), 0);
}
Rect Seb::GetPixelRect(int frame) const {
  return Mirrored(data_->PixelBounds(GetRemoveFlipFrame(frame)), frame);
}

}  // namespace velmo::loom
