/*
 * Moves the story's events forward in rounds and hands the windows they make to the screen stack
 * one at a time. A round visits the player's queue from its back, where the oldest entry waits,
 * towards the front; entries that are still active keep their place and ended ones are removed.
 * The windows made on the way gather in a first-in, first-out stock, from which a round pushes at
 * most one.
 */
#include "game/state/events.h"

#include <algorithm>

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "game/data/area.h"
#include "game/data/character.h"
#include "game/data/fix_event.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/automatic_events.h"
#include "javalib/numbers.h"

namespace game {
namespace {

Table<FixEvent>& AllEvents() {
  return AppData::GetInstance().eventList_;
}

/// Runs the event behind which `older` others wait; false once it has ended and left the queue.
/// Its commands may put new events at the front, so this counts from the end and works on a copy.
bool AdvanceEvent(Player& player, size_t older, bool fromGame) {
  std::vector<DelayEvent>& queue = player.delayEventStock_;
  DelayEvent event = queue.rbegin()[older];
  // One event may yield several windows in a round, so it runs on until a step gives none; the
  // copy carries its progress between steps.
  while (std::shared_ptr<FormBase> window = FixEvent::ExeEvent(event, fromGame)) {
    AppData::GetInstance().eventFormStock_.push_back(std::move(window));
  }
  // Looked up only now, since the commands run above may have grown the queue and moved its
  // storage. With 3 entries and `older` 1 this is index 1; after one more is put in front it is
  // index 2, still the same event.
  const auto place = queue.end() - 1 - older;
  if (event.active_) {
    *place = std::move(event);
    return true;
  }
  queue.erase(place);
  if (event.eventID_ == EV_MASTER_OK) player.EventFlagOn(Player::FLAG_MASTER_OK);
  return false;
}

bool OpensVisibleArea(const FixEvent& event) {
  return std::ranges::any_of(event.moveScript_, [](const ScriptRow& command) {
    return command.Opcode() == FixEvent::EVENT_TYPE_AREA_OPEN &&
           !AppData::GetInstance().areaList_[command[1]].hide_;
  });
}

}  // namespace

bool Events::StartEvent(int index, int charType, int charIndex, std::u16string_view rep) {
  if (FixEvent* event = AllEvents().Find(index)) return event->StartEvent(charType, charIndex, rep);
  if (Config::DEBUG) Log::Info(u"イベント番号" + JInteger::ToString(index) + u"は存在しません");
  return false;
}

bool Events::ExeEvent(int formId) {
  const bool fromGame = formId == AppData::FORMID_GAME;
  Player& player = AppData::GetPlayer();
  if (fromGame && player.delayEventStock_.empty()) AutomaticEvents::StartFirstDue();
  // The number of visits is fixed at the start, so events queued during the round wait for the
  // next one. If the last entry ends, `older` stays 0 and its neighbour is now last; if it stays,
  // `older` becomes 1 and steps past it.
  for (size_t left = player.delayEventStock_.size(), older = 0; left > 0; --left) {
    if (AdvanceEvent(player, older, fromGame)) ++older;
  }

  if (eventFormStock_.empty()) return false;
  std::shared_ptr<FormBase> window = std::move(eventFormStock_.front());
  eventFormStock_.pop_front();
  return AppData::Push(std::move(window));
}

bool Events::CheckEvent(int index) const {
  return AllEvents()[index].CheckEvent();
}

bool Events::OpenAreaEvent() {
  std::vector<DelayEvent> again;
  for (const FixEvent& event : AllEvents()) {
    if (event.CheckEvent() && OpensVisibleArea(event)) again.emplace_back(event.id_);
  }
  std::vector<DelayEvent>& queue = AppData::GetPlayer().delayEventStock_;
  // Put in front, these run after whatever already waits, and the last of them runs first.
  queue.insert(queue.begin(), again.begin(), again.end());
  return !again.empty();
}

std::u16string Events::Replace(std::u16string_view text, std::u16string_view args) {
  std::u16string filled = args.empty() ? std::u16string(text) : StringUtil::Replace(text, args);
  const Player* player = AppData::GetInstance().player_.get();
  if (!player) return filled;  // talks before the first game name nobody
  // Comes after `args` are filled in, so a "<name>" inside an argument is replaced as well.
  filled = StringUtil::Replace(filled, u"<name>", player->GetCharacter().name_);
  return StringUtil::Replace(filled, u"<island>", player->islandName_);
}

const ScriptRow* Events::SearchScript(const std::vector<ScriptRow>& script, int opcode) {
  const auto row = std::ranges::find(script, opcode, &ScriptRow::Opcode);
  return row == script.end() ? nullptr : &*row;
}

void Events::AddPopupScriptBuffer(std::vector<int> script, int id, std::u16string message) {
  popupScriptBuffer_.push_back({std::move(script), id, std::move(message)});
}

}  // namespace game
