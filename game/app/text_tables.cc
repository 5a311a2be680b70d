/*
 * Reads the tables of soft-key labels and texts from the packaged archive, splits their lines at
 * the tabs and hands the rows to `Language`. The labels go first, so they stay in place if the
 * texts then fail.
 */
#include "game/app/text_tables.h"

#include "framework/io/files/jar_inflater.h"
#include "framework/lang/language.h"
#include "framework/platform/records/record_store.h"
#include "framework/util/text/string_util.h"
#include "game/state/archives.h"
#include "host/base/failures.h"

namespace game {
namespace {

TextRows SplitRows(const std::vector<std::u16string>& lines) {
  TextRows rows;
  for (const std::u16string& line : lines) {
    const std::vector<std::u16string> cells = StringUtil::Split(line, u"\t", false, false, false);
    rows.emplace_back(cells.begin(), cells.end());
  }
  return rows;
}

}  // namespace

void LoadTextTables() {
  try {
    JarInflater archive(RecordStore::ReadRecord(Archives::RS_RESOURCE, Archives::RES_XLS));
    if (const auto lines = StringUtil::LoadStringArray(archive, u"softkey.txt")) {
      Language::SetSoftLabelTable(SplitRows(*lines));
    }
    if (auto lines = StringUtil::LoadStringArray(archive, u"text.txt")) {
      // A row takes up one line, so a break inside a text is written as a backslash and an n and
      // becomes a real one here.
      for (std::u16string& line : *lines) line = StringUtil::Replace(line, u"\\n", u"\n");
      Language::SetTextTable(SplitRows(*lines));
    }
  } catch (const std::exception& failure) {
    host::Failures::Report("loading the translations", failure);
  }
}

}  // namespace game
