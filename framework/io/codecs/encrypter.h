#pragma once

#include <cstdint>
#include <span>

#include "javalib/bytes.h"

namespace velmo::loom {

/// Scrambles bytes in place with a repeating key; doing it twice gives the bytes back. It keeps
/// curious eyes off saves and packaged files and protects no secret.
///
/// The default key holds for the whole process, and may be changed for a while and put back.
/// Usable from any thread.
class Encrypter {
 public:
  static void Encode(std::span<uint8_t> src);
  static void Decode(std::span<uint8_t> src) { Encode(src); }
  /// An empty key fails as soon as there is a byte to scramble.
  static void Encode(std::span<uint8_t> src, std::span<const uint8_t> key);
  static void Decode(std::span<uint8_t> src, std::span<const uint8_t> key) { Encode(src, key); }

  /// Also forgets the keys that were pushed.
  static void SetEncryptionKey(std::span<const uint8_t> key);
  static void PushEncryptionKey(std::span<const uint8_t> key);
  static void PopEncryptionKey();
  static void BackupKey();
  static void RestoreKey();
};

}  // namespace velmo::loom
