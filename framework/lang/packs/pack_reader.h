#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/lang/packs/language_records.h"

namespace velmo::loom {

/// What a language pack says about itself, and what follows from it.
struct PackHeader {
  static constexpr int kAutomaticScale = -1;

  std::u16string Code = u"en-US", Title = u"English", Author = u"Velmosoft";
  int Scale = kAutomaticScale;  // of the font, in percent

  /// The resource folders of the language, the nearest first: "zh-HK", "zh-TW", "zh".
  std::vector<std::u16string> Folders() const;
};

/// Reads the rows of language packs into the records of a template. Of two packs, the rows of the
/// later one win.
class PackReader {
 public:
  explicit PackReader(const LangPackRecords& records) : records_(records) {}

  /// A file without a row of a pack is an `InvalidDataException`, and so is a record that the
  /// template has no place for, with its line.
  void Read(std::span<const uint8_t> pack);
  /// The header of all that was read, its code in the usual letter case.
  PackHeader Header() const;

 private:
  void ReadHeaderRow(std::u16string_view key, std::u16string_view value);
  void ReadRecordRow(int line, int number, std::u16string_view value);
  std::u16string Translated(std::u16string_view value) const;

  const LangPackRecords& records_;
  PackHeader header_;
  LangPackRecord* current_ = nullptr;
};

}  // namespace velmo::loom
