#pragma once

#include <cstdint>

namespace velmo::loom {

/// A side of the screen.
enum class Alignment : int32_t { None, Left, Top, Right, Bottom };

}  // namespace velmo::loom
