/*
 * Turns the bytes of the server's list into news entries. The whole text is cut at '|' into
 * entries and each of those at '#' into fields. The first bad entry raises, so a caller gets the
 * complete list or nothing.
 */
#include "game/online/news/news_list.h"

#include "framework/util/text/string_util.h"
#include "javalib/jstring.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr size_t kMaxEntries = 20;

// The order of the fields within an entry. kFields comes last and so is their number, 4; fields
// beyond the fourth are ignored.
enum Field : size_t { IMG_NAME, INTRO, BNR_INTRO, URL, kFields };

bool IsFileName(std::u16string_view name) {
  // The length is given because the last sign is a NUL, at which a view made from the bare literal
  // would end.
  constexpr std::u16string_view kPathSigns(u"/\\:\0", 4);
  return !name.empty() && !name.starts_with(u'.') && name.find_first_of(kPathSigns) == name.npos;
}

NewsEntry ParseEntry(std::u16string_view text) {
  const std::vector<std::u16string> fields = StringUtil::Split(text, u"#");
  if (fields.size() < kFields) throw InvalidDataException(u"An entry of the news is cut short.");
  if (!IsFileName(fields[IMG_NAME])) {
    throw InvalidDataException(u"An image of the news has no plain name: " + fields[IMG_NAME]);
  }
  return {fields[IMG_NAME], fields[INTRO], fields[BNR_INTRO], fields[URL], nullptr};
}

}  // namespace

std::vector<NewsEntry> ParseNewsList(std::span<const uint8_t> data) {
  const std::vector<std::u16string> texts = StringUtil::Split(JString::New(data), u"|");
  if (texts.size() > kMaxEntries) {
    throw InvalidDataException(u"The news have " + JLong::ToString(std::ssize(texts)) +
                               u" entries; no more than 20 are shown.");
  }
  std::vector<NewsEntry> entries;
  for (const std::u16string& text : texts) entries.push_back(ParseEntry(text));
  return entries;
}

}  // namespace game
