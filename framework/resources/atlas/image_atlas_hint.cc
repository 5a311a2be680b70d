// The layout of an atlas as text: the skyline and the place of every picture, a line each.

#include <set>

#include "framework/resources/atlas/image_atlas.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

std::vector<std::u16string> Split(std::u16string_view text, std::u16string_view separator) {
  return StringUtil::Split(text, separator, false, false, false);
}

std::u16string Join(std::initializer_list<int> numbers) {
  std::u16string text;
  for (const int number : numbers) text += u"," + JInteger::ToString(number);
  // Cuts the leading comma: 3 and -1 give ",3,-1" and then "3,-1". The list must not be empty, or
  // substr would throw.
  return text.substr(1);
}

/// A name such as "a.png" also excludes the picture of that name in any folder.
class Exclusions {
 public:
  explicit Exclusions(std::span<const std::u16string> files) {
    for (const std::u16string& file : files) {
      names_.insert(file);
      // A name without a dot stands for itself and for the PNG: "a" excludes "a" and "a.png".
      if (file.find(u'.') == file.npos) names_.insert(file + u".png");
    }
  }
  bool Contain(const std::u16string& name) const {
    // Without a slash find_last_of answers npos, and adding 1 wraps to 0, so the whole name is
    // looked up.
    return names_.contains(name) || names_.contains(name.substr(name.find_last_of(u"/\\") + 1));
  }

 private:
  std::set<std::u16string> names_;
};

/// The lines of a text that begins with their number. Raises when some are missing.
std::span<const std::u16string> TakeCounted(std::span<const std::u16string>& lines) {
  const int count = lines.empty() ? -1 : JInteger::ParseInt(lines.front());
  // The count line itself takes up one entry, hence >= and not >.
  if (count < 0 || static_cast<size_t>(count) >= lines.size()) {
    throw InvalidDataException(u"The layout text is cut short.");
  }
  const auto counted = lines.subspan(1, static_cast<size_t>(count));
  // Leaves the caller at the next block: from "2", "a", "b", "1", "c" it answers "a", "b" and
  // leaves "1", "c".
  lines = lines.subspan(static_cast<size_t>(count) + 1);
  return counted;
}

}  // namespace

// The skyline starts out empty here and gets its columns from the Reset inside SetHint. The grid
// reads the member imgAtlas_, as the parameter has been moved from.
ImageAtlas::ImageAtlas(int id, std::shared_ptr<Image> image, std::u16string_view hint,
                       std::span<const std::u16string> excludeFiles)
    : id_(id),
      type_(Types::Load),
      imgAtlas_(std::move(image)),
      grid_(imgAtlas_->GetWidth(), imgAtlas_->GetHeight()) {
  imgAtlas_->SetName(u"ImageAtlas" + JInteger::ToString(id));
  SetHint(hint, excludeFiles);
}

std::u16string ImageAtlas::HintKey(std::u16string_view name, std::u16string_view width,
                                   std::u16string_view height) {
  // Sizes are compared as text, so a line with "016" would not be found for a width of 16.
  return StringUtil::Join(u",", {name, width, height});
}

/// Those that a line can name.
ImageAtlas::RegionList ImageAtlas::NamedRegions() const {
  RegionList named;
  for (const auto& region : regions_) {
    const auto image = region->Image.lock();
    if (!image) continue;
    // A comma or line break in the name would split its line in the wrong place when the text is
    // read back.
    if (image->GetName().empty() ||
        image->GetFullName().find_first_of(u",\n") != std::u16string::npos) {
      Log::Info(u"GetHint : 名前が設定されてないイメージがあります");
    } else {
      named.push_back(region);
    }
  }
  return named;
}

std::u16string ImageAtlas::GetHint() const {
  std::u16string text = JInteger::ToString(static_cast<int>(heightMap_.size()));
  // Written in the current order of the skyline, which Reset puts back unchanged, so the points
  // need no sorting after reading.
  for (const HeightPoint& point : heightMap_) text += u"\n" + Join({point.X, point.Y});
  const RegionList named = NamedRegions();
  text += u"\n" + JInteger::ToString(static_cast<int>(named.size()));
  for (const auto& region : named) {
    const auto image = region->Image.lock();
    // Pictures that did not fit are written as -1,-1, and a reader of the text then leaves them
    // outside instead of trying to pack them.
    const int x = region->Valid ? region->X : -1, y = region->Valid ? region->Y : -1;
    text += u"\n" + image->GetFullName() + u"," +
            Join({x, y, region->Width, region->Height, image->GetAlphaType()});
  }
  return text;
}

