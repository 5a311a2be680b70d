#pragma once

#include <cstddef>
#include <cstdint>
#include <deque>

namespace game {

class Fields;

/// Where medals came from.
enum class GET_COIN_TYPE : int {
  IN_GAME,
  COMMUNICATION,
  PURCHASE,
  START_UP,
  EXPIRED,
  OFFERBOARD,
  VELMO_CLUB,
  SUPPORT,
  MAX,
};

/// Every change of the medals, newest first. Once full, it forgets its oldest entry for each new
/// one. A part of `Player`.
class MedalLog {
 public:
  static constexpr size_t COIN_HISTORY_MAX_NUM = 65536;

  struct Entry {
    int64_t Time = 0;  ///< Milliseconds of the synchronised clock.
    GET_COIN_TYPE Type = GET_COIN_TYPE::IN_GAME;
    int32_t Before = 0;
    int32_t After = 0;

    bool operator==(const Entry&) const = default;
  };

  void Add(const Entry& entry, bool prepend);
  const std::deque<Entry>& Entries() const { return entries_; }
  void ListFields(Fields& fields);

 private:
  std::deque<Entry> entries_;
};

}  // namespace game
