/*
 * Tracks pictures by plain pointers in two lists guarded by one lock: all of them, and those with
 * a texture that may be let go. It owns none of them, so a picture must be removed before its
 * memory goes. Lookups hand out shared pointers, which keep what was found alive while the caller
 * works without the lock.
 */
#include "framework/resources/image/image_registry.h"

#include <algorithm>
#include <utility>

namespace velmo::loom {

ImageRegistry& ImageRegistry::Get() {
  static ImageRegistry& registry = *new ImageRegistry;
  return registry;
}

void ImageRegistry::Append(Image& image, ImageList& list) {
  if (auto shared = image.weak_from_this().lock()) list.push_back(std::move(shared));
}

void ImageRegistry::Add(Image& image) {
  const std::lock_guard guard(lock_);
  all_.push_back(&image);
}

void ImageRegistry::Remove(Image& image) {
  // Takes the lock itself, so it must run before the guard below; std::mutex can't be locked twice
  // by one thread.
  RemoveTextured(image);
  const std::lock_guard guard(lock_);
  const auto found = std::find(all_.rbegin(), all_.rend(), &image);
  // The base of a reverse iterator points one past its element, hence the step back.
  if (found != all_.rend()) all_.erase(std::prev(found.base()));
}

ImageList ImageRegistry::All() {
  const std::lock_guard guard(lock_);
  ImageList images;
  images.reserve(all_.size());
  for (Image* image : all_) Append(*image, images);
  return images;
}

bool ImageRegistry::AddTextured(Image& image) {
  const std::lock_guard guard(lock_);
  // isListed_ mirrors membership in textured_, which rules out duplicates without a search.
  if (std::exchange(image.isListed_, true)) return false;
  textured_.push_back(&image);
  return true;
}

void ImageRegistry::RemoveTextured(Image& image) {
  const std::lock_guard guard(lock_);
  if (std::exchange(image.isListed_, false)) std::erase(textured_, &image);
}

}  // namespace velmo::loom
