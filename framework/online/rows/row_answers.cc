/*
 * Reads the binary parts of an answer into rows. ReadOwnerAndNumber is the common start: friend
 * id, then number. FillRow writes named values into rows that the caller already holds.
 * ReadFoundRow and ReadRankedRows build new rows, whose values come without names and are told
 * apart by their place alone.
 */
#include "framework/online/rows/row_answers.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/online/rows/columns.h"
#include "framework/online/transport/wire.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom::row_answers {
namespace {

GameDataRecord ReadOwnerAndNumber(InputStream& stream) {
  const int friendId = StreamUtil::ReadInt(stream);
  return {friendId, StreamUtil::ReadInt(stream), true};
}

void ReadColumns(InputStream& stream, std::span<const std::u16string> columns,
                 GameDataRecord& row) {
  // The stream carries no names here, so `columns` must have the order in which the values were
  // written. One column too many or too few would shift what is read after it, such as the next
  // ranked row.
  for (const std::u16string& column : columns) row.Add(column, StreamUtil::Read(stream, true));
}

}  // namespace

void FillRow(std::span<const uint8_t> part, std::span<GameDataRecord> rows) {
  ByteArrayInputStream stream(part);
  const int userId = StreamUtil::ReadInt(stream);
  const GameDataRecord answered = ReadOwnerAndNumber(stream);
  // Example: an answer for user 7, friend 20, number 1 fits an asked row with user 7 and number 1,
  // whatever its friend id. Of several fitting rows the first is filled.
  const auto row = std::ranges::find_if(rows, [&](const GameDataRecord& asked) {
    // Rows that name no user must not all pass for the same one's.
    const bool sameUser = userId != -1 && asked.GetUserId() == userId;
    return (sameUser || asked.GetFriendId() == answered.GetFriendId()) &&
           asked.GetNumber() == answered.GetNumber();
  });
  if (row == rows.end())
    throw InvalidDataException(u"The server sent a row that nobody asked for.");
  row->SetExist(true);
  for (int left = StreamUtil::ReadInt(stream); left > 0; --left) {
    const std::u16string name = wire::ReadText(stream);
    row->Acquire(name,
                 Columns::FromDBValue(Columns::GAME_DATA, name, StreamUtil::Read(stream, true)));
  }
}

GameDataRecord ReadFoundRow(std::span<const uint8_t> part,
                            std::span<const std::u16string> columns) {
  ByteArrayInputStream stream(part);
  GameDataRecord row = ReadOwnerAndNumber(stream);
  ReadColumns(stream, columns, row);
  return row;
}

std::vector<GameDataRecord> ReadRankedRows(std::span<const uint8_t> part,
                                           std::span<const std::u16string> columns) {
  ByteArrayInputStream stream(part);
  std::vector<GameDataRecord> rows;
  for (int left = StreamUtil::ReadInt(stream); left > 0; --left) {
    // The reference holds for this round only: the next emplace_back may move the rows.
    GameDataRecord& row = rows.emplace_back(ReadOwnerAndNumber(stream));
    row.Add(u"_rank", int64_t{StreamUtil::ReadInt(stream)});
    ReadColumns(stream, columns, row);
  }
  return rows;
}

}  // namespace velmo::loom::row_answers
