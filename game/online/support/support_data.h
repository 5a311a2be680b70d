#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "game/online/support/travelling_records.h"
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

  /// What has come back, once all of it has been read as saves.
  struct Delivery {
    /// Also brings the list of the slots up to date. May be tried again after a failure.
    void Store() const;

    struct Game {
      int record;
      Bytes data;
      SlotEntry entry;
    };
    std::vector<Game> games;
    std::optional<Bytes> systemSave;
    std::vector<Bytes> scratchPads;
  };
  /// Raises when any of it is no save; changes no record. A single game is for the first manual
  /// slot, whichever it came from.
  static Delivery Check(std::span<const uint8_t> received);
  /// Overwrites the storage of old handsets. False when it failed.
  static bool ApplyToScratchPad(std::span<const uint8_t> received);
};

}  // namespace game
