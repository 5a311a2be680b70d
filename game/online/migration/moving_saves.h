#pragma once

#include <cstdint>
#include <span>

#include "game/util/framework.h"
#include "javalib/bytes.h"

// What moves to another device: the system save and, of the games, only the first manual slot. On
// the UI thread. Nothing moves them yet.
namespace game {

Bytes PackMovingSaves();
/// Raises before it has changed anything when either is no save. Afterwards nothing else is stored
/// until the game has started again.
void StoreMovedSaves(std::span<const uint8_t> data);

}  // namespace game
