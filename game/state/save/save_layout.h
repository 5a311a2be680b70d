#pragma once

#include <cstdint>
#include <span>

#include "framework/io/property/property.h"
#include "game/util/framework.h"

namespace game {

/// Where everything stands in the system save and in a game save: `…I_` indexes the integers,
/// `…L_` the longs, `…S_` the texts and `…B_` the blocks of a `Property`. Stored saves depend on
/// every number, also on the gaps; new items go at the end.
class SaveLayout {
 public:
  /// The record store of the saves, and its records.
  static constexpr int RS_SYSTEM = 0;
  enum : int { RSSYS_SYSSAVE, RSSYS_SAVE1, RSSYS_SAVE2, RSSYS_AUTO1, RSSYS_AUTO2, RSSYS_END };
  static constexpr int SAVE_SLOTS = 2;
  /// The date of a slot without a game.
  static constexpr int EMPTY_SLOT = -1;

  static constexpr int SYSSAVE_FLAG_RES_DOWNLOADED = 1;
  enum : int {
    SYSSAVEI_VER = 0,
    SYSSAVEI_FLAG = 1,
    SYSSAVEI_DLCNT = 2,
    SYSSAVEI_BGM_LEVEL = 3,  // 0 to 5
    SYSSAVEI_SE_LEVEL = 4,
    SYSSAVEI_SAVE1_DATE = 6,
    SYSSAVEI_SAVE2_DATE = 7,
    SYSSAVEI_AUTO1_DATE = 8,
    SYSSAVEI_AUTO2_DATE = 9,
    SYSSAVEI_CURRENT_SAVE = 10,
    SYSSAVEI_OPEN_HIGHSPEED = 11,  // the player's event flag 12
    SYSSAVEI_CUR_SELECT_TYPE = 12,
    SYSSAVEI_PLAY_BONUS_GOLD = 13,
    SYSSAVEI_PLAY_BONUS_TIME = 14,
    SYSSAVEI_EVENT_CAPTURE = 15,  // event flag 10
    SYSSAVEI_EVENT_FLAG_15 = 16,
    SYSSAVEI_AUTO_BATTLE_OK = 17,  // event flag 14
    SYSSAVEI_FIRST_BOOT = 19,
    SYSSAVEI_SCREEN_ORIENTATION = 20,
    SYSSAVEI_CURRENCY = 21,
    SYSSAVEI_PADMODE = 22,
    SYSSAVEI_BOOT_COUNT = 23,
    SYSSAVEI_LANTERN_COUNT = 24,
    SYSSAVEI_HARUKAZE_COUNT = 25,
    SYSSAVEI_OLD_SCREEN_ORIENTATION = 26,
    SYSSAVEI_RESERVED_FLAG = 27,
    SYSSAVEI_USER_AGREEMENT = 28,      // 1 until the terms are accepted
    SYSSAVEI_INSTALL_BONUS_TALK = 29,  // 1 until it was shown
    SYSSAVEI_RESTORATION_DATA = 31,
    SYSSAVEI_END = 32,
  };
  enum : int {
    SYSSAVEL_HIGHSCORE,
    SYSSAVEL_NET_HIGHSCORE,
    SYSSAVEL_MONEY_HIGHSCORE,
    SYSSAVEL_MONEY_NET_HIGHSCORE,
    SYSSAVEL_END,
  };
  enum : int {
    SYSSAVES_HIGHSCORE_NAME = 0,
    SYSSAVES_MONEY_HIGHSCORE_NAME = 1,
    SYSSAVES_SAVE1_NAME = 2,
    SYSSAVES_SAVE2_NAME = 3,
    SYSSAVES_SAVE1_MONEY = 4,
    SYSSAVES_SAVE2_MONEY = 5,
    SYSSAVES_AUTO1_NAME = 6,
    SYSSAVES_AUTO2_NAME = 7,
    SYSSAVES_AUTO1_MONEY = 8,
    SYSSAVES_AUTO2_MONEY = 9,
    SYSSAVES_ERROR = 10,
    SYSSAVES_TIME_ZONE = 12,
    SYSSAVES_END = 14,
  };
  enum : int {
    SYSSAVEB_CAPTURE = 0,
    SYSSAVEB_SURVIVAL_LV = 1,
    SYSSAVEB_TROPHY = 2,
    SYSSAVEB_CONS_ITEM = 3,
    SYSSAVEB_EQUIP_ITEM = 4,
    SYSSAVEB_MASTER = 5,
    SYSSAVEB_MAIN_MEMBAR = 6,
    SYSSAVEB_FLAG = 7,
    SYSSAVEB_REBUILD = 8,
    SYSSAVEB_ENEMY_BOOK = 9,
    SYSSAVEB_EQUIP_LVUP = 10,
    SYSSAVEB_RESERVED_COUNT = 11,
    SYSSAVEB_VELMO_SERVICE = 12,
    SYSSAVEB_RESERVED_EMPTY = 13,
    SYSSAVEB_INSTALL = 14,
    SYSSAVEB_VELMO_CLUB = 15,
    SYSSAVEB_IMG_ATLAS = 16,
    SYSSAVEB_END = 17,
  };

