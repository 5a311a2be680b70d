/*
 * Fills in and strips the markup of texts, and keeps two registries for the whole program: words
 * to replace, and pictographs by their key. Texts take their arguments first and the replacement
 * words after that. Layouts refer to pictographs by key, so adding a new key empties the layout
 * cache.
 */
#include <map>

#include "framework/graphics/text/text_layout_cache.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/text/string_util.h"
#include "host/base/regex.h"

namespace velmo::loom {
namespace {

/// In the order in which they were added.
std::vector<std::pair<std::u16string, std::u16string>> replaceWords;

// A map's entries stay where they are, so what AddPictograph and GetPictograph return holds until
// that entry is removed. The transparent comparison finds a view without making a string of it.
std::map<std::u16string, Pictograph, std::less<>> pictographs;

}  // namespace

std::u16string TextLayout::Replace(std::u16string_view text, std::u16string_view args) {
  std::u16string result = args.empty() ? std::u16string(text) : StringUtil::Replace(text, args);
  // Each word works on the result of those before it: with a to b and then b to c, an "a" ends as
  // "c". Words that came in with the arguments are replaced too.
  for (const auto& [from, to] : replaceWords) result = StringUtil::Replace(result, from, to);
  return result;
}

// The result points into `text` or into `filled`, so both must outlive it. Without any words
// nothing is copied and `filled` is left alone.
std::u16string_view TextLayout::ReplaceWords(std::u16string_view text, std::u16string& filled) {
  if (replaceWords.empty()) return text;
  filled = Replace(text);
  return filled;
}

void TextLayout::SetReplaceWord(std::u16string from, std::u16string to) {
  for (auto& [word, replacement] : replaceWords) {
    if (word != from) continue;
    // A known word keeps its place in the order, which decides what Replace yields.
    replacement = std::move(to);
    return;
  }
  replaceWords.emplace_back(std::move(from), std::move(to));
}

std::u16string TextLayout::RemoveTag(std::u16string_view text) {
  // "<co=255>Hi</co>" becomes "Hi", while "<color>" stays, as the name must be followed by a value
  // or the closing bracket.
  static const host::Regex tags(u"</?(co|si|st|bl|po|pic|bo|br)(=[a-zA-Z0-9\\-\\+,]+)?>");
  return tags.Replace(text, u"");
}

std::u16string TextLayout::RemovePositionTag(std::u16string_view text) {
  static const host::Regex tags(u"<(po=[a-zA-Z0-9]+|/po)>");
  return tags.Replace(text, u"");
}

std::u16string TextLayout::RemoveColorTag(std::u16string_view text) {
  static const host::Regex tags(u"<(co=[a-zA-Z0-9,]+|/co)>");
  return tags.Replace(text, u"");
}

Pictograph& TextLayout::AddPictograph(std::u16string_view key, std::shared_ptr<Seb> seb, int frame,
                                      int wait, int x, int y, int margin, int scale,
                                      bool enableColor) {
  if (!seb) seb = std::make_shared<Seb>();
  const auto [entry, added] = pictographs.try_emplace(std::u16string(key));
  if (added) GetCache().Clear();  // texts were laid out without it
  Pictograph& pictograph = entry->second;
  // A known key is overwritten in place, so pointers to it now see the new picture. The wait is at
  // least 1.
  pictograph = {
      std::u16string(key), std::move(seb), frame, std::max(wait, 1), x, y, margin, {}, scale,
      enableColor};
  return pictograph;
}

Pictograph* TextLayout::GetPictograph(std::u16string_view key) {
  const auto found = pictographs.find(key);
  return found == pictographs.end() ? nullptr : &found->second;
}

void TextLayout::RemovePictograph(std::u16string_view key) {
  const auto found = pictographs.find(key);
  if (found != pictographs.end()) pictographs.erase(found);
}

void TextLayout::ClearPictographs() {
  pictographs.clear();
}

}  // namespace velmo::loom
