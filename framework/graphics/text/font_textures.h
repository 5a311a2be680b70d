#pragma once

#include <cstddef>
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
  std::shared_ptr<Image> Get(std::u16string_view text, int color, int size);
  /// The text grown by an outline of that many pixels.
  std::shared_ptr<Image> GetBold(std::u16string_view text, int color, int size, int outlineWidth,
                                 int outlineQuality);
  /// Disposes what was not drawn for a while; runs once a frame.
  void RemoveExpired();
  size_t Count() const { return list_.size(); }

 private:
  struct FontTexture {
    std::u16string text;
    int color, size;
    bool bold;
    std::shared_ptr<Image> image;
    int lastFrame;
  };

  FontTextures();
  template <typename Make>
  std::shared_ptr<Image> Find(std::u16string_view text, int color, int size, bool bold, Make make);

  std::list<FontTexture> list_;  // the one drawn last comes first
};

}  // namespace velmo::loom
