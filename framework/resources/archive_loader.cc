/*
 * Makes the pictures, Sebs and sounds that an archive's lists name and puts them into the slots of
 * a ResourceManager. The constructor turns the lists into numbered lines and sizes the slots.
 * MakeObjects then decodes what it can in advance and makes the objects in short slices on the UI
 * thread; pictures_ and clips_ carry the decoded data from one step to the other. An entry that
 * fails while it is made is logged and the rest go on. LoadOptionFiles and FillAtlases work on
 * filled slots, so they come after MakeObjects.
 */
#include "framework/resources/archive_loader.h"

#include <span>

#include "framework/io/files/jar_inflater.h"
#include "framework/lang/language.h"
#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/sound/sound_ogg.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

// Bits of recordNameBits_, so names can be kept for a mix of kinds: 5 means pictures and sounds.
constexpr int kNameImages = 1, kNameSebs = 2, kNameSounds = 4;

template <typename T>
void Put(std::vector<std::shared_ptr<T>>& slots, int index, std::shared_ptr<T> object) {
  slots[static_cast<size_t>(index)] = std::move(object);
}

}  // namespace

ArchiveLoader::ArchiveLoader(ResourceManager& manager, JarInflater& jar)
    : manager_(manager), jar_(jar) {
  std::array<size_t, ResourceManager::LIST_COUNT> slots{};
  for (size_t type = 0; type < lines_.size(); ++type) {
    std::vector<std::u16string>& list = manager.list_[type];
    for (size_t i = 0; i < list.size(); ++i) {
      // With loaded_ set, the entries already stand at their indexes, as the end of this loop
      // leaves them, so the position is the index and nothing is parsed again.
      lines_[type].push_back(manager.loaded_ ? resource_list::Line{static_cast<int>(i), list[i]}
                                             : resource_list::ParseLine(list[i]));
    }
    slots[type] = static_cast<size_t>(resource_list::AssignIndexes(lines_[type]));
    // lines_ has its own copies by now, so the list can be refilled by index. Places that no line
    // claims stay empty, and IsWanted passes over them.
    list.assign(slots[type], {});
    for (const auto& line : lines_[type]) list[static_cast<size_t>(line.index)] = line.entry;
  }
  // A second archive adds to the slots of the first and goes on with its count, so neither is set
  // up anew.
  if (manager.loaded_) return;
  manager.loadCnt_ = 0;
  manager.img.resize(slots[ResourceManager::RES_IMAGE]);
  manager.seb.resize(slots[ResourceManager::RES_SEB]);
  manager.sound.resize(slots[ResourceManager::RES_SOUND]);
}

void ArchiveLoader::MakeObjects() {
  DecodeAhead();
  // The UI thread is free for other work between two slices. MakeSlice keeps its place in type_
  // and line_.
  while (UiThread::Run([this] { return MakeSlice(); })) {
  }
}

// Does the decoding before the slices start, so that it doesn't use up their time on the UI
// thread.
void ArchiveLoader::DecodeAhead() {
  for (const resource_list::Line& line : lines_[ResourceManager::RES_IMAGE]) {
    if (!IsWanted(line.entry)) continue;
    DecodePicture(resource_list::ParseImage(line.entry, Language::English()));
  }
  for (const resource_list::Line& line : lines_[ResourceManager::RES_SOUND]) {
    if (!IsWanted(line.entry)) continue;
    const std::u16string file = resource_list::ParseSound(line.entry);
    // Read from the manager's directory and not from jar_. MakeSound relies on finding the clip
    // here under the same name.
    if (!file.empty()) clips_[file] = SoundOGG::ReadClip(manager_.directory_ + file);
  }
}

/// Only plain pictures that are needed at once. A texture has nothing to do with the renderer until
/// it is first drawn.
void ArchiveLoader::DecodePicture(const resource_list::ImageEntry& entry) {
  const bool later = manager_.rsId_ != -1 || entry.res || entry.bin;
  // A picture with a palette file is left to ReadImage, because the palette has to go into the
  // data before it is decoded. A file that is listed twice is decoded ahead once.
  if (later || !entry.paletteFile.empty() || pictures_.contains(entry.file)) return;
  try {
    pictures_[entry.file] =
        Image::DecodeByteArray(ReadFile(entry.file), entry.format, entry.filter);
  } catch (const std::exception&) {
    // It fails again when its turn comes, and is logged then.
  }
}

