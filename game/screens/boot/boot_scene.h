#pragma once

#include <string_view>

#include "framework/resources/resource_manager.h"
#include "game/util/framework.h"

namespace game {

/// The picture of the boot screen, 240 by 240 in a sea as wide as the view, with an archive of its
/// own: nothing else has been loaded when it first shows.
class BootScene {
 public:
  static constexpr int kBowUpdates = 5;

  BootScene();

  /// After so many updates; the greeter bows while `bowWait` counts down.
  void Draw(Graphics& g, int updates, int bowWait);
  // On the signboard. The bar may pass its end.
  static void DrawBar(Graphics& g, int count, int max);
  static void DrawCaption(Graphics& g, std::u16string_view text, int dots, int shift);
  static int CountDots(int updates);

 private:
  ResourceManager pictures_;
};

}  // namespace game
