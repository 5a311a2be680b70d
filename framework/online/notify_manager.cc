#include "framework/online/notify_manager.h"

#include "framework/online/velmo_base.h"
#include "framework/platform/velmo_plugin.h"

namespace velmo::loom {

NotifyManager::NotifyManager() {
  instance_ = this;
}

NotifyManager::~NotifyManager() {
  instance_ = nullptr;
}

void NotifyManager::DoNotify() {
  if (!VelmoBase::GetInstance().IsInit()) return;
  VelmoPlugin::CancelNotifications(false, true);
  OnNotify();
}

void NotifyManager::DoCancel() {
  VelmoPlugin::CancelNotifications(true, VelmoBase::GetInstance().IsInit());
}

void NotifyManager::UpdateValues() {
  std::vector<std::u16string> arrived = VelmoPlugin::GetNotificationData();
  if (arrived.empty()) return;
  VelmoPlugin::RemoveNotificationData();
  const std::lock_guard guard(lock_);
  values_.insert(values_.end(), std::make_move_iterator(arrived.begin()),
                 std::make_move_iterator(arrived.end()));
}

std::vector<std::u16string> NotifyManager::GetValues() const {
  const std::lock_guard guard(lock_);
  return values_;
}

}  // namespace velmo::loom
