#pragma once

#include "host/files/files.h"

namespace velmo::loom {

/// A byte array. Functions that only look at bytes take a `std::span<const uint8_t>`; where a
/// missing array differs from an empty one, it is a `std::optional<Bytes>`.
using host::Bytes;

}  // namespace velmo::loom
