#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "game/util/framework.h"
#include "javalib/bytes.h"

namespace game {

/// The form in which saves go to the maker's support and come back repaired: "save", "0", the type
/// of the application, what it holds, and those records as blocks. On the UI thread.
class SupportData {
 public:
  /// What it holds, beside the slots: 0 and 1 are the manual saves, 10 and 11 the automatic ones.
  enum : int { kScratchPads = -2, kAllRecords = -1, kFirstAutomaticSlot = 10 };
  static int RecordOf(int slotId);
  /// In bytes, for the player to see; 0 when it can't be told.
  static int64_t SizeOf(int id);

  struct Upload {
    std::u16string info;  // about the device and its failures
    Bytes data;
  };
  /// When a slot can't be read, all records go instead, and the info says why.
  static Upload Collect(int id);

  /// Stores what has come back, and brings the list of the slots up to date. A single game lands in
  /// the first manual slot, whichever it came from. Raises before it has changed a record when any
  /// of it is no save.
  static void Apply(std::span<const uint8_t> received);
  /// The same for the storage of old handsets. False when it failed.
  static bool ApplyToScratchPad(std::span<const uint8_t> received);
};

}  // namespace game
