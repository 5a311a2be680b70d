#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "game/util/framework.h"

// This game doesn't use it.
namespace game {

/// The part of `Lib` for slow devices: it measures, skips frames and lets pictures go. UI thread
/// only.
class LibTuning {
 public:
  static void InitFpsBoost();
  /// Once a frame. Whether the last seconds were so slow that frames should be skipped.
  static bool CheckFpsBoost();
  /// How many update steps this frame should run, 1 or 2, to come near 20 a second.
  static int GetFpsSkipNum();

  // Laps of a stopwatch, in builds for developers.
  static void StartCalTime();
  static void CheckCalTime();
  /// The milliseconds of the laps that have ended.
  static std::span<const int64_t> GetCalTimes();

  /// Notes the archive's pictures for `AllUnuseImage`, without keeping them alive.
  static void AddLifeImage(ResourceManager& res);
  /// Has their textures go once they have not been drawn for a second.
  static void AllUnuseImage();
  /// Memory is given back at once here, so there is nothing to collect.
  static void Gc() {}
};

}  // namespace game
