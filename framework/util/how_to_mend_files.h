#pragma once

#include <string>

namespace velmo::loom {

/// What to tell the player when files of the program are missing or damaged, on a single line.
std::u16string HowToMendFiles();

}  // namespace velmo::loom
