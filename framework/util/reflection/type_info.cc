/*
 * Holds the program-wide list of modules and searches modules, classes and members one after
 * another. `Register`, `Load` and the `FindType` methods take the same lock, but the pointers they
 * return are used after it is released. That works because modules are only ever added here, and
 * adding to the front of a deque moves no element.
 */
#include "framework/util/reflection/type_info.h"

#include <algorithm>
#include <deque>
#include <mutex>

#include "javalib/input_stream.h"

namespace velmo::loom::inline util {
namespace {

struct Registry {
  std::mutex lock;
  std::deque<CodeModule> modules;  // stay in place: others hold pointers to them
};
Registry& TheRegistry() {
  // Created on first use, so modules can register from static initializers in whatever order these
  // run. It is never deleted, so lookups still work while other statics are destroyed.
  static auto* registry = new Registry;
  return *registry;
}

// The pointer leads into the list itself and is const when the list is. For a vector it holds only
// until the vector grows.
template <typename List, typename Test>
auto* FindIf(List& list, const Test& test) {
  const auto found = std::ranges::find_if(list, test);
  return found == list.end() ? nullptr : &*found;
}

template <typename Key>
const TypeInfo* FindInAll(const Key& key) {
  const std::lock_guard guard(TheRegistry().lock);
  // Newest module first, as `Register` adds at the front; when two modules list the same class,
  // the later one wins.
  for (const CodeModule& module : TheRegistry().modules) {
    if (const TypeInfo* found = module.Find(key)) return found;
  }
  return nullptr;
}

}  // namespace

std::string_view TypeInfo::Name() const {
  // "main.Door+Lock" gives "Lock". Without a separator `npos + 1` wraps to 0 and the whole name
  // stays. The view points into `fullName_`.
  return std::string_view(fullName_).substr(fullName_.find_last_of(".+") + 1);
}

const MemberInfo* TypeInfo::Find(const std::vector<MemberInfo>& members, std::string_view name) {
  return FindIf(members, [&](const MemberInfo& member) { return member.name == name; });
}

const MethodInfo* TypeInfo::FindMethod(std::string_view name,
                                       const std::vector<std::type_index>* parameters) const {
  if (parameters) {
    return FindIf(methods_, [&](const MethodInfo& method) {
      // Number, order and types of the parameters must all agree, which tells overloads apart.
      return method.name == name && method.parameters == *parameters;
    });
  }
  // A search of its own, so that a static method wins even when an instance method of that name
  // was listed earlier. A static one can be called without an object.
  const MethodInfo* ofClass = FindIf(
      methods_, [&](const MethodInfo& method) { return method.name == name && method.isStatic; });
  return ofClass ? ofClass
                 : FindIf(methods_, [&](const MethodInfo& method) { return method.name == name; });
}

const TypeInfo* CodeModule::Find(std::string_view fullName) const {
  return FindIf(types_, [&](const TypeInfo& type) { return type.FullName() == fullName; });
}

const TypeInfo* CodeModule::Find(std::type_index type) const {
  return FindIf(types_, [&](const TypeInfo& listed) { return listed.Type() == type; });
}

void CodeModule::Register(CodeModule module) {
  const std::lock_guard guard(TheRegistry().lock);
  // The front position is what lets a later module hide an earlier one in `Load`, which takes the
  // first match.
  TheRegistry().modules.push_front(std::move(module));
}

const CodeModule* CodeModule::Load(std::string_view name) {
  const std::lock_guard guard(TheRegistry().lock);
  return FindIf(TheRegistry().modules,
                [&](const CodeModule& module) { return module.Name() == name; });
}

const TypeInfo* CodeModule::FindType(std::type_index type) {
  return FindInAll(type);
}
const TypeInfo* CodeModule::FindType(std::string_view fullName) {
  return FindInAll(fullName);
}

std::unique_ptr<InputStream> CodeModule::OpenResource(std::u16string_view) const {
  // Agrees with `ResourceNames`, which lists nothing for this kind of module.
  return nullptr;
}

}  // namespace velmo::loom::inline util
