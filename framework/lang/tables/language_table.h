#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace velmo::loom {

/// A row of a translation table: the Japanese source, its translation, perhaps further columns.
using TextRow = std::vector<std::u16string>;
using TextRows = std::vector<TextRow>;

/// The rows of a translation table by their source; of equal sources the first one counts.
class LanguageTable {
 public:
  /// Also finds a source when its colours are written another way, when its spans are closed, and
  /// when its tildes are wave dashes. With `yen` backslashes become yen signs, as every text is
  /// converted before it is looked up in a language but Japanese.
  static LanguageTable Make(TextRows rows, bool yen);

  /// Rows without a translation are left out.
  void Add(TextRow row);
  /// None when no row has this source.
  const TextRow* Find(std::u16string_view source) const;

 private:
  struct Hash {
    using is_transparent = void;
    size_t operator()(std::u16string_view text) const {
      return std::hash<std::u16string_view>()(text);
    }
  };
  std::unordered_map<std::u16string, TextRow, Hash, std::equal_to<>> rows_;
};

}  // namespace velmo::loom
