#pragma once

#include <memory>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that draws a frame otherwise than it is: cut, stretched, repeated or
/// shifted. A `layer` of -1 means all of them, a size of -1 the sprite's own.
class SpriteDrawing {
 public:
  using Images = std::vector<std::shared_ptr<Image>>;

  /// At so many thousandths of the largest size: cut where that is below the sprite's own, else
  /// stretched. Answers the area that it covers.
  static Rect DrawSeb(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                      int w1000, int h1000, int maxWidth = -1, int maxHeight = -1);
  /// Only that area.
  static Rect MeasureSeb(int x, int y, Seb& seb, int frame, int w1000, int h1000, int maxWidth = -1,
                         int maxHeight = -1);
  /// With all sprites from one picture.
  static void DrawSeb(Graphics& g, int x, int y, Seb& seb, const std::shared_ptr<Image>& image,
                      int frame);
  /// With every sprite stretched to this size.
  static void DrawSebScale(Graphics& g, int x, int y, Seb& seb, int frame, int width, int height);

  /// Whole copies, side by side from x until they cover `w`.
  static void DrawLong(Graphics& g, ResourceManager& res, int seb, int frame, int layer, int x,
                       int y, int w);
  /// An endless strip scrolled by x, from 0 to `width`. Switches the widening of images off.
  static void DrawRepeat(Graphics& g, ResourceManager& res, int seb, int frame, int x, int y,
                         int layer = -1, int width = 240);

  // From so many cells further right, or down, in the picture.
  static void DrawSebU(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                       int cells);
  /// A cell that reaches the picture's edge gives way to the sprite's own; so in `DrawSebV`.
  static void DrawSebU(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                       int layer, int cells);
  static void DrawSebV(Graphics& g, int x, int y, Seb& seb, const Images& images, int frame,
                       int cells);
  /// The places are mirrored about x, the pictures are not.
  static void DrawSebReverse(Graphics& g, int x, int y, Seb& seb, int frame, const Images& images);
  static void DrawSebImage(Graphics& g, int x, int y, const Sprite& sprite,
                           const std::shared_ptr<Image>& image);
  static Rect GetBRectSeb(const Seb& seb, int x, int y, int frame);
};

}  // namespace game