/// False when nothing is left.
bool ArchiveLoader::MakeSlice() {
  const int64_t start = JSystem::CurrentTimeMillis();
  // Goes on where the last slice stopped; line_ goes back to 0 only together with the step to the
  // next type.
  for (; type_ <= ResourceManager::RES_SOUND; ++type_, line_ = 0) {
    while (line_ < lines_[type_].size()) {
      const resource_list::Line& line = lines_[type_][line_++];
      // Counts the lines that are passed over as well.
      ++manager_.loadCnt_;
      if (!IsWanted(line.entry)) continue;
      Make(static_cast<ListType>(type_), line);
      // Checked after an entry is made, so a slice gets at least one done and the loading ends
      // even if the yield time is 0.
      if (JSystem::CurrentTimeMillis() - start >= ResourceManager::YieldTime()) return true;
    }
  }
  return false;
}

/// The first archive leaves to a second one what is marked as shared.
bool ArchiveLoader::IsWanted(std::u16string_view entry) const {
  return !entry.empty() && resource_list::IsShared(entry) == manager_.loaded_;
}

void ArchiveLoader::Make(ListType type, const resource_list::Line& line) {
  if (type == ResourceManager::RES_IMAGE) {
    const auto entry = resource_list::ParseImage(line.entry, Language::English());
    if (entry.hasUnknownOption) {
      Log::Info(
          u"ｲﾒｰｼﾞのｵﾌﾟｼｮﾝが[bin][res][pt][bi][tri][24][32][565][4444][*.pal][q][@]"
          u"のどれにも当てはまりません:" +
          line.entry);
    }
    try {
      // If MakeImage throws, Put isn't reached and the slot keeps what it had, so later users have
      // to expect an empty one.
      Put(manager_.img, line.index, MakeImage(entry));
    } catch (const std::exception& e) {
      Log::Error(u"loadImageに失敗:" + entry.file, e);
    }
  } else if (type == ResourceManager::RES_SEB) {
    const auto entry = resource_list::ParseSeb(line.entry);
    try {
      Put(manager_.seb, line.index, MakeSeb(entry));
    } catch (const std::exception& e) {
      Log::Error(u"loadSebに失敗:" + entry.file, e);
    }
  } else if (const auto file = resource_list::ParseSound(line.entry); !file.empty()) {
    try {
      Put(manager_.sound, line.index, MakeSound(file));
    } catch (const std::exception& e) {
      Log::Error(u"loadSoundに失敗:" + file, e);
    }
  }
}

Bytes ArchiveLoader::ReadFile(std::u16string_view file) const {
  std::optional<Bytes> data = jar_.GetData(file);
  // Turns a missing file into an exception, which the handlers in Make and LoadOptionFiles log
  // along with the file's name.
  if (!data) throw IOException(u"The archive has no such file.");
  return std::move(*data);
}

std::shared_ptr<Image> ArchiveLoader::MakeImage(const resource_list::ImageEntry& entry) {
  std::shared_ptr<Image> image;
  // The first two cases hand the picture a place to find its data, a record or a path in the
  // archive's directory. Just the last reads the archive now.
  if (manager_.rsId_ != -1) {
    image = std::make_shared<Image>(manager_.rsId_, manager_.rcId_, entry.file, entry.paletteFile,
                                    entry.format, entry.filter);
  } else if (entry.res && !entry.bin) {
    image = std::make_shared<Image>(jar_.GetDirectory() + entry.file, entry.paletteFile,
                                    entry.format, entry.filter);
  } else {
    image = ReadImage(entry);
  }
  image->SetResource(&manager_);
  image->SetStandardResolution(entry.standardWidth, entry.standardHeight);
  image->SetUseBin(entry.bin);
  image->ReserveAtlas(entry.atlasId);
  image->SetRenderQueue(entry.renderQueue);
  if (manager_.recordNameBits_ & kNameImages) image->SetName(entry.file);
  return image;
}

