#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

#include "javalib/bytes.h"
#include "javalib/input_stream.h"
#include "javalib/output_stream.h"

namespace velmo::loom {

/// The storage that old handsets gave each program. There is none here: everything reads as an
/// empty pad of size 0.
class ScratchPad {
 public:
  static std::unique_ptr<InputStream> OpenDataInputStream(int, int, int) { return nullptr; }
  static std::unique_ptr<OutputStream> OpenDataOutputStream(int, int, int) { return nullptr; }
  static std::optional<Bytes> ReadByteArray(int, int, int) { return std::nullopt; }
  static int32_t ReadInt(int, int) { return 0; }
  static int64_t ReadLong(int, int) { return 0; }
  static int GetSPSize(int) { return 0; }
  static void WriteByteArray(int, int, std::span<const uint8_t>) {}
  static void WriteInt(int, int, int32_t) {}
  static void WriteLong(int, int, int64_t) {}
};

}  // namespace velmo::loom
