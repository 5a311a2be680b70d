/*
 * Splits a text into plain letters and a list of items in reading order. The parser walks the text
 * once and gathers letters in one string; when a tag or a line break comes, the letters since the
 * last item first become an item of their own. Tags are recognised by how they begin, and most
 * arguments are cut at commas into numbers. Unknown tags stay in the text as letters, while
 * carriage returns are dropped.
 */
#include "framework/graphics/text/markup.h"

#include <cstdint>
#include <limits>

#include "framework/lang/code_text.h"
#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

using Tag = Markup::Tag;

constexpr size_t kLongestTag = 32;
constexpr char16_t kAnimated = u'∞';

/// As they are written; an argument follows "=".
constexpr std::pair<std::u16string_view, Tag> kTags[] = {
    {u"<co=", Tag::Color},       {u"</co>", Tag::EndColor}, {u"<si=", Tag::Size},
    {u"</si>", Tag::EndSize},    {u"<st=", Tag::Style},     {u"</st>", Tag::EndStyle},
    {u"<bl=", Tag::Blink},       {u"</bl>", Tag::EndBlink}, {u"<po=", Tag::Position},
    {u"<pic=", Tag::Pictograph}, {u"<bo=", Tag::Outline},   {u"</bo>", Tag::EndOutline},
    {u"<btn=", Tag::Button},     {u"<ff>", Tag::PageBreak},
};

std::optional<int> DigitOf(char16_t c, int radix) {
  c = LowerLetter(c);
  if (c >= u'0' && c <= u'9') return c - u'0';
  if (radix == 16 && c >= u'a' && c <= u'f') return c - u'a' + 10;
  return std::nullopt;
}

/// 0 for what is not a number.
int ReadNumber(std::u16string_view text, int radix = 10) {
  text = TrimBlanks(text);
  const bool negative = radix == 10 && text.starts_with(u'-');
  if (negative || text.starts_with(u'+')) text.remove_prefix(1);
  int64_t value = 0;
  for (const char16_t c : text) {
    const std::optional<int> digit = DigitOf(c, radix);
    value = value * radix + digit.value_or(0);
    // Checked after each digit, so that the 64-bit value can't overflow: "12x" and "2147483648"
    // both give 0.
    if (!digit || value > std::numeric_limits<int>::max()) return 0;
  }
  return static_cast<int>(negative ? -value : value);
}

// Shortens the caller's list by the field and its comma; once the list is used up, further fields
// are empty.
std::u16string_view CutField(std::u16string_view& list) {
  const size_t comma = list.find(u',');
  const std::u16string_view field = list.substr(0, comma);
  list.remove_prefix(comma == list.npos ? list.size() : comma + 1);
  return field;
}

void ReadNumbers(Markup::Item& item, std::u16string_view argument) {
  for (std::optional<int>& number : item.numbers) {
    const std::u16string_view field = CutField(argument);
    // An empty field leaves its number unset: "5,,3" gives 5, none, 3, none. Fields behind the
    // fourth are ignored.
    if (!field.empty()) number = field[0] == kAnimated ? -1 : ReadNumber(field);
  }
}

/// Six hexadecimal digits, or red, green and blue in decimal.
int ReadColor(std::u16string_view argument) {
  // "FF8000" and "255,128,0" give the same colour.
  if (argument.find(u',') == argument.npos) return ReadNumber(argument, 16);
  int color = 0;
  for (const int shift : {16, 8, 0}) color |= ReadNumber(CutField(argument)) << shift;
  return color;
}

class Parser {
 public:
  explicit Parser(std::u16string_view text) : text_(text) { markup_.letters.reserve(text.size()); }

  // Moves the result out, so a parser serves for one text only.
  Markup Parse() {
    while (at_ < text_.size()) {
      const char16_t c = text_[at_];
      if (c == u'<' && ReadTag()) continue;
      ++at_;
      if (c == u'\n') {
        Add({Tag::LineBreak});
      } else if (c != u'\r') {
        markup_.letters += c;
      }
    }
    EndLetters();
    return std::move(markup_);
  }

 private:
  /// False when the "<" is text.
  bool ReadTag() {
    // Searches again only when the last ">" found has been passed. Once none is left, `close_`
    // stays at npos, and each later "<" is text without another search.
    if (close_ <= at_) close_ = text_.find(u'>', at_);
    if (close_ == text_.npos) return false;
    if (close_ - at_ > kLongestTag) {  // a tag that is broken
      // Drops only the "<"; what follows is read on as usual.
      ++at_;
      return true;
    }
    const std::u16string_view written = text_.substr(at_, close_ + 1 - at_);
    for (const auto& [start, tag] : kTags) {
      const bool argued = start.ends_with(u'=');
      if (argued ? !written.starts_with(start) : written != start) continue;
      at_ = close_ + 1;
      // Without the start and the final ">": "<co=FF0000>" leaves the six characters "FF0000".
      AddTag(tag, argued ? written.substr(start.size(), written.size() - start.size() - 1)
                         : std::u16string_view());
      return true;
    }
    return false;
  }

  void AddTag(Tag tag, std::u16string_view argument) {
    Markup::Item item{tag};
    if (tag == Tag::Color || tag == Tag::Outline) {
      item.numbers[0] = ReadColor(argument);
    } else if (tag == Tag::Position) {
      item.name = argument;
    } else if (tag == Tag::Pictograph) {
      // Cutting the key off first leaves the numbers alone in `argument`.
      item.name = CutField(argument);
      ReadNumbers(item, argument);
    } else {
      ReadNumbers(item, argument);
    }
    Add(std::move(item));
  }

  void Add(Markup::Item item) {
    // Keeps the reading order: "ab", a line break and "cd" give letters 0 to 2, the break, then
    // letters 2 to 4 of "abcd".
    EndLetters();
    markup_.items.push_back(std::move(item));
  }

  void EndLetters() {
    const size_t end = markup_.letters.size();
    // Nothing gathered makes no item, so tags in a row have no empty letters between them.
    if (end > begin_) markup_.items.push_back({Tag::Letters, begin_, end});
    begin_ = end;
  }

  std::u16string_view text_;
  size_t at_ = 0;
  size_t close_ = 0;  // the next ">"
  size_t begin_ = 0;  // of the letters that belong to no item yet
  Markup markup_;
};

}  // namespace

// The result owns its letters and names, so `text` needs to live only during the call.
Markup Markup::Parse(std::u16string_view text) {
  // First, lest its ">" seem to end a "<" before it.
  return Parser(StringUtil::Replace(text, u"<br>", u"\n")).Parse();
}

}  // namespace velmo::loom
