// The two ways in which a game begins: anew, or from a save.

#include <algorithm>

#include "framework/input/canvas/canvas.h"
#include "framework/platform/records/record_store.h"
#include "framework/platform/time/clock_time.h"
#include "game/data/enemy.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/automatic_events.h"
#include "game/state/save/row_blocks.h"
#include "game/state/screens.h"
#include "game/state/services.h"
#include "game/util/fields.h"
#include "game/world/chart/world_map.h"
#include "game/world/map_texts.h"
#include "javalib/byte_array_input_stream.h"

namespace game {
namespace {

/// Nothing of a game that was only half set up may be played or saved.
template <typename Work>
auto WholeOrNone(GameSave& game, Work work) {
  try {
    return work();
  } catch (...) {
    game.DropGame();
    throw;
  }
}

/// The title screen offers this slot first from now on. That is not worth keeping anybody from
/// playing while the disk is full.
void ChooseSlot(AppData& app, int slot) {
  AppData::CheckSlot(slot);
  app.currentSaveSlot_ = app.SystemInt(AppData::SYSSAVEI_CURRENT_SAVE) = slot;
  app.TrySaveSystem();
}

/// The first companion is a fine one of its kind: 20 to 30 percent stronger, and wiser.
void Befriend(Player& player, const std::shared_ptr<Enemy>& monster) {
  constexpr int kRacialLevel = 2, kEquipSlots = 3;
  monster->SetForceID(0);
  monster->racialLv_ = kRacialLevel;
  Enemy& species = monster->Species();
  species.isCapture_ = true;
  species.lastFindRacialLv_ = std::max(species.lastFindRacialLv_, kRacialLevel);

  const int percent = 100 + kRacialLevel * AppData::GetRand(10, 15);
  for (int& value : monster->defParam_) value = percent * value / 100;
  monster->AdjustParam(monster->Lv_);
  monster->SetAddParam(Enemy::PARAM_WISE, AppData::GetRand(1, 2 * kRacialLevel + 2));
  monster->equipMax_ = kEquipSlots;
  monster->LearnSkill(true);
  player.AddEnemyBox(monster);
  player.AddMapEnemy(monster);
}

void NoteMoneyRecord(AppData& app, const Player& player) {
  if (player.GetMoney() <= app.GetMoneyHighScore()) return;
  app.sysSave_.strs[AppData::SYSSAVES_MONEY_HIGHSCORE_NAME] = player.islandName_;
  app.SetMoneyHighScore(player.GetMoney());
}

void ReadPeople(Fields& fields, std::span<std::vector<std::shared_ptr<Human>>> lists) {
  const size_t count = fields.Count(0);
  fields.Check("the lists of people", count <= lists.size());
  for (auto& people : lists.first(count)) {
    fields.List(people, [&fields](Human& person) { fields.Record(person); });
  }
}

/// Saves from before the log was sent lack the entry for the medals with which a game begins.
void AddFirstMedalEntry(MedalLog& log) {
  constexpr int kStartMedals = 5;
  const int64_t time = log.Entries().empty() ? ClockTime::GetTime() : log.Entries().back().Time;
  log.Add({time, GET_COIN_TYPE::IN_GAME, 0, kStartMedals}, false);
}

}  // namespace

void GameSave::CheckClock(const Property& save) {
  constexpr int kLastYear = 2000;  // later ones don't fit the date in the list of the slots
  ByteArrayInputStream nothing(std::span<const uint8_t>{});
  Fields(nothing)
      .CheckRange("the year", save.ints[AppData::SAVEI_YEAR], 0, kLastYear)
      .CheckRange("the month", save.ints[AppData::SAVEI_MONTH], 1, 12)
      .CheckRange("the time of day", save.ints[AppData::SAVEI_SEC], 0, AppData::TIME_WEEK);
}

void GameSave::DropGame() {
  AppData& app = AppData::GetInstance();
  app.eventFormStock_.clear();
  app.popupScriptBuffer_.clear();
  app.RemoveAllPopup();
  app.RemoveAllEffects();
  app.ClearZSortObjects();
  humans_ = {};
  player_.reset();
  worldMap_.reset();
  save_.reset();
  lastSave_.reset();
}

void GameSave::InitGameData() {
  AppData& app = AppData::GetInstance();
  Property save = save_ ? *std::move(save_) : AppData::DefaultGameSave();
  DropGame();
  save_ = std::move(save);
  app.frmGame_ = Screens::Get().MakeGameForm();
  player_ = std::make_unique<Player>();
  worldMap_ = std::make_unique<WorldMap>();
  worldMap_->UnPack(MapTexts::Get().ReadChart());
  app.ResetRowsForNewGame();
  AutomaticEvents::Collect();
}

void GameSave::NewGame(int slot, std::shared_ptr<Enemy> firstFriend, std::u16string_view islandName,
                       bool takeData, bool hard) {
  AppData& app = AppData::GetInstance();
  ChooseSlot(app, slot);
  WholeOrNone(*this, [&] {
    save_ = AppData::DefaultGameSave();
    InitGameData();
    player_->NewGame();
    player_->islandName_ = islandName;
    player_->InitHuman();
    Befriend(*player_, firstFriend);
    NoteMoneyRecord(app, *player_);
    if (hard) player_->EventFlagOn(Player::FLAG_HARD_MODE);
    const bool carriedOver = takeData && AppData::HasNextGame();
    if (carriedOver) AppData::LoadNextGame();
    Services::Get().NewGame(carriedOver);
  });
  Canvas::GetInstance().SetLinearFilterEnable(true);
}

void GameSave::LoadGame(int slot, bool automatic) {
  ChooseSlot(AppData::GetInstance(), slot);
  WholeOrNone(*this, [&] {
    Bytes record =
        RecordStore::ReadRecord(AppData::RS_SYSTEM, AppData::GameRecord(slot, automatic));
    Services::Get().LoadGame(ReadGame(record));
    lastSave_ = {GetSaveTime(), std::move(record)};
  });
}

Bytes GameSave::ReadGame(std::span<const uint8_t> record) {
  return WholeOrNone(*this, [&] {
    save_ = AppData::DefaultGameSave();
    save_->Load(record);
    InitGameData();
    ReadBlocks();
    Bytes serviceBlock = save_->bins[AppData::SAVEB_VELMO_SERVICE].value_or(Bytes());
    FinishLoading();
    return serviceBlock;
  });
}

void GameSave::ReadBlocks() {
  const SaveArrays::LegacyForm form(GameInt(AppData::SAVEI_RESTORE_OLD_LOAD) == 1);
  const auto read = [this](int block, auto walk) {
    ByteArrayInputStream stream(AppData::BlockOf(*save_, block));
    stream.SetVersion(GameInt(AppData::SAVEI_LOOM_VIERSION));
    Fields fields(stream);
    walk(fields);
  };
  CheckClock(*save_);
  read(AppData::SAVEB_PLAYER, [this](Fields& fields) { fields.Record(*player_); });
  read(AppData::SAVEB_HUMAN, [this](Fields& fields) { ReadPeople(fields, humans_); });
  ReadRowBlocks(AppData::GetInstance(), *save_);
}

void GameSave::FinishLoading() {
  for (const auto& people : humans_) {
    for (const std::shared_ptr<Human>& person : people) person->DeserializeFinal();
  }
  player_->LoadFinal();

  save_->DisposeBin();
  GameInt(AppData::SAVEI_LOOM_VIERSION) = AppData::SAVEDATA_VERSION;
  if (GameInt(AppData::SAVEI_RESTORE_OLD_LOAD) == 1) {
    GameInt(AppData::SAVEI_RESTORE_OLD_LOAD) = GameInt(AppData::SAVEI_RESTORE_OLD_SPARE) = 0;
  }
  if (GameInt(AppData::SAVEI_ADDED_INIT_COIN_LOG) == 1) {
    AddFirstMedalEntry(player_->coinHistory_);
    GameInt(AppData::SAVEI_ADDED_INIT_COIN_LOG) = 0;
  }
}

}  // namespace game
