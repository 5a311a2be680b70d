#pragma once

#include <memory>
#include <string_view>

#include "game/util/framework.h"

namespace game {

/// A picture on a sheet, and where it stands from the point at which it is drawn.
struct Texture {
  int x = 0, y = 0;
  int u = 0, v = 0, w = 0, h = 0;
};

/// A part of an image, in its pixels, with the size at which it shows.
struct ButtonPicture {
  std::shared_ptr<Image> image;
  float width = 0, height = 0;
  float u = 0, v = 0, sourceWidth = 0, sourceHeight = 0;

  /// Nothing without an image.
  void Draw(Graphics& g, float x, float y, float drawnWidth, float drawnHeight) const;
};

/// An image of buttons. Its textures are laid out for one width, and hold for finer images too.
/// While it has no image, it draws nothing.
class TextureSheet {
 public:
  explicit TextureSheet(int layoutWidth) : layoutWidth_(layoutWidth) {}

  /// A picture that is missing or damaged is reported.
  void Load(const JarInflater& archive, std::u16string_view name);
  void Unload() { image_.reset(); }
  /// 0 without an image.
  int ImageWidth() const;
  void SetLayoutWidth(int width) { layoutWidth_ = width; }

  ButtonPicture Cut(const Texture& texture, float scale = 1) const;

 private:
  std::shared_ptr<Image> image_;
  int layoutWidth_;
};

}  // namespace game