std::shared_ptr<Image> ArchiveLoader::ReadImage(const resource_list::ImageEntry& entry) {
  Bytes data = ReadFile(entry.file);
  ImageAtlasManager& atlases = ImageAtlasManager::GetInstance();
  // A loaded atlas comes before the file's own picture, and the name with the folder before the
  // bare one, so that files of the same name in different folders can be told apart.
  if (!entry.bin && atlases.HasLoadedAtlas()) {
    std::shared_ptr<Image> image;
    if (!manager_.folderName_.empty()) {
      image = atlases.LoadImageFromAtlas(manager_.folderName_ + u"/" + entry.file, data);
    }
    if (!image) image = atlases.LoadImageFromAtlas(entry.file, data);
    if (image) return image;
  }
  if (!entry.bin && entry.paletteFile.empty() && pictures_.contains(entry.file)) {
    // Moves the decoded picture out of the map. A second entry with the same file no longer finds
    // it and is decoded below.
    const auto image = std::make_shared<Image>(pictures_.extract(entry.file).mapped());
    // Worked out from the file's data, which is why the data is read even for a picture that is
    // already decoded.
    image->SetAlphaType(Image::GetAlphaType(data));
    return image;
  }
  if (!entry.paletteFile.empty()) {
    // If the palette file is missing, the picture is loaded with its data unchanged and no error
    // is raised.
    if (const auto palette = jar_.GetData(entry.paletteFile)) {
      Image::OverwritePaletteData(data, *palette);
    }
  }
  return entry.bin ? std::make_shared<Image>(std::move(data), entry.format, entry.filter)
                   : Image::Load(data, entry.format, entry.filter);
}

std::shared_ptr<Seb> ArchiveLoader::MakeSeb(const resource_list::SebEntry& entry) {
  // Empty at the first entry for a file, which then reads the archive. A later entry copies the
  // Seb made last for that file, so each slot has an object of its own.
  std::shared_ptr<Seb>& first = read_[entry.file];
  const auto seb = first ? std::make_shared<Seb>(*first)
                         : std::make_shared<Seb>(std::span<const uint8_t>(ReadFile(entry.file)));
  first = seb;
  if (manager_.recordNameBits_ & kNameSebs) seb->SetName(entry.file);
  seb->SetResource(&manager_);
  seb->Reverse(entry.reverseU, entry.reverseV);
  return seb;
}

std::shared_ptr<SoundBase> ArchiveLoader::MakeSound(const std::u16string& file) {
  const auto sound = SoundOGG::FromClip(clips_.at(file));
  if (manager_.recordNameBits_ & kNameSounds) sound->SetName(file);
  return sound;
}

void ArchiveLoader::LoadOptionFiles() {
  for (size_t i = 0; i < manager_.img.size(); ++i) {
    // The slot is empty when an entry failed, was left to a second archive or never existed.
    if (!manager_.img[i]) continue;
    // The constructor put list_ in the order of the indexes, so i means the same picture in both.
    const std::u16string_view entry = manager_.list_[ResourceManager::RES_IMAGE][i];
    const std::u16string file = ImageOption::GetOptionFile(resource_list::GetFileName(entry));
    if (!jar_.Exist(file)) continue;
    try {
      manager_.img[i]->LoadOptimize(ReadFile(file), &manager_.img);
    } catch (const std::exception& e) {
      Log::Error(u"The picture is drawn whole, since its option file is damaged: " + file, e);
    }
  }
}

void ArchiveLoader::FillAtlases() {
  ImageAtlasManager& atlases = ImageAtlasManager::GetInstance();
  if (!atlases.IsEnabled()) return;
  std::map<int, ImageList> groups;
  // Sorts the pictures by atlas first, so that each atlas gets all of its pictures in one call.
  for (const auto& image : manager_.img) {
    const bool waits = image && image->ImageAtlasId() != -1 && !image->Region();
    if (waits) groups[image->ImageAtlasId()].push_back(image);
  }
  // The lambda uses locals by reference, which works because Run comes back after the work is
  // done; MakeObjects relies on the same when it uses the result.
  UiThread::Run([&] {
    for (auto& [id, images] : groups) atlases.ImageToAtlas(id, 1, -1, images, nullptr);
  });
}

}  // namespace velmo::loom
