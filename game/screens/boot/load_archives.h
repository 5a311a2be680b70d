#pragma once

#include <atomic>

namespace game {

/// Loads the pictures and sounds that stay for the whole run into `AppData`, in place of those it
/// has. `loadCnt` rises by one an archive and once more at the end. Not on the UI thread.
void LoadArchives(std::atomic<int>& loadCnt, std::atomic<int>& loadMax);

}  // namespace game
