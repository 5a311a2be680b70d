/*
 * Sets up the process-wide game state that a rules test runs on, and takes it down again. Start
 * prepares the surroundings and hands out the one AppData, which the other methods then fill and
 * read through `app`. The enemy table must be filled before NewGame, which picks its starter there
 * and puts the game screen on the stack that Windows later reads.
 */
#include "tests/game/support/screenless_game.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "framework/io/files/storage.h"
#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "game/data/enemy.h"
#include "game/data/loading/load_tables.h"
#include "game/state/my_config.h"
#include "host/gpu/context.h"
#include "host/system/stepped_clock.h"
#include "host/system/system.h"
#include "tests/support/new_folder.h"

namespace game {

ScreenlessGame::ScreenlessGame() : app(Start()) {}

AppData& ScreenlessGame::Start() {
  host::System::SetDataFolder(MakeNewFolder("rules"));
  host::HeadlessContext::Ensure();
  host::SteppedClock::Start();
  Config::Create(&MyConfig::Type());
  Screens::Install(&screens);
  Services::Install(&services);
  AppData& made = AppData::GetInstance();
  AppData::Randomize(1);
  return made;
}

ScreenlessGame::~ScreenlessGame() {
  AppData::Destroy();
  Services::Install(nullptr);
  Screens::Install(nullptr);
  host::SteppedClock::Stop();
  std::filesystem::remove_all(host::System::DataFolder());
}

void ScreenlessGame::LoadArchives() {
  const auto load = [](std::unique_ptr<ResourceManager>& archive, int record) {
    archive = std::make_unique<ResourceManager>();
    archive->Load(RecordStore::ReadRecord(AppData::RS_RESOURCE, record));
  };
  load(app.resCom_, AppData::RES_COM);
  load(app.resChip_, AppData::RES_CHIP);
  load(app.resVehicle_, AppData::RES_VEHICLE);
  load(app.resBody_, AppData::RES_BODY);
  load(app.resHead_, AppData::RES_HEAD);
  load(app.resGame_, AppData::RES_GAME);
  load(app.resEffect_, AppData::RES_EFFECT);
  load(app.resEnemy_, AppData::RES_ENEMY);
  load(app.resWorldChip_, AppData::RES_WORLD_CHIP);
  load(app.resTobiran_, AppData::RES_TOBIRAN);
  load(app.resWindowItem_, AppData::RES_WINDOW_ITEM);
}

void ScreenlessGame::LoadPackage() {
  LoadArchives();
  LoadTables(app);
}

void ScreenlessGame::NewGame(bool takeData, bool hard) {
  // Takes the first row in table order whose `firstFriend_` is set; an empty table ends in the
  // throw.
  const auto first = std::ranges::find_if(app.enemyList_, &Enemy::firstFriend_);
  if (first == app.enemyList_.end()) throw std::runtime_error("No monster can be a first friend.");
  app.NewGame(0, first->GetInitEnemy(1), u"Eversummer", takeData, hard);
  forms.Push(app.frmGame_);
}

std::vector<std::string> ScreenlessGame::Windows() const {
  std::vector<std::string> names;
  for (int i = 0; i < forms.GetFormsNum(); ++i) {
    const FormBase& form = *forms.GetForm(i);
    // Forms with another id, and sub forms that are not usable, are left out.
    if (form.GetId() == AppData::FORMID_SUB && form.CheckUsable()) {
      names.push_back(RecordingScreens::NameOf(form));
    }
  }
  return names;
}

std::filesystem::path ScreenlessGame::RecordFile(int record) {
  return Storage::GetFolder(Storage::MEDIA_RECORDSTORE) + u"/" +
         RecordStore::GetFileName(AppData::RS_SYSTEM, record);
}

}  // namespace game
