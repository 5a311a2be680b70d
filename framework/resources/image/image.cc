/*
 * Covers the life of a picture from construction to disposal. Constructors either receive a
 * texture or just record a source and a size, leaving the texture for later. Changes of texture
 * pass through SetTexture, which reads the ownership flags and the source fields to decide whether
 * the registry lists the picture as one that may lose its texture; those members must be set
 * first. Release, Unuse and Dispose let go of progressively more, on the UI thread.
 */
#include "framework/resources/image/image.h"

#include "framework/io/files/storage.h"
#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/image/image_registry.h"
#include "framework/resources/image/image_tasks.h"
#include "framework/resources/image/pixel.h"
#include "framework/resources/resource_manager.h"
#include "framework/settings/config.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

/// What a picture from a file is taken to measure before it is first drawn.
constexpr int kUnknownSide = 240;

// No texture counts as 0, so SetTexture can subtract old from new without testing: dropping a 64 x
// 64 texture adds 0 - 4096.
int Area(const host::Texture* texture) {
  return texture ? texture->Width() * texture->Height() : 0;
}

/// Blank unless it is given pixels, whose rows run from the bottom.
std::shared_ptr<host::PixelTexture> MakeTexture(int width, int height, Image::Format format,
                                                Image::Filter filter,
                                                std::span<const host::Rgba> pixels = {}) {
  return UiThread::Run([&] {
    const auto layout = format == Image::Format::Default ? Image::Format::RGB24 : format;
    auto texture = std::make_shared<host::PixelTexture>(width, height, ToPixelFormat(layout));
    texture->SetFilter(ToHostFilter(filter));
    if (!pixels.empty()) texture->SetPixels({0, 0, width, height}, pixels);
    return texture;
  });
}

}  // namespace

// The other constructors delegate here, directly or through one another, so each picture is
// registered before its own body runs.
Image::Image() {
  ImageRegistry::Get().Add(*this);
}

Image::Image(std::shared_ptr<host::Texture> texture) : Image() {
  // The size is read first because the pointer is moved away below.
  width_ = texture->Width();
  height_ = texture->Height();
  SetTexture(std::move(texture));
}

Image::Image(std::span<const int> rgb, int width, int height, Format format, Filter filter)
    : Image() {
  // Set ahead of SetTexture, which lists the picture as one that may lose its texture because
  // isCreateImage_ is already true.
  isCreateImage_ = lockExpiration_ = true;
  width_ = width;
  height_ = height;
  SetTexture(MakeTexture(width, height, format, filter,
                         FlipRows(Converted(rgb, RgbToPixel), width, height)));
  Stamp();
}

Image::Image(Bytes src, Format /*format*/, Filter /*filter*/) : Image() {
  const Size size = GetAreaSize(src);
  // An unknown format measures 0 x 0 and ends here. As the delegated constructor has finished by
  // then, the throw still runs the destructor, which takes the picture out of the registry.
  if (size.width < 1 || size.height < 1) throw InvalidDataException(u"The data is no picture.");
  width_ = size.width;
  height_ = size.height;
  src_ = std::move(src);
}

Image::Image(std::u16string file, Format format, Filter filter)
    : Image(-1, -1, std::move(file), {}, format, filter) {}

Image::Image(std::u16string file, std::u16string paletteFile, Format format, Filter filter)
    : Image(-1, -1, std::move(file), std::move(paletteFile), format, filter) {}

// Nothing is read here, so a missing file doesn't show yet. Both numbers are -1 for a packaged
// file.
Image::Image(int rsId, int rcId, std::u16string file, std::u16string paletteFile, Format /*format*/,
             Filter /*filter*/)
    : Image() {
  width_ = height_ = kUnknownSide;
  rsId_ = rsId;
  rcId_ = rcId;
  file_ = std::move(file);
  paletteFile_ = std::move(paletteFile);
}

Image::~Image() {
  // The region is handed over rather than removed on the spot, because the last owner may let go
  // on a thread other than the UI thread.
  if (atlasRegion_) ImageAtlasManager::GetInstance().Forget(std::move(atlasRegion_));
  // Not left to the member's own destructor, so that the area count and the registry's list
  // follow.
  SetTexture(nullptr);
  ImageRegistry::Get().Remove(*this);
}

std::shared_ptr<Image> Image::CreateImage(int width, int height, Format format, Filter filter) {
  auto image = std::make_shared<Image>(MakeTexture(width, height, format, filter));
  image->isCreateImage_ = image->lockExpiration_ = true;
  image->Stamp();
  // Needed because the flags were set after construction: SetTexture ran in the constructor while
  // isCreateImage_ was still false and did not list the picture.
  ImageRegistry::Get().AddTextured(*image);
  return image;
}

