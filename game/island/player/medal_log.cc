#include "game/island/player/medal_log.h"

#include "game/util/fields.h"

namespace game {

void MedalLog::Add(const Entry& entry, bool prepend) {
  if (entries_.size() >= COIN_HISTORY_MAX_NUM) entries_.pop_back();
  prepend ? entries_.push_front(entry) : entries_.push_back(entry);
}

void MedalLog::ListFields(Fields& fields) {
  fields.List(entries_, [&](Entry& entry) {
    fields.LongArrayOf(entry.Time, entry.Type, entry.Before, entry.After);
  });
  fields.Check("the length of the medal log", entries_.size() <= COIN_HISTORY_MAX_NUM);
}

}  // namespace game
