/*
 * Loads two tables from the packaged archive and finds out which texts the active pack changes. A
 * table is read twice, with the pack and without it, and the lines are compared by their index.
 * The sources of differing rows gather in one set for both tables, which is published after the
 * tables themselves.
 */
#include "framework/lang/tables/packaged_tables.h"

#include "framework/io/files/jar_inflater.h"
#include "framework/io/files/storage.h"
#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

using Lines = std::vector<std::u16string>;
using Defines = std::set<std::u16string, std::less<>>;

std::optional<Lines> ReadLines(JarInflater& archive, std::u16string_view file, bool translated) {
  // The flag stays set on the archive, so it is written before each read.
  archive.UseLanguagePack = translated;
  return StringUtil::LoadStringArray(archive, file);
}

TextRow SplitRow(std::u16string_view line, bool escapedLineFeeds) {
  if (line.ends_with(u'\r')) line.remove_suffix(1);
  // A backslash followed by "n" becomes one line feed.
  const std::u16string row =
      escapedLineFeeds ? StringUtil::Replace(line, u"\\n", u"\n") : std::u16string(line);
  return StringUtil::Split(row, u"\t", false, false, false);
}

/// The rows of a table as the pack translates them; none when the archive has no such table.
std::optional<TextRows> ReadTable(JarInflater& archive, std::u16string_view file,
                                  bool escapedLineFeeds, Defines& defines) {
  const auto translated = ReadLines(archive, file, true);
  const auto plain = ReadLines(archive, file, false);
  if (!translated || !plain) return std::nullopt;
  TextRows rows;
  for (size_t line = 0; line < translated->size(); ++line) {
    TextRow row = SplitRow((*translated)[line], escapedLineFeeds);
    if (row.size() < 2) continue;
    const TextRow original =
        line < plain->size() ? SplitRow((*plain)[line], escapedLineFeeds) : TextRow();
    // A row without a plain counterpart counts as translated. A plain "Start" against "Commencer"
    // puts the row's source into the set too.
    if (original.size() < 2 || original[1] != row[1]) defines.insert(row[0]);
    rows.push_back(std::move(row));
  }
  return rows;
}

}  // namespace

void LoadPackagedTables() {
  const auto defines = std::make_shared<Defines>();
  std::optional<TextRows> labels, texts;
  if (auto data = Storage::Read(Storage::MEDIA_RESOURCE, false, u"xls.dat")) {
    JarInflater archive(*std::move(data));
    labels = ReadTable(archive, u"softkey.txt", false, *defines);
    texts = ReadTable(archive, u"text.txt", true, *defines);
  }
  if (labels) Language::SetSoftLabelTable(*std::move(labels));
  if (texts) Language::SetTextTable(*std::move(texts));
  // Without the archive this is an empty set, which replaces the earlier one.
  LanguageState::Update([&](LanguageState& state) { state.langPackDefines_ = defines; });
}

}  // namespace velmo::loom
