/*
 * Rewrites a text file so that translations from the loaded language pack stand in place of their
 * source texts. ConvertLanguagePack finds the pack's record positions and the file's separators by
 * the file's key; PatchText then walks the rows, and PatchRow swaps segments within one. Positions
 * count rows and segments of the untranslated file, so the data must still have that layout.
 * Without a pack, positions or separators the data comes back unchanged.
 */
#include "framework/lang/code_text.h"
#include "framework/lang/language.h"
#include "framework/lang/language_state.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

/// The name of a text file without folder and extension; empty for other files.
std::u16string KeyOf(std::u16string_view file) {
  constexpr std::u16string_view kExtension = u".txt";
  while (file.ends_with(u'\r')) file.remove_suffix(1);  // a name from a list with CR LF
  if (!file.ends_with(kExtension)) return {};
  file.remove_suffix(kExtension.size());
  // Without a "/" rfind gives npos, and npos + 1 is 0, so the whole name stays. "text/Story.txt"
  // gives "story".
  return LowerCode(file.substr(file.rfind(u'/') + 1));
}

/// Cuts a row at its separators, but for those behind a backslash.
std::vector<std::u16string> SplitSegments(std::u16string_view row, char16_t separator) {
  std::vector<std::u16string> segments(1);
  for (size_t at = 0; at < row.size(); ++at) {
    // The backslash stays in the segment: with a comma as separator, "a,b\,c" gives "a" and
    // "b\,c".
    if (row[at] == separator && (at == 0 || row[at - 1] != u'\\')) {
      segments.emplace_back();
    } else {
      segments.back() += row[at];
    }
  }
  return segments;
}

/// Puts the translations of the records of a row in the place of their sources.
std::u16string PatchRow(std::u16string_view row,
                        const std::vector<LangPackRecordPosition>& positions, char16_t separator) {
  std::vector<std::u16string> segments = SplitSegments(row, separator);
  // From the back, so that the segments in front keep their numbers.
  for (auto position = positions.rbegin(); position != positions.rend(); ++position) {
    // The walk from the back relies on positions that ascend by segment.
    const LangPackRecord& record = *position->Record;
    if (record.To.empty()) continue;
    const auto start = static_cast<size_t>(position->Segment);
    // All source segments must be there, or erase would run past the end. The counts of From and
    // To may differ: in a, b, c, replacing one segment at 1 by x and y gives a, x, y, c.
    if (start + record.From.size() > segments.size()) {
      throw InvalidDataException(u"Text " + JInteger::ToString(record.Id) + u" is not in line " +
                                 JInteger::ToString(position->Line) + u" of " + record.File +
                                 u": the language pack templates are out of date.");
    }
    const auto first = segments.begin() + position->Segment;
    const auto rest = segments.erase(first, first + static_cast<ptrdiff_t>(record.From.size()));
    segments.insert(rest, record.To.begin(), record.To.end());
  }
  std::u16string patched;
  for (const std::u16string& segment : segments) (patched += segment) += separator;
  // Even an empty row has one segment, so there is a last separator to drop.
  patched.pop_back();
  return patched;
}

std::u16string PatchText(std::u16string_view text, const LangPackContent::Lines& lines,
                         const LangPackFormat& format) {
  std::u16string patched;
  for (size_t line = 0;; ++line) {
    const size_t end = text.find(format.LineCode);
    const std::u16string_view row = text.substr(0, end);
    const bool translated = line < lines.size() && !lines[line].empty();
    patched += translated ? PatchRow(row, lines[line], format.SegCode) : std::u16string(row);
    // The last row has no separator behind it, so a closing line break is neither added nor lost.
    if (end == text.npos) return patched;
    patched += format.LineCode;
    text.remove_prefix(end + 1);
  }
}

}  // namespace

Bytes Language::ConvertLanguagePack(std::u16string_view file, Bytes data) {
  // Held for the whole call, because both iterators below point into it.
  const auto state = LanguageState::Get();
  if (!state->pack_) return data;
  const std::u16string key = KeyOf(file);
  const auto lines = state->pack_->langPackLines_.find(key);
  const auto format = state->catalog_->langPackFormats_.find(key);
  if (lines == state->pack_->langPackLines_.end()) return data;
  if (format == state->catalog_->langPackFormats_.end()) return data;
  return StringEx::GetBytes(PatchText(StringUtil::GetString(data), lines->second, format->second));
}

}  // namespace velmo::loom
