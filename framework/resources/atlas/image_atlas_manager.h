#pragma once

#include <atomic>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/atlas/image_atlas.h"

namespace velmo::loom {

/// Owns the atlases by number and is the way into them for everyone else. Works from any thread: it
/// hands itself over to the UI thread.
class ImageAtlasManager {
 public:
  static ImageAtlasManager& GetInstance();

  /// Sizes are rounded up to powers of two. An atlas of the same size and format is kept and
  /// emptied.
  void CreateImageAtlas(int id, int width, int height, Image::Format format, Image::Filter filter);
  int GetAtlasCount() const { return static_cast<int>(imageAtlas_.size()); }
  /// None for an empty slot; raises for a number that never had one.
  ImageAtlas* GetAtlas(int id) const;

  Image::Result ImageToAtlas(int id, const std::shared_ptr<Image>& image);
  /// Packs pictures into atlas `id` and, when they don't all fit, into up to `max` - 1 further
  /// ones. `size` below 1 keeps the atlas there is; `hint` places pictures as a layout text says.
  void ImageToAtlas(int id, int max, int size, ImageList images, const std::u16string* hint);
  /// Gives a member its own texture back and its place to others.
  void AtlasToImage(Image& image);
  void RemoveAtlas(Image& image);
  /// A picture is gone: its place becomes free.
  void Forget(std::shared_ptr<AtlasRegion> region);

  /// Makes an atlas of a picture prepared beforehand and its layout text.
  void LoadImageAtlas(int id, std::shared_ptr<Image> image, std::u16string_view hint,
                      std::span<const std::u16string> excludeFiles);
  /// The picture of a file when a ready-made atlas holds it.
  std::shared_ptr<Image> LoadImageFromAtlas(std::u16string_view file,
                                            std::span<const uint8_t> data);
  bool HasLoadedAtlas() const { return loadAtlas_; }

  /// While it is off, atlases are neither made nor filled.
  bool IsEnabled() const { return enable_; }
  void SetEnable(bool enable) { enable_ = enable; }
  /// -1 means every atlas.
  void Compaction(int id);
  void Dispose();
  void Dispose(int id);

  /// Writes pictures and lists of all atlases, or of one, into the program's files.
  void SavePng();
  void SavePng(int id);

 private:
  ImageAtlas* FindAtlas(int id) const;
  void CheckAtlas(int id, int size);
  void Put(int id, std::unique_ptr<ImageAtlas> atlas);
  static void KeepWhatIsOver(int id, ImageList& images);

  std::vector<std::unique_ptr<ImageAtlas>> imageAtlas_;
  std::atomic<bool> enable_ = true;
  std::atomic<bool> loadAtlas_ = false;
};

}  // namespace velmo::loom
