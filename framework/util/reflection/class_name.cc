/*
 * Turns a type's run-time information into a readable name, demangled once per type and then kept.
 */
#include "framework/util/reflection/class_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>
#include <memory>
#include <mutex>
#include <typeindex>

namespace velmo::loom {

const std::string& FullClassName(const std::type_info& type) {
  static std::mutex lock;
  static std::map<std::type_index, std::string> names;
  const std::lock_guard guard(lock);
  // Map entries don't move, so the returned reference stays valid after the lock is released.
  const auto [name, isNew] = names.try_emplace(type);
  if (isNew) {
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    name->second = readable ? readable.get() : type.name();
  }
  return name->second;
}

std::string_view ClassName(const std::type_info& type) {
  const std::string_view full = FullClassName(type);
  // Without a colon rfind gives npos, and npos + 1 is 0, so the whole name is kept.
  return full.substr(full.rfind(':') + 1);
}

}  // namespace velmo::loom
