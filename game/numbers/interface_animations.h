#pragma once

// The animations of windows, bars and screens, a namespace an archive. The packer reads this file:
// `com::HAND_LEFT = 5` makes hand_left.anim animation 5 of com.dat.

namespace game::anim {

/// What all screens share: `AppData::resCom_`.
namespace com {
enum : int {
  TAB = 2,
  MAP_POINTER = 3,
  HAND_DOWN = 4,
  HAND_LEFT = 5,
  HAND_RIGHT = 6,
  STATUS_WORD = 9,
  TALK_TAIL = 10,
  GET_LABEL = 12,
  LEVEL_LABEL = 15,
  LEVEL_UP_LABEL = 16,
  MAX_LABEL = 17,
  MENU_ROW = 18,
  SMALL_ARROW = 19,
  NEW_MARK = 20,
  NEWSPAPER_HEAD = 21,
  NOTICE = 22,
  DIGITS_DEBUG = 23,
  DIGITS_POINTS = 24,
  ARROW = 27,
  SCROLL_BAR = 28,
  PRESS_MARK = 29,
  STAR = 30,
  WARNING = 31,
  TITLE_BAR = 32,
  UP_DOWN = 33,
  BOX_CORNER = 34,
  WINDOW_BODY = 35,
  DIGITS_CLOCK = 41,
  DIGITS_LARGE = 42,
  POINT_ICON = 44,
  DIGITS_RED = 45,
  WORK_GAUGE = 47,
  DIGITS_YELLOW = 48,
  DIGITS_BLUE = 49,
  DIGITS_PROGRESS = 52,
  FEELING = 53,
  DIGITS_ORANGE = 54,
  DIGITS_CRITICAL = 55,
  GO_ON_ARROW = 56,
  DIGITS_TINY = 57,
  WIDE_GAUGE = 58,
  FIRST_TIME = 59,
  DIGITS_TINY_WHITE = 60,
  ITEM_ICONS = 61,
  EQUIPMENT_ICONS = 62,
  SURVIVAL_ICONS = 63,
  BOND_ARROW = 64,
  TROPHY = 65,
  BUILDING_KIND = 66,
  RESEARCH_ICONS = 67,
  MENU_SIDE_PANEL = 68,
  COIN = 69,
  SHOP_BALLOON = 70,
  VALUE_LABEL = 71,
  RANK_LETTER = 72,
  ENERGY_MARK = 73,
  GRADE_LABEL = 74,
  SWAP_PICTURE = 75,
  SWAP_MARK = 76,
  HEAL_GAUGE = 77,
  ATTRIBUTE = 78,
  NEW_RECORD = 79,
  PERSON_LABEL = 81,
  GROWTH_TAG = 83,
  LOCK = 84,
  SAVE_KIND = 85,
  SIDE_PANEL = 86,
  SIDE_KEYS = 87,
  SIDE_SWITCH = 88,
  AWARD_NEXT = 90,
  PANEL_CORNER = 92,
  BUTTON = 93,
};
}  // namespace com

/// The main screen and explorations: `AppData::resGame_`.
namespace game {
enum : int {
  TOP_BAR = 0,
  POINT_BAR = 1,
  DATE_UNIT = 2,
  CELL_CURSOR = 3,
  BOTTOM_BAR = 4,
  DEMOLISH_CURSOR = 5,
  BUILDING_SITE = 6,
  SKY_VEIL = 10,
  MAP_EDGE = 11,
  TIME_OF_DAY = 12,
  PLANTING_SITE = 13,
  UNEXPLORED = 14,
  UNEXPLORED_SIDE = 15,
  AREA_GLOW = 16,
  NAME_PLATE = 17,
  AREA_GATE = 18,
  ISLAND_GLOW = 19,
  ISLAND_GATE = 20,
  VIEW_ICON = 21,
  JOURNEY_GAUGE = 22,
  ISLET = 24,
  RED_CHEST = 26,
  OPERATOR = 27,
  COURSE_OBJECT = 28,
  HARVEST_ICONS = 29,
  MYSTERY = 30,
  GOAL_FLAG = 31,
  CLIENTS = 32,
  CART = 33,
  CHEST_PLATE = 34,
  WOODEN_CHEST = 35,
  CART_BACK = 36,
  HELICOPTER_RIGHT = 37,
  HELICOPTER_LEFT = 38,
  CASH_SIGN = 39,
  OPERATOR_LEFT = 40,
  OPERATOR_RIGHT = 41,
  HUNGER_GAUGE = 42,
  ITEM_SHOPKEEPER = 43,
  MEDAL_SHOPKEEPER = 44,
  VALUE_BADGE = 45,
  REBUILD_MARK = 46,
  SMALL_SHIP = 47,
  SMALL_BALLOON = 48,
  CAPTION_PLATE = 49,
  HELP_CALL = 50,
  BOSS_LABEL = 51,
  ISLET_ARENA = 52,
  PIRATE_SHIP = 53,
  LOOT_BAG = 54,
  HOMELESS_PLATE = 55,
  TROPHY_STAGE = 56,
  NO_MASTER = 57,
  SMALL_FLYER = 59,
  ISLAND_LABEL = 60,
  DRAG_ARROW = 62,
  EDGE_ARROW = 63,
  EDGE_BAND = 64,
};
}  // namespace game

/// Pieces of single windows: `AppData::resWindowItem_`.
namespace windowitem {
enum : int {
  SPOTLIGHT = 0,
  SLOT = 1,
  RESEARCHING = 2,
  PARTY_MARK = 3,
  LIMIT_BAR = 4,
  PANEL_TAIL = 5,
  EXPERIENCE_GAUGE = 6,
  SINGLE_TAB = 7,
  LABORATORY_DESK = 8,
  HEART_ROW = 9,
  RESULT_BAR = 10,
  END_BANNER = 11,
  BUILDING_TAG = 12,
  MENU_ICON = 13,
  OFFICE_SIGN = 14,
  PRIZE_CURTAIN = 15,
  OFFICE_STAGE = 16,
  PIP = 17,
  STAGE_CURTAIN = 18,
  TOWN_ISLAND = 19,
  EXPLORING = 20,
  PARTY_HINT = 23,
};
}  // namespace windowitem

namespace tobiran {
enum : int {
  BOY = 0,
  BOY_PLEASED = 1,
  BOY_TIED = 2,
};
}  // namespace tobiran

namespace title {
enum : int {
  CURSOR = 0,
  SCENE = 1,
  LOGO = 2,
  PLATE = 3,
  SKY = 4,
};
}  // namespace title

namespace load {
enum : int {
  SEA = 0,
  SCENERY = 1,
  GREETER = 2,
  BYSTANDER = 3,
};
}  // namespace load

/// event.dat has three sets, each with numbers of its own.
namespace event_set0 {
enum : int {
  FESTIVE_SCENE = 0,
  CHEERING = 1,
};
}  // namespace event_set0

namespace event_set1 {
enum : int {
  PLAIN_SCENE = 0,
};
}  // namespace event_set1

namespace event_set2 {
enum : int {
  MEADOW = 0,
};
}  // namespace event_set2

namespace battle {
enum : int {
  ENEMY_RING = 0,
  PARTY_POINTER = 1,
  DAMAGE_BURST = 2,
  AURA = 3,
  COMMAND_ICON = 4,
};
}  // namespace battle

namespace install_bonus {
enum : int {
  BONUS_BANNER = 0,
  DOUBLE_BADGE = 1,
  HOST_LEFT = 2,
  HOST_RIGHT = 3,
};
}  // namespace install_bonus

/// friend.dat
namespace friend_ {
enum : int {
  SUGGESTION_TAB = 0,
  ONLOOKERS = 1,
  ORNAMENT = 2,
  EXCLAMATION = 3,
  BURST = 4,
  AWARD_SCENE = 5,
  JUMPING = 7,
  TALK_RIGHT = 8,
  TALK_LENGTH = 9,
  TALK_LEFT = 11,
  CLAP_RIGHT = 12,
  CLAP_LENGTH = 13,
  CLAP_LEFT = 15,
  MEDAL = 16,
  DIGITS = 17,
  GET_LABEL = 18,
};
}  // namespace friend_

namespace billing {
enum : int {
  MEDAL = 2,
  AWARD_SCENE = 5,
  JUMPING = 7,
  GET_LABEL = 8,
  BURST = 9,
};
}  // namespace billing

namespace lineup_layout {
enum : int {
  PANEL = 0,
  DOWNLOAD_BADGE = 1,
};
}  // namespace lineup_layout

}  // namespace game::anim
