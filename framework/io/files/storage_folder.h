#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "framework/settings/config.h"

namespace velmo::loom {

/// The folder below which the files of a program are kept, given the path that the device names.
/// Phones move it: to the package's own folder, or with `user` to that of a second user.
std::u16string StorageBase(Platforms platform, std::u16string_view dataPath, int64_t user);

}  // namespace velmo::loom
