/*
 * Moves the pixels of small pictures into one shared texture and hands them back when a picture
 * leaves. ImageToAtlas makes a region and Pack looks for its place; MovePixels then copies the
 * pixels and drops the picture's own texture. On the way out, AtlasToImage rebuilds that texture
 * before RemoveAtlas wipes the place. The skyline and the free spaces propose places, while grid_
 * holds what is taken, reserved and left-behind places included. Compaction rebuilds all of this
 * from the pixels, and so must save them first.
 */
#include "framework/resources/atlas/image_atlas.h"

#include <algorithm>
#include <limits>

#include "framework/resources/image/pixel.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// A free space is taken at once when width and height left over multiply to less than this.
constexpr int64_t kCloseFit = 5;

int64_t Waste(const AtlasRegion& space, const AtlasRegion& region) {
  // Nothing is wasted when one side fits exactly, however long the other is: a 10x20 picture in a
  // 100x20 space gives 90 * 0 = 0. Two sides that are both too small would give a positive
  // product, so callers check the fit first.
  return int64_t{space.Width - region.Width} * (space.Height - region.Height);
}

std::vector<ImageAtlas::HeightPoint> FlatSkyline(int width) {
  std::vector<ImageAtlas::HeightPoint> points(static_cast<size_t>(width));
  for (int x = 0; x < width; ++x) points[static_cast<size_t>(x)] = {x, 0};
  return points;
}

std::shared_ptr<Image> MakeAtlasImage(int id, int width, int height, Image::Format format,
                                      Image::Filter filter) {
  auto texture = std::make_shared<host::PixelTexture>(
      Image::GetPowerOf2Value(width), Image::GetPowerOf2Value(height), ToPixelFormat(format));
  texture->SetFilter(ToHostFilter(filter));
  auto image = std::make_shared<Image>(std::move(texture));
  image->SetName(u"ImageAtlas" + JInteger::ToString(id));
  return image;
}

int PackingKey(int width, int height) {
  // Height dominates up to widths of about a hundred: 20x12 gives 1220 and beats 90x10 with 1090,
  // but 300x10 gives 1300 and beats both.
  return height * 100 + width;
}

}  // namespace

void AtlasRegion::Dispose() {
  // The picture may hold one of the last pointers to this region, so the caller must keep its own
  // during the call.
  if (const auto image = Image.lock()) image->atlasRegion_ = nullptr;
  Image.reset();
  Atlas = nullptr;
  Valid = Hint = false;
  Pixels = {};
}

// The skyline and the grid take their size from the finished image, not from the arguments,
// because the texture's sides went through GetPowerOf2Value. This relies on imgAtlas_ being
// declared before them.
ImageAtlas::ImageAtlas(int id, int width, int height, Image::Format format, Image::Filter filter)
    : id_(id),
      type_(Types::Create),
      imgAtlas_(MakeAtlasImage(id, width, height, format, filter)),
      heightMap_(FlatSkyline(imgAtlas_->GetWidth())),
      grid_(imgAtlas_->GetWidth(), imgAtlas_->GetHeight()) {}

ImageAtlas::~ImageAtlas() {
  if (type_ == Types::Create) AtlasToImages();
  Reset();
}

void ImageAtlas::Clear() {
  // Has to come before Reset, which unlinks the regions that tell where the pixels lie.
  AtlasToImages();
  Reset();
}

void ImageAtlas::Reset() {
  for (const auto& region : regions_) region->Dispose();
  regions_.clear();
  spaces_.clear();
  grid_.Clear();
  heightMap_ = FlatSkyline(imgAtlas_->GetWidth());
  // Follows grid_.Clear(), or the reserved places would be registered twice. The skyline of the
  // layout text then overwrites the flat one; without such a text it stays flat.
  RestoreHintPlaces();
  std::copy_n(hintHeightMap_.begin(), std::min(hintHeightMap_.size(), heightMap_.size()),
              heightMap_.begin());
  change_ = false;
}

void ImageAtlas::RestoreHintPlaces() {
  for (const auto& [key, place] : hintRegions_) {
    // Lets go of the last holder, so that PackAtHint can give the place out again. An X of -1
    // marks a picture that the text keeps outside, which takes no room.
    place->Image.reset();
    if (place->X != -1) grid_.Regist(place);
  }
}

std::shared_ptr<AtlasRegion> ImageAtlas::ImageToAtlas(const std::shared_ptr<Image>& image) {
  // A picture that did not fit is also answered here, without another try; Compaction is what
  // tries it again.
  if (image->atlasRegion_ && image->atlasRegion_->Atlas == this) return image->atlasRegion_;
  image->GetAlphaType();  // while it has a texture of its own to look at
  auto region = std::make_shared<AtlasRegion>();
  region->Atlas = this;
  region->Image = image;
  region->Width = image->GetWidth();
  region->Height = image->GetHeight();
  regions_.push_back(region);
  image->atlasRegion_ = region;
  Pack(region);
  return region;
}

