#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "framework/input/surface/action_replay.h"
#include "javalib/bytes.h"

namespace velmo::loom {

/// A recorded run as it is stored: the mouse of each frame, and the saved games that it began with.
struct ReplayFile {
  /// Raises for damaged data, and for saved games whose names would lead out of their folder.
  static ReplayFile Read(std::span<const uint8_t> data);
  Bytes Write() const;

  std::vector<ActionReplay::Record> records;
  std::vector<std::pair<std::string, Bytes>> saves;  // by file name
  bool old = false;  // of the first format, which has no saved games and begins behind the title
};

}  // namespace velmo::loom
