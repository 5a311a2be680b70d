#pragma once

#include <memory>

#include "host/program/component.h"

namespace game {

/// The whole game, ready to be run by `host::Program`. Once it is destroyed, another may be made.
std::unique_ptr<host::Component> MakeProgram();

}  // namespace game
