/*
 * Keeps numbered atlases in a vector whose index is the atlas number, and moves pictures between
 * their own textures and shared ones. Work that touches an atlas runs inside UiThread::Run, often
 * nested, as CheckAtlas calls CreateImageAtlas from within a running block. Filling goes through
 * CheckAtlas, which makes or keeps the target, and then the ImageAtlas itself. The answer Over is
 * what carries a picture on to the next atlas number. While enable_ is off a slot can stay empty,
 * so lookups are tested again after CheckAtlas.
 */
#include "framework/resources/atlas/image_atlas_manager.h"

#include <algorithm>
#include <utility>

#include "framework/io/files/storage.h"
#include "framework/resources/image/pixel.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

// Side of the square atlas made when a caller names no size and the slot is still empty.
constexpr int kUsualSide = 512;

}  // namespace

ImageAtlasManager& ImageAtlasManager::GetInstance() {
  // Never taken down, since pictures in static places go last.
  static ImageAtlasManager& instance = *new ImageAtlasManager;
  return instance;
}

/// None for an empty slot and for a number that has none.
ImageAtlas* ImageAtlasManager::FindAtlas(int id) const {
  // A negative number turns into a huge slot and fails the bounds test, so -1 gives none instead
  // of reading before the vector.
  const auto slot = static_cast<size_t>(id);
  return slot < imageAtlas_.size() ? imageAtlas_[slot].get() : nullptr;
}

ImageAtlas* ImageAtlasManager::GetAtlas(int id) const {
  if (id < 0 || id >= GetAtlasCount()) throw OutOfRangeException();
  return FindAtlas(id);
}

// Replaces what the slot held, which destroys the old atlas; nullptr just empties the slot. Raw
// pointers from FindAtlas to that atlas are dead afterwards.
void ImageAtlasManager::Put(int id, std::unique_ptr<ImageAtlas> atlas) {
  if (id < 0) throw OutOfRangeException();
  const auto slot = static_cast<size_t>(id);
  // Grows but never shrinks: putting atlas 5 into an empty manager makes six slots, 0 to 4 empty.
  // GetAtlasCount therefore counts slots, not atlases.
  imageAtlas_.resize(std::max(imageAtlas_.size(), slot + 1));
  imageAtlas_[slot] = std::move(atlas);
}

void ImageAtlasManager::CreateImageAtlas(int id, int width, int height, Image::Format format,
                                         Image::Filter filter) {
  if (!enable_) return;
  UiThread::Run([&] {
    ImageAtlas* atlas = FindAtlas(id);
    if (atlas && atlas->Type() == ImageAtlas::Types::Create) {
      const auto texture = atlas->GetImage()->GetTexture2D();
      // Compares with the rounded size, so asking for 500 x 500 reuses a 512 x 512 texture. An
      // atlas that was loaded ready-made does not get this far and is replaced.
      if (texture->Width() == Image::GetPowerOf2Value(width) &&
          texture->Height() == Image::GetPowerOf2Value(height) &&
          texture->Format() == ToPixelFormat(format)) {
        atlas->Clear();
        texture->SetFilter(ToHostFilter(filter));
        return;
      }
    }
    Put(id, nullptr);  // the old one gives its members their pixels back
    // The new atlas is built before Put moves it in, so without the emptying above both would
    // exist at once.
    Put(id, std::make_unique<ImageAtlas>(id, width, height, format, filter));
  });
}

/// Keeps the atlas there is when its size will do.
void ImageAtlasManager::CheckAtlas(int id, int size) {
  if (const ImageAtlas* atlas = FindAtlas(id)) {
    // With size 300 the side is 512: an atlas of 512 x 512 stays with its pictures, one of 1024 x
    // 1024 goes on to CreateImageAtlas. A size below 1 accepts whatever is there.
    const int side = Image::GetPowerOf2Value(size);
    const Image& image = *atlas->GetImage();
    if (size < 1 || (image.GetWidth() == side && image.GetHeight() == side)) return;
  }
  const int side = size < 1 ? kUsualSide : size;
  CreateImageAtlas(id, side, side, Image::Format::ARGB32, Image::Filter::Default);
}

// Over means that another atlas may still take the picture, Failure that trying further is
// pointless. Exceptions derived from std::exception are logged and become Failure, so one bad
// picture doesn't stop a batch.
Image::Result ImageAtlasManager::ImageToAtlas(int id, const std::shared_ptr<Image>& image) {
  return UiThread::Run([&] {
    try {
      CheckAtlas(id, 0);
      ImageAtlas* atlas = FindAtlas(id);
      if (!atlas || (!image->GetImage() && !image->Region())) return Image::Result::Failure;
      if (atlas->Type() == ImageAtlas::Types::Load) return Image::Result::Over;
      // A picture lies in one atlas at a time: it first gets its own texture back from the old
      // one, then moves.
      if (image->Region() && image->Region()->Atlas != atlas) AtlasToImage(*image);
      const auto region = atlas->ImageToAtlas(image);
      return region->Hint || region->Valid ? Image::Result::Success : Image::Result::Over;
    } catch (const std::exception& e) {
      Log::Info(e);
      return Image::Result::Failure;
    }
  });
}

