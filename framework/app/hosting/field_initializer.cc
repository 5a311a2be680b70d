/*
 * Saves the values of listed fields and later writes back those that differ. Take picks the fields
 * worth saving, the two maps keep the snapshots of objects and of classes, and PutBack compares,
 * restores and logs. The Execute methods save on their first call and restore on later ones. The
 * maps and allSaved have no lock.
 */
#include "framework/app/hosting/field_initializer.h"

#include <map>

#include "framework/app/hosting/application_manager.h"
#include "framework/resources/resource_manager.h"
#include "framework/util/log.h"
#include "framework/util/reflection/field_kind.h"
#include "framework/util/reflection/reflection_util.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"

namespace velmo::loom::inline util {
namespace {

/// The value of one field; nothing for a pointer that led nowhere.
struct Saved {
  // Points into the field list of the TypeInfo, as Snapshot points to the TypeInfo itself, so both
  // must stay at their addresses while a snapshot exists.
  const MemberInfo* field;
  std::any value;
};

struct Snapshot {
  const TypeInfo* type;
  std::vector<Saved> fields;
};

// Keys compare by address, so two equal objects still have separate snapshots.
std::map<std::shared_ptr<void>, Snapshot> ofObjects;
std::map<const TypeInfo*, Snapshot> ofClasses;
bool allSaved = false;

Snapshot Take(const TypeInfo& type, const void* object) {
  Snapshot snapshot{&type, {}};
  for (const MemberInfo& field : type.Fields()) {
    // A null object asks for the static fields, any other for the object's own. Constants can't
    // change and are left out.
    if (field.isConstant || field.isStatic != (object == nullptr)) continue;
    // A field with isNull is a pointer. If it leads somewhere now it gets no entry, and restoring
    // will not touch it.
    if (field.isNull) {
      if (field.isNull(object)) snapshot.fields.push_back({&field, {}});
    } else if (FieldKind::Find(field.type)) {
      // Types that FieldKind doesn't know are skipped. PutBack relies on this when it looks the
      // kind up again without a check.
      snapshot.fields.push_back({&field, field.get(object)});
    }
  }
  return snapshot;
}

std::u16string Line(std::u16string_view type, const MemberInfo& field, std::u16string_view values) {
  return StringUtil::FormatString(type, 15, u' ', true) + u" : " +
         StringUtil::FormatString(host::ToUtf16(field.name), 20, u' ', true) + u" ( " +
         std::u16string(values) + u" )";
}

/// Lets the pointer lead nowhere again.
std::u16string Clear(const MemberInfo& field, void* object) {
  const std::any now = field.get(object);
  // The cast matches only a field declared as exactly this pointer type. The manager is disposed
  // explicitly, since clearing the field would not do so while others still hold it. PutBack calls
  // this only for a pointer that is not null.
  if (const auto* resources = std::any_cast<std::shared_ptr<ResourceManager>>(&now)) {
    (*resources)->Dispose();
  }
  field.setNull(object);
  return Line(u"object", field, u"object ⇒ null");
}

/// Puts one field back; gives the line for the log, empty when it had not changed.
std::u16string PutBack(const Saved& saved, void* object) {
  const MemberInfo& field = *saved.field;
  // Such a field was null when saved, so the only possible change is that it now leads somewhere.
  if (field.isNull) return field.isNull(object) ? u"" : Clear(field, object);
  const FieldKind& kind = *FieldKind::Find(field.type);
  // Read before the old value is set, because both go into the log line: a saved 3 that became 7
  // is shown as 7 ⇒ 3. A list shows only its restored values.
  const std::any now = field.get(object);
  if (kind.equal(now, saved.value)) return u"";
  field.set(object, saved.value);
  const std::u16string before = kind.text(saved.value);
  return Line(kind.name, field, kind.isList ? before : kind.text(now) + u" ⇒ " + before);
}

void PutBack(const Snapshot& snapshot, void* object) {
  int count = 0;
  std::u16string lines;
  for (const Saved& saved : snapshot.fields) {
    const std::u16string line = PutBack(saved, object);
    if (line.empty()) continue;
    ++count;
    lines += u"\n" + line;
  }
  if (count == 0) return;
  Log::Info(u"[RESTORE FIELDS]  " + host::ToUtf16(snapshot.type->Name()) + u" (" +
            host::ToUtf16(std::to_string(count)) + u")" + lines);
}

const std::vector<TypeInfo>& GameTypes() {
  // The result is a reference, so the empty case needs a list that outlives the call.
  static const std::vector<TypeInfo> none;
  const CodeModule* game = ApplicationManager::EntryModule();
  return game ? game->Types() : none;
}

}  // namespace

void FieldInitializer::Backup(const Object& object, const std::type_info& type) {
  // A second backup of the same object replaces the first.
  ofObjects[object] = Take(ReflectionUtil::GetType(type), object.get());
}
void FieldInitializer::Restore(const Object& object) {
  const auto snapshot = ofObjects.find(object);
  if (snapshot != ofObjects.end()) PutBack(snapshot->second, object.get());
}
bool FieldInitializer::Has(const Object& object) {
  return ofObjects.contains(object);
}

void FieldInitializer::BackupFields(const TypeInfo& type) {
  ofClasses[&type] = Take(type, nullptr);
}
void FieldInitializer::RestoreFields(const TypeInfo& type) {
  const auto snapshot = ofClasses.find(&type);
  if (snapshot != ofClasses.end()) PutBack(snapshot->second, nullptr);
}
bool FieldInitializer::IsBackupFields(const TypeInfo& type) {
  return ofClasses.contains(&type);
}
void FieldInitializer::Execute(const TypeInfo& type) {
  IsBackupFields(type) ? RestoreFields(type) : BackupFields(type);
}

void FieldInitializer::BackupAllFields() {
  for (const TypeInfo& type : GameTypes()) BackupFields(type);
  // Set only here. Backing up single classes does not count, so the first ExecuteAll still takes
  // new snapshots of every class and replaces theirs.
  allSaved = true;
}
void FieldInitializer::RestoreAllFields() {
  // A class without a snapshot is passed over by RestoreFields.
  for (const TypeInfo& type : GameTypes()) RestoreFields(type);
}
bool FieldInitializer::IsBackupAllFields() {
  return allSaved;
}
void FieldInitializer::ExecuteAll() {
  allSaved ? RestoreAllFields() : BackupAllFields();
}

}  // namespace velmo::loom::inline util