void ImageAtlas::Pack(const std::shared_ptr<AtlasRegion>& region) {
  if (PackAtHint(*region)) return;
  // Set even if no place is found, so that the next Compaction runs. A place from the layout text
  // changes nothing and returns earlier.
  change_ = true;
  const bool packed = PackIntoSpace(*region, kCloseFit) || PackOnSkyline(*region) ||
                      PackIntoSpace(*region, std::numeric_limits<int64_t>::max());
  // Comes after packing, since X and Y are known only then. A reserved place needs no such step,
  // as RestoreHintPlaces has registered it.
  if (packed) grid_.Regist(region);
}

/// True when the layout text settles where the picture goes, be it outside the atlas.
bool ImageAtlas::PackAtHint(AtlasRegion& region) {
  const auto image = region.Image.lock();
  const auto found = hintRegions_.find(HintKey(
      image->GetFullName(), JInteger::ToString(region.Width), JInteger::ToString(region.Height)));
  if (found == hintRegions_.end()) return false;
  AtlasRegion& place = *found->second;
  const auto holder = place.Image.lock();
  if (holder && holder != image) return false;  // another picture of this name and size
  region.Hint = true;
  // Hint without Valid keeps PackMissing from trying this picture elsewhere.
  if (place.X == -1) return true;
  place.Image = image;
  MovePixels(region, place.X, place.Y);
  return true;
}

bool ImageAtlas::PackIntoSpace(AtlasRegion& region, int64_t tooMuch) {
  auto best = spaces_.end();
  for (auto space = spaces_.begin(); space != spaces_.end(); ++space) {
    const bool fits = (*space)->Width >= region.Width && (*space)->Height >= region.Height;
    if (!fits || Waste(**space, region) >= tooMuch) continue;
    best = space;
    // Narrows the limit to the best space so far; of equal ones the first stays. The chosen space
    // is used up whole, and its leftover strip is not listed again.
    tooMuch = Waste(**space, region);
  }
  if (best == spaces_.end()) return false;
  const auto space = *best;
  spaces_.erase(best);
  grid_.Unregist(space);
  MovePixels(region, space->X, space->Y);
  return true;
}

bool ImageAtlas::PackOnSkyline(AtlasRegion& region) {
  // The points are sorted, so the first free one is the highest place, further left among equal
  // rows. A point is just a proposal, and the grid decides.
  const auto free = std::find_if(heightMap_.begin(), heightMap_.end(), [&](const HeightPoint& p) {
    return grid_.IsFree(p.X, p.Y, region.Width, region.Height);
  });
  if (free == heightMap_.end()) return false;
  MovePixels(region, free->X, free->Y);
  for (HeightPoint& point : heightMap_) {
    const bool below = point.X >= region.X && point.X < region.X + region.Width;
    // A 10x20 picture at 0,0 moves columns 0 to 9 to row 21. Column 10 stays at row 0 but is too
    // near, so the next picture can start at column 11.
    if (below) point.Y = region.Y + region.Height + MARGIN;
  }
  SortHeightMap();
  return true;
}

/// A row weighs as much as a hundred columns.
void ImageAtlas::SortHeightMap() {
  // Row 1, column 0 (100) thus comes before row 0, column 150.
  std::stable_sort(
      heightMap_.begin(), heightMap_.end(),
      [](const HeightPoint& a, const HeightPoint& b) { return a.Y * 100 + a.X < b.Y * 100 + b.X; });
}

void ImageAtlas::RaiseHeightMap() {
  int lowest = 0;
  for (const HeightPoint& point : heightMap_) lowest = std::max(lowest, point.Y);
  // Rows 0, 21 and 33 all become 33. With equal rows, column order is also the order that
  // SortHeightMap would give.
  for (HeightPoint& point : heightMap_) point.Y = lowest;
  std::sort(heightMap_.begin(), heightMap_.end(),
            [](const HeightPoint& a, const HeightPoint& b) { return a.X < b.X; });
}

void ImageAtlas::MovePixels(AtlasRegion& region, int x, int y) {
  const auto image = region.Image.lock();
  // Compaction fills Pixels beforehand, because the atlas is already wiped by the time it packs.
  if (region.Pixels.empty()) {
    region.Pixels = image->GetNativePixels(0, 0, region.Width, region.Height);
  }
  region.X = x;
  region.Y = y;
  imgAtlas_->SetNativePixels(x, y, region.Width, region.Height, region.Pixels);
  imgAtlas_->Apply();
  region.Pixels = {};
  region.Valid = true;
  // Last, since the pixels may have been read from this texture just above.
  image->SetTexture(nullptr);
}

