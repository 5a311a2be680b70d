#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace velmo::loom {

/// What the most common languages call themselves; none for the others.
std::optional<std::u16string> GetLanguageTitle(std::u16string_view code);

}  // namespace velmo::loom
