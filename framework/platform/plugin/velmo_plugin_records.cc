/*
 * Turns the game's database calls into calls on the device. Outgoing rows are packed into bytes by
 * PackRecords, and the bytes that a selection answers with are split by UnpackRows. Conditions
 * travel as text, for changes with their arguments in a separate list. The existence check is a
 * selection too, judged by whether an answer came.
 */
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using host::Device;
using Texts = std::vector<std::u16string>;

}  // namespace

void VelmoPlugin::InsertSQL(std::u16string_view table, const RecordMap& records) {
  TellDevice(&Device::InsertSQL, table, PackRecords(records));
}

void VelmoPlugin::UpdateSQL(std::u16string_view table, const RecordMap& records,
                            const OptionalText& where, std::span<const std::u16string> whereArgs) {
  TellDevice(&Device::UpdateSQL, table, PackRecords(records), where,
             Texts(whereArgs.begin(), whereArgs.end()));
}

void VelmoPlugin::DeleteSQL(std::u16string_view table, const OptionalText& where,
                            std::span<const std::u16string> whereArgs) {
  TellDevice(&Device::DeleteSQL, table, where, Texts(whereArgs.begin(), whereArgs.end()));
}

bool VelmoPlugin::ExistsSQL(std::u16string_view table, const OptionalText& where) {
  OptionalText column;
  if (where) {
    // The column to select is what stands before the first equals sign: "id=5" selects "id".
    // Without a condition it stays unset.
    const size_t equals = where->find(u'=');
    if (equals == where->npos) {
      throw ArgumentException(u"\"" + *where + u"\" has no form like column=value.");
    }
    column = where->substr(0, equals);
  }
  // Even an answer without rows says that the table has the record.
  return AskDevice(std::nullopt, &Device::SelectSQL, table, column, where).has_value();
}

std::optional<std::vector<RecordMap>> VelmoPlugin::SelectSQL(std::u16string_view table,
                                                             const OptionalText& get,
                                                             const OptionalText& where) {
  const std::optional<Bytes> answer =
      AskDevice(std::nullopt, &Device::SelectSQL, table, get, where);
  // No answer and an answer without rows differ: the first gives nullopt, while zero bytes unpack
  // to an empty vector.
  if (!answer) return std::nullopt;
  return UnpackRows(*answer);
}

}  // namespace velmo::loom
