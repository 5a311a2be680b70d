#pragma once

#include <any>
#include <functional>
#include <string>
#include <typeindex>

// This game doesn't use it.
namespace velmo::loom::inline util {

/// What can be done with a field's value by its type alone: numbers, texts, and lists of them.
struct FieldKind {
  /// None for any other type.
  static const FieldKind* Find(std::type_index type);

  std::u16string name;
  bool isList = false;
  std::function<bool(const std::any& a, const std::any& b)> equal;
  std::function<std::u16string(const std::any& value)> text;
};

}  // namespace velmo::loom::inline util
