/*
 * Wipes the stored mark of the review button together with its cached state.
 */
#include "framework/input/steam_input_manager.h"

#include "framework/io/player_prefs.h"

namespace velmo::loom {

void SteamInputManager::ForgetReview() {
  PlayerPrefs::DeleteKey(PREF_STEAM_REVIEW);
  PlayerPrefs::Save();
  steamThanksState_ = -1;
}

}  // namespace velmo::loom
