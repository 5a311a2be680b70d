/*
 * Starts events, either by queueing them with the player or by running them at once. Both ways
 * pass through CountStart, which turns down a used-up event and counts the others, so exeNum_ also
 * serves as the saved record that an event has happened.
 */
#include "game/data/fix_event.h"
#include "game/data/support/table_line.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"

namespace game {

FixEvent FixEvent::UnPack(std::u16string_view text) {
  FixEvent event;
  TableLine(text)
      .Int(event.id_)
      .Flag(event.oneLimit_)
      .Rows(event.termScript_)
      .Rows(event.moveScript_);
  return event;
}

void FixEvent::ListFields(Fields& fields) {
  fields.Int(exeNum_);
}

bool FixEvent::ExeAutoEvent(bool exe, bool term) {
  return exe && !IsUsedUp() && (!term || Term(termScript_)) && StartEvent();
}

// New events go to the front of the queue. The text is copied, since the view may not outlive the
// wait in the queue.
bool FixEvent::StartEvent(int charType, int charIndex, std::u16string_view rep) {
  if (!CountStart()) return false;
  std::vector<DelayEvent>& queue = AppData::GetPlayer().delayEventStock_;
  queue.emplace(queue.begin(), id_, charType, charIndex, std::u16string(rep));
  return true;
}

bool FixEvent::ExeTutorial(int charType, int charIndex, std::u16string_view rep) {
  if (!CountStart()) return false;
  DelayEvent event(id_, charType, charIndex, std::u16string(rep));
  while (std::shared_ptr<FormBase> window = ExeEvent(event, true)) AppData::Push(std::move(window));
  return true;
}

bool FixEvent::CountStart() {
  if (IsUsedUp()) return false;
  // Stops at the top, because an overflow could turn the count negative and make CheckEvent forget
  // the event.
  if (exeNum_ < INT32_MAX) ++exeNum_;
  return true;
}

}  // namespace game
