#pragma once

#include <cstdint>

namespace game {

/// What screens say about their touch areas; `GameView` offers it under its own name. An area has
/// an id, which tells what kind of control it is, and a value. The value is either a key id, or a
/// touch value: a type in the high half and a signed number in the low half, which a touch writes
/// into the top screen.
struct TouchVocabulary {
  enum : int {
    ID_TITLEMENU,
    ID_DLGPAGE,
    ID_DLGCMD,
    ID_DLGSEL,
    ID_KEYCLICK,
    ID_KEYPRESS,
    ID_KEYDOWN,
    ID_KEYUP,
    ID_MAINMENU,
    ID_SUBMENU,
    ID_LIST,
    ID_SLIST,
    ID_VSCROLLBAR,
    ID_VSCROLLBTN,
    ID_VSCROLLBAR2,
    ID_VSCROLLBAR3,
    ID_UNMARKER,
    ID_CAMERA,
    ID_ARROW,
    ID_TRACKBAR,
    ID_PLUS,
    ID_MINUS,
    ID_OVER,
    ID_ARROW_UD,
    ID_ENTER,
    ID_SEL,
    ID_SIDE_KEY,
    ID_SIDE_PAD_OPEN,
    ID_NONE,
    ID_ARROW_PRESS,
    ID_ARROW_UD_PRESS,
    ID_PLUS_PRESS,
    ID_MINUS_PRESS,
    ID_DRUG_SEL,
    ID_HIGH_SCORE,
    ID_END,
  };

  /// Each screen decides what a type means to it.
  enum : int {
    VALUE_KEY = 1 << 16,
    VALUE_SELECT = 2 << 16,
    VALUE_SELMENU = 3 << 16,
    VALUE_SCROLL = 4 << 16,
    VALUE_BUILDCATEGORY = 5 << 16,
    VALUE_QUALITY = 6 << 16,
    VALUE_GAMESPEED = 7 << 16,
    VALUE_BGM_VOLUME = 8 << 16,
    VALUE_SE_VOLUME = 9 << 16,
    VALUE_CURRENCY = 10 << 16,
    VALUE_ORIENTATION = 11 << 16,
    VALUE_1 = 12 << 16,
    VALUE_2 = 13 << 16,
    VALUE_3 = 14 << 16,
    VALUE_4 = 15 << 16,
    VALUE_RESLUT = 16 << 16,
    VALUE_SELECT_X = 17 << 16,
    VALUE_SELECT_Y = 18 << 16,
    VALUE_BATTLE_EDIT_MAP = 19 << 16,
    VALUE_FOCUS = 20 << 16,
    VALUE_MODE = 21 << 16,
    VALUE_SHOP_TAB = 22 << 16,
    VALUE_ITEM_TAB = 23 << 16,
    VALUE_PICTURE_BOOK = 24 << 16,
    VALUE_BATTLE_FOCUS = 25 << 16,
    VALUE_BATTLE_INPUT_SELECT = 26 << 16,
    VALUE_BATTLE_SUB_INPUT = 27 << 16,
    VALUE_BATTLE_FOCUS_X = 28 << 16,
    VALUE_BATTLE_FOCUS_Y = 29 << 16,
    VALUE_BATTLE_FOCUS_XY = 30 << 16,
    VALUE_BATTLE_TARGET = 31 << 16,
    VALUE_GAME_MAP_CHANGE_SELECT = 32 << 16,
    VALUE_MASTER_EDIT_MAP = 33 << 16,
    VALUE_HARD_SELECT = 34 << 16,
    VALUE_RESEARCH_NUM_INPUT = 35 << 16,
    VALUE_MAIN_MENU_FOCUS = 36 << 16,
    VALUE_ENEMY_LIST_FOCUS = 37 << 16,
    VALUE_TITLE_AD_OFF = 38 << 16,
    VALUE_PRESS_FAQ = 39 << 16,
    VALUE_PRESS_INSTALL_BONUS = 40 << 16,
    VALUE_PAGE_RIGHT = 41 << 16,
    VALUE_PAGE_LEFT = 42 << 16,
    VALUE_BUILDCATEGORY_RIGHT = 43 << 16,
    VALUE_BUILDCATEGORY_LEFT = 44 << 16,
  };

  /// The key of id k is bit k of the key mask.
  static constexpr int KEYID_0 = 0, KEYID_1 = 1, KEYID_2 = 2, KEYID_3 = 3, KEYID_4 = 4, KEYID_5 = 5,
                       KEYID_6 = 6, KEYID_7 = 7, KEYID_8 = 8, KEYID_9 = 9, KEYID_ASTERISK = 10,
                       KEYID_POUND = 11;
  static constexpr int KEYID_LEFT = 16, KEYID_UP = 17, KEYID_RIGHT = 18, KEYID_DOWN = 19,
                       KEYID_SELECT = 20;
  static constexpr int KEYID_SOFT1 = 21, KEYID_SOFT2 = 22, KEYID_SOFT3 = 23, KEYID_SOFT4 = 24;
  static constexpr int KEYID_USER1 = 25, KEYID_USER2 = 26, KEYID_USER3 = 27, KEYID_USER4 = 28,
                       KEYID_USER5 = 29, KEYID_USER6 = 30;

  static constexpr int TypeOf(int value) { return value & ~0xFFFF; }
  static constexpr int NumberOf(int value) { return static_cast<int16_t>(value); }
  static constexpr int KeyOf(int keyId) { return 1 << (keyId & 31); }
  /// `type` is a `VALUE_`, or only its high half.
  static constexpr int Join(int type, int number) {
    return (type == NumberOf(type) ? type << 16 : TypeOf(type)) | (number & 0xFFFF);
  }
  static constexpr bool IsScrollBar(int id) {
    return id == ID_VSCROLLBAR || id == ID_VSCROLLBAR2 || id == ID_VSCROLLBAR3;
  }
};

}  // namespace game
