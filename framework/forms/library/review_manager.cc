/*
 * Takes one request for a review from counting through showing to finished, and saves each change
 * of state so that later runs go on from it. Start begins the count, Update advances it and pushes
 * a ReviewForm when it is due, and that form calls ChangeState once the player has answered. All
 * of them work on the one record that Current loads on first use.
 */
#include "framework/forms/library/review_manager.h"

#include <optional>

#include "framework/forms/library/review_form.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_base.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/io/files/player_prefs.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kStateKey = u"@REVIEW_MANAGER_STATE";
constexpr std::u16string_view kCountKey = u"@REVIEW_MANAGER_WAIT";
constexpr int kAtOnce = -1;
constexpr int kTouchCommand = 2;

struct Review {
  int state;
  int frame;  // updates counted so far
  int wait = 0;
  // Not saved, so when a run ends in STATE_SHOW the next one can show the screen again.
  bool shown = false;

  void Change(int newState) {
    state = newState;
    frame = 0;
    Save();
  }
  void Save() const {
    PlayerPrefs::SetInt(kStateKey, state);
    PlayerPrefs::SetInt(kCountKey, frame);
    PlayerPrefs::Save();
  }
};

std::optional<Review> stored;

/// How far it got, read on first use.
Review& Current() {
  if (!stored) stored = Review{PlayerPrefs::GetInt(kStateKey), PlayerPrefs::GetInt(kCountKey)};
  return *stored;
}

/// False while there is no screen to show it on.
bool Show(Review& review) {
  const SurfaceManagerBase* surfaces = Canvas::GetInstance().GetSurfaceManager();
  FormManagerBase* forms = FormManagerBase::GetInstance();
  // Leaves shown unset, so that Update tries again on its next call.
  if (!forms || !surfaces || surfaces->GetSurfaceList().empty()) return false;
  const SurfaceBase& view = *surfaces->GetSurfaceList().front();
  auto form =
      std::make_shared<ReviewForm>(view.GetGameWidth(), view.GetGameHeight(), kTouchCommand);
  if (review.wait >= 0) form->StartFade();
  forms->Push(std::move(form));
  review.shown = true;
  return true;
}

}  // namespace

void ReviewManager::Start(int wait) {
  Review& review = Current();
  if (review.state != STATE_NONE) return;
  review.wait = wait;
  review.Change(STATE_START);
  // Asking at once counts as finished as soon as the screen is up; if Show fails, the next Update
  // tries again.
  if (wait == kAtOnce && Show(review)) review.Change(STATE_FINISH);
}

bool ReviewManager::Update() {
  Review& review = Current();
  // With a wait of 3 the third call reaches STATE_SHOW, and the form can appear in that same call.
  if (review.state == STATE_START && ++review.frame >= review.wait) review.Change(STATE_SHOW);
  return review.state == STATE_SHOW && !review.shown && Show(review);
}

bool ReviewManager::IsFinish() {
  return Current().state == STATE_FINISH;
}

void ReviewManager::ChangeState(int state, int frame) {
  Review& review = Current();
  review.state = state;
  review.frame = frame;
  review.Save();
}

void ReviewManager::Reset() {
  // Otherwise a later Start with a count would reach STATE_SHOW in this run without the form being
  // pushed again.
  Current().shown = false;
  Current().Change(STATE_NONE);
}

}  // namespace velmo::loom