// The list is a copy, so pictures that found no room after the last atlas are not reported to the
// caller.
void ImageAtlasManager::ImageToAtlas(int id, int max, int size, ImageList images,
                                     const std::u16string* hint) {
  UiThread::Run([&] {
    CheckAtlas(id, size);
    // The hint goes to the first atlas alone; further ones are filled without it.
    if (hint && FindAtlas(id)) FindAtlas(id)->SetHint(*hint);
    // Has to come before sorting and packing, since KeepWhatIsOver dereferences each entry.
    std::erase(images, nullptr);
    ImageAtlas::SortForAtlas(images);
    // The end is fixed before id moves on: id 3 with max 2 fills atlases 3 and 4.
    for (const int last = id + max - 1; id <= last && !images.empty(); ++id) {
      CheckAtlas(id, size);
      KeepWhatIsOver(id, images);
      if (images.empty() || !FindAtlas(id)) return;
      // Whatever was left over gets a second try in the same atlas after this call, before the
      // next number is opened.
      FindAtlas(id)->RaiseHeightMap();
      KeepWhatIsOver(id, images);
    }
  });
}

/// Puts pictures into an atlas and leaves in the list those that have no room.
void ImageAtlasManager::KeepWhatIsOver(int id, ImageList& images) {
  // Failures leave the list along with the successes, so they are not tried again in the next
  // atlas.
  std::erase_if(images, [id](const std::shared_ptr<Image>& image) {
    return image->SetImageAtlasId(id) != Image::Result::Over;
  });
}

void ImageAtlasManager::AtlasToImage(Image& image) {
  UiThread::Run([&] {
    if (image.Region()) image.Region()->Atlas->AtlasToImage(image);
  });
}

void ImageAtlasManager::RemoveAtlas(Image& image) {
  UiThread::Run([&] {
    if (const auto region = image.Region()) region->Atlas->RemoveAtlas(region);
  });
}

// Called from the destructor of Image, which may run on any thread. Elsewhere than on the UI
// thread it posts and doesn't wait; the closure shares ownership of the region, which thus
// outlives the picture.
void ImageAtlasManager::Forget(std::shared_ptr<AtlasRegion> region) {
  const auto remove = [region = std::move(region)] {
    // Tested when the closure runs, not when it is posted, as the region may have lost its atlas
    // in between.
    if (region->Atlas) region->Atlas->RemoveAtlas(region);
  };
  if (UiThread::IsCurrent()) {
    remove();
  } else {
    UiThread::Post(remove);
  }
}

void ImageAtlasManager::LoadImageAtlas(int id, std::shared_ptr<Image> image,
                                       std::u16string_view hint,
                                       std::span<const std::u16string> excludeFiles) {
  if (!enable_) return;
  UiThread::Run([&] {
    Put(id, nullptr);
    Put(id, std::make_unique<ImageAtlas>(id, std::move(image), hint, excludeFiles));
    // Stays set even after Dispose, so HasLoadedAtlas tells whether one was ever loaded.
    loadAtlas_ = true;
  });
}

std::shared_ptr<Image> ImageAtlasManager::LoadImageFromAtlas(std::u16string_view file,
                                                             std::span<const uint8_t> data) {
  return UiThread::Run([&] {
    std::shared_ptr<Image> image;
    for (const auto& atlas : imageAtlas_) {
      // Asks in order of number; once one atlas has answered, the rest are skipped.
      if (atlas && !image) image = atlas->LoadImageFromAtlas(file, data);
    }
    return image;
  });
}

void ImageAtlasManager::Compaction(int id) {
  if (!enable_) return;
  UiThread::Run([&] {
    for (int i = 0; i < GetAtlasCount(); ++i) {
      if (FindAtlas(i) && (id == -1 || id == i)) FindAtlas(i)->Compaction();
    }
  });
}

void ImageAtlasManager::Dispose() {
  UiThread::Run([&] {
    // Empties slots from the highest number down and keeps the vector's length, so GetAtlas gives
    // none for these numbers instead of raising.
    for (auto atlas = imageAtlas_.rbegin(); atlas != imageAtlas_.rend(); ++atlas) atlas->reset();
  });
}

void ImageAtlasManager::Dispose(int id) {
  UiThread::Run([&] {
    // Without this test Put would raise for a negative number and grow the vector for one past its
    // end.
    if (FindAtlas(id)) Put(id, nullptr);
  });
}

void ImageAtlasManager::SavePng() {
  SavePng(-1);
}

void ImageAtlasManager::SavePng(int id) {
  UiThread::Run([&] {
    const std::u16string folder = u"atlas/";
    // Done before the loop whatever id is, so saving a single atlas also clears away the folder
    // from an earlier save.
    Storage::Delete(Storage::MEDIA_DATAFOLDER, folder);
    Storage::Write(Storage::MEDIA_DATAFOLDER, false, folder, {});
    for (int i = 0; i < GetAtlasCount(); ++i) {
      const ImageAtlas* atlas = FindAtlas(i);
      if (atlas && !atlas->IsEmpty() && (id == -1 || id == i)) atlas->SavePng();
    }
  });
}

}  // namespace velmo::loom