std::shared_ptr<Image> Image::Load(std::span<const uint8_t> data, Format format, Filter filter) {
  return UiThread::Run([&] {
    // The picture gets neither src_ nor file_, so SetTexture doesn't list it and Unuse leaves its
    // texture alone: it could not be made again.
    auto image = std::make_shared<Image>(DecodeByteArray(data, format, filter));
    image->alphaType_ = GetAlphaType(data);
    return image;
  });
}

std::shared_ptr<Image> Image::Load(std::u16string_view path, Format format, Filter filter) {
  const std::optional<Bytes> data = Storage::Read(Storage::MEDIA_RESOURCE, false, path);
  if (!data) throw IOException(u"There is no packaged picture " + std::u16string(path));
  return Load(*data, format, filter);
}

ImageList Image::All() {
  return ImageRegistry::Get().All();
}

bool Image::IsInAtlas() const {
  // A region by itself is not enough, as its pixels may not be there yet.
  return atlasRegion_ && atlasRegion_->Valid;
}

void Image::Stamp() {
  // Relaxed order is enough, since the number stands alone and no other data is published with it.
  checkCount_.store(Config::checkCount_, std::memory_order_relaxed);  // done for every sprite
}

void Image::SetTexture(std::shared_ptr<host::Texture> texture) {
  // Has to come before the move, while both the old and the new texture can still be measured.
  if (Config::COUNT_ENABLE) Config::createImageArea_ += Area(texture.get()) - Area(image_.get());
  image_ = std::move(texture);
  // True for a picture drawn into, one under forced expiration, or one with a source to decode
  // again. Changing any of these later does not update the list by itself.
  const bool mayLoseIt = isCreateImage_ || isForceExpiration_ || HasSource();
  if (image_ && mayLoseIt) {
    ImageRegistry::Get().AddTextured(*this);
  } else {
    ImageRegistry::Get().RemoveTextured(*this);
  }
}

void Image::LeaveAtlas() {
  // An id may be merely reserved, without a region; RemoveAtlas then does nothing.
  if (imageAtlasId_ != -1) ImageAtlasManager::GetInstance().RemoveAtlas(*this);
}

// Drops the texture without asking whether it can be made again, and keeps the place in the atlas.
// Unuse is the careful form.
void Image::Release() {
  UiThread::Run([&] { SetTexture(nullptr); });
}

void Image::Unuse() {
  UiThread::Run([&] {
    // A picture whose pixels lie only in an atlas has no image_, so it stops here and keeps its
    // place.
    if (!image_ || !(isCreateImage_ || HasSource())) return;
    SetTexture(nullptr);
    LeaveAtlas();
  });
}

void Image::Dispose() {
  UiThread::Run([&] {
    if (isDisposed_) return;
    // Set before the rest, so a second call, or one from within the steps below, returns at once.
    isDisposed_ = true;
    LeaveAtlas();
    ClearTasks();
    option_ = {};
    images_ = nullptr;
    // With the bytes and file names gone HasSource is false, so no texture can be made from them
    // again.
    src_ = {};
    file_.clear();
    paletteFile_.clear();
    width_ = height_ = 0;
    SetTexture(nullptr);
    // The destructor calls Remove once more, so the registry has to accept a picture it no longer
    // holds.
    ImageRegistry::Get().Remove(*this);
  });
}

std::shared_ptr<host::PixelTexture> Image::GetTexture2D() const {
  if (!image_) return nullptr;
  auto texture = std::dynamic_pointer_cast<host::PixelTexture>(image_);
  // No texture gives none, but a texture of another kind raises, so callers can tell the two
  // apart.
  if (!texture) throw InvalidOperationException(u"Texture2D 以外を引数に呼び出されました");
  return texture;
}

void Image::SetStandardResolution(int width, int height) {
  standardWidth_ = width;
  standardHeight_ = height;
}

void Image::LeaveResource() {
  // Cleared together with the archive, since both are plain pointers that keep nothing alive.
  resource_ = nullptr;
  images_ = nullptr;
}

std::u16string Image::GetFullName() const {
  // Folder "bg" and name "sky" give "bg/sky"; without an archive or folder the name stands alone.
  if (!resource_ || resource_->GetFolderName().empty()) return name_;
  return resource_->GetFolderName() + u"/" + name_;
}

std::u16string Image::ToString() const {
  return u"[" + name_ + u"] Image";
}

}  // namespace velmo::loom
