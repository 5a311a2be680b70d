/*
 * Touches on the soft keys become key events on the canvas or changes to the pad itself.
 * OnTouchEvent sees each event first and serves whatever depends on going down, resting or letting
 * go; clicks then go on to OnClick and get a press effect. One area can use both paths: the pad
 * switches choose a mode when clicked and toggle the developers' keys when held. The start times
 * of long holds live in members between events.
 */
#include "framework/input/canvas/canvas.h"
#include "framework/settings/config.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/touch_effect_manager.h"
#include "javalib/jsystem.h"

namespace game {
namespace {

constexpr int kSupportHoldMilliseconds = 5000;
constexpr int kDeveloperHoldMilliseconds = 1000;

void OpenSupport() {
  if (!HasId(TopForm(), AppData::FORMID_TITLE)) return;
  // The factory may answer null, and then nothing is pushed.
  if (auto form = Services::Get().MakeSupportForm(nullptr)) AppData::Push(std::move(form));
}

void TogglePause() {
  FormManagerBase& forms = *FormManagerBase::GetInstance();
  forms.SetPause(!forms.IsPause());
  TouchEffectManager::GetInstance().Clear();
}

}  // namespace

void GamePad::OnTouchEvent(TouchEvent& e) {
  switch (e.component->id) {
    case ID_UP:
    case ID_DOWN:
    case ID_LEFT:
    case ID_RIGHT:
      // Directions do not persist: after a change of screen the finger has to come down again
      // before they act.
      OnHeldKey(e, false);
      break;
    case ID_SKIP:
    case ID_DIALOG:
    case ID_SLOW:
      OnHeldKey(e, true);
      break;
    case ID_WEB:
      // IsHeldFor keeps its own start time, so it has to see the down, resting and release events
      // of this area alike.
      if (IsHeldFor(e, webTouchBegin_, kSupportHoldMilliseconds)) OpenSupport();
      break;
    case ID_PAD_ON:
    case ID_PAD_OFF:
      OnSwitchHeld(e);
      break;
    case ID_PAUSE:
      if (e.type == TouchEvent::TYPE_DOWN) TogglePause();
      break;
    case ID_SOFT_BONUS:
      Services::Get().ShowOfferwall();
      break;
  }
  if (e.type != TouchEvent::TYPE_CLICK) return;
  OnClick(*e.component);
  AddPressEffect(*e.component);
}

void GamePad::OnClick(const TouchComponent& area) {
  // This relies on the order of the ids: whatever is numbered up to ID_WEB counts as a plain key
  // whose value is the key code. A new id put in that range becomes a key click and does not reach
  // the switch below.
  if (area.id <= ID_WEB || area.id == ID_SELECT || area.id == ID_DEBUG)
    return Canvas::GetInstance().KeyClick(area.value);
  switch (area.id) {
    case ID_PAD_ON:
      return ChooseMode(MODE_FULL);
    case ID_PAD_OFF:
      return ChooseMode(MODE_PLAIN);
    case ID_HITTEST:
      visibleTouchRange_ = !visibleTouchRange_;
      return;
    case ID_HIDE:
      hide_ = !hide_;
      return;
    case ID_OPTION:
      return SetOptionPage((optionPage_ + 1) % OPTION_PAGES);
    case ID_LAYOUT:
      // Flips between 0 and 1, and stores the new mode before passing it on.
      return SetLayoutMode(layoutMode_ = 1 - layoutMode_);
    case ID_CAPTCHA:
      return FormManagerBase::GetInstance()->Capture(GameView::GetInstance(), {}, nullptr, false,
                                                     true);
  }
}

/// A key that `persists` goes down again when a change of screen has let all keys go.
void GamePad::OnHeldKey(const TouchEvent& e, bool persists) const {
  Canvas& canvas = Canvas::GetInstance();
  const int key = e.component->value;
  // Resting events keep coming while the finger stays, so the key state is checked below to avoid
  // pressing a key that is still down.
  const bool resting =
      persists && e.type == TouchEvent::TYPE_ON && CheckFirstTouch(e.component->id);
  if (e.type == TouchEvent::TYPE_DOWN || (resting && !canvas.CheckKeyState(key)))
    canvas.KeyDown(key, true);
  if (e.IsRelease()) canvas.KeyUp(key);
}

/// Holding the switch shows and hides the developers' keys.
void GamePad::OnSwitchHeld(const TouchEvent& e) {
  // IsHeldFor stands last because it changes the timer; where the developers' keys are ruled out,
  // no hold is timed.
  if (!Config::DEBUG || Config::PTW || !IsHeldFor(e, padTouchBegin_, kDeveloperHoldMilliseconds))
    return;
  hideDebugButton_ = !hideDebugButton_;
  ClearTouchComponent();
}

/// True once, when one unbroken touch has lasted longer than that.
bool GamePad::IsHeldFor(const TouchEvent& e, std::optional<int64_t>& since,
                        int milliseconds) const {
  const int64_t now = JSystem::CurrentTimeMillis();
  if (e.type == TouchEvent::TYPE_DOWN) since = now;
  // The limit must be exceeded: with 5000 and a touch down at 1000, an event at 6000 answers false
  // and one at 6001 true.
  const bool reached = e.type == TouchEvent::TYPE_ON && since && now - *since > milliseconds &&
                       CheckFirstTouch(e.component->id);
  // Clearing the start makes later events of the same touch answer false, and keeps two short
  // touches from adding up.
  if (reached || e.IsRelease()) since.reset();
  return reached;
}

void GamePad::ChooseMode(int mode) {
  mode_ = mode;
  // The boot's loader has the system save to itself.
  if (HasId(BottomForm(), AppData::FORMID_BOOT)) return;
  // Reached only once the boot form is gone; until then the mode holds for this run without being
  // stored.
  AppData& app = AppData::GetInstance();
  app.SystemInt(AppData::SYSSAVEI_PADMODE) = mode;
  app.TrySaveSystem();
}

}  // namespace game
