#pragma once

#include <exception>

#include "game/util/framework.h"

// What the player sees of a failure that escapes an update. All screens are closed afterwards,
// which ends the run, unless the support screen takes their place.

namespace velmo::loom {
class FormManagerBase;
class NotPermitException;
}  // namespace velmo::loom

namespace game {

/// The device refused something that the game needs.
void EndAfterRefusal(FormManagerBase& forms, const NotPermitException& refusal);
/// During a game it goes into the error log; before one, the player is asked to report it. Holding
/// the pound key while the dialog closes opens the support screen in either case.
void EndAfterCrash(FormManagerBase& forms, const std::exception_ptr& failure);

}  // namespace game
