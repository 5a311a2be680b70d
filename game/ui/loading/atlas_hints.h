#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/image/image.h"
#include "game/ui/loading/load_entry.h"
#include "game/util/framework.h"

namespace game {

/// Where the last run put the pictures in its atlases, so that this one need not pack them again.
/// The stored block holds each atlas's layout text and the load list that they were made for.
class ImageAtlasUtil {
 public:
  /// Whether the block can be read and was made for this list. Only a block that could be read has
  /// the list noted for `Save`, so hints serve from the third start on.
  bool Load(std::span<const uint8_t> block, std::span<const LoadEntry> list);
  /// Of the atlases that exist now.
  Bytes Save() const;

  /// Whether there is an atlas of this size, and each such one finds all its pictures among these,
  /// in their old sizes.
  bool Check(int size, const ImageList& images) const;
  /// Makes the atlases, empty but with their layouts. False when there are none.
  bool SetHint() const;
  /// The first atlas that has a place for the picture, or -1.
  int GetAtlasIndex(const Image& image) const;

 private:
  struct Place {
    std::u16string name;
    int width = 0, height = 0;
  };
  struct Hint {
    /// Raises for a damaged text.
    Hint(int index, std::u16string layout);

    int atlasIndex;
    std::u16string text;
    int size = 0;
    std::vector<Place> places;
  };

  void Read(std::span<const uint8_t> block);

  std::vector<Hint> hints_;
  std::vector<LoadEntry> loadList_;
};

}  // namespace game
