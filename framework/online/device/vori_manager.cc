#include "framework/online/device/vori_manager.h"

#include "framework/io/intent_util.h"
#include "framework/io/streams/stream_util.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jlocale.h"

namespace velmo::loom {

VoriManager::VoriManager() {
  instance_ = this;
}

VoriManager::~VoriManager() {
  VoriManager* self = this;
  instance_.compare_exchange_strong(self, nullptr);
}

bool VoriManager::IsEnabled() const {
  return IsGlobal() || JLocale::GetDefault().GetCountry() == u"JP";
}

void VoriManager::Open(int type, int number) {
  if (!IsEnabled()) return;
  VelmoBase::GetInstance().SaveAll();
  try {
    VelmoPlugin::LaunchVori(IntentUtil::PackSendData(WriteSendData(type, number)), type, number);
  } catch (const std::exception& failure) {
    Log::Error(u"VoriManager: Open Vori failed.", failure);
  }
}

Bytes VoriManager::WriteSendData(int type, int number) const {
  ByteArrayOutputStream os;
  StreamUtil::WriteInt(os, Config::PID);
  StreamUtil::WriteLong(os, number);
  if (type == TYPE_RANKING) {
    const std::vector<std::vector<int64_t>> lists = GetScoreList();
    StreamUtil::WriteInt(os, static_cast<int32_t>(lists.size()));
    for (const std::vector<int64_t>& scores : lists) {
      StreamUtil::WriteInt(os, static_cast<int32_t>(scores.size()));
      for (const int64_t score : scores) StreamUtil::WriteLong(os, score);
    }
  }
  return os.ToByteArray();
}

}  // namespace velmo::loom
