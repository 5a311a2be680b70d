/*
 * Turns the text of list files into entries with an index and options. `Read` fetches the trimmed
 * lines and, when language packs are present, adds plain ones whose index is absent. `ParseLine`
 * splits off the index, and `ParseImage`, `ParseSeb` and `ParseSound` interpret the entry itself.
 * `AssignIndexes` has to see all lines of a list at once, because a free index depends on the
 * others.
 */
#include "framework/resources/resource_list.h"

#include <algorithm>
#include <set>

#include "framework/lang/language.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace velmo::loom::resource_list {
namespace {

constexpr int kHighestIndex = 65535;

bool IsWhiteSpace(char16_t c) {
  return (c >= 9 && c <= 13) || c == 0x20 || c == 0x85 || c == 0xA0 || c == 0x1680 ||
         (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F ||
         c == 0x3000;
}

std::vector<std::u16string> ReadLines(JarInflater& jar, std::u16string_view file) {
  auto lines = StringUtil::LoadStringArray(jar, file).value_or(std::vector<std::u16string>());
  for (std::u16string& line : lines) line = Trim(line);
  return lines;
}

/// Walks the lines that say something with the index that each has, where indexes go on from the
/// last one given.
template <typename Visit>
void ForEachIndex(std::span<const std::u16string> lines, Visit visit) {
  // An unnumbered line, one numbered 5 and another unnumbered one are visited as 0, 5 and 6. A
  // blank line is passed over and uses up no number.
  int index = 0;
  for (const std::u16string& line : lines) {
    if (line.empty()) continue;
    if (line.find(u'\t') != line.npos) index = ParseLine(line).index;
    visit(index++, line);
  }
}

/// The plain list, whatever language pack is active.
std::vector<std::u16string> ReadPlainLines(JarInflater& jar, std::u16string_view file) {
  struct Scope {
    Scope() { Language::SetUseResourceLanguage(false); }
    // Runs even when reading throws. It sets true instead of restoring an earlier value.
    ~Scope() { Language::SetUseResourceLanguage(true); }
  } plain;
  return ReadLines(jar, file);
}

void AppendPlainLines(JarInflater& jar, std::u16string_view file,
                      std::vector<std::u16string>& lines) {
  // Filled before anything is appended and not extended afterwards, so two plain lines with the
  // same missing index both come in.
  std::set<int> present;
  ForEachIndex(lines, [&](int index, const std::u16string&) { present.insert(index); });
  ForEachIndex(ReadPlainLines(jar, file), [&](int index, const std::u16string& line) {
    if (!present.contains(index)) lines.push_back(line);
  });
}

void SetSize(ImageEntry& image, std::u16string_view size) {
  const size_t x = size.find(u'x');
  image.standardWidth = JInteger::ParseInt(size.substr(0, x));
  image.standardHeight = JInteger::ParseInt(size.substr(x + 1));
}

void SetOption(ImageEntry& image, std::u16string_view written, bool english) {
  // Keywords are compared in lower case, while a palette file keeps its written case. When two
  // options set the same field, the later one wins.
  const std::u16string option = StringEx::ToLowerCase(written);
  const std::u16string_view text = option;
  if (text == u"bin") {
    image.bin = true;
  } else if (text == u"res") {
    image.res = true;
  } else if (text == u"pt") {
    image.filter = Image::Filter::Point;
  } else if (text == u"bi") {
    image.filter = Image::Filter::Bilinear;
  } else if (text == u"tri") {
    image.filter = Image::Filter::Trilinear;
  } else if (text == u"24") {
    image.format = Image::Format::RGB24;
  } else if (text == u"565") {
    image.format = Image::Format::RGB565;
  } else if (text == u"32") {
    image.format = Image::Format::ARGB32;
  } else if (text == u"4444") {
    image.format = Image::Format::ARGB4444;
  } else if (text.ends_with(u".pal")) {
    // Tested before the size, or a name such as "box.pal" would be taken for one because of its x.
    image.paletteFile = written;
  } else if (text.starts_with(u"q+")) {
    image.renderQueue = JInteger::ParseInt(text.substr(2));
  } else if (text.starts_with(u"q-")) {
    // Cutting one character keeps the sign: "q-5" gives -5, while "q+5" loses both and gives 5.
    image.renderQueue = JInteger::ParseInt(text.substr(1));
  } else if (text.starts_with(u'@')) {
    image.atlasId = text.size() == 1 ? 0 : JInteger::ParseInt(text.substr(1));
  } else if (text.find(u'x') == text.npos) {
    image.hasUnknownOption = true;
  } else if (!text.starts_with(u'e')) {
    SetSize(image, text);
  } else if (english) {
    // Without `english` a size such as "e128x64" is dropped, and it does not count as an unknown
    // option.
    SetSize(image, text.substr(1));
  }
}

}  // namespace

std::u16string Trim(std::u16string_view line) {
  const auto first = std::find_if_not(line.begin(), line.end(), IsWhiteSpace);
  // For a blank line `first` is the end and `last` the beginning, so the comparison below yields
  // an empty string instead of an inverted range.
  const auto last = std::find_if_not(line.rbegin(), line.rend(), IsWhiteSpace).base();
  return first < last ? std::u16string(first, last) : std::u16string();
}

std::vector<std::u16string> Read(JarInflater& jar, std::u16string_view file) {
  std::vector<std::u16string> lines = ReadLines(jar, file);
  if (Language::GetLanguagePackFolders().empty()) return lines;
  try {
    AppendPlainLines(jar, file, lines);
  } catch (const std::exception& e) {
    // Not fatal: the caller gets the lines read first and whatever had been appended before the
    // failure.
    Log::Info(e);
  }
  return lines;
}

Line ParseLine(std::u16string_view line) {
  const std::vector<std::u16string> fields = StringUtil::Split(line, u"\t");
  if (fields.size() < 2) return {-1, std::u16string(line)};
  const int index = JInteger::ParseInt(fields[0]);
  // -1 is let through and means the same as no number. The upper limit also bounds the slot count
  // that `AssignIndexes` derives from the highest index.
  if (index < -1 || index > kHighestIndex) {
    throw OutOfRangeException(u"A list has the index " + fields[0] + u"; it may be up to " +
                              JInteger::ToString(kHighestIndex) + u".");
  }
  return {index, fields[1]};
}

int AssignIndexes(std::span<Line> lines) {
  std::set<int> taken;
  for (const Line& line : lines) taken.insert(line.index);
  // Indexes -1, 0, 5, -1 become 1, 0, 5, 2, and the answer is 6 slots. `free` only moves forward,
  // so numbers handed out here need not go into `taken`.
  int free = 0;
  for (Line& line : lines) {
    if (line.index >= 0) continue;
    while (taken.contains(free)) ++free;
    line.index = free++;
  }
  int slots = static_cast<int>(lines.size());
  for (const Line& line : lines) slots = std::max(slots, line.index + 1);
  return slots;
}

bool IsShared(std::u16string_view entry) {
  return entry.starts_with(u"../") || entry.starts_with(u"..\\");
}

std::u16string GetFileName(std::u16string_view entry) {
  // A shared "../pics/a.png,32" becomes "a.png,32", but "pics/a.png" keeps its path.
  if (IsShared(entry)) entry = entry.substr(entry.find_last_of(u"/\\") + 1);
  return Trim(entry);
}

ImageEntry ParseImage(std::u16string_view entry, bool english) {
  const std::vector<std::u16string> parts = StringUtil::Split(GetFileName(entry), u",");
  ImageEntry image;
  if (parts.empty()) return image;
  image.file = parts[0];
  for (const std::u16string& option : std::span(parts).subspan(1)) {
    SetOption(image, option, english);
  }
  return image;
}

SebEntry ParseSeb(std::u16string_view entry) {
  const std::vector<std::u16string> parts = StringUtil::Split(GetFileName(entry), u",");
  SebEntry seb;
  if (parts.empty()) return seb;
  seb.file = parts[0];
  for (const std::u16string_view option : std::span(parts).subspan(1)) {
    // Only the first letter counts, and in lower case: "u,v" sets both flags, "uv" just
    // `reverseU`.
    if (option.starts_with(u'u')) seb.reverseU = true;
    if (option.starts_with(u'v')) seb.reverseV = true;
  }
  return seb;
}

std::u16string ParseSound(std::u16string_view entry) {
  const std::u16string file = Config::ConvertExtension(StringEx::ToLowerCase(GetFileName(entry)));
  // Checked after the conversion, so a file whose extension `ConvertExtension` turns into ogg
  // passes too.
  return file.ends_with(u"ogg") ? file : u"";
}

}  // namespace velmo::loom::resource_list
