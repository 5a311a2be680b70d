#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/atlas/atlas_grid.h"
#include "framework/resources/image/image.h"

namespace velmo::loom {

class ImageAtlas;

/// A place in an atlas: that of a member picture, of a picture that did not fit (not `Valid`), of a
/// picture named in the layout text, or a free space left behind.
class AtlasRegion {
 public:
  /// Unlinks the picture.
  void Dispose();

  ImageAtlas* Atlas = nullptr;
  std::weak_ptr<loom::Image> Image;
  int X = 0, Y = 0, Width = 0, Height = 0;
  bool Valid = false;  // the picture's pixels are in the atlas
  bool Hint = false;   // the layout text named the place
  int AlphaType = 0;
  std::vector<host::Rgba> Pixels;  // while they move into the atlas
};

/// One large texture that holds many small pictures, so that drawing them costs no change of
/// texture. A picture goes to the place that the layout text names for it, into a closely fitting
/// free space, or to the first free place along a skyline that grows downwards from row 0. One free
/// pixel stays between neighbours. Used on the UI thread.
class ImageAtlas {
 public:
  using AtlasRegion = loom::AtlasRegion;

  /// `Create` atlases are packed while the program runs; `Load` atlases came ready-made, and never
  /// change.
  enum class Types { Create, Load };
  /// Column `X` is free from row `Y` downwards.
  struct HeightPoint {
    int X = 0, Y = 0;
  };
  struct Info {
    int totalPixels = 0, usedPixels = 0, fragmentPixels = 0, totalImages = 0, atlasImages = 0;
  };

  static constexpr int MARGIN = 1;

  ImageAtlas(int id, int width, int height, Image::Format format, Image::Filter filter);
  /// A ready-made one of a picture and its layout text.
  ImageAtlas(int id, std::shared_ptr<Image> image, std::u16string_view hint,
             std::span<const std::u16string> excludeFiles);
  /// Members get textures of their own back.
  ~ImageAtlas();
  ImageAtlas(const ImageAtlas&) = delete;
  ImageAtlas& operator=(const ImageAtlas&) = delete;

  const std::shared_ptr<Image>& GetImage() const { return imgAtlas_; }
  Types Type() const { return type_; }
  bool IsEmpty() const { return regions_.empty(); }

  /// Answers the picture's region, which is not valid when there was no room.
  std::shared_ptr<AtlasRegion> ImageToAtlas(const std::shared_ptr<Image>& image);
  /// Gives the picture a texture of its own, and its place to others.
  void AtlasToImage(Image& image);
  /// Takes all pictures out.
  void Clear();
  void RemoveAtlas(const std::shared_ptr<AtlasRegion>& region);
  /// Gives up what room is left beside the pictures, for a fresh band below them.
  void RaiseHeightMap();
  /// Packs everything anew when the layout has changed.
  void Compaction();
  /// Orders pictures for packing: the tallest first.
  static void SortForAtlas(std::span<std::shared_ptr<Image>> images);

  // The layout as text (image_atlas_hint.cc): the skyline, and the place of every named picture.

  std::u16string GetHint() const;
  /// Empties the atlas and reserves the places of a layout text, but for those of the files named.
  /// A damaged text is logged and reserves nothing.
  void SetHint(std::u16string_view data, std::span<const std::u16string> excludeFiles = {});
  /// The picture of a file, when this is a ready-made atlas that holds it.
  std::shared_ptr<Image> LoadImageFromAtlas(std::u16string_view file,
                                            std::span<const uint8_t> data);

  // For developers (image_atlas_dump.cc).

  Bytes GetPng(bool trim = false) const;
  Info GetAtlasInfo() const;
  /// Writes the picture and lists of its contents into the program's files.
  void SavePng() const;

 private:
  using RegionList = std::vector<std::shared_ptr<AtlasRegion>>;

  void AtlasToImages();
  void Reset();
  void RestoreHintPlaces();
  void SortHeightMap();
  void FreePlace(const std::shared_ptr<AtlasRegion>& region);

  void Pack(const std::shared_ptr<AtlasRegion>& region);
  void PackMissing(const RegionList& regions);
  bool PackAtHint(AtlasRegion& region);
  bool PackIntoSpace(AtlasRegion& region, int64_t tooMuch);
  bool PackOnSkyline(AtlasRegion& region);
  void MovePixels(AtlasRegion& region, int x, int y);
  static void GiveTexture(Image& image, const AtlasRegion& region,
                          std::span<const host::Rgba> pixels);

  static std::u16string HintKey(std::u16string_view name, std::u16string_view width,
                                std::u16string_view height);
  void ReadHint(std::u16string_view data, std::span<const std::u16string> excludeFiles);
  void AddHint(std::span<const std::u16string> fields);
  RegionList NamedRegions() const;

  const int id_;
  const Types type_;
  std::shared_ptr<Image> imgAtlas_;
  RegionList regions_;  // of members and of those that did not fit
  RegionList spaces_;   // left behind
  std::vector<HeightPoint> heightMap_;
  AtlasGrid grid_;
  bool change_ = false;  // since the last reset or compaction

  std::map<std::u16string, std::shared_ptr<AtlasRegion>> hintRegions_;  // by "name,width,height"
  std::vector<HeightPoint> hintHeightMap_;
};

}  // namespace velmo::loom
