#include "tests/game/support/screenless_game.h"

using namespace game;

/// One block of the carry-over, chosen by the first byte. A game that begins with it can be saved
/// and loaded.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  static ScreenlessGame world;
  static const Property whole = [] {
    world.LoadPackage();
    world.NewGame();
    AppData::SaveNextGame();
    return world.app.sysSave_;
  }();
  if (size == 0) return 0;
  AppData& app = world.app;
  app.sysSave_ = whole;
  app.sysSave_.bins[data[0] % AppData::SYSSAVEB_END] = Bytes(data + 1, data + size);
  try {
    AppData::GetNextGameMembers();
    world.NewGame(true);
  } catch (const Exception&) {
    return 0;
  }
  app.ReadGame(app.WriteGame());
  return 0;
}
