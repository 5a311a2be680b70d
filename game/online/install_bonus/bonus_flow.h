#pragma once

#include "game/online/install_bonus/ib_helper.h"

namespace game {

/// Visits the hub application and pays what it grants; raises when it grants nothing. Not on the UI
/// thread.
void LaunchBonusFlow();
/// Credits the medals, reports them and saves everything. Not on the UI thread.
void ExecuteApplyBonus(const BonusItem& item);

}  // namespace game
