/*
 * Packs the two save records into one block and stores such a block on the other device. Both
 * directions keep the system save first and the game second.
 */
#include "game/online/migration/moving_saves.h"

#include <array>

#include "framework/platform/records/record_store.h"
#include "game/online/support/travelling_records.h"
#include "game/state/app_data.h"
#include "game/state/save/blocks.h"
#include "javalib/byte_array_input_stream.h"

namespace game {

Bytes PackMovingSaves() {
  const std::array records{RecordStore::ReadRecord(AppData::RS_SYSTEM, AppData::RSSYS_SYSSAVE),
                           RecordStore::ReadRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE1)};
  return MakeBlock([&records](OutputStream& os) { WriteBlocks(os, records); });
}

void StoreMovedSaves(std::span<const uint8_t> data) {
  ByteArrayInputStream stream(data);
  const std::vector<Bytes> records = ReadBlocks(stream, 2);
  const Bytes &system = records[0], &game = records[1];
  // Both checks come before the first write, so a bad second record can't leave the first one
  // replaced.
  CheckSystemSave(system);
  CheckGameSave(game);

  // The game first: the system save tells of it.
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE1, game);
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SYSSAVE, system);
  // Otherwise the running game could store its own state over the records just written.
  AppData::GetInstance().HoldSaves();
}

}  // namespace game
