#pragma once

#include <mutex>
#include <vector>

#include "framework/resources/image/image.h"

namespace velmo::loom {

/// Knows every picture, and which of them hold a texture that may be let go, in the order in which
/// they got it. Usable from any thread: pictures come and go on loading threads too.
class ImageRegistry {
 public:
  /// Never taken down, since pictures in static places go last.
  static ImageRegistry& Get();

  void Add(Image& image);
  void Remove(Image& image);
  ImageList All();

  /// False when it is known already.
  bool AddTextured(Image& image);
  void RemoveTextured(Image& image);
  /// Appends those textured pictures that `wanted` holds for.
  template <typename Predicate>
  void FindTextured(Predicate wanted, ImageList& found) {
    const std::lock_guard guard(lock_);
    for (Image* image : textured_) {
      if (wanted(*image)) Append(*image, found);
    }
  }

 private:
  /// One that is just being destroyed is left out.
  static void Append(Image& image, ImageList& list);

  std::mutex lock_;
  std::vector<Image*> all_, textured_;
};

}  // namespace velmo::loom
