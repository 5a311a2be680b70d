/*
 * Cuts the text from the front, one argument per round; a quote also ends an unquoted word, so
 * ab"c d" gives ab and c d.
 */
#include "framework/app/launch_arguments.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kSpaces = u" \u3000";

}  // namespace

std::vector<std::u16string> SplitLaunchArguments(std::u16string_view text) {
  std::vector<std::u16string> arguments;
  while (true) {
    text.remove_prefix(std::min(text.find_first_not_of(kSpaces), text.size()));
    if (text.empty()) return arguments;
    const bool quoted = text.front() == u'"';
    if (quoted) text.remove_prefix(1);
    const size_t end =
        std::min(quoted ? text.find(u'"') : text.find_first_of(u" \u3000\""), text.size());
    // A closed pair "" adds an empty argument; a lone quote at the end adds none.
    if (!quoted || end < text.size() || end > 0) arguments.emplace_back(text.substr(0, end));
    text.remove_prefix(std::min(end + (quoted ? 1 : 0), text.size()));
  }
}

}  // namespace velmo::loom
