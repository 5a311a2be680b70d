#pragma once

#include "framework/app/main_panel.h"
#include "game/util/framework.h"

namespace game {

/// Where the player types a code or a name for the online service: the framework's panel as it is.
using InputPanel = vfw::panel::MainPanel;

}  // namespace game
