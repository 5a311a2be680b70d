#include "game/state/archives.h"

#include "framework/resources/resource_manager.h"

namespace game {

Archives::Archives() = default;
Archives::~Archives() = default;

}  // namespace game
