/*
 * Holds the migration block of the service: its defaults, its loading and storing, and the test
 * for a migration under way.
 */
#include "game/online/migration/migration.h"

#include "game/online/velmo_service.h"
#include "game/state/app_data.h"

namespace game {

Migration& Migration::GetInstance() {
  return VelmoService::GetInstance().migration_;
}

Property Migration::DefaultBlock() {
  constexpr int kFirstVersion = 100;
  return {nullptr, {kFirstVersion, VelmoBase::MIGRATION_NONE, 0}, nullptr, {u""}, nullptr};
}

Bytes Migration::Write() {
  // Stamps the running version over whatever was loaded.
  migSave_.ints[MIGSAVEI_MIGRATION_VER] = AppData::APPLI_VERSION;
  return migSave_.ToByteArray();
}

void Migration::Load(std::span<const uint8_t> data) {
  // Starts from the defaults, so nothing of an earlier state is carried into the load.
  migSave_ = DefaultBlock();
  migSave_.Load(data);
}

bool Migration::IsMigrationStarted() {
  const int state = GetInstance().State();
  return state == VelmoBase::MIGRATION_START || state == VelmoBase::MIGRATION_COMPLETE;
}

}  // namespace game
