#include "game/island/player/event_flags.h"

#include "game/state/app_data.h"

namespace game {
namespace {

bool IsFlag(int index) {
  return index >= 0 && index < EventFlags::FLAG_END;
}

/// None for a flag of one game only.
int32_t* FindInSystemSave(int index) {
  switch (index) {
    case EventFlags::FLAG_CAPTURE_EVENT_GROUP:
      return &AppData::GetInstance().SystemInt(AppData::SYSSAVEI_EVENT_CAPTURE);
    case EventFlags::FLAG_HIGH_SPEED:
      return &AppData::GetInstance().SystemInt(AppData::SYSSAVEI_OPEN_HIGHSPEED);
    case EventFlags::FLAG_AUTO_BATTLE_OK:
      return &AppData::GetInstance().SystemInt(AppData::SYSSAVEI_AUTO_BATTLE_OK);
    default:
      return nullptr;
  }
}

}  // namespace

bool EventFlags::Check(int index) const {
  if (const int32_t* bought = FindInSystemSave(index)) return *bought == 1;
  return IsFlag(index) && stored_[index];
}

void EventFlags::Set(int index, bool on) {
  if (int32_t* bought = FindInSystemSave(index)) *bought = on ? 1 : 0;
  if (IsFlag(index)) stored_[index] = on;
}

}  // namespace game
