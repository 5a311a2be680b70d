#pragma once

#include <array>
#include <cstddef>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/resource_list.h"
#include "framework/resources/resource_manager.h"
#include "host/sound/sound.h"

namespace velmo::loom {

/// Makes the objects that the lists of a manager name, from one archive. Each is made on the UI
/// thread, which is let go on after every slice of time; pictures and sounds are decoded before, by
/// the caller, so that several archives load side by side. An entry that fails is logged and its
/// slot stays empty.
class ArchiveLoader {
 public:
  ArchiveLoader(ResourceManager& manager, JarInflater& jar);

  void MakeObjects();
  /// The files that say how pictures are put together from pieces of others.
  void LoadOptionFiles();
  /// Packs the pictures whose entries name an atlas.
  void FillAtlases();

 private:
  using ListType = ResourceManager::ListType;

  void DecodeAhead();
  void DecodePicture(const resource_list::ImageEntry& entry);
  bool MakeSlice();
  bool IsWanted(std::u16string_view entry) const;
  void Make(ListType type, const resource_list::Line& line);
  Bytes ReadFile(std::u16string_view file) const;

  std::shared_ptr<Image> MakeImage(const resource_list::ImageEntry& entry);
  std::shared_ptr<Image> ReadImage(const resource_list::ImageEntry& entry);
  std::shared_ptr<Seb> MakeSeb(const resource_list::SebEntry& entry);
  std::shared_ptr<SoundBase> MakeSound(const std::u16string& file);

  ResourceManager& manager_;
  JarInflater& jar_;
  std::array<std::vector<resource_list::Line>, ResourceManager::LIST_COUNT> lines_;
  size_t type_ = 0, line_ = 0;                           // the next to be made
  std::map<std::u16string, std::shared_ptr<Seb>> read_;  // the animation of each file

  // Decoded ahead, by file.
  std::map<std::u16string, std::shared_ptr<host::PixelTexture>> pictures_;
  std::map<std::u16string, std::shared_ptr<const host::AudioClip>> clips_;
};

}  // namespace velmo::loom
