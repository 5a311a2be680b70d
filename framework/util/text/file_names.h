/*
 * Cuts a name at its last dot: "a.b.txt" gives "a.b", and a name without a dot stays whole.
 */
#pragma once

#include <string_view>

namespace velmo::loom {

inline std::u16string_view WithoutExtension(std::u16string_view name) {
  return name.substr(0, name.rfind(u'.'));
}

}  // namespace velmo::loom
