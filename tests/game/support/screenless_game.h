#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "framework/forms/manager/form_manager_base.h"
#include "game/state/app_data.h"
#include "tests/framework/app/settings_guard.h"
#include "tests/game/support/recording_screens.h"
#include "tests/game/support/recording_services.h"

namespace game {

/// The game's state without an application: the release settings, an empty folder for the saves, a
/// default system save, a fixed seed, and stand-ins for screens and services. Time stands still
/// until `host::SteppedClock::Advance`. One at a time.
class ScreenlessGame {
 public:
  ScreenlessGame();
  ~ScreenlessGame();
  ScreenlessGame(const ScreenlessGame&) = delete;
  ScreenlessGame& operator=(const ScreenlessGame&) = delete;

  /// The packaged pictures, of which the rules need the numbers of frames. No sounds.
  void LoadArchives();
  /// The archives and the packaged tables.
  void LoadPackage();
  /// With the first kind of monster that a player may begin with, and the game screen on the stack.
  void NewGame(bool takeData = false, bool hard = false);
  /// The names of the windows above the game screen, from the bottom.
  std::vector<std::string> Windows() const;
  /// The file of a record of the saves.
  static std::filesystem::path RecordFile(int record);

  class Forms : public FormManagerBase {};

  const SettingsGuard settings;
  RecordingScreens screens;
  RecordingServices services;
  Forms forms;
  AppData& app;

 private:
  AppData& Start();
};

}  // namespace game
