#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace velmo::loom {

/// Decodes the text of old handsets. Every code gives one unit, unknown ones U+0000. The lead bytes
/// are those of the handsets' own characters: 0xED, 0xEE and 0xFA to 0xFC stand alone. A lead byte
/// at the end is an `OutOfRangeException`.
std::u16string DecodeShiftJis(std::span<const uint8_t> bytes);

}  // namespace velmo::loom
