#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// One line of a template: "12,text,3-1&4-1,Hello". A line without a record number continues the
/// text of the record above it.
struct TemplateLine {
  std::u16string_view id, file, positions, text;
  int number = 0;  // of the line, from 1
};

/// The lines of a template, which has to outlive them. Blank lines are left out.
std::vector<TemplateLine> SplitTemplate(std::u16string_view text);

/// The bytes of a template or a table of formats as text with plain line feeds.
std::u16string DecodeLines(std::span<const uint8_t> bytes);

}  // namespace velmo::loom
