/*
 * Loads the sets of event pictures on demand and guards the access to the common archive.
 */
#include "game/state/archives.h"

#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "game/state/app_data.h"
#include "javalib/jstring.h"

namespace game {

Archives::Archives() = default;
Archives::~Archives() = default;

ResourceManager& Archives::GetEventPictures(int set) {
  // The slot is filled only after `Load` has returned. If that raises, the slot stays null and the
  // next call tries again. Set 2 reads "img2.inf" and "seb2.inf".
  std::unique_ptr<ResourceManager>& kept = eventPictures_[set];
  if (!kept) {
    const std::u16string suffix = JString::ValueOf(set) + u".inf";
    auto pictures = std::make_unique<ResourceManager>(u"img" + suffix, u"seb" + suffix);
    pictures->Load(RecordStore::ReadRecord(RS_RESOURCE, RES_EVENT));
    kept = std::move(pictures);
  }
  return *kept;
}

ResourceManager& Archives::CommonArchive() {
  const std::unique_ptr<ResourceManager>& common = AppData::GetInstance().resCom_;
  if (!common) throw InvalidOperationException(u"The common pictures are not loaded yet.");
  return *common;
}

}  // namespace game
