/*
 * Keeps a row as a list of entries in which one name can stand twice, once to be written and once
 * asked for. The Add methods hold at most one entry per name and direction, Acquire fills the
 * asked ones from an answer, and the getters read through Find, which prefers an answer to a value
 * to write. Serialize and Deserialize carry the entries with their flags, while Pack writes a
 * request's shorter form, with the values converted for the table.
 */
#include "framework/online/rows/game_data_record.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/online/rows/columns.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/util/text/string_util.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

namespace velmo::loom {

GameDataRecord::GameDataRecord(int friendId, int number, std::u16string_view list, bool insert)
    : GameDataRecord(friendId, number, insert) {
  AddList(list);
}

GameDataRecord::GameDataRecord(int number, bool insert)
    : GameDataRecord(VelmoBase::GetInstance().GetFriendIdInt(), number, insert) {}

GameDataRecord::GameDataRecord(int number, std::u16string_view list, bool insert)
    : GameDataRecord(number, insert) {
  AddList(list);
}

void GameDataRecord::AddList(std::u16string_view list) {
  for (const std::u16string& piece : StringUtil::Split(list, u",")) {
    // Only the first "=" divides: "note=x=y" writes "x=y" under note. "a=" writes an empty text,
    // which is not the same as asking for a.
    const size_t equals = piece.find(u'=');
    if (equals == piece.npos) {
      Add(piece);
    } else {
      Add(wire::Trim(piece.substr(0, equals)), piece.substr(equals + 1));
    }
  }
}

void GameDataRecord::Add(std::u16string_view name) {
  // Asking again changes nothing, so an answer already acquired stays.
  if (!FindEntry(name, false)) dataSet_.push_back({.name_ = std::u16string(name)});
}

void GameDataRecord::Add(std::u16string_view name, std::optional<Bytes> data) {
  if (!FindEntry(name, true)) dataSet_.push_back({.name_ = std::u16string(name), .toset_ = true});
  // Looked up again because push_back may have moved the entries. A name that was already to be
  // written keeps its place and gets the new value; an entry asking for the same name is not
  // touched.
  FindEntry(name, true)->value_ = std::move(data);
}

void GameDataRecord::Add(std::u16string_view name, std::u16string_view value) {
  Add(name, StringEx::GetBytes(value));
}

void GameDataRecord::Add(std::u16string_view name, int64_t value) {
  Add(name, JLong::ToString(value));
}

void GameDataRecord::Acquire(std::u16string_view name, std::optional<Bytes> data) {
  Data* asked = FindEntry(name, false);
  // An answer to a name that was not asked for is dropped. A missing value still counts as an
  // answer, and from then on Contains is true for the name.
  if (!asked) return;
  asked->value_ = std::move(data);
  asked->acquired_ = true;
}

// The pointer leads into dataSet_ and holds only until an entry is added or the list is cleared.
GameDataRecord::Data* GameDataRecord::FindEntry(std::u16string_view name, bool toset) {
  const auto found = std::ranges::find_if(
      dataSet_, [&](const Data& entry) { return entry.name_ == name && entry.toset_ == toset; });
  return found != dataSet_.end() ? &*found : nullptr;
}

const GameDataRecord::Data* GameDataRecord::Find(std::u16string_view name) const {
  const Data* toWrite = nullptr;
  for (const Data& entry : dataSet_) {
    if (entry.name_ != name) continue;
    if (entry.toset_) {
      toWrite = &entry;
    } else if (entry.acquired_) {
      // An answer wins wherever it stands, so the search ends here, while a value to write is only
      // remembered. With a=1 to write and a asked for, the result is 1 until the answer 5 is
      // acquired, then 5. A name that is asked for but not yet answered counts as absent.
      return &entry;
    }
  }
  return toWrite;
}

std::optional<Bytes> GameDataRecord::GetData(std::u16string_view name) const {
  const Data* entry = Find(name);
  // No value can mean an absent name or an entry without a value; Contains tells them apart.
  return entry ? entry->value_ : std::nullopt;
}

std::optional<std::u16string> GameDataRecord::GetString(std::u16string_view name) const {
  const std::optional<Bytes> data = GetData(name);
  if (!data) return std::nullopt;
  return JString::New(*data);
}

int32_t GameDataRecord::GetInteger(std::u16string_view name) const {
  const std::optional<std::u16string> text = GetString(name);
  // Only a missing value gives MIN_VALUE; a text that is no number raises.
  return text ? JInteger::ParseInt(*text) : JInteger::MIN_VALUE;
}

int64_t GameDataRecord::GetValue(std::u16string_view name) const {
  const std::optional<std::u16string> text = GetString(name);
  return text ? JLong::ParseLong(*text) : JLong::MIN_VALUE;
}

bool GameDataRecord::TryGetData(std::u16string_view name, std::optional<Bytes>& to,
                                std::optional<Bytes> def) const {
  to = Contains(name) ? GetData(name) : std::move(def);
  return Contains(name);
}

bool GameDataRecord::TryGetString(std::u16string_view name, std::optional<std::u16string>& to,
                                  std::optional<std::u16string> def) const {
  to = Contains(name) ? GetString(name) : std::move(def);
  return Contains(name);
}

bool GameDataRecord::TryGetInteger(std::u16string_view name, int32_t& to, int32_t def) const {
  // The default stands in for an absent name only. If the name is there without a value, `to`
  // becomes MIN_VALUE and the result is true.
  to = Contains(name) ? GetInteger(name) : def;
  return Contains(name);
}

bool GameDataRecord::TryGetValue(std::u16string_view name, int64_t& to, int64_t def) const {
  to = Contains(name) ? GetValue(name) : def;
  return Contains(name);
}

std::vector<std::u16string> GameDataRecord::GetNames() const {
  std::vector<std::u16string> names;
  for (const Data& entry : dataSet_) {
    // A name that is both written and asked for is listed once, at its first place.
    if (std::ranges::count(names, entry.name_) == 0) names.push_back(entry.name_);
  }
  return names;
}

GameDataRecord GameDataRecord::Copy(bool to_set) const {
  GameDataRecord copy(friendId_, number_, isInsert_);
  for (const Data& entry : dataSet_) {
    // "t_user.name" is kept among the names asked for and left out of those to write. The copy
    // takes over the friend id, the number and the insert flag, but not the user id.
    const bool foreign = entry.name_.find(u'.') != entry.name_.npos;
    if (entry.toset_ == to_set && !(to_set && foreign)) copy.dataSet_.push_back(entry);
  }
  return copy;
}

GameDataRecord GameDataRecord::Clone() const {
  GameDataRecord copy = *this;
  // Set whatever the original says, so the clone of a row without an answer differs from it under
  // ==.
  copy.exist_ = true;
  return copy;
}

std::u16string GameDataRecord::ToString() const {
  std::u16string text = u"userId [" + JInteger::ToString(userId_) + u"] friendId [" +
                        JInteger::ToString(friendId_) + u"] number [" +
                        JInteger::ToString(number_) + u"]";
  for (const Data& entry : dataSet_) {
    text += (entry.toset_ ? u"\nset:" : u"\nget:") + entry.name_ + u":" +
            (entry.value_ ? JString::New(*entry.value_) : u"null");
  }
  return text;
}

// Deserialize reads the fields in this same order, so the two must change together. The insert
// flag is not part of the form; a record that is read keeps the one it had.
void GameDataRecord::Serialize(OutputStream& os) const {
  for (const int id : {userId_, friendId_, number_}) StreamUtil::WriteInt(os, id);
  StreamUtil::WriteBoolean(os, exist_);
  StreamUtil::WriteInt(os, static_cast<int32_t>(dataSet_.size()));
  for (const Data& entry : dataSet_) {
    wire::WriteText(os, entry.name_);
    StreamUtil::Write(os, entry.value_, true);
    StreamUtil::WriteBoolean(os, entry.toset_);
    StreamUtil::WriteBoolean(os, entry.acquired_);
  }
}

void GameDataRecord::Deserialize(InputStream& stream) {
  for (int* id : {&userId_, &friendId_, &number_}) *id = StreamUtil::ReadInt(stream);
  exist_ = StreamUtil::ReadBoolean(stream);
  dataSet_.clear();
  for (int left = StreamUtil::ReadInt(stream); left > 0; --left) {
    // Braces evaluate their parts from left to right, which keeps the reads in stream order; the
    // arguments of an ordinary call would have no such order.
    dataSet_.push_back({wire::ReadText(stream), StreamUtil::Read(stream, true),
                        StreamUtil::ReadBoolean(stream), StreamUtil::ReadBoolean(stream)});
  }
}

// The flags of the entries are left out, so the bytes don't tell writing from asking. A row is
// therefore split with Copy(true) or Copy(false) first, and the group it is sent in says which it
// is.
void GameDataRecord::Pack(OutputStream& os) const {
  for (const int id : {userId_, friendId_, number_}) StreamUtil::WriteInt(os, id);
  StreamUtil::WriteInt(os, static_cast<int32_t>(dataSet_.size()));
  for (const Data& entry : dataSet_) {
    wire::WriteText(os, entry.name_);
    StreamUtil::Write(os, Columns::ToDBValue(Columns::GAME_DATA, entry.name_, entry.value_), true);
  }
}

}  // namespace velmo::loom
