#pragma once

#include <list>
#include <memory>
#include <string>
#include <string_view>

namespace velmo::loom {

class Image;

/// Texts as pictures that the device makes, kept while they are drawn. They are opaque: whoever
/// draws one brings the alpha. UI thread.
class FontTextures {
 public:
  static FontTextures& GetInstance();

  /// None when the device can't draw the text. The colour's alpha is ignored.
  std::shared_ptr<Image> Get(std::u16string_view text, int color, int size, int frame);
  /// The text grown by an outline of that many pixels.
  std::shared_ptr<Image> GetBold(std::u16string_view text, int color, int size, int outlineWidth,
                                 int outlineQuality, int frame);
  /// Disposes what was not drawn for a while; runs once a frame.
  void RemoveExpired(int frame);

 private:
  struct FontTexture {
    std::u16string text;
    int color, size;
    bool bold;
    std::shared_ptr<Image> image;
    int lastFrame;
  };

  struct Key {
    std::u16string_view text;
    int color, size;
    bool bold;
  };
  template <typename Make>
  std::shared_ptr<Image> Find(const Key& key, int frame, Make make);

  std::list<FontTexture> list_;  // the one drawn last comes first
};

}  // namespace velmo::loom
