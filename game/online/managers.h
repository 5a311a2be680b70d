#pragma once

#include "framework/online/device/notify_manager.h"
#include "framework/online/promotion/lineup_manager.h"
#include "game/util/framework.h"

// The game's own kinds of the framework's managers. `VelmoService` owns one of each.
namespace game {

/// The game posts no notifications, and has no use for the values that arrive with them.
class MyNotify final : public NotifyManager {
 public:
  MyNotify();

 private:
  void OnReceiveValue() override { ClearValues(); }
};

class MyLineup final : public LineupManager {
 public:
  /// Picks the one game that is recommended at the start. Waits for the network.
  void Start() { LineupManager::Start(1); }
};

}  // namespace game
