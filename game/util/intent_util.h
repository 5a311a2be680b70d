#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "game/util/framework.h"
#include "javalib/bytes.h"

// This game doesn't use it, but the framework's class of this name.
namespace game {

/// Packs bytes into a text for a launch request to another program of ours: compressed, with a
/// checksum, scrambled, as Base64. The framework's class puts the checksum's bytes the other way
/// round, so neither reads the other's texts.
class IntentUtil {
 public:
  static std::u16string PackSendData(std::span<const uint8_t> sendData);
  /// Raises `IllegalFileException` for a text that was damaged on its way.
  static Bytes UnpackReceivedData(std::u16string_view receivedData);
};

}  // namespace game
