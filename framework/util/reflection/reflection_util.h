#pragma once

#include <any>
#include <optional>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "framework/util/reflection/type_info.h"

// This game doesn't use it.
namespace velmo::loom::inline util {

/// An object, as against the name of a class.
template <typename T>
concept ListedObject = std::is_class_v<T> && !std::is_convertible_v<T, std::string_view>;

/// Reaches what classes list by name, where the code can't name it. A class is named in full, with
/// its module in square brackets before it when two modules have one of that name:
/// "[game] main.Door". Nested classes may be written with dots throughout.
///
/// What is not listed is an `InvalidOperationException` that names it.
class ReflectionUtil {
 public:
  using Arguments = std::vector<std::any>;

  /// A field, or else the property of that name.
  template <typename T>
  static T GetValue(std::string_view typeFullName, std::string_view name) {
    return Convert<T>(Read(GetType(typeFullName), nullptr, name, typeid(T)));
  }
  template <typename T, ListedObject Class>
  static T GetValue(const Class& object, std::string_view name) {
    return Convert<T>(Read(GetType(typeid(object)), members::AddressOf(object), name, typeid(T)));
  }

  static void SetValue(std::string_view typeFullName, std::string_view name,
                       const std::any& value) {
    Write(GetType(typeFullName), nullptr, name, value);
  }
  template <ListedObject Class>
  static void SetValue(Class& object, std::string_view name, const std::any& value) {
    Write(GetType(typeid(object)), members::AddressOf(object), name, value);
  }

  /// With arguments the method that takes exactly these types, without any the first of that name.
  /// What follows a "(" in the name is ignored.
  static std::any Invoke(std::string_view typeFullName, std::string_view methodName,
                         const std::optional<Arguments>& args = std::nullopt) {
    return Call(GetType(typeFullName), nullptr, methodName, args);
  }
  template <ListedObject Class>
  static std::any Invoke(Class& object, std::string_view methodName,
                         const std::optional<Arguments>& args = std::nullopt) {
    return Call(GetType(typeid(object)), members::AddressOf(object), methodName, args);
  }
  template <typename T>
  static T Invoke(std::string_view typeFullName, std::string_view methodName,
                  const std::optional<Arguments>& args = std::nullopt) {
    return Convert<T>(Invoke(typeFullName, methodName, args));
  }
  template <typename T, ListedObject Class>
  static T Invoke(Class& object, std::string_view methodName,
                  const std::optional<Arguments>& args = std::nullopt) {
    return Convert<T>(Invoke(object, methodName, args));
  }

  /// Any number converts, also one without a name.
  static std::any GetEnum(std::string_view typeFullName, int value);

  static const TypeInfo& GetType(std::string_view typeFullName);
  static const TypeInfo& GetType(const std::type_info& type);

 private:
  template <typename T>
  static T Convert(const std::any& value) {
    return members::Cast<T>(value);
  }
  static std::any Read(const TypeInfo& type, const void* object, std::string_view name,
                       std::type_index wanted);
  static void Write(const TypeInfo& type, void* object, std::string_view name,
                    const std::any& value);
  static std::any Call(const TypeInfo& type, void* object, std::string_view name,
                       const std::optional<Arguments>& args);
};

}  // namespace velmo::loom::inline util
