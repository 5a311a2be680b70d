/*
 * Turns lists of blocks into a stream and back, and tests received saves by loading them.
 * `DescribeGameSave` reads a game's own fields over a copy of the defaults; `CheckGameSave` builds
 * on it and, when the state of the program allows, also loads the game in full and drops it again.
 * `SlotEntry` carries the result to the list in `sysSave_`.
 */
#include "game/online/support/travelling_records.h"

#include "framework/forms/manager/form_manager_base.h"
#include "framework/io/streams/stream_util.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "javalib/numbers.h"

namespace game {
namespace {

/// Loading takes the tables, which a failed boot lacks, and the place of the game that is played.
bool CanLoadGames(const AppData& app) {
  const FormBase* bottom = FormManagerBase::GetInstance()->GetDownForm();
  return app.enemyList_.size() > 0 && !(bottom && bottom->GetId() == AppData::FORMID_GAME);
}

}  // namespace

void WriteBlocks(OutputStream& os, std::span<const Bytes> blocks) {
  for (const Bytes& block : blocks) StreamUtil::Write(os, block, true);
}

std::vector<Bytes> ReadBlocks(InputStream& stream, int count) {
  std::vector<Bytes> blocks;
  while (std::ssize(blocks) < count) {
    // A block that reads as absent becomes an empty one, so later blocks keep their positions.
    blocks.push_back(StreamUtil::Read(stream, true).value_or(Bytes()));
  }
  return blocks;
}

SlotEntry SlotEntry::Read(int record) {
  const Property& list = AppData::GetInstance().sysSave_;
  const auto items = AppData::ItemsOf(record);
  return {list.ints[items.date], list.strs[items.name], list.strs[items.money]};
}

void SlotEntry::Write(int record) const {
  Property& list = AppData::GetInstance().sysSave_;
  const auto items = AppData::ItemsOf(record);
  list.ints[items.date] = date;
  list.strs[items.name] = name;
  list.strs[items.money] = money;
}

void CheckSystemSave(std::span<const uint8_t> record) {
  // What was loaded is let go of; what counts is whether `Load` raises.
  AppData::DefaultSystemSave().Load(record);
}

SlotEntry DescribeGameSave(std::span<const uint8_t> record) {
  Property save = AppData::DefaultGameSave();
  save.Load(record);
  GameSave::CheckClock(save);
  // Loading starts from the defaults, so a record may load and still bring no player.
  if (AppData::BlockOf(save, AppData::SAVEB_PLAYER).empty()) {
    throw InvalidDataException(u"The received data holds no saved game.");
  }
  const int date =
      AppData::GetSaveTime(save.ints[AppData::SAVEI_YEAR], save.ints[AppData::SAVEI_MONTH],
                           save.ints[AppData::SAVEI_SEC]);
  return {date, save.strs[AppData::SAVES_NAME], JLong::ToString(save.lngs[AppData::SAVEL_MONEY])};
}

SlotEntry CheckGameSave(std::span<const uint8_t> record) {
  if (record.empty()) return {};
  SlotEntry entry = DescribeGameSave(record);
  AppData& app = AppData::GetInstance();
  // The entry then rests on the save's fields alone.
  if (!CanLoadGames(app)) return entry;
  app.ReadGame(record);
  // The loaded game's name and money replace those of the fields; the date stays.
  entry.name = app.player_->GetHomeIsland().GetName();
  entry.money = JLong::ToString(app.player_->GetMoney());
  app.DropGame();
  return entry;
}

}  // namespace game
