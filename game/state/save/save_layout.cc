#include "game/state/save/save_layout.h"

#include "game/state/app_data.h"
#include "javalib/numbers.h"

namespace game {
namespace {

Property Blank(size_t records, size_t ints, size_t longs, size_t texts, size_t blocks) {
  return {std::vector<Property>(records), std::vector<int32_t>(ints), std::vector<int64_t>(longs),
          std::vector<std::u16string>(texts), std::vector<std::optional<Bytes>>(blocks, Bytes())};
}

}  // namespace

// It stands here because a change to the header compiles the whole game.
const int SaveLayout::SAVEDATA_VERSION = 1;

void SaveLayout::CheckSlot(int slot) {
  if (slot < 0 || slot >= SAVE_SLOTS) {
    throw OutOfRangeException(u"There is no slot " + JInteger::ToString(slot) + u".");
  }
}

int SaveLayout::GameRecord(int slot, bool automatic) {
  CheckSlot(slot);
  return (automatic ? RSSYS_AUTO1 : RSSYS_SAVE1) + slot;
}

SaveLayout::SlotItems SaveLayout::ItemsOf(int record) {
  const int slot = (record - RSSYS_SAVE1) % SAVE_SLOTS;
  if (record < RSSYS_AUTO1) {
    return {SYSSAVEI_SAVE1_DATE + slot, SYSSAVES_SAVE1_NAME + slot, SYSSAVES_SAVE1_MONEY + slot};
  }
  return {SYSSAVEI_AUTO1_DATE + slot, SYSSAVES_AUTO1_NAME + slot, SYSSAVES_AUTO1_MONEY + slot};
}

std::span<const uint8_t> SaveLayout::BlockOf(const Property& save, int index) {
  const std::optional<Bytes>& block = save.bins[index];
  return block ? std::span(*block) : std::span<const uint8_t>();
}

Property SaveLayout::DefaultSystemSave() {
  Property save = Blank(0, SYSSAVEI_END, SYSSAVEL_END, SYSSAVES_END, SYSSAVEB_END);
  save.ints[SYSSAVEI_VER] = AppData::APPLI_VERSION;
  save.ints[SYSSAVEI_BGM_LEVEL] = save.ints[SYSSAVEI_SE_LEVEL] = 3;
  save.ints[SYSSAVEI_SCREEN_ORIENTATION] = -1;
  for (const int on : {SYSSAVEI_CUR_SELECT_TYPE, SYSSAVEI_PADMODE, SYSSAVEI_RESERVED_FLAG,
                       SYSSAVEI_USER_AGREEMENT, SYSSAVEI_INSTALL_BONUS_TALK}) {
    save.ints[on] = 1;
  }
  save.strs[SYSSAVES_HIGHSCORE_NAME] = u"記録がありません";
  save.strs[SYSSAVES_MONEY_HIGHSCORE_NAME] = u"記録がありません";
  for (int slot = 0; slot < SAVE_SLOTS; ++slot) {
    save.ints[SYSSAVEI_SAVE1_DATE + slot] = save.ints[SYSSAVEI_AUTO1_DATE + slot] = EMPTY_SLOT;
    save.strs[SYSSAVES_SAVE1_MONEY + slot] = save.strs[SYSSAVES_AUTO1_MONEY + slot] = u"50";
  }
  return save;
}

Property SaveLayout::DefaultGameSave() {
  Property save = Blank(SAVEP_END, SAVEI_END, SAVEL_END, SAVES_END, SAVEB_END);
  save.ints[SAVEI_YEAR] = 1;
  save.ints[SAVEI_MONTH] = 4;
  save.ints[SAVEI_SEC] = 7 * AppData::TIME_HOUR;
  save.ints[SAVEI_CURSOR_X] = 30;
  save.ints[SAVEI_CURSOR_Y] = 150;
  save.ints[SAVEI_SAVEDATA_VERSION] = SAVEDATA_VERSION;
  for (const int on :
       {SAVEI_INIT, SAVEI_QUALITY, SAVEI_TIMEZONE_EFFECT, SAVEI_ADDED_INIT_COIN_LOG}) {
    save.ints[on] = 1;
  }
  return save;
}

}  // namespace game
