#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// Which characters end a line and separate the segments of a line in one resource file.
struct LangPackFormat {
  std::u16string File;
  char16_t LineCode = u'\n';
  char16_t SegCode = u'\t';
};

/// Where a text stands in its resource file.
struct LangPackPosition {
  int Line = 0;
  int Segment = 0;
};

/// One numbered text of the program: where it stands, its source lines and, once a pack has been
/// read, its translated lines.
struct LangPackRecord {
  LangPackRecord(int id, std::u16string file) : Id(id), File(std::move(file)) {}
  LangPackRecord(int id, std::u16string file, std::u16string text)
      : Id(id), File(std::move(file)), From{std::move(text)} {}

  void AddPosition(int line, int segment) { Positions.push_back({line, segment}); }

  int Id;
  std::u16string File;  ///< The resource file, lower-case and without its extension.
  std::vector<LangPackPosition> Positions;
  std::vector<std::u16string> From;
  std::vector<std::u16string> To;
  bool RefOther = false;                      ///< `To` comes from an official pack.
  const LangPackRecord* RefRecord = nullptr;  ///< The record of the same table that `To` refers to.
};

/// Records by their number; a number without a record holds none.
using LangPackRecords = std::vector<std::shared_ptr<LangPackRecord>>;

struct LangPackRecordPosition {
  int Line = 0;
  int Segment = 0;
  const LangPackRecord* Record = nullptr;
};

/// The texts that a pack may translate: all records, and those of each resource file in the order
/// of the template.
struct LangPackTemplate {
  LangPackRecords Records;
  std::map<std::u16string, std::vector<std::shared_ptr<LangPackRecord>>, std::less<>> Files;
};

/// The header rows of a language pack; what the pack leaves out is empty.
struct LanguagePackInfo {
  std::u16string Author, Code, Title, Appli, Version, Scale;
};

/// A pack that the player can choose. `File` is `Language::VELMO_JAPANESE`,
/// `Language::VELMO_ENGLISH`, or one or two file names of the language archive joined by a comma.
struct LanguagePackEntry {
  std::u16string Title, File, Code;
};

/// A name cut into the part that is translated and the trailing signs, digits and Roman numerals
/// that tell its variants apart.
struct NameElement {
  NameElement(std::u16string id, std::u16string_view source);

  static bool IsLocalize(char16_t character);
  std::u16string ToString() const { return Text + Footer; }

  std::u16string Id, Text, Footer;
};

/// A file for translators: its name, its text, and the records that official packs already
/// translate, when those were asked for apart.
struct LangPackExport {
  std::u16string File, OrgData, CopyData;
};

}  // namespace velmo::loom
