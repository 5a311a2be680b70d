#pragma once

#include "game/util/online_settings.h"

namespace game {

/// The game's addresses, which are all empty again when it goes.
struct ServiceSettings {
  ~ServiceSettings() { OnlineSettings::Get() = {}; }
  OnlineSettings* operator->() const { return &OnlineSettings::Get(); }
};

}  // namespace game
