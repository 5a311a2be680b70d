#include <cstdlib>

#include "framework/platform/records/record_store.h"
#include "game/online/support/support_data.h"
#include "tests/game/support/screenless_game.h"

using namespace game;

namespace {

std::vector<Bytes> ReadRecords() {
  std::vector<Bytes> records;
  for (int i = 0; i < AppData::RSSYS_END; ++i) {
    records.push_back(RecordStore::ReadRecord(AppData::RS_SYSTEM, i));
  }
  return records;
}

/// It is refused with one of our own errors and changes no record, or the game can start with it.
void Apply(AppData& app, std::span<const uint8_t> received) {
  const std::vector<Bytes> before = ReadRecords();
  try {
    SupportData::Check(received).Store();
  } catch (const Exception&) {
    if (ReadRecords() != before) std::abort();
  }
  if (!app.LoadSystem()) std::abort();
}

/// Few inputs would get as far as a game, so they are also read as changes to a whole upload: a
/// place in three bytes and a byte, again and again.
Bytes Changed(Bytes upload, std::span<const uint8_t> changes) {
  for (; changes.size() >= 4; changes = changes.subspan(4)) {
    upload[(changes[0] << 16 | changes[1] << 8 | changes[2]) % upload.size()] = changes[3];
  }
  return upload;
}

}  // namespace

/// What the server for support sends back.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  static ScreenlessGame world;
  static const Bytes whole = [] {
    world.LoadPackage();
    world.NewGame();
    world.app.SaveGame(false);
    world.forms.ChangeCurrentForm(std::make_shared<FormBase>(AppData::FORMID_TITLE), false);
    world.forms.MoveToDown(*world.forms.GetTopForm());
    return SupportData::Collect(SupportData::kAllRecords).data;
  }();
  Apply(world.app, {data, size});
  Apply(world.app, Changed(whole, {data, size}));
  return 0;
}
