/*
 * Keeps one table from a C++ type to its name, its comparison and its text form, so that a value
 * held in a `std::any` can be handled by its type index alone. `MakeKinds` fills the table on the
 * first lookup, and `AddWithList` enters an element type together with its vector. The templates
 * pick the code for a type at compile time; after that the table's functions unpack the value
 * themselves.
 */
#include "framework/util/reflection/field_kind.h"

#include <cstdint>
#include <map>
#include <vector>

#include "javalib/numbers.h"

namespace velmo::loom::inline util {
namespace {

template <typename T>
std::u16string Text(const T& value) {
  if constexpr (std::is_same_v<T, std::u16string>) {
    return value;
  } else if constexpr (std::is_same_v<T, bool>) {
    return value ? u"True" : u"False";
  } else if constexpr (std::is_same_v<T, float>) {
    return JFloat::ToString(value);
  } else if constexpr (std::is_same_v<T, double>) {
    return JDouble::ToString(value);
  } else if constexpr (std::is_same_v<T, uint64_t>) {
    // Values above the signed 64-bit maximum would turn negative in the last branch. The digits
    // are ASCII, so widening them one by one gives valid UTF-16.
    const std::string digits = std::to_string(value);
    return {digits.begin(), digits.end()};
  } else {
    // Takes the remaining integer types, which fit into a signed 64-bit number.
    return JLong::ToString(value);
  }
}

template <typename T>
std::u16string Text(const std::vector<T>& list) {
  std::u16string text = u"[";
  // The separator goes before the later elements only: 1 and 2 give "[1, 2]", an empty list "[]".
  for (size_t i = 0; i < list.size(); ++i) text += (i > 0 ? u", " : u"") + Text<T>(list[i]);
  return text + u"]";
}

using Kinds = std::map<std::type_index, FieldKind>;

template <typename T>
void Add(Kinds& kinds, std::u16string name, bool isList) {
  kinds[typeid(T)] = {std::move(name), isList,
                      [](const std::any& a, const std::any& b) {
                        // Casting to a reference avoids a copy. A value of another type throws
                        // `std::bad_any_cast`, so the caller has to look up the kind by the
                        // value's own type.
                        return std::any_cast<const T&>(a) == std::any_cast<const T&>(b);
                      },
                      [](const std::any& value) { return Text(std::any_cast<const T&>(value)); }};
}

template <typename T>
void AddWithList(Kinds& kinds, const std::u16string& name) {
  Add<T>(kinds, name, false);
  Add<std::vector<T>>(kinds, std::u16string(name).append(u"[]"), true);
}

Kinds MakeKinds() {
  Kinds kinds;
  AddWithList<uint8_t>(kinds, u"Byte");
  AddWithList<int8_t>(kinds, u"SByte");
  AddWithList<bool>(kinds, u"Boolean");
  AddWithList<int16_t>(kinds, u"Int16");
  AddWithList<uint16_t>(kinds, u"UInt16");
  AddWithList<int32_t>(kinds, u"Int32");
  AddWithList<uint32_t>(kinds, u"UInt32");
  AddWithList<int64_t>(kinds, u"Int64");
  AddWithList<uint64_t>(kinds, u"UInt64");
  AddWithList<float>(kinds, u"Single");
  AddWithList<double>(kinds, u"Double");
  AddWithList<std::u16string>(kinds, u"String");
  return kinds;
}

}  // namespace

const FieldKind* FieldKind::Find(std::type_index type) {
  // Built once, also when several threads ask first, and not changed afterwards, so the returned
  // pointers stay valid while the program runs.
  static const Kinds kinds = MakeKinds();
  const auto found = kinds.find(type);
  return found == kinds.end() ? nullptr : &found->second;
}

}  // namespace velmo::loom::inline util
