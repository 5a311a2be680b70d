#include "game/state/save/game_save.h"

#include "framework/app/application.h"
#include "framework/platform/records/record_store.h"
#include "framework/util/exceptions.h"
#include "game/data/enemy.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/save/blocks.h"
#include "game/state/save/row_blocks.h"
#include "game/state/screens.h"
#include "game/state/services.h"
#include "game/util/velmo_text.h"
#include "game/world/chart/world_map.h"
#include "host/base/failures.h"
#include "host/files/files.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

/// The numbers that the player sees when a save fails.
enum SaveStep { kStart = 0, kPlayer = 2, kPeople = 3, kRows = 4, kRecord = 6, kSystemSave = 7 };

void WritePeople(OutputStream& os, std::span<const std::vector<std::shared_ptr<Human>>> lists) {
  StreamUtil::WriteInt(os, static_cast<int>(lists.size()));
  for (const auto& people : lists) {
    StreamUtil::WriteInt(os, static_cast<int>(people.size()));
    for (const std::shared_ptr<Human>& person : people) person->Save(os);
  }
}

/// Which kinds of monsters have been befriended, for the title screen to show.
void WriteCaptures(OutputStream& os, const Table<Enemy>& monsters) {
  StreamUtil::WriteInt(os, monsters.size());
  for (int i = 0; i < monsters.size(); ++i) {
    const bool captured = monsters.Has(i) && monsters[i].isCapture_;
    StreamUtil::WriteByte(os, captured ? AppData::YES : AppData::NO);
  }
}

}  // namespace

GameSave::GameSave() = default;
GameSave::~GameSave() = default;

void GameSave::SaveGame() {
  const auto saveBoth = [this] {
    try {
      SaveGame(true);
    } catch (const std::exception&) {
      const int failedAt = saveLine_;
      SaveGame(false);
      saveLine_ = failedAt;
      throw;
    }
    SaveGame(false);
  };
  UiThread::Run([&] { host::FlushFoldersOnce(saveBoth); });
}

void GameSave::SaveGame(bool automatic) {
  UiThread::Run([&] {
    if (AppData::GetInstance().AreSavesHeld()) return;
    saveLine_ = kStart;
    OnSaveGameBegin(automatic);
    OnSaveGame(automatic);
  });
  IApplication::StartAsyncConnectThread();
}

void GameSave::OnSaveGameBegin(bool automatic) {
  if (!automatic) return;
  std::vector<Services::MedalChange> changes;
  for (const MedalLog::Entry& entry : AppData::GetPlayer().EnumerateCoinLog()) {
    if (entry.Before != entry.After) changes.push_back({entry.Time, entry.After - entry.Before});
  }
  Services::Get().SendCoinLog(changes);
}

void GameSave::OnSaveGame(bool automatic) {
  Bytes record = WriteGame();
  saveLine_ = kRecord;
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::GameRecord(currentSaveSlot_, automatic),
                           record);
  // The manual record comes last, and is what the title offers first.
  if (!automatic) lastSave_ = {GetSaveTime(), std::move(record)};

  // Only now, or the list would tell of a game that was never stored.
  saveLine_ = kSystemSave;
  AppData& app = AppData::GetInstance();
  app.sysSave_.bins[AppData::SYSSAVEB_CAPTURE] =
      MakeBlock([&app](OutputStream& os) { WriteCaptures(os, app.enemyList_); });
  app.ListSlot(currentSaveSlot_, automatic);
  app.SaveSystem();
}

Bytes GameSave::WriteGame() {
  Player& player = AppData::GetPlayer();
  GameInt(AppData::SAVEI_SAVEDATA_VERSION) = AppData::SAVEDATA_VERSION;
  GameInt(AppData::SAVEI_LOOM_VIERSION) = AppData::SAVEDATA_VERSION;
  Property record = *save_;

  saveLine_ = kPlayer;
  record.bins[AppData::SAVEB_PLAYER] = MakeBlock([&](OutputStream& os) { player.Save(os); });
  saveLine_ = kPeople;
  record.bins[AppData::SAVEB_HUMAN] =
      MakeBlock([&](OutputStream& os) { WritePeople(os, humans_); });
  saveLine_ = kRows;
  WriteRowBlocks(AppData::GetInstance(), record);
  record.bins[AppData::SAVEB_VELMO_SERVICE] = Services::Get().WriteGame();
  record.bins[AppData::SAVEB_RESERVED_COUNT] = Bytes{0, 0};
  return record.ToByteArray();
}

bool GameSave::HasUnsavedChanges() {
  return save_ && (!lastSave_ || WriteGame() != lastSave_->record);
}

void GameSave::AutoSave() {
  try {
    SaveGame();
    toldOfFailureIn_.reset();
  } catch (const IOException& failure) {
    OnAutoSaveFailed(failure);
  } catch (const NotPermitException& failure) {
    OnAutoSaveFailed(failure);
  }
}

void GameSave::OnAutoSaveFailed(const std::exception& failure) {
  host::Failures::Report("saving the game automatically", failure);
  const int month = GetSaveTime() / 10000;
  if (std::exchange(toldOfFailureIn_, month) == month) return;
  AppData::Push(Screens::Get().MakeDialog(VelmoText::LT(AppData::CANNOT_STORE)));
}

int GameSave::GetSaveTime() const {
  const auto& ints = save_.value().ints;
  return GetSaveTime(ints[AppData::SAVEI_YEAR], ints[AppData::SAVEI_MONTH],
                     ints[AppData::SAVEI_SEC]);
}

int GameSave::GetSaveTime(int year, int month, int sec) {
  const int hour = sec / AppData::TIME_HOUR;
  const int minute = sec % AppData::TIME_HOUR / AppData::TIME_MINUTE;
  return year * 1000000 + month * 10000 + hour * 100 + minute / 10 * 10;
}

GameSave::SaveTime GameSave::SplitSaveTime(int code) {
  return {code / 1000000, code % 1000000 / 10000, code % 10000};
}

}  // namespace game
