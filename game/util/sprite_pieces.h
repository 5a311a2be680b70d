#pragma once

#include <memory>

#include "framework/resources/image/image.h"
#include "framework/resources/seb/sprite.h"
#include "game/util/framework.h"

namespace game {

/// Raises when the archive lacks the animation.
Seb& GetSeb(const ResourceManager& res, int seb);
bool HasFrame(const Seb& seb, int frame);
/// How much of a bar's `size` shows when it is `ratio` percent full.
int FilledPart(int size, int ratio);

/// One sprite with its picture, for drawing it otherwise than its animation would. Places are those
/// of the animation's origin: the sprite's offset is added. A layer that is missing or empty, a
/// mark and a shape have no picture, and draw nothing.
class SpritePiece {
 public:
  SpritePiece(const Sprite& sprite, std::shared_ptr<Image> image);
  SpritePiece(const Sprite& sprite, const ImageList& images);
  SpritePiece(const Seb& seb, int frame, int layer = 0);
  SpritePiece(ResourceManager& res, int seb, int frame, int layer = 0);

  bool HasPicture() const { return image_ != nullptr; }
  const Sprite& sprite() const { return sprite_; }
  const std::shared_ptr<Image>& image() const { return image_; }
  int Width() const { return sprite_.W(); }
  int Height() const { return sprite_.H(); }

  void Draw(Graphics& g, int x, int y) const { DrawPart(g, x, y, Width(), Height()); }
  /// So much from its top left corner on.
  void DrawPart(Graphics& g, int x, int y, int width, int height) const;
  void Stretch(Graphics& g, int x, int y, int width, int height) const {
    StretchPart(g, x, y, width, height, Width(), Height());
  }
  void StretchPart(Graphics& g, int x, int y, int width, int height, int partWidth,
                   int partHeight) const;
  /// Its offset is scaled too.
  void DrawScaled(Graphics& g, float x, float y, float scaleW, float scaleH) const;

  // Copies in a row, the last one cut.
  void RepeatAcross(Graphics& g, int x, int y, int width) const {
    RepeatAcross(g, x, y, width, Height());
  }
  void RepeatAcross(Graphics& g, int x, int y, int width, int height) const;
  void RepeatDown(Graphics& g, int x, int y, int height) const;

 private:
  Sprite sprite_;
  std::shared_ptr<Image> image_;
};

/// While it lives, pictures are mirrored as the sprite says.
class SpriteFlip {
 public:
  SpriteFlip(Graphics& g, const Sprite& sprite);
  ~SpriteFlip();
  SpriteFlip(const SpriteFlip&) = delete;
  SpriteFlip& operator=(const SpriteFlip&) = delete;

 private:
  Graphics& g_;
  int mode_;
};

}  // namespace game
