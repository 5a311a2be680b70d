/*
 * Exchanges game data rows with the service, and also asks for searches, rankings, gifts and
 * scores. ConnectGameData divides its rows into those to insert, to update and to read, packs them
 * into one body, and then matches the parts of the answer to the rows. Searches and rankings put
 * columns, conditions and limits into the query and read the answer with the same column list.
 * Offline no request is made: given rows come back as they were, and other results are empty or
 * have no value.
 */
#include "framework/online/rows/game_data_requests.h"

#include <algorithm>
#include <numeric>

#include "framework/io/streams/stream_util.h"
#include "framework/online/rows/columns.h"
#include "framework/online/rows/row_answers.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

using Rows = GameDataRequests::Rows;
using Text = std::u16string;
using Texts = std::vector<Text>;

Text Query(std::u16string_view name, const auto& value) {
  return Envelope::MakeQuery(name, value);
}

AnswerParts AskTable(const Text& parameters, const RequestBody& send = std::nullopt) {
  return VelmoBase::Connect(u"gamedata.php" + parameters, send, true, true);
}

/// What one request writes and asks: up to three groups of rows, and the names of those groups.
class RowGroups {
 public:
  explicit RowGroups(Rows rows) : rows_(std::move(rows)) {
    std::ranges::stable_sort(rows_, {}, [](const GameDataRecord& row) {
      // Orders by friend and then by number: friend 7 with number 3 gives 7003. This holds for
      // numbers from 0 to 999. The 64-bit factor keeps large ids from overflowing.
      return row.GetFriendId() * int64_t{1000} + row.GetNumber();
    });
    // A row that both writes and asks lands in two groups: one to update with "a,b=1" gives the
    // mode "upd,get", with b in the first group and a in the second. The insert flag decides
    // between "set" and "upd", and the empty record returned for the other one is removed in Add.
    Add(u"set", [](const auto& row) { return row.IsInsert() ? row.Copy(true) : GameDataRecord(); });
    Add(u"upd", [](const auto& row) { return row.IsInsert() ? GameDataRecord() : row.Copy(true); });
    Add(u"get", [](const auto& row) { return row.Copy(false); });
  }

  bool IsEmpty() const { return names_.empty(); }
  Text Mode() const { return wire::Join(names_, u","); }
  Bytes Body() { return body_.ToByteArray(); }

 private:
  void Add(Text name, GameDataRecord (*shareOf)(const GameDataRecord&)) {
    Rows group;
    std::ranges::transform(rows_, std::back_inserter(group), shareOf);
    std::erase_if(group, std::mem_fn(&GameDataRecord::IsEmpty));
    // A group without rows leaves neither a name nor a count behind, so the names in Mode match
    // the groups in the body one by one and in order.
    if (group.empty()) return;
    names_.push_back(std::move(name));
    StreamUtil::WriteInt(body_, static_cast<int32_t>(group.size()));
    for (const GameDataRecord& row : group) row.Pack(body_);
  }

  Rows rows_;
  Texts names_;
  ByteArrayOutputStream body_;
};

Texts ColumnsOf(const std::optional<Text>& get) {
  return StringUtil::Split(get.value_or(u"friendid,number,v0"), u",");
}

Text LivingPlayers() {
  return u"pid=" + JInteger::ToString(Config::PID) + u",ban=0,is_alive=1";
}

/// Puts the value in quotes where the column holds texts.
Text CorrectCondition(const Text& condition) {
  // "=" has to come last because "<=>" and "!=" contain it: tried first, it would cut
  // "login<=>Ann" into the column "login<", which is no text column. As it is, the result is
  // login<=>'Ann'.
  for (const std::u16string_view comparison : {u"<=>", u"<>", u"!=", u"="}) {
    const size_t at = condition.find(comparison);
    // A comparison at the very start or on the last character has no column or no value, so
    // "login=" stays as it is.
    if (at == condition.npos || at == 0 || at + 1 == condition.size()) continue;
    const Text column = condition.substr(0, at);
    if (Columns::GetColumnType(Columns::GAME_DATA, column) != Columns::Type::kText) continue;
    const Bytes value = StringEx::GetBytes(condition.substr(at + comparison.size()));
    return column + Text(comparison) +
           JString::New(*Columns::ToDBValue(Columns::GAME_DATA, column, value));
  }
  // Conditions on numbers and those with other comparisons, such as "v0<5", arrive here and go out
  // unchanged.
  return condition;
}

Text Selection(const Texts& columns, const Text& where) {
  Texts conditions = StringUtil::Split(where, u",");
  std::ranges::transform(conditions, conditions.begin(), CorrectCondition);
  return Query(u"get", wire::Join(columns, u",")) + Query(u"where", wire::Join(conditions, u","));
}

Text RangeOf(const GameDataSearch& search) {
  if (search.column.empty()) return {};
  std::optional<int64_t> value = search.value;
  // Without a value of its own, a search with logic 1 or 2 starts from the middle of its range:
  // low 10 and high 20 on v0 send "v0,15". midpoint can't overflow as low + high could. If high is
  // not above low, the column goes out alone.
  if (!value && (search.logic == 1 || search.logic == 2) && search.high > search.low) {
    value = std::midpoint(search.low, search.high);
  }
  return Query(u"value", value ? search.column + u"," + JLong::ToString(*value) : search.column) +
         Query(u"low", search.low) + Query(u"high", search.high);
}

