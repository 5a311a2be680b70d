/*
 * Keeps pairs of stored text and shown text, parsed from lines with tabs and written back in the
 * same form. `entries_` holds the order, `positions_` finds an entry by its escaped key, and
 * `values_` knows the texts that are translations. Texts stay escaped inside; `Translate` undoes
 * that just for its result.
 */
#include "framework/io/streams/saved_text_table.h"

#include "framework/util/text/string_util.h"

namespace velmo::loom {

SavedTextTable::SavedTextTable(std::u16string_view file) {
  for (const std::u16string& line : StringUtil::Split(file, u"\n", false, false, false)) {
    std::vector<std::u16string> fields = StringUtil::Split(line, u"\t", false, false, false);
    if (fields.size() >= 2) Add(std::move(fields[0]), std::move(fields[1]));
  }
}

void SavedTextTable::Add(std::u16string key, std::u16string value) {
  values_.insert(value);
  // The size before adding is the index of the new entry. A repeated key keeps its first place and
  // takes the later value.
  const auto [found, isNew] = positions_.try_emplace(key, entries_.size());
  if (isNew) {
    entries_.emplace_back(std::move(key), std::move(value));
  } else {
    entries_[found->second].second = std::move(value);
  }
}

std::u16string SavedTextTable::Translate(std::u16string_view text) const {
  const auto found = positions_.find(Escape(text));
  if (found == positions_.end()) return std::u16string(text);
  const std::u16string& value = entries_[found->second].second;
  return StringUtil::Replace(StringUtil::Replace(value, u"\\n", u"\n"), u"\\t", u"\t");
}

bool SavedTextTable::Collect(std::u16string_view text) {
  std::u16string key = Escape(text);
  if (positions_.contains(key) || values_.contains(key)) return false;
  Add(key, key);
  return true;
}

std::u16string SavedTextTable::ToString() const {
  std::u16string file;
  for (const auto& [key, value] : entries_) {
    if (!file.empty()) file += u'\n';
    file += key + u'\t' + value;
  }
  return file;
}

std::u16string SavedTextTable::Escape(std::u16string_view text) {
  // Line ends are unified first, so a text finds the same entry whether it came with \r\n or \n.
  std::u16string key = StringUtil::Replace(text, u"\r\n", u"\n");
  key = StringUtil::Replace(StringUtil::Replace(key, u"\n", u"\\n"), u"\t", u"\\t");
  std::erase(key, u'\b');
  return key;
}

}  // namespace velmo::loom
