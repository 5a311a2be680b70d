/*
 * Keeps the numbers of the events with terms, in table order, so that the search on each tick
 * passes over the rest of the table.
 */
#include "game/state/automatic_events.h"

#include <vector>

#include "game/data/fix_event.h"
#include "game/state/app_data.h"

namespace game {
namespace {

std::vector<int> numbersWithTerms;

}  // namespace

void AutomaticEvents::Collect() {
  numbersWithTerms.clear();
  for (const FixEvent& event : AppData::GetInstance().eventList_) {
    if (!event.termScript_.empty()) numbersWithTerms.push_back(event.id_);
  }
}

void AutomaticEvents::StartFirstDue() {
  const Table<FixEvent>& events = AppData::GetInstance().eventList_;
  for (const int number : numbersWithTerms) {
    // Stops at the first event that answers true, so later ones wait for another call.
    if (events[number].ExeAutoEvent(true)) return;
  }
}

}  // namespace game
