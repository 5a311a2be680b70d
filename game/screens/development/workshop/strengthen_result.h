#pragma once

#include "game/screens/sub/sub_form.h"

namespace game {

class Equip;

/// Shows what the last step of strengthening has brought.
SubFormPtr CreateStrengthenResult(const Equip& equip);

}  // namespace game
