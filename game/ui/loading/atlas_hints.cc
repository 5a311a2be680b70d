#include "game/ui/loading/atlas_hints.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "game/util/save_arrays.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr int kMostAtlases = 256, kLargestAtlas = 8192;
constexpr size_t kPairBytes = 8;

int NumberIn(std::u16string_view text) {
  return StringUtil::SplitIntegers(text, u",").at(0);
}

}  // namespace

// The text is the side of the atlas, a line for each column of its skyline, the number of places,
// and for each "name,x,y,width,height".
ImageAtlasUtil::Hint::Hint(int index, std::u16string layout)
    : atlasIndex(index), text(std::move(layout)) {
  const std::vector<std::u16string> lines = StringUtil::Split(text, u"\n", false, false, false);
  size_t next = 0;
  size = std::max(NumberIn(lines.at(next++)), 0);
  if (index < 0 || index >= kMostAtlases || size > kLargestAtlas) {
    throw InvalidDataException(u"The hints name an atlas that can't be.");
  }
  for (int column = 0; column < size; ++column) {
    if (StringUtil::SplitIntegers(lines.at(next++), u",").size() < 2) {
      throw InvalidDataException(u"The hints have a broken skyline.");
    }
  }
  for (int count = NumberIn(lines.at(next++)); count > 0; --count) {
    const auto values = StringUtil::Split(lines.at(next++), u",", false, false, false);
    std::array<int, 4> box;
    for (size_t i = 0; i < box.size(); ++i) box[i] = NumberIn(values.at(i + 1));
    places.push_back({values[0], box[2], box[3]});
  }
}

void ImageAtlasUtil::Read(std::span<const uint8_t> block) {
  ByteArrayInputStream stream(block);
  for (size_t count = SaveArrays::ReadCount(stream, kPairBytes); count > 0; --count) {
    const int index = StreamUtil::ReadInt(stream);
    hints_.emplace_back(index, StreamUtil::ReadString(stream).value_or(u""));
  }
  loadList_.resize(SaveArrays::ReadCount(stream, kPairBytes));
  for (LoadEntry& entry : loadList_) {
    entry = {StreamUtil::ReadInt(stream), StreamUtil::ReadInt(stream)};
  }
}

bool ImageAtlasUtil::Load(std::span<const uint8_t> block, std::span<const LoadEntry> list) {
  *this = {};
  if (block.empty()) return false;
  try {
    Read(block);
  } catch (const std::exception& failure) {
    Log::Info(u"ImageAtlasのヒントの読込に失敗しました", failure);  // they are only packed anew
    *this = {};
    return false;
  }
  const bool same = std::ranges::equal(loadList_, list);
  loadList_.assign(list.begin(), list.end());
  return same;
}

Bytes ImageAtlasUtil::Save() const {
  const ImageAtlasManager& manager = ImageAtlasManager::GetInstance();
  std::vector<int> atlases;
  for (int id = 0; id < manager.GetAtlasCount(); ++id) {
    if (manager.GetAtlas(id)) atlases.push_back(id);
  }
  ByteArrayOutputStream os;
  StreamUtil::WriteInt(os, static_cast<int>(atlases.size()));
  for (const int id : atlases) {
    StreamUtil::WriteInt(os, id);
    StreamUtil::WriteString(os, manager.GetAtlas(id)->GetHint());
  }
  StreamUtil::WriteInt(os, static_cast<int>(loadList_.size()));
  for (const LoadEntry& entry : loadList_) {
    StreamUtil::WriteInt(os, entry.rsId);
    StreamUtil::WriteInt(os, entry.atlasSize);
  }
  return std::move(os).ToByteArray();
}

bool ImageAtlasUtil::Check(int size, const ImageList& images) const {
  const auto hasPicture = [&images](const Place& place) {
    return std::ranges::any_of(images, [&place](const std::shared_ptr<Image>& image) {
      return image && !place.name.empty() && image->GetName() == place.name &&
             image->GetWidth() == place.width && image->GetHeight() == place.height;
    });
  };
  return std::ranges::count(hints_, size, &Hint::size) > 0 &&
         std::ranges::all_of(hints_, [&](const Hint& hint) {
           return hint.size != size || std::ranges::all_of(hint.places, hasPicture);
         });
}

bool ImageAtlasUtil::SetHint() const {
  ImageAtlasManager& manager = ImageAtlasManager::GetInstance();
  for (const Hint& hint : hints_) {
    manager.CreateImageAtlas(hint.atlasIndex, hint.size, hint.size, Image::Format::ARGB32,
                             Image::Filter::Default);
    manager.GetAtlas(hint.atlasIndex)->SetHint(hint.text);
  }
  return !hints_.empty();
}

int ImageAtlasUtil::GetAtlasIndex(const Image& image) const {
  for (const Hint& hint : hints_) {
    if (std::ranges::count(hint.places, image.GetName(), &Place::name) > 0) return hint.atlasIndex;
  }
  return -1;
}

}  // namespace game
