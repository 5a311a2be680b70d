#pragma once

namespace game {

/// An archive to load, and the side of the square atlases into which its pictures go.
struct LoadEntry {
  static constexpr int NO_ATLAS = -1;

  int rsId = 0;
  int atlasSize = NO_ATLAS;

  bool HasAtlas() const { return atlasSize >= 0; }
  bool operator==(const LoadEntry&) const = default;
};

}  // namespace game
