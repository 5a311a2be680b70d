#pragma once

#include <string>
#include <string_view>
#include <vector>

// This game doesn't use it.
namespace velmo::loom {

/// Splits at spaces; what stands in double quotes is one argument, even an empty one.
std::vector<std::u16string> SplitLaunchArguments(std::u16string_view text);

}  // namespace velmo::loom