  /// Goes up when game saves gain a field: `Fields::Since` tells by it what an older save lacks.
  static const int SAVEDATA_VERSION;
  enum : int { SAVEP_EVENT_NUM, SAVEP_END };
  enum : int {
    SAVEI_INIT = 0,
    SAVEI_YEAR = 1,
    SAVEI_MONTH = 2,
    SAVEI_SEC = 3,  // of the day
    SAVEI_CURSOR_X = 4,
    SAVEI_CURSOR_Y = 5,
    SAVEI_QUALITY = 6,
    SAVEI_GAME_SPEED = 7,
    SAVEI_ENDING = 8,
    SAVEI_HUMAN_COUNT = 9,        // the next person's id
    SAVEI_SAVEDATA_VERSION = 10,  // no load reads it; support does
    SAVEI_TIMEZONE_EFFECT = 11,
    SAVEI_LV_UP_ITEM_COUNT = 12,
    SAVEI_SLOT_UP_ITEM_COUNT = 13,
    SAVEI_LOOM_VIERSION = 14,     // what loads go by; 0 from the old build
    SAVEI_RESTORE_OLD_LOAD = 15,  // 1 while arrays and numbers have their old forms
    SAVEI_RESTORE_OLD_SPARE = 16,
    SAVEI_ADDED_INIT_COIN_LOG = 18,  // 1 while the medal log lacks its first entry
    SAVEI_END = 19,
  };
  enum : int { SAVEL_MONEY, SAVEL_END };
  enum : int { SAVES_NAME, SAVES_END };
  enum : int {
    SAVEB_MAP = 0,
    SAVEB_CHIP_MODEL = 1,
    SAVEB_SURVIVAL = 2,
    SAVEB_PLAYER = 3,
    SAVEB_HUMAN = 4,
    SAVEB_EVENT = 5,
    SAVEB_COURSE = 6,
    SAVEB_SEARCH_EVENT = 7,
    SAVEB_RESEARCH = 8,
    SAVEB_CONSUMABLES = 9,
    SAVEB_AREA = 10,
    SAVEB_EQUIP = 11,
    SAVEB_SKILL = 12,
    SAVEB_ISLAND = 13,
    SAVEB_CHAR = 14,
    SAVEB_GROUP = 15,
    SAVEB_REBUILD = 16,
    SAVEB_ENEMY = 18,
    SAVEB_TROPHY = 19,
    SAVEB_INSTALL = 20,
    SAVEB_RESERVED_COUNT = 21,
    SAVEB_VELMO_SERVICE = 22,
    SAVEB_END = 23,
  };

  /// Raises for a slot that does not exist.
  static void CheckSlot(int slot);
  static int GameRecord(int slot, bool automatic);
  /// What the list of the slots tells of the game in a record: an integer and two texts.
  struct SlotItems {
    int date, name, money;
  };
  static SlotItems ItemsOf(int record);
  /// An absent block counts as an empty one.
  static std::span<const uint8_t> BlockOf(const Property& save, int index);

  // Records with every item at its default; stored bytes are loaded over them.
  static Property DefaultSystemSave();
  static Property DefaultGameSave();
};

}  // namespace game
