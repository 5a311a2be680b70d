/*
 * Runs an event with the camera on the human it concerns, and does nothing if that event has
 * already run.
 */
#include "game/island/human/remarks.h"

#include "game/data/fix_event.h"
#include "game/island/human/human.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"

namespace game::remarks {

void ShowFirstTime(const Human& human, int event, std::u16string_view rep, Speaker speaker) {
  FixEvent& explanation = AppData::GetInstance().eventList_[event];
  // Tested before the camera is pushed, so a repeat leaves the view alone.
  if (explanation.CheckEvent()) return;
  const Pixel at = human.GetPosition();
  AppData::Push(Screens::Get().MakeMoveCamera(at.x, at.y));
  explanation.ExeEvent(speaker.type, speaker.index, rep);
}

}  // namespace game::remarks