void ImageAtlas::GiveTexture(Image& image, const AtlasRegion& region,
                             std::span<const host::Rgba> pixels) {
  auto texture =
      std::make_shared<host::PixelTexture>(region.Width, region.Height, host::PixelFormat::kArgb32);
  texture->SetPixels({0, 0, region.Width, region.Height}, pixels);
  image.SetTexture(std::move(texture));
}

void ImageAtlas::AtlasToImage(Image& image) {
  // A pointer of its own keeps the region alive while RemoveAtlas takes it from the picture and
  // from the list.
  const auto region = image.atlasRegion_;
  if (!region) return;
  if (region->Valid && !image.image_ && !image.isDisposed_) {
    GiveTexture(image, *region, image.GetNativePixels(0, 0, region->Width, region->Height));
  }
  RemoveAtlas(region);
}

void ImageAtlas::AtlasToImages() {
  // Works on a copy because RemoveAtlas erases from regions_. Regions whose picture is gone are
  // left for Reset.
  const RegionList members = regions_;
  for (const auto& region : members) {
    if (const auto image = region->Image.lock()) AtlasToImage(*image);
  }
}

void ImageAtlas::RemoveAtlas(const std::shared_ptr<AtlasRegion>& region) {
  if (region->Valid && type_ == Types::Create) {
    imgAtlas_->Clear(region->X, region->Y, region->Width, region->Height, 0);
    FreePlace(region);
    change_ = true;
  }
  if (const auto image = region->Image.lock()) image->imageAtlasId_ = -1;
  region->Dispose();
  std::erase(regions_, region);
}

void ImageAtlas::FreePlace(const std::shared_ptr<AtlasRegion>& region) {
  if (region->Hint) {  // the layout text keeps it for a picture of this name
    for (const auto& [key, place] : hintRegions_) {
      if (place->X == region->X && place->Y == region->Y) place->Image.reset();
    }
    return;
  }
  const auto space = std::make_shared<AtlasRegion>();
  space->X = region->X;
  space->Y = region->Y;
  space->Width = region->Width;
  space->Height = region->Height;
  // The place stays taken in the grid under its new owner, so the skyline passes it by and
  // PackIntoSpace alone can hand it out.
  grid_.Unregist(region);
  grid_.Regist(space);
  spaces_.push_back(space);
}

void ImageAtlas::Compaction() {
  if (!change_ || type_ == Types::Load) return;
  RegionList order = regions_;
  std::erase_if(order, [](const auto& region) { return region->Image.expired(); });
  std::stable_sort(order.begin(), order.end(), [](const auto& a, const auto& b) {
    return PackingKey(a->Width, a->Height) > PackingKey(b->Width, b->Height);
  });
  for (const auto& region : order) {
    const auto image = region->Image.lock();
    // Must be read before the regions lose Valid and the atlas is cleared.
    region->Pixels = image->GetNativePixels(0, 0, region->Width, region->Height);
  }
  for (const auto& region : regions_) region->Valid = region->Hint = false;
  spaces_.clear();
  grid_.Clear();
  RestoreHintPlaces();
  // Starts flat, unlike in Reset: the reserved places are back in the grid, which is enough to
  // keep other pictures off them.
  heightMap_ = FlatSkyline(imgAtlas_->GetWidth());
  imgAtlas_->Clear(0);
  PackMissing(order);
  // Pictures that found no room get a second try from one level row below the deepest column.
  RaiseHeightMap();
  PackMissing(order);
  // Pack has set it again in the meantime.
  change_ = false;
  for (const auto& region : order) {
    const auto image = region->Image.lock();
    // A picture that was in the atlas but no longer fits has no texture left, so it gets one from
    // the saved pixels.
    if (!region->Valid && !image->image_) GiveTexture(*image, *region, region->Pixels);
    region->Pixels = {};
  }
}

void ImageAtlas::PackMissing(const RegionList& regions) {
  for (const auto& region : regions) {
    if (!region->Valid && !region->Hint) Pack(region);
  }
}

void ImageAtlas::SortForAtlas(std::span<std::shared_ptr<Image>> images) {
  const auto key = [](const std::shared_ptr<Image>& image) {
    const bool counts = image && image->ImageAtlasId() != -1;
    // Empty slots and pictures without an atlas id get 0 and gather at the end, in their old
    // order.
    return counts ? PackingKey(image->GetWidth(), image->GetHeight()) : 0;
  };
  std::stable_sort(images.begin(), images.end(),
                   [&](const auto& a, const auto& b) { return key(a) > key(b); });
}

}  // namespace velmo::loom
