#pragma once

namespace demo {

/// The animations of the archive "demo.dat", by number.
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

/// The sounds of the folder "demo_sound".
enum Sounds { TUNE, FOUND, FOUND_NEW, TAP };

}  // namespace demo
