#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/online/rows/game_data_record.h"

// This game makes none of these requests.
namespace velmo::loom {

// In both of these, what is empty is left out; `get` and `where` are lists with commas, and have
// defaults that name the living players of this game.

struct GameDataSearch {
  std::u16string tbname;
  std::optional<std::u16string> get, where;
  std::u16string order;
  std::u16string column;  // to search by; the next three count only with it
  std::optional<int64_t> value;
  int64_t low = 0, high = 0;
  std::u16string count;
  int logic = 0;  // 1 and 2 start from a value: without one, from the middle
};

struct GameDataRanking {
  std::u16string tbname, friendId;
  std::optional<std::u16string> get, where;
  std::u16string column;
  std::u16string top = u"0";
  bool self = false;
  std::u16string order = u"DESC";
};

/// Requests for the players' rows, for gifts and for scores. Offline, each gives back nothing, or
/// the rows that it was given.
class GameDataRequests {
 public:
  using Rows = std::vector<GameDataRecord>;

  /// Writes and asks what the rows say. Copies of them come back, in the same order.
  static Rows ConnectGameData(std::span<const GameDataRecord> dataList,
                              std::u16string_view tbname = {});
  static GameDataRecord ConnectGameData(const GameDataRecord& gameData,
                                        std::u16string_view tbname = {});
  /// The numbers of the player's rows.
  static std::vector<int> ConnectGameDataNumbers(std::u16string_view tbname);
  static Rows ConnectGameDataSearch(const GameDataSearch& search);
  /// Two lists of rows, each row with its "_rank".
  static std::array<Rows, 2> ConnectGameDataRanking(const GameDataRanking& ranking);

  /// The lines of the answer to a gift's code.
  static std::vector<std::u16string> ConnectGift(std::u16string_view pw);

  static std::optional<Bytes> ConnectRegistScore(std::u16string_view m, std::u16string_view s,
                                                 std::u16string_view r, std::u16string_view all);
  static std::optional<Bytes> ConnectGetScore(std::u16string_view m);
  static std::optional<Bytes> ConnectRanking(std::u16string_view m, std::u16string_view r,
                                             std::u16string_view p);
};

}  // namespace velmo::loom
