#pragma once

namespace velmo::loom {

/// How a hosted game is started.
enum class BootFlags { None = 0, Default = 1, AdMob = 4, BackToRoot = 32 };

constexpr BootFlags operator|(BootFlags a, BootFlags b) {
  return static_cast<BootFlags>(static_cast<int>(a) | static_cast<int>(b));
}

/// Every bit of `flag` is set.
constexpr bool HasFlag(BootFlags source, BootFlags flag) {
  return (static_cast<int>(source) & static_cast<int>(flag)) == static_cast<int>(flag);
}

}  // namespace velmo::loom
