/*
 * Keeps two tables of numbered texts behind one lock: one read from a jar, one filled while the
 * program runs. A number below USERHEAD looks into the first; from there on USERHEAD is taken off
 * and the rest looks into the second. Load and Deserialize fill a table of their own and move it
 * in at the end, so no reader sees half of it and an exception leaves the old one in place. SetTag
 * comes before Regist and Clear, which both work on the current tag.
 */
#include "framework/graphics/text/text_table.h"

#include <map>
#include <mutex>

#include "framework/io/files/jar_inflater.h"
#include "framework/io/streams/stream_util.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"
#include "javalib/input_stream.h"
#include "javalib/numbers.h"

namespace velmo::loom::inline graphics {
namespace {

constexpr std::u16string_view kFile = u"strtbl.txt";

struct TextData {
  std::u16string tag, text;
};
using Table = std::map<int, TextData>;

// Guards the three variables below. It is not recursive, so code that holds it must not call
// another function of TextTable.
std::mutex lock;
Table systemTable, userTable;  // by number, that of the user's from 0
std::u16string currentTag;

bool IsNumber(int id) {
  // Holds for the keys of both tables, so a user's number plus USERHEAD never meets one of the
  // system's.
  return id >= 0 && id < TextTable::USERHEAD;
}

/// A number, a tag and a text with tabs between them.
void ReadLine(Table& table, std::u16string_view line) {
  const size_t tag = line.find(u'\t');
  // The text runs to the end of the line, further tabs included: "7", "menu" and "Start" between
  // tabs give entry 7. A line with fewer than two tabs is skipped.
  const size_t text = tag == line.npos ? tag : line.find(u'\t', tag + 1);
  if (text == line.npos) return;
  const auto unescape = [](std::u16string_view value) {
    return StringUtil::Replace(value, u"\\n", u"\n");
  };
  try {
    const int id = JInteger::ParseInt(line.substr(0, tag));
    if (!IsNumber(id)) return;
    // If a number occurs twice, the later line wins.
    table[id] = {unescape(line.substr(tag + 1, text - tag - 1)), unescape(line.substr(text + 1))};
  } catch (const Exception&) {
    // not a line of the table
  }
}

}  // namespace

void TextTable::Load(JarInflater& jar) {
  Table table;
  // A jar without the file leaves the table empty, and that replaces the earlier one too.
  if (const std::optional<Bytes> data = jar.GetData(kFile)) {
    const std::u16string lines =
        host::ToUtf16({reinterpret_cast<const char*>(data->data()), data->size()});
    for (std::u16string_view rest = lines; !rest.empty();) {
      // The last line may lack its line break; then all that is left is taken.
      const size_t end = rest.find(u'\n');
      ReadLine(table, rest.substr(0, end));
      rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
    }
  }
  const std::lock_guard guard(lock);
  systemTable = std::move(table);
}

std::optional<std::u16string> TextTable::Get(int id) {
  const std::lock_guard guard(lock);
  const Table& table = id < USERHEAD ? systemTable : userTable;
  // 1000005 finds entry 5 of the user's. A negative number looks into the system's table, which
  // holds none, and gives nothing.
  const auto found = table.find(id < USERHEAD ? id : id - USERHEAD);
  if (found == table.end()) return std::nullopt;
  return found->second.text;
}

void TextTable::SetTag(std::u16string tag) {
  const std::lock_guard guard(lock);
  currentTag = std::move(tag);
}

int TextTable::Regist(std::u16string_view text) {
  const std::lock_guard guard(lock);
  // Finds the lowest free number along the way, since the map runs upward: with 0, 1 and 3 taken
  // it stops at 2. The search still goes on to the end, as the same text may come later. Under
  // another tag the same text gets a number of its own.
  int free = 0;
  for (const auto& [id, entry] : userTable) {
    if (entry.text == text && entry.tag == currentTag) return id + USERHEAD;
    if (id == free) ++free;
  }
  userTable[free] = {currentTag, std::u16string(text)};
  return free + USERHEAD;
}

void TextTable::Clear() {
  const std::lock_guard guard(lock);
  // Regist hands the freed numbers out again, so nothing should still hold one of this tag.
  std::erase_if(userTable, [](const auto& entry) { return entry.second.tag == currentTag; });
}

void TextTable::Serialize(OutputStream& stream) {
  const std::lock_guard guard(lock);
  // The count, then number, tag and text of each, in the order in which Deserialize reads them.
  // The numbers are stored without USERHEAD.
  StreamUtil::WriteInt(stream, static_cast<int>(userTable.size()));
  for (const auto& [id, entry] : userTable) {
    StreamUtil::WriteInt(stream, id);
    StreamUtil::WriteString(stream, entry.tag);
    StreamUtil::WriteString(stream, entry.text);
  }
}

void TextTable::Deserialize(InputStream& stream) {
  Table table;
  // An empty stream yields an empty table and is no error.
  for (int left = stream.Available() > 0 ? StreamUtil::ReadInt(stream) : 0; left > 0; --left) {
    const int id = StreamUtil::ReadInt(stream);
    if (!IsNumber(id)) {
      throw InvalidDataException(u"A stored text has the number " + JInteger::ToString(id) +
                                 u", which is out of range.");
    }
    TextData& entry = table[id];
    entry.tag = StreamUtil::ReadString(stream).value_or(u"");
    entry.text = StreamUtil::ReadString(stream).value_or(u"");
  }
  const std::lock_guard guard(lock);
  userTable = std::move(table);
}

}  // namespace velmo::loom::inline graphics
