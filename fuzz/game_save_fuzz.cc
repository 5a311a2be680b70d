#include <cstdlib>

#include "tests/game/support/screenless_game.h"

using namespace game;

namespace {

/// A new game's save is large, and few changes to it would get past its first counts. So the input
/// is read as changes to one: a block, a place in it and a byte, again and again.
Bytes Changed(Property save, std::span<const uint8_t> changes) {
  for (; changes.size() >= 4; changes = changes.subspan(4)) {
    Bytes& block = *save.bins[changes[0] % save.bins.Size()];
    if (!block.empty()) block[(changes[1] << 8 | changes[2]) % block.size()] = changes[3];
  }
  return save.ToByteArray();
}

/// It is refused with one of our own errors and leaves no game, or it can be saved again.
void Load(AppData& app, std::span<const uint8_t> record) {
  try {
    app.ReadGame(record);
  } catch (const Exception&) {
    if (app.save_ || app.player_) std::abort();
    return;
  }
  app.WriteGame();
}

}  // namespace

/// A game save behind its checksum: from a file that was tampered with, or from the server.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  static ScreenlessGame world;
  static const Property whole = [] {
    world.LoadPackage();
    world.NewGame();
    Property save;
    save.Load(world.app.WriteGame());
    return save;
  }();
  Load(world.app, {data, size});
  Load(world.app, Changed(whole, {data, size}));
  return 0;
}
