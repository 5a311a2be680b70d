#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/image.h"

namespace velmo::loom {

class ImageAtlas;

/// A place in an atlas: that of a member picture, of a picture that did not fit (not `Valid`), of a
/// picture named in the hint text, or a free space left behind.
class AtlasRegion {
 public:
  ImageAtlas* Atlas = nullptr;
  std::weak_ptr<loom::Image> Image;
  int X = 0, Y = 0, Width = 0, Height = 0;
  bool Valid = false;  // the picture's pixels are in the atlas
  bool Hint = false;   // the hint text named the place
  int AlphaType = 0;
  std::vector<host::Rgba> Pixels;  // while they move into the atlas

  /// Unlinks the picture.
  void Dispose();
};

/// One large texture that holds many small pictures, so that drawing them costs no change of
/// texture. Places are found along a skyline that grows downwards from row 0; one free pixel stays
/// between neighbours. Used on the UI thread.
class ImageAtlas {
 public:
  /// `Create` atlases are packed while the program runs; `Load` atlases came ready-made.
  enum class Types { Create, Load };
  /// Column `X` is free from row `Y` downwards.
  struct HeightPoint {
    int X = 0, Y = 0;
  };
  struct Info {
    int totalPixels = 0, usedPixels = 0, fragmentPixels = 0, totalImages = 0, atlasImages = 0;
  };

  static constexpr int MARGIN = 1;

  const std::shared_ptr<Image>& GetImage() const { return imgAtlas_; }
  Types Type() const { return type_; }

  /// The layout as text: the skyline and the place of every named picture.
  std::u16string GetHint() const;
  /// Empties the atlas and reserves the places of a layout text, but for those of the files named.
  /// A damaged text is logged and reserves nothing.
  void SetHint(std::u16string_view data, std::span<const std::u16string> excludeFiles = {});
  /// Packs everything anew when the layout has changed.
  void Compaction();
  Bytes GetPng(bool trim = false);
  Info GetAtlasInfo() const;

  /// Orders pictures for packing: the tallest first.
  static void SortForAtlas(std::span<std::shared_ptr<Image>> images);

 private:
  std::shared_ptr<Image> imgAtlas_;
  Types type_ = Types::Create;
};

/// Owns the atlases by number and is the way into them for everyone else.
class ImageAtlasManager {
 public:
  static ImageAtlasManager& GetInstance();

  /// Sizes are rounded up to powers of two. An atlas of the same size and format is kept and
  /// emptied.
  void CreateImageAtlas(int id, int width, int height, Image::Format format, Image::Filter filter);
  int GetAtlasCount() const;
  /// None for an empty slot; raises for a number that never had one.
  ImageAtlas* GetAtlas(int id) const;

  Image::Result ImageToAtlas(int id, const std::shared_ptr<Image>& image);
  /// Packs pictures into atlas `id` and, when they don't all fit, into up to `max` - 1 further
  /// ones. `size` below 1 keeps the atlas there is; `hint` places pictures as a layout text says.
  void ImageToAtlas(int id, int max, int size, ImageList images, const std::u16string* hint);
  void AtlasToImage(Image& image);
  void RemoveAtlas(Image& image);
  /// A picture is gone, on any thread: its place becomes free.
  void Forget(std::shared_ptr<AtlasRegion> region);

  /// Makes an atlas of a picture prepared beforehand and its layout text.
  void LoadImageAtlas(int id, std::shared_ptr<Image> image, std::u16string_view hint,
                      std::span<const std::u16string> excludeFiles);
  /// The picture of a file when a ready-made atlas holds it.
  std::shared_ptr<Image> LoadImageFromAtlas(std::u16string_view file,
                                            std::span<const uint8_t> data);
  bool HasLoadedAtlas() const { return loadAtlas_; }

  bool IsEnabled() const { return enable_; }
  void SetEnable(bool enable) { enable_ = enable; }
  /// -1 means every atlas.
  void Compaction(int id);
  void Dispose();
  void Dispose(int id);

  /// Writes pictures and lists of the atlases into the program's files, for developers.
  void SavePng();
  void SavePng(int id);

 private:
  std::vector<std::unique_ptr<ImageAtlas>> imageAtlas_;
  bool enable_ = true;
  bool loadAtlas_ = false;
};

}  // namespace velmo::loom