void ImageAtlas::SetHint(std::u16string_view data, std::span<const std::u16string> excludeFiles) {
  // The order matters: members take their pixels back while their regions still exist, and the old
  // hints go before Reset, which would otherwise register them again. AddHint needs that empty
  // grid for its test of free places.
  AtlasToImages();
  hintRegions_.clear();
  hintHeightMap_.clear();
  Reset();
  try {
    ReadHint(data, excludeFiles);
  } catch (const std::exception& e) {
    Log::Info(u"The layout text of an atlas is damaged", e);
    // Drops the lines read before the failure too, so that no half of a layout stays reserved.
    hintRegions_.clear();
    hintHeightMap_.clear();
  }
  // Applies what was read: the grid is emptied of AddHint's entries and filled from hintRegions_,
  // and the skyline is copied over.
  Reset();
}

void ImageAtlas::ReadHint(std::u16string_view data, std::span<const std::u16string> excludeFiles) {
  const std::vector<std::u16string> all = Split(data, u"\n");
  std::span<const std::u16string> lines = all;
  for (const std::u16string& line : TakeCounted(lines)) {
    const std::vector<std::u16string> fields = Split(line, u",");
    // A missing field makes at() throw, which SetHint treats as a damaged text. These points are
    // taken as they stand, even below pictures excluded further on.
    hintHeightMap_.push_back({JInteger::ParseInt(fields.at(0)), JInteger::ParseInt(fields.at(1))});
  }
  const Exclusions excluded(excludeFiles);
  for (const std::u16string& line : TakeCounted(lines)) {
    const std::vector<std::u16string> fields = Split(line, u",");
    if (!excluded.Contain(fields.at(0))) AddHint(fields);
  }
}

/// A place outside the atlas is left out, and in an atlas that is packed here one that another
/// picture has too.
void ImageAtlas::AddHint(std::span<const std::u16string> fields) {
  if (fields.size() < 5) throw InvalidDataException(u"A line of a layout text lacks fields.");
  const auto place = std::make_shared<AtlasRegion>();
  place->Atlas = this;
  place->Hint = true;
  place->X = JInteger::ParseInt(fields[1]);
  place->Y = JInteger::ParseInt(fields[2]);
  place->Width = JInteger::ParseInt(fields[3]);
  place->Height = JInteger::ParseInt(fields[4]);
  if (fields.size() > 5) place->AlphaType = JInteger::ParseInt(fields[5]);

  if (place->X != -1) {
    // IsFree asks for the margin as well, so a place that touches an earlier one is refused. The
    // picture is then packed like one that the text does not name.
    const bool usable = place->Width > 0 && place->Height > 0 &&
                        grid_.IsFree(place->X, place->Y, place->Width, place->Height);
    if (!usable) return;
    // Registering at once lets the next lines collide with this one. In a ready-made atlas the
    // grid stays empty while reading, so several names may share a place.
    if (type_ == Types::Create) grid_.Regist(place);
  }
  hintRegions_[HintKey(fields[0], fields[3], fields[4])] = place;
}

std::shared_ptr<Image> ImageAtlas::LoadImageFromAtlas(std::u16string_view file,
                                                      std::span<const uint8_t> data) {
  if (type_ != Types::Load) return nullptr;
  // The size comes from the file's data and is part of the key, so a file whose size no longer
  // matches the layout is not found and yields null.
  const Image::Size size = Image::GetAreaSize(data);
  const auto found = hintRegions_.find(
      HintKey(file, JInteger::ToString(size.width), JInteger::ToString(size.height)));
  if (found == hintRegions_.end() || found->second->X == -1) return nullptr;

  const AtlasRegion& place = *found->second;
  auto image = std::make_shared<Image>();
  image->SetName(std::u16string(file));
  image->width_ = place.Width;
  image->height_ = place.Height;
  // Taken from the text, because this picture has no texture of its own to look at.
  image->alphaType_ = place.AlphaType;
  image->imageAtlasId_ = id_;
  // A copy, so that the reserved place stays untouched and the same file can be loaded more than
  // once, each picture with its own region. The link back to the picture is weak, which avoids a
  // cycle.
  image->atlasRegion_ = std::make_shared<AtlasRegion>(place);
  image->atlasRegion_->Image = image;
  image->atlasRegion_->Valid = true;
  regions_.push_back(image->atlasRegion_);
  return image;
}

}  // namespace velmo::loom
