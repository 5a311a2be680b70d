/*
 * Keeps a bounded list of medal changes and passes it to or from a save in one routine, which
 * settles the length first and then writes the entries or rebuilds the list from them.
 */
#include "game/island/player/medal_log.h"

#include <array>
#include <optional>

#include "game/util/fields.h"

namespace game {
namespace {

std::optional<MedalLog::Entry> ReadEntry(Fields& fields) {
  std::optional<std::array<int64_t, 4>> stored;
  fields.LongArray(stored);
  if (!stored) return std::nullopt;
  const auto [time, type, before, after] = *stored;
  return {{time, static_cast<GET_COIN_TYPE>(type), static_cast<int32_t>(before),
           static_cast<int32_t>(after)}};
}

}  // namespace

void MedalLog::Add(const Entry& entry, bool prepend) {
  // Making room before the insertion keeps the size within the limit that loading insists on.
  if (entries_.size() >= COIN_HISTORY_MAX_NUM) entries_.pop_back();
  prepend ? entries_.push_front(entry) : entries_.push_back(entry);
}

// An old save may have gaps in the log, which are closed.
void MedalLog::ListFields(Fields& fields) {
  const size_t count = fields.Count(entries_.size());
  fields.Check("the length of the medal log", count <= COIN_HISTORY_MAX_NUM);
  if (fields.Saving()) {
    for (Entry& entry : entries_)
      fields.LongArrayOf(entry.Time, entry.Type, entry.Before, entry.After);
    return;
  }
  entries_.clear();
  // Counts stored places, not entries kept: five places with one gap are all read, but four
  // entries remain.
  for (size_t index = 0; index < count; ++index) {
    if (const std::optional<Entry> entry = ReadEntry(fields)) entries_.push_back(*entry);
  }
}

}  // namespace game
