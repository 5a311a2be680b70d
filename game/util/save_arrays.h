#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

#include "framework/io/streams/stream_util.h"
#include "game/util/framework.h"
#include "javalib/input_stream.h"
#include "javalib/output_stream.h"

namespace game {

/// How arrays stand in saves: a byte that is 1 for "no array" and 0 otherwise, a 32-bit count, then
/// the elements. The rows of an array of arrays are each stored that way. Saves converted from the
/// older build lack the first byte; they are read inside a `LegacyForm`.
///
/// A count that is negative or larger than what the stream still holds fails before room is made.
class SaveArrays {
 public:
  template <typename T>
  using Array = std::optional<std::vector<T>>;
  template <typename T>
  using Table = Array<Array<T>>;

  /// While it lives, this thread reads in the form that it names.
  class LegacyForm {
   public:
    explicit LegacyForm(bool legacy);
    LegacyForm(const LegacyForm&) = delete;
    LegacyForm& operator=(const LegacyForm&) = delete;
    ~LegacyForm();

   private:
    bool before_;
  };
  static bool IsLegacyForm();

  static void WriteByteArray(OutputStream& os, const Array<uint8_t>& array);
  static void WriteShortArray(OutputStream& os, const Array<int16_t>& array);
  static void WriteIntArray(OutputStream& os, const Array<int32_t>& array);
  static void WriteLongArray(OutputStream& os, const Array<int64_t>& array);
  static void WriteByteDoubleArray(OutputStream& os, const Table<uint8_t>& table);
  static void WriteIntDoubleArray(OutputStream& os, const Table<int32_t>& table);
  static void WriteLongDoubleArray(OutputStream& os, const Table<int64_t>& table);

  static Array<uint8_t> ReadByteArray(InputStream& stream);
  static Array<int16_t> ReadShortArray(InputStream& stream);
  static Array<int32_t> ReadIntArray(InputStream& stream);
  static Array<int64_t> ReadLongArray(InputStream& stream);
  static Table<uint8_t> ReadByteDoubleArray(InputStream& stream);
  static Table<int32_t> ReadIntDoubleArray(InputStream& stream);
  static Table<int64_t> ReadLongDoubleArray(InputStream& stream);

  static void WriteIntArrayLength(OutputStream& os, const Array<int32_t>& array);
  /// As long as `defaults`, which fill what was not stored; stored values beyond are dropped.
  static Array<int32_t> ReadIntArrayLength(InputStream& stream, std::vector<int32_t> defaults);

  // What stands in front of the elements.

  static void WriteHead(OutputStream& os, std::optional<size_t> count);
  /// None for "no array". Each element takes at least `elementBytes`.
  static std::optional<size_t> ReadHead(InputStream& stream, size_t elementBytes);
  /// A 32-bit count alone, checked in the same way.
  static size_t ReadCount(InputStream& stream, size_t elementBytes);
};

}  // namespace game
