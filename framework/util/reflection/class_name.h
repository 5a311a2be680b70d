#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace velmo::loom {

/// The name of a class, for profiles, messages and keys: `ClassName(typeid(*form))` gives
/// "DialogForm".
std::string_view ClassName(const std::type_info& type);
/// With its namespaces.
const std::string& FullClassName(const std::type_info& type);

}  // namespace velmo::loom
