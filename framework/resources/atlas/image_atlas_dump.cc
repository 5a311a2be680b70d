// What developers look at to judge a layout.

#include <algorithm>
#include <map>
#include <tuple>

#include "framework/io/files/storage.h"
#include "framework/resources/atlas/image_atlas.h"
#include "host/base/text.h"
#include "host/files/picture.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

void WriteFile(const std::u16string& name, std::span<const uint8_t> data) {
  Storage::Write(Storage::MEDIA_DATAFOLDER, false, name, data);
}

void WriteText(const std::u16string& name, std::u16string_view text) {
  const std::string utf8 = host::ToUtf8(text);
  WriteFile(name, Bytes(utf8.begin(), utf8.end()));
}

}  // namespace

Bytes ImageAtlas::GetPng(bool trim) const {
  int width = trim ? 0 : imgAtlas_->GetWidth(), height = trim ? 0 : imgAtlas_->GetHeight();
  for (const auto& region : regions_) {
    if (!region->Valid) continue;
    // Regions that end at columns 10 and 31 and at rows 20 and 8 give a picture of 31x20.
    // Untrimmed, the sizes start at the full atlas and the regions inside it cannot raise them.
    width = std::max(width, region->X + region->Width);
    height = std::max(height, region->Y + region->Height);
  }
  // Trimming an atlas without valid regions leaves nothing to encode, so the full size is used
  // instead.
  if (width == 0) return GetPng(false);
  return host::EncodePng(width, height, imgAtlas_->GetNativePixels(0, 0, width, height));
}

ImageAtlas::Info ImageAtlas::GetAtlasInfo() const {
  Info info;
  info.totalPixels = imgAtlas_->GetWidth() * imgAtlas_->GetHeight();
  // Counts pictures that did not fit too; the difference to atlasImages is their number.
  info.totalImages = static_cast<int>(regions_.size());
  for (const auto& region : regions_) {
    if (!region->Valid) continue;
    ++info.atlasImages;
    info.usedPixels += region->Width * region->Height;
  }
  // Margins and reserved places that no picture has claimed appear in neither usedPixels nor
  // fragmentPixels.
  for (const auto& space : spaces_) info.fragmentPixels += space->Width * space->Height;
  return info;
}

void ImageAtlas::SavePng() const {
  const std::u16string name = u"atlas/" + imgAtlas_->GetName();
  WriteFile(name + u".png", GetPng(true));
  WriteFile(name + u"_check.png", GetPng(false));
  WriteText(name + u".txt", GetHint());

  std::u16string over, doubled;
  std::map<std::tuple<std::u16string, int, int>, int> seen;
  for (const auto& region : regions_) {
    const auto image = region->Image.lock();
    if (!image) continue;
    const std::u16string file = image->GetFullName();
    // Also lists pictures that the layout text itself keeps outside.
    if (!region->Valid) over += (over.empty() ? u"" : u"\n") + file;
    // Comparing with exactly 2 names a picture once, however many copies there are. Name and size
    // form the key, as in HintKey, so such copies compete for a single reserved place.
    if (!file.empty() && ++seen[{file, region->Width, region->Height}] == 2) {
      doubled += file + u" (" + JInteger::ToString(region->Width) + u"x" +
                 JInteger::ToString(region->Height) + u")\n";
    }
  }
  if (!over.empty()) WriteText(name + u"_over.txt", over);
  if (!doubled.empty()) WriteText(name + u"_重複.txt", doubled);
}

}  // namespace velmo::loom
