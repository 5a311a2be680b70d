#pragma once

#include <span>
#include <string>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

// Text to and from the encodings that the system knows, by name. An unknown name is an
// `ArgumentException`; what an encoding can't say comes out as its replacement character.

std::u16string Decode(std::span<const uint8_t> bytes, std::u16string_view encoding);
Bytes Encode(std::u16string_view text, std::u16string_view encoding);

}  // namespace velmo::loom
