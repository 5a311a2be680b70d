#pragma once

#include <exception>

#include "game/screens/base/my_form_base.h"
#include "game/state/app_data.h"
#include "host/base/failures.h"

namespace game {

/// Has `store` write the system save. When that fails the player is told and the game goes on: the
/// values stay in memory for the next write.
template <typename Store>
void StoreOrTell(MyFormBase& form, Store store) {
  try {
    store();
  } catch (const std::exception& failure) {
    host::Failures::Report("writing the system save", failure);
    form.Push(AppData::CANNOT_STORE);
  }
}

}  // namespace game
