/*
 * Turns typed pointers to variables, fields and functions into entries that work on `void*` and
 * `std::any`. The listing methods of `TypeInfo` wrap such a pointer in a lambda; `Make` builds the
 * access to variables, and `Call` unpacks arguments for both functions and methods. `Cast` checks
 * the type of the values that come in. Since a `void*` carries no type, the object passed to an
 * entry must begin at the address of the `Class` that the entry was listed with.
 */
#pragma once

#include "framework/util/reflection/type_info.h"

namespace velmo::loom::inline util {

/// How listed variables and functions are reached through values of any type.
namespace members {

template <typename T>
struct Unwrap {
  using Type = T;
};
// An atomic is listed under the type inside it, so callers read and write a `std::atomic<bool>` as
// a plain `bool`.
template <typename T>
struct Unwrap<std::atomic<T>> {
  using Type = T;
};
/// The type of the values that a variable holds.
template <typename T>
using ValueOf = typename Unwrap<std::remove_const_t<T>>::Type;

// Decides which members get `isNull` and `setNull`: raw and shared pointers do, other types don't.
template <typename T>
struct IsPointer : std::is_pointer<T> {};
template <typename T>
struct IsPointer<std::shared_ptr<T>> : std::true_type {};

template <typename T>
const T& Cast(const std::any& value) {
  // The pointer form of `any_cast` gives null on a mismatch instead of throwing, which leaves room
  // for the exception below. Only the exact type passes: an `int` is no `int64_t`. The reference
  // lives no longer than `value`.
  if (const T* held = std::any_cast<T>(&value)) return *held;
  throw InvalidCastException(u"The value has another type.");
}

/// Where the whole object begins, also when it is known as one of its bases only.
template <typename T>
auto AddressOf(T& object) {
  using Void = std::conditional_t<std::is_const_v<T>, const void*, void*>;
  // `dynamic_cast` to a void pointer finds the start of the most derived object, but compiles only
  // for classes with virtual functions.
  if constexpr (std::is_polymorphic_v<T>) {
    return dynamic_cast<Void>(&object);
  } else {
    return static_cast<Void>(&object);
  }
}

/// `locate` gives the variable for an object.
template <typename T, typename Locate>
MemberInfo Make(std::string name, bool isStatic, Locate locate) {
  using Value = ValueOf<T>;
  MemberInfo info{.name = std::move(name), .type = typeid(Value), .isStatic = isStatic};
  info.get = [locate](const void* object) {
    // The cast loads an atomic and copies a plain variable, so the result is a snapshot. The
    // `const_cast` lets one `locate` serve reading and writing; nothing is changed here.
    return std::any(static_cast<Value>(*locate(const_cast<void*>(object))));
  };
  // Tests the variable itself: a `const int` is constant, while a `const int*` can still be
  // pointed elsewhere. The assignment would not compile for a constant.
  if constexpr (std::is_const_v<T>) {
    info.isConstant = true;
  } else {
    info.set = [locate](void* object, const std::any& value) {
      *locate(object) = Cast<Value>(value);
    };
  }
  if constexpr (IsPointer<Value>::value) {
    info.isNull = [locate](const void* object) { return !*locate(const_cast<void*>(object)); };
    // A constant pointer can be tested for null but not reset.
    if constexpr (!std::is_const_v<T>) {
      info.setNull = [locate](void* object) { *locate(object) = nullptr; };
    }
  }
  return info;
}

/// Calls `function` with the arguments, each as the type that it takes.
template <typename Result, typename... Arguments, typename Function, size_t... I>
std::any Call(const Function& function, std::span<const std::any> arguments,
              std::index_sequence<I...>) {
  // Must come first, because indexing the span below checks no bounds.
  if (arguments.size() != sizeof...(Arguments)) {
    throw ArgumentException(u"The number of arguments does not match.");
  }
  if constexpr (std::is_void_v<Result>) {
    // `decay_t` turns a parameter such as `const std::u16string&` into the type that the
    // `std::any` holds. The values arrive as const references, so a function that takes a
    // non-const reference does not compile here.
    function(Cast<std::decay_t<Arguments>>(arguments[I])...);
    return {};
  } else {
    // A returned reference is copied, so the result does not depend on the object that it came
    // from.
    return std::any(std::decay_t<Result>(function(Cast<std::decay_t<Arguments>>(arguments[I])...)));
  }
}

}  // namespace members

template <typename Class, typename Base>
TypeInfo& TypeInfo::Derives() {
  static_assert(std::is_base_of_v<Base, Class>);
  // One base is kept; a second call replaces the first.
  base_ = typeid(Base);
  if constexpr (std::is_default_constructible_v<Class>) {
    // The function's type contains `Base`, so it is stored in a `std::any`, and `Create` gets it
    // back only when asked for the same `Base`. Abstract classes and those without a default
    // constructor leave it empty, which makes `Create` return null.
    create_ = std::function<std::unique_ptr<Base>()>([] { return std::make_unique<Class>(); });
  }
  return *this;
}

template <typename T>
TypeInfo& TypeInfo::Field(std::string name, T* variable) {
  fields_.push_back(
      members::Make<T>(std::move(name), true, [variable](void*) { return variable; }));
  return *this;
}

template <typename T, typename Class>
TypeInfo& TypeInfo::Field(std::string name, T Class::*field) {
  // Only the place within the class is stored; each access applies it to the object given.
  fields_.push_back(members::Make<T>(std::move(name), false, [field](void* object) {
    return &(static_cast<Class*>(object)->*field);
  }));
  return *this;
}

template <typename T, typename Class>
TypeInfo& TypeInfo::Property(std::string name, T (Class::*get)() const, void (Class::*set)(T)) {
  // `isStatic` stays false, so a property needs an object.
  MemberInfo info{.name = std::move(name), .type = typeid(T)};
  info.get = [get](const void* object) {
    return std::any((static_cast<const Class*>(object)->*get)());
  };
  info.set = [set](void* object, const std::any& value) {
    (static_cast<Class*>(object)->*set)(members::Cast<T>(value));
  };
  properties_.push_back(std::move(info));
  return *this;
}

template <typename Result, typename... Arguments>
TypeInfo& TypeInfo::Method(std::string name, Result (*function)(Arguments...)) {
  // `typeid` ignores references and const, so a `const std::u16string&` parameter is listed as
  // `std::u16string` and matches an argument of that type.
  methods_.push_back({std::move(name),
                      {typeid(Arguments)...},
                      true,
                      [function](void*, std::span<const std::any> arguments) {
                        return members::Call<Result, Arguments...>(
                            function, arguments, std::index_sequence_for<Arguments...>());
                      }});
  return *this;
}

template <typename Result, typename Class, typename... Arguments>
TypeInfo& TypeInfo::Method(std::string name, Result (Class::*method)(Arguments...)) {
  methods_.push_back({std::move(name),
                      {typeid(Arguments)...},
                      false,
                      [method](void* object, std::span<const std::any> arguments) {
                        // Binds the object, so that `Call` can treat a method like a free
                        // function.
                        const auto call = [&](const std::decay_t<Arguments>&... values) {
                          return (static_cast<Class*>(object)->*method)(values...);
                        };
                        return members::Call<Result, Arguments...>(
                            call, arguments, std::index_sequence_for<Arguments...>());
                      }});
  return *this;
}

template <typename T>
TypeInfo& TypeInfo::Enum(std::initializer_list<T> values) {
  // Setting this function is also what makes `IsEnum` true. The cast does not look at the listed
  // values.
  makeEnum_ = [](int value) { return std::any(static_cast<T>(value)); };
  for (const T value : values) enumValues_.push_back(static_cast<int>(value));
  return *this;
}

}  // namespace velmo::loom::inline util
