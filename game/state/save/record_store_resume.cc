#include "game/state/save/record_store_resume.h"

#include "framework/resources/resource_manager.h"
#include "framework/util/log.h"
#include "game/state/app_data.h"
#include "javalib/data_output_stream.h"

namespace game {
namespace {

struct Archive {
  ResourceManager* manager;
  int record;
};

bool TryFlush(DataOutputStream& dos) {
  try {
    dos.Flush();
    return true;
  } catch (const std::exception& failure) {
    Log::Info(u"書き込み失敗:" + Describe(failure));
    return false;
  }
}

bool FlushWithout(DataOutputStream& dos, std::span<const Archive> archives) {
  if (archives.empty()) return true;
  const Archive& archive = archives.front();
  if (!archive.manager) return FlushWithout(dos, archives.subspan(1));
  archive.manager->Dispose();
  const bool written =
      TryFlush(dos) || (archives.size() > 1 && FlushWithout(dos, archives.subspan(1)));
  archive.manager->Load(RecordStore::ReadRecord(AppData::RS_RESOURCE, archive.record));
  return written;
}

}  // namespace

bool RecordStoreResume::OnWriteRecordError(DataOutputStream& dos, std::exception_ptr /*error*/) {
  const AppData& app = AppData::GetInstance();
  const std::array archives{Archive{app.resGame_.get(), AppData::RES_GAME},
                            Archive{app.resCom_.get(), AppData::RES_COM}};
  return FlushWithout(dos, archives);
}

}  // namespace game