// Offline gives no value, which callers can tell from an answer of no bytes.
std::optional<Bytes> AskUnlessOffline(const Text& cgi) {
  if (VelmoBase::OfflineMode()) return std::nullopt;
  return VelmoBase::Connect(cgi);
}

/// The pieces of a text answer that are not empty.
Texts AskForList(const Text& cgi, std::u16string_view separator) {
  return StringUtil::Split(JString::New(AskUnlessOffline(cgi).value_or(Bytes())), separator, true);
}

}  // namespace

Rows GameDataRequests::ConnectGameData(std::span<const GameDataRecord> dataList,
                                       std::u16string_view tbname) {
  Rows rows(dataList.begin(), dataList.end());
  // The groups sort a copy of their own, so `rows` keeps the caller's order for the result.
  RowGroups groups(rows);
  // With nothing to write or ask, or offline, the rows return with their exist flags as they were.
  if (groups.IsEmpty() || VelmoBase::OfflineMode()) return rows;
  const AnswerParts parts =
      AskTable(Query(u"mode", groups.Mode()) + Query(u"tbname", tbname), groups.Body());
  // Cleared once the answer has arrived and before its parts are read, so that a flag from an
  // earlier request can't pass for an answer to this one. Empty parts are skipped.
  for (GameDataRecord& row : rows) row.SetExist(false);
  for (const Bytes& part : parts) {
    if (!part.empty()) row_answers::FillRow(part, rows);
  }
  return rows;
}

GameDataRecord GameDataRequests::ConnectGameData(const GameDataRecord& gameData,
                                                 std::u16string_view tbname) {
  // The result has as many rows as were given, so front() is there even when the server sends
  // nothing.
  return ConnectGameData(std::span(&gameData, 1), tbname).front();
}

std::vector<int> GameDataRequests::ConnectGameDataNumbers(std::u16string_view tbname) {
  std::vector<int> numbers;
  for (const Text& piece :
       AskForList(u"gamedata.php" + Query(u"mode", u"num") + Query(u"tbname", tbname), u",")) {
    // A piece that is no number raises, and the whole list is lost with it.
    numbers.push_back(JInteger::ParseInt(piece));
  }
  return numbers;
}

Rows GameDataRequests::ConnectGameDataSearch(const GameDataSearch& search) {
  if (VelmoBase::OfflineMode()) return {};
  const Texts columns = ColumnsOf(search.get);
  // A given `where` replaces the default conditions and doesn't add to them, so it must name ban
  // or is_alive itself if these matter. A negative logic is sent as 0.
  const AnswerParts parts =
      AskTable(Query(u"tbname", search.tbname) + Query(u"mode", u"search") +
               Selection(columns, search.where.value_or(LivingPlayers() + u",reg_friend=1")) +
               Query(u"order", search.order) + RangeOf(search) + Query(u"count", search.count) +
               Query(u"logic", std::max(search.logic, 0)));
  Rows rows;
  for (const Bytes& part : parts) rows.push_back(row_answers::ReadFoundRow(part, columns));
  return rows;
}

std::array<Rows, 2> GameDataRequests::ConnectGameDataRanking(const GameDataRanking& ranking) {
  std::array<Rows, 2> lists;
  if (VelmoBase::OfflineMode()) return lists;
  const Texts columns = ColumnsOf(ranking.get);
  // The default conditions here, unlike those of a search, don't ask for reg_friend=1.
  const AnswerParts parts =
      AskTable(Query(u"tbname", ranking.tbname) + Query(u"mode", u"rank") +
               Query(u"friendid", ranking.friendId) +
               Selection(columns, ranking.where.value_or(LivingPlayers())) +
               Query(u"column", ranking.column) + Query(u"top", ranking.top) +
               Query(u"self", ranking.self ? 1 : 0) + Query(u"order", ranking.order));
  // Tested before the loop because each part is stored at its own index in an array of two. With
  // fewer parts the remaining lists stay empty.
  if (parts.size() > lists.size()) throw InvalidDataException(u"A ranking has only two lists.");
  for (size_t i = 0; i < parts.size(); ++i)
    lists[i] = row_answers::ReadRankedRows(parts[i], columns);
  return lists;
}

Texts GameDataRequests::ConnectGift(std::u16string_view pw) {
  // One entry for each line that is not empty; offline the list is empty.
  return AskForList(u"gift.php" + Query(u"pw", pw), u"\n");
}

// The answer is handed on unread, here and in the two calls below, so its form is left to the
// caller.
std::optional<Bytes> GameDataRequests::ConnectRegistScore(std::u16string_view m,
                                                          std::u16string_view s,
                                                          std::u16string_view r,
                                                          std::u16string_view all) {
  return AskUnlessOffline(u"regist_score.php" + Query(u"m", m) + Query(u"s", s) + Query(u"r", r) +
                          Query(u"all", all));
}

std::optional<Bytes> GameDataRequests::ConnectGetScore(std::u16string_view m) {
  return AskUnlessOffline(u"get_score.php" + Query(u"m", m));
}

std::optional<Bytes> GameDataRequests::ConnectRanking(std::u16string_view m, std::u16string_view r,
                                                      std::u16string_view p) {
  return AskUnlessOffline(u"ranking.php" + Query(u"m", m) + Query(u"r", r) + Query(u"p", p));
}

}  // namespace velmo::loom
