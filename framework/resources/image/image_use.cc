// When a picture has its texture: made at the first drawing, let go after a while without one.

#include <cstdint>
#include <limits>
#include <new>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/image/image.h"
#include "framework/resources/image/image_registry.h"
#include "framework/resources/image/pixel.h"
#include "framework/resources/resource_manager.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

// Limits for all pictures; 0 means none.
std::atomic<int> sourceImageMaxCount = 0, sourceImageMaxPixels = 0, sourceImageValidateFrames = 0;

// Allows two evictions, since the last failure is passed on.
constexpr int kDecodeTries = 3;

// How far the shared counter has moved since the picture was last stamped.
int Age(const Image& image) {
  return Config::checkCount_ - image.CheckCount();
}

}  // namespace

void Image::SetSourceImageMaxCount(int count) {
  sourceImageMaxCount = count;
}

void Image::SetSourceImageMaxPixels(int pixels) {
  sourceImageMaxPixels = pixels;
}

void Image::SetSourceImageValidateFrames(int frames) {
  sourceImageValidateFrames = frames;
}

std::shared_ptr<host::PixelTexture> Image::DecodeByteArray(std::span<const uint8_t> data,
                                                           Format format, Filter filter) {
  // The size of 1 by 1 is a placeholder; the real one is read from the texture after decoding.
  auto texture = std::make_shared<host::PixelTexture>(1, 1, ToPixelFormat(format));
  texture->SetFilter(ToHostFilter(filter));
  if (!texture->Decode(data)) throw InvalidDataException(u"The picture can't be decoded.");
  return texture;
}

// The form for callers that can't deal with a failure: errors are logged and the picture stays
// without a texture. Use passes them on.
void Image::CheckUse() {
  if (image_ || IsInAtlas()) return;
  try {
    Use();
  } catch (const std::exception& e) {
    Log::Info(u"imageCheckUse", e);
  }
}

void Image::Use() {
  UiThread::Run([&] {
    if (!image_ && !IsInAtlas() && HasSource()) Upload();
  });
}

std::optional<Bytes> Image::ReadFile(std::u16string_view file) const {
  if (rsId_ == -1) return Storage::Read(Storage::MEDIA_RESOURCE, false, file);
  return ResourceManager::OpenJarCache(rsId_, rcId_)->GetData(file);
}

/// Empty when the file is missing.
Bytes Image::ReadSource() const {
  Bytes data = ReadFile(file_).value_or(Bytes());
  if (!paletteFile_.empty()) {
    // The colours are changed in the file's bytes, so this has to happen before decoding. A
    // missing palette file leaves the picture's own colours.
    if (const auto palette = ReadFile(paletteFile_)) OverwritePaletteData(data, *palette);
  }
  return data;
}

void Image::LoadSource() {
  if (!file_.empty()) src_ = UiThread::Run([&] { return ReadSource(); });
}

void Image::DropSource() {
  // Bytes that did not come from a file are kept, as they could not be read again.
  if (!file_.empty()) src_.clear();
}

// Expects a picture with neither a texture nor a place in an atlas, which Use has checked.
// Decoding comes before the size and texture are set, so a failure leaves those untouched.
void Image::Upload() {
  // `read` owns the bytes that `data` views, so it must live as long as the decoding and the alpha
  // check below.
  const Bytes read = src_.empty() ? ReadSource() : Bytes();
  const std::span<const uint8_t> data = src_.empty() ? read : src_;
  if (data.empty()) {
    Log::Info(u"Image.use() 失敗 [" + name_ + u"]" + (file_.empty() ? u"" : u" file=" + file_));
    return;
  }

  std::shared_ptr<host::PixelTexture> texture;
  try {
    texture = DecodeMakingRoom(data);
  } catch (const InvalidDataException&) {
    src_.clear();  // it would fail in every paint
    file_.clear();
    throw;
  }
  LoadOptionFile();
  if (alphaType_ == ALPHATYPE_UNKNOWN) alphaType_ = GetAlphaType(data);
  width_ = texture->Width();
  height_ = texture->Height();
  Stamp();
  SetTexture(std::move(texture));
  // Ends when the limits are met or nobody is left to evict. This picture is spared, so it stays
  // even if it exceeds the pixel limit alone.
  while (IsOverLimits() && EvictOne(this)) {
  }
  if (imageAtlasId_ != -1) {
    ImageAtlasManager::GetInstance().ImageToAtlas(imageAtlasId_, shared_from_this());
  }
}

std::shared_ptr<host::PixelTexture> Image::DecodeMakingRoom(std::span<const uint8_t> data) {
  for (int tries = 1;; ++tries) {
    try {
      return DecodeByteArray(data, Format::Default, Filter::Default);
    } catch (const std::bad_alloc&) {
      // Each failed try frees one other picture before the next. When none can go, trying again
      // would not help and the error is passed on.
      if (tries == kDecodeTries || !EvictOne(this)) throw;
    }
  }
}

