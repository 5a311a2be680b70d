#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "game/state/save/save_layout.h"
#include "javalib/bytes.h"

// Records of the saves on their way from one device to another. What arrives is read before it
// replaces anything. On the UI thread.
namespace game {

/// Each with its length in front.
void WriteBlocks(OutputStream& os, std::span<const Bytes> blocks);
/// Raises when there are fewer.
std::vector<Bytes> ReadBlocks(InputStream& stream, int count);

/// What the list of the slots says of a game.
struct SlotEntry {
  static SlotEntry Read(int record);
  void Write(int record) const;

  int date = SaveLayout::EMPTY_SLOT;
  std::u16string name, money;
};

// Both raise for what can't be read.
void CheckSystemSave(std::span<const uint8_t> record);
/// An empty record is an empty slot. A game that is held but not on the screen is dropped.
SlotEntry CheckGameSave(std::span<const uint8_t> record);
/// By the save's own fields, without a look into its blocks.
SlotEntry DescribeGameSave(std::span<const uint8_t> record);

}  // namespace game
