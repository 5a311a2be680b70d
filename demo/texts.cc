/*
 * Fills the language's text table from the tab-separated lines of a text file in the demo's
 * archive.
 */
#include "demo/texts.h"

#include "framework/io/jar_inflater.h"
#include "framework/io/storage.h"
#include "framework/lang/language.h"
#include "framework/util/string_util.h"

namespace demo {

using velmo::loom::JarInflater;
using velmo::loom::Language;
using velmo::loom::Storage;
using velmo::loom::StringUtil;

void LoadTexts() {
  // The forms' own literals are Japanese, so that language needs no table.
  if (Language::Japanese()) return;
  JarInflater archive(*Storage::Read(Storage::MEDIA_RESOURCE, false, u"demo.dat"));
  velmo::loom::TextRows rows;
  const auto lines = StringUtil::LoadStringArray(archive, u"text.txt", true);
  for (const std::u16string& line : *lines) {
    // Each line becomes one row, its columns in the file's order.
    rows.push_back(StringUtil::Split(line, u"\t"));
  }
  Language::SetTextTable(std::move(rows));
}

}  // namespace demo
