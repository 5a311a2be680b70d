#pragma once

#include <span>

#include "game/screens/sub/screen_table.h"

namespace game {

/// The sub-screens of this floor, for `SetOnlineScreenRows`.
std::span<const ScreenRow> GetOnlineScreenRows();

}  // namespace game
