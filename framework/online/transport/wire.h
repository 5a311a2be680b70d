#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "javalib/bytes.h"

// Texts and blocks as they travel to and from the service. Unlike those of `StreamUtil`, these
// texts never pass through the translation of saved texts.

namespace velmo::loom {

class InputStream;
class OutputStream;

namespace wire {

/// An absent text reads as an empty one.
std::u16string ReadText(InputStream& stream);
void WriteText(OutputStream& os, std::u16string_view text);

/// Without blanks and control characters at its ends.
std::u16string Trim(std::u16string_view text);
/// The texts with `separator` between them.
std::u16string Join(std::span<const std::u16string> texts, std::u16string_view separator);

/// Milliseconds since 1970; a `FormatException` for what no calendar can show.
int64_t ParseTime(std::u16string_view text);

}  // namespace wire
}  // namespace velmo::loom
