#pragma once

#include <string>
#include <string_view>

namespace host {

/// Text is UTF-16 inside the program and UTF-8 in files and towards the system. What is damaged in
/// the source comes out as U+FFFD.
std::u16string ToUtf16(std::string_view utf8);
std::string ToUtf8(std::u16string_view text);

bool IsValidUtf8(std::string_view bytes);

}  // namespace host
