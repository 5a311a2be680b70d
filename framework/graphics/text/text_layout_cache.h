#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/graphics/text/text_layout.h"

namespace velmo::loom {

/// The layouts of texts that are drawn or measured in one call. One that is drawn every frame
/// stays: the cache grows rather than let it go.
class TextLayout::Cache {
 public:
  /// What shapes a layout beside its text. The font is its height; its style is a default font's.
  struct Key {
    float width, height;
    int color, lineSpace, anchor, font;
    float scaleRatio;

    bool operator==(const Key&) const = default;
  };

  Cache() : entries_(DEFAULT_CACHE_SIZE) {}

  /// The layout, showing its whole text. Holding it keeps it, even when the language changes while
  /// it is drawn.
  std::shared_ptr<TextLayout> Get(std::u16string_view text, const Key& key);
  void Clear();
  void SetSize(size_t size);

 private:
  static constexpr size_t DEFAULT_CACHE_SIZE = 20;

  struct Entry {
    std::u16string text;
    size_t hashCode = 0;
    Key key{};
    int lastAccess = 0;                  // frame
    std::shared_ptr<TextLayout> layout;  // none: the entry is free
  };

  static std::shared_ptr<TextLayout> Make(std::u16string_view text, const Key& key);
  Entry& ChooseEntry(int now);

  std::vector<Entry> entries_;
};

}  // namespace velmo::loom
