#pragma once

#include <memory>
#include <typeinfo>

#include "framework/util/reflection/type_info.h"

// This game doesn't use it.
namespace velmo::loom::inline util {

/// Remembers the fields that classes list, and later puts back those that have changed: the state
/// starts afresh without a restart of the program. Numbers, texts, lists of them, and pointers that
/// led nowhere are remembered. What is put back is logged. Use from one thread.
class FieldInitializer {
 public:
  // The fields of an object, which lives on with its snapshot.
  template <typename T>
  static void BackupFields(const std::shared_ptr<T>& object) {
    if (object) Backup(Whole(object), typeid(*object));
  }
  template <typename T>
  static void RestoreFields(const std::shared_ptr<T>& object) {
    if (object) Restore(Whole(object));
  }
  template <typename T>
  static void Execute(const std::shared_ptr<T>& object) {
    IsBackupFields(object) ? RestoreFields(object) : BackupFields(object);
  }
  template <typename T>
  static bool IsBackupFields(const std::shared_ptr<T>& object) {
    return object && Has(Whole(object));
  }

  // The static fields of a class.
  static void BackupFields(const TypeInfo& type);
  static void RestoreFields(const TypeInfo& type);
  static void Execute(const TypeInfo& type);
  static bool IsBackupFields(const TypeInfo& type);

  // The static fields of all classes of the game.
  static void BackupAllFields();
  static void RestoreAllFields();
  static void ExecuteAll();
  static bool IsBackupAllFields();

 private:
  using Object = std::shared_ptr<void>;

  template <typename T>
  static Object Whole(const std::shared_ptr<T>& object) {
    return Object(object, members::AddressOf(*object));
  }
  static void Backup(const Object& object, const std::type_info& type);
  static void Restore(const Object& object);
  static bool Has(const Object& object);
};

}  // namespace velmo::loom::inline util
