/*
 * Turns names of classes and members into listed entries and reads, writes or calls through them.
 * `GetType` resolves the class, `FindMember` or `FindMethod` then picks the entry, and
 * `CheckObject` makes sure that an instance member has an object before the entry's function runs.
 * Names that lead nowhere end in `FailToFind`, which throws with the name in the message.
 */
#include "framework/util/reflection/reflection_util.h"

#include "host/base/text.h"

namespace velmo::loom::inline util {
namespace {

[[noreturn]] void FailToFind(std::u16string_view what, std::string_view name) {
  throw InvalidOperationException(std::u16string(what) + u"が見つかりません:" +
                                  host::ToUtf16(name));
}

std::string MemberName(const TypeInfo& type, std::string_view name) {
  return type.FullName() + "." + std::string(name);
}

/// Whoever asks a class by its name has no object.
void CheckObject(const void* object, bool isStatic, const TypeInfo& type, std::string_view name) {
  if (object || isStatic) return;
  throw InvalidOperationException(host::ToUtf16(MemberName(type, name)) + u" needs an object.");
}

/// The field if it holds the type, else the property.
const MemberInfo& FindMember(const TypeInfo& type, const void* object, std::string_view name,
                             std::type_index wanted) {
  const MemberInfo* member = type.FindField(name);
  // The type must match exactly, as nothing converts. A field of another type gives way to the
  // property of the same name, whose type is checked only when its value is cast.
  if (!member || member->type != wanted) member = type.FindProperty(name);
  if (!member) FailToFind(u"プロパティ名", MemberName(type, name));
  // Has to come before the access, because the entry's functions use the object pointer without
  // testing it.
  CheckObject(object, member->isStatic, type, name);
  return *member;
}

}  // namespace

const TypeInfo& ReflectionUtil::GetType(std::string_view typeFullName) {
  std::string_view name = typeFullName;
  const CodeModule* module = nullptr;
  const size_t bracket = name.find(']');
  // "[game] main.Door" has its bracket at 5, so the module is "game" and " main.Door" is left,
  // whose blanks are then skipped.
  if (name.starts_with('[') && bracket != name.npos) {
    const std::string_view moduleName = name.substr(1, bracket - 1);
    module = CodeModule::Load(moduleName);
    if (!module) FailToFind(u"DLL", moduleName);
    name.remove_prefix(bracket + 1);
    // When only blanks are left the search gives `npos`; `min` keeps the cut within the view.
    name.remove_prefix(std::min(name.find_first_not_of(" \t"), name.size()));
  }
  // A copy to change, while `name` keeps the caller's spelling for the message.
  std::string tried(name);
  while (true) {
    const TypeInfo* type = module ? module->Find(tried) : CodeModule::FindType(tried);
    if (type) return *type;
    const size_t dot = tried.rfind('.');
    if (dot == tried.npos) FailToFind(u"クラス", name);
    // Turns dots into "+" from the right until a class fits: "main.Door.Lock", then
    // "main.Door+Lock", then "main+Door+Lock". Each round uses up one dot, so the loop ends.
    tried[dot] = '+';
  }
}

const TypeInfo& ReflectionUtil::GetType(const std::type_info& type) {
  const TypeInfo* listed = CodeModule::FindType(std::type_index(type));
  if (!listed) FailToFind(u"クラス", type.name());
  return *listed;
}

std::any ReflectionUtil::GetEnum(std::string_view typeFullName, int value) {
  const TypeInfo& type = GetType(typeFullName);
  // Only an enumeration has the function that `MakeEnum` calls.
  if (!type.IsEnum()) throw ArgumentException(host::ToUtf16(typeFullName) + u" is no enumeration.");
  return type.MakeEnum(value);
}

std::any ReflectionUtil::Read(const TypeInfo& type, const void* object, std::string_view name,
                              std::type_index wanted) {
  return FindMember(type, object, name, wanted).get(object);
}

void ReflectionUtil::Write(const TypeInfo& type, void* object, std::string_view name,
                           const std::any& value) {
  // The type held by `value` selects the field, so an `int` does not reach an `int64_t` field.
  const MemberInfo& member = FindMember(type, object, name, value.type());
  // Constants have an empty `set`, and calling that would throw `std::bad_function_call` without
  // naming the member.
  if (!member.set) {
    throw InvalidOperationException(host::ToUtf16(MemberName(type, name)) + u" is a constant.");
  }
  member.set(object, value);
}

std::any ReflectionUtil::Call(const TypeInfo& type, void* object, std::string_view name,
                              const std::optional<Arguments>& args) {
  // "Close(int)" becomes "Close"; without a bracket `rfind` gives `npos` and the whole name stays.
  name = name.substr(0, name.rfind('('));
  std::vector<std::type_index> parameters;
  if (args) {
    for (const std::any& argument : *args) parameters.emplace_back(argument.type());
  }
  // An empty argument list finds only a method without parameters, while no list at all finds one
  // by name alone.
  const MethodInfo* method = type.FindMethod(name, args ? &parameters : nullptr);
  if (!method) FailToFind(u"メソッド名", MemberName(type, name));
  CheckObject(object, method->isStatic, type, name);
  // A method found by name alone gets no arguments; if it takes some, `invoke` throws an
  // `ArgumentException`.
  return method->invoke(object, args ? *args : Arguments());
}

}  // namespace velmo::loom::inline util
