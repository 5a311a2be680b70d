#pragma once

namespace demo {

/// The animations of the archive "demo", by number.
enum Pictures {
  ISLAND,
  SURF,
  CRAB,
  PALM,
  HUT,
  BUSH,
  ROCK,
  SIGNPOST,
  FLOWERS,
  FINDS,
  GULL,
  CLOUDS,
  BOAT,
  GLINT,
  SPARKLE,
  PUFF,
  MARKER,
  SIGNS,
  BACKDROP
};

}  // namespace demo