void Image::LoadOptionFile() {
  // An option that is already set wins over the file.
  if (file_.empty() || HasOptimize()) return;
  try {
    const std::u16string file = ImageOption::GetOptionFile(file_);
    const bool exists = rsId_ == -1 ? Storage::Exists(Storage::MEDIA_RESOURCE, file)
                                    : ResourceManager::OpenJarCache(rsId_, rcId_)->Exist(file);
    if (!exists) return;
    if (auto data = ReadFile(file)) LoadOptimize(std::move(*data), nullptr);
  } catch (const std::exception& e) {
    Log::Info(u"The option file of " + file_ + u" is damaged; the picture is drawn whole", e);
  }
}

// Uses the search as a plain walk under the registry's lock: the predicate counts and always
// declines, so the list stays empty. The limits are inclusive: with a maximum of 10, the eleventh
// picture is over.
bool Image::IsOverLimits() {
  const int maxCount = sourceImageMaxCount, maxPixels = sourceImageMaxPixels;
  if (maxCount < 1 && maxPixels < 1) return false;
  int64_t count = 0, pixels = 0;
  ImageList none;
  ImageRegistry::Get().FindTextured(
      [&](const Image& image) {
        ++count;
        pixels += int64_t{image.width_} * image.height_;
        return false;
      },
      none);
  return (maxCount >= 1 && count > maxCount) || (maxPixels >= 1 && pixels > maxPixels);
}

/// The one that was not drawn for the longest goes, and of equal age the largest.
bool Image::EvictOne(const Image* spared) {
  ImageList candidates;
  ImageRegistry::Get().FindTextured(
      [&](const Image& image) {
        // LetGo disposes of a created picture for good, so a locked one is spared.
        return &image != spared && !(image.isCreateImage_ && image.lockExpiration_);
      },
      candidates);
  Image* chosen = nullptr;
  int64_t highest = std::numeric_limits<int64_t>::min();
  for (const auto& image : candidates) {
    // One count of age weighs as much as 100,000 pixels, so size can also outweigh age: 1024 by
    // 1024 at age 0 scores 10485, a tiny picture at age 10 about 10000. On a tie the one textured
    // earlier goes.
    const int64_t score =
        int64_t{Age(*image)} * 1000 + int64_t{image->width_} * image->height_ / 100;
    if (score <= highest) continue;
    highest = score;
    chosen = image.get();
  }
  if (!chosen) return false;
  if (Config::USE_UNUSE_CHECK && Age(*chosen) == 1) {
    Log::Info(u"[" + chosen->name_ + u"] use-unuse");
  }
  // Runs after the search has released the registry's lock, which removing a picture takes again.
  // The candidate list still keeps the chosen one alive.
  chosen->LetGo();
  return true;
}

/// What can't come back is gone for good.
void Image::LetGo() {
  if (isCreateImage_ || isForceExpiration_) {
    Dispose();
  } else {
    Unuse();
  }
}

void Image::SetExpiration(bool yes, int validateFrames) {
  localSourceImageValidateFrames_ = validateFrames;
  lockExpiration_ = !yes;
  // For these the lock and the frame count are enough. A picture without a source can't be made
  // again, so it is listed for expiry only on request and then disposed of.
  if (HasSource() || isCreateImage_) return;
  isForceExpiration_ = yes;
  if (!yes) {
    ImageRegistry::Get().RemoveTextured(*this);
  } else if (image_ && ImageRegistry::Get().AddTextured(*this)) {
    // Its age starts now, and only when it is newly listed, so repeated calls don't prolong its
    // life.
    Stamp();
  }
}

void Image::UnuseExpirationImages() {
  asyncImageTime_ = 0;
  // Static, so the list's storage is reused; clearing it at the end gives up the shared pointers.
  static ImageList expired;
  ImageRegistry::Get().FindTextured(
      [](const Image& image) {
        const int own = image.localSourceImageValidateFrames_;
        // A picture's own limit replaces the common one unless it is -1, and 0 means it never
        // expires here. The age must exceed the limit: 60 lets go at 61.
        const int limit = own == -1 ? sourceImageValidateFrames.load() : own;
        return limit > 0 && !image.lockExpiration_ && Age(image) > limit;
      },
      expired);
  // Collected first and let go afterwards, because the registry's lock is held during the search.
  // The pictures textured last go first.
  for (auto image = expired.rbegin(); image != expired.rend(); ++image) (*image)->LetGo();
  expired.clear();
}

}  // namespace velmo::loom
