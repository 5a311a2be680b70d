#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

namespace velmo::loom {

/// Stored texts and what to show in their place, as in the packaged "translate_table.txt": a line
/// holds both with a tab between them. Line feeds and tabs inside a text are written as "\n" and
/// "\t".
class SavedTextTable {
 public:
  SavedTextTable() = default;
  explicit SavedTextTable(std::u16string_view file);

  /// The text to show; `text` itself when it has no entry.
  std::u16string Translate(std::u16string_view text) const;
  /// Notes a text that is to be translated. False when it is known, or is a translation itself.
  bool Collect(std::u16string_view text);
  /// The whole file, entries in the order in which they came.
  std::u16string ToString() const;

  static std::u16string Escape(std::u16string_view text);

 private:
  void Add(std::u16string key, std::u16string value);

  std::vector<std::pair<std::u16string, std::u16string>> entries_;
  std::unordered_map<std::u16string, size_t> positions_;
  std::unordered_set<std::u16string> values_;
};

}  // namespace velmo::loom
