#include <cstdlib>

#include "framework/platform/records/record_store.h"
#include "game/ui/loading/atlas_hints.h"
#include "tests/game/support/screenless_game.h"

using namespace game;

/// The system save behind its checksum. Whatever it holds, the game starts and no game is touched.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  static ScreenlessGame world;
  const Bytes savedGame{1, 2, 3};
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SYSSAVE, {data, size});
  RecordStore::WriteRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE1, savedGame);

  world.app.OpenSystemSave();
  ImageAtlasUtil().Load(world.app.SystemBlock(AppData::SYSSAVEB_IMG_ATLAS), {});
  AppData::GetRealDate();
  world.app.SaveSystem();
  if (!world.app.LoadSystem()) std::abort();
  if (RecordStore::ReadRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE1) != savedGame) std::abort();
  return 0;
}
