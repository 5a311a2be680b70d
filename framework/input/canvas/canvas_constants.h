/*
 * Names the fixed numbers that the canvas code shares: bit numbers and masks of keys, then
 * indexes, limits and modes. Canvas derives from the struct, so its methods use the names bare and
 * other code can reach them through Canvas. Several values index an array or divide a running
 * counter, so a changed value has to agree with the tables and cycles that rest on it.
 */
#pragma once

#include "framework/input/keys.h"

namespace velmo::loom {

/// The numbers that go with the canvas: keys, controller modes, pad buttons.
struct CanvasConstants {
  // Bit numbers of the keys.
  static constexpr int KEYID_0 = 0, KEYID_1 = 1, KEYID_2 = 2, KEYID_3 = 3, KEYID_4 = 4;
  // The bit number of a digit is the digit itself, so KEYID_0 + 7 is KEYID_7.
  static constexpr int KEYID_5 = 5, KEYID_6 = 6, KEYID_7 = 7, KEYID_8 = 8, KEYID_9 = 9;
  static constexpr int KEYID_ASTERISK = 10, KEYID_POUND = 11;
  // Bits 14 and 15 have no name here; the arrows start at 16.
  static constexpr int KEYID_GAMEPAD1 = 12, KEYID_GAMEPAD2 = 13;
  // The arrows run left, up, right, down, the same order as the directions among the pad buttons
  // below.
  static constexpr int KEYID_LEFT = 16, KEYID_UP = 17, KEYID_RIGHT = 18, KEYID_DOWN = 19;
  static constexpr int KEYID_SELECT = 20;
  static constexpr int KEYID_SOFT1 = 21, KEYID_SOFT2 = 22, KEYID_SOFT3 = 23, KEYID_SOFT4 = 24;
  static constexpr int KEYID_USER1 = 25, KEYID_USER2 = 26, KEYID_USER3 = 27;
  static constexpr int KEYID_USER4 = 28, KEYID_USER5 = 29, KEYID_USER6 = 30;
  // Bit 31 is the sign bit of an int, so a mask that holds it is negative: test masks against 0
  // with != and not with >.
  static constexpr int KEYID_B_BACK = 31;

  // Masks of the keys.
  static constexpr int KEY_0 = MaskOf(Keys::Num0), KEY_1 = MaskOf(Keys::Num1);
  static constexpr int KEY_2 = MaskOf(Keys::Num2), KEY_3 = MaskOf(Keys::Num3);
  static constexpr int KEY_4 = MaskOf(Keys::Num4), KEY_5 = MaskOf(Keys::Num5);
  static constexpr int KEY_6 = MaskOf(Keys::Num6), KEY_7 = MaskOf(Keys::Num7);
  static constexpr int KEY_8 = MaskOf(Keys::Num8), KEY_9 = MaskOf(Keys::Num9);
  static constexpr int KEY_ASTERISK = MaskOf(Keys::Asterisk), KEY_POUND = MaskOf(Keys::Pound);
  static constexpr int KEY_LEFT = MaskOf(Keys::Left), KEY_UP = MaskOf(Keys::Up);
  static constexpr int KEY_RIGHT = MaskOf(Keys::Right), KEY_DOWN = MaskOf(Keys::Down);
  static constexpr int KEY_SELECT = MaskOf(Keys::Select);
  static constexpr int KEY_SOFT1 = MaskOf(Keys::Soft1), KEY_SOFT2 = MaskOf(Keys::Soft2);
  static constexpr int KEY_SOFT3 = MaskOf(Keys::Soft3), KEY_SOFT4 = MaskOf(Keys::Soft4);
  static constexpr int KEY_USER1 = MaskOf(Keys::User1), KEY_USER2 = MaskOf(Keys::User2);
  static constexpr int KEY_USER3 = MaskOf(Keys::User3), KEY_USER4 = MaskOf(Keys::User4);
  static constexpr int KEY_USER5 = MaskOf(Keys::User5), KEY_USER6 = MaskOf(Keys::User6);
  static constexpr int KEY_B_BACK = MaskOf(Keys::BBack), KEY_BACK = MaskOf(Keys::Back);
  // These are written out as numbers: 0x1000 is bit 12 and 0x2000 is bit 13, matching
  // KEYID_GAMEPAD1 and KEYID_GAMEPAD2, and 0x3000 is both together.
  static constexpr int KEY_GAMEPAD1 = 0x1000, KEY_GAMEPAD2 = 0x2000, KEY_GAMEPAD = 0x3000;
  // From here on the masks have no KEYID counterpart in this struct; their bits are set by MaskOf
  // alone.
  static constexpr int KEY_A = MaskOf(Keys::A), KEY_B = MaskOf(Keys::B);
  static constexpr int KEY_X = MaskOf(Keys::X), KEY_Y = MaskOf(Keys::Y);
  static constexpr int KEY_L = MaskOf(Keys::L), KEY_R = MaskOf(Keys::R);
  static constexpr int KEY_ZL = MaskOf(Keys::ZL), KEY_ZR = MaskOf(Keys::ZR);
  static constexpr int KEY_PLUS = MaskOf(Keys::Plus), KEY_MINUS = MaskOf(Keys::Minus);
  static constexpr int KEY_LSTICK_LEFT = MaskOf(Keys::LStickLeft);
  static constexpr int KEY_LSTICK_RIGHT = MaskOf(Keys::LStickRight);
  static constexpr int KEY_LSTICK_UP = MaskOf(Keys::LStickUp);
  static constexpr int KEY_LSTICK_DOWN = MaskOf(Keys::LStickDown);
  static constexpr int KEY_RSTICK_LEFT = MaskOf(Keys::RStickLeft);
  static constexpr int KEY_RSTICK_RIGHT = MaskOf(Keys::RStickRight);
  static constexpr int KEY_RSTICK_UP = MaskOf(Keys::RStickUp);
  static constexpr int KEY_RSTICK_DOWN = MaskOf(Keys::RStickDown);

  // Indexes of the soft-key labels.
  static constexpr int SOFT_KEY_1 = 0, SOFT_KEY_2 = 1, SOFT_KEY_3 = 2, SOFT_KEY_4 = 3;

  // A type is also the index of its name in the debug display, so the order matters there. It is
  // not the position in CONTROLLER_TABLE: position 1 holds type 2, because the remote controller
  // is left out and cannot be reached by switching.
  static constexpr int CONTROLLER_TYPE_JOYSTICK = 0, CONTROLLER_TYPE_REMOTECONTROLLER = 1;
  static constexpr int CONTROLLER_TYPE_SCREENCURSOR = 2, CONTROLLER_TYPE_MAX = 3;
  /// Those that the player can choose.
  static constexpr int CONTROLLER_TABLE[] = {CONTROLLER_TYPE_JOYSTICK,
                                             CONTROLLER_TYPE_SCREENCURSOR};

  // The frame counter runs from 0 to 191 and starts over. The pictures of the pad buttons grow
  // from frame 168 on, so a length of 168 or less would end that pulse.
  static constexpr int SCREENCURSOR_FRAMES = 192;  // of the cursor's animation
  // On a screen 1280 wide the cursor's x stays between 8 and 1272.
  static constexpr int SIDE_LIMIT = 8;             // pixels that the cursor keeps to the edges

  // What the mouse wheel does.
  static constexpr int WHEEL_SCROLLS = 1, WHEEL_ZOOMS = 2;

  // Buttons of a pad; their pictures have the same numbers, and those after `MAX` are pictures
  // only.
  static constexpr int JOYSTICK_INDEX_A = 0, JOYSTICK_INDEX_B = 1;
  static constexpr int JOYSTICK_INDEX_X = 2, JOYSTICK_INDEX_Y = 3;
  static constexpr int JOYSTICK_INDEX_StickL = 4, JOYSTICK_INDEX_StickR = 5;
  static constexpr int JOYSTICK_INDEX_L = 6, JOYSTICK_INDEX_R = 7;
  static constexpr int JOYSTICK_INDEX_ZL = 8, JOYSTICK_INDEX_ZR = 9;
  static constexpr int JOYSTICK_INDEX_Plus = 10, JOYSTICK_INDEX_Minus = 11;
  // Directions come in blocks of four in one order: add 4 to a direction of the pad for the left
  // stick, or 8 for the right one. Up is 13, so the sticks have 17 and 21.
  static constexpr int JOYSTICK_INDEX_Left = 12, JOYSTICK_INDEX_Up = 13;
  static constexpr int JOYSTICK_INDEX_Right = 14, JOYSTICK_INDEX_Down = 15;
  static constexpr int JOYSTICK_INDEX_StickLLeft = 16, JOYSTICK_INDEX_StickLUp = 17;
  static constexpr int JOYSTICK_INDEX_StickLRight = 18, JOYSTICK_INDEX_StickLDown = 19;
  static constexpr int JOYSTICK_INDEX_StickRLeft = 20, JOYSTICK_INDEX_StickRUp = 21;
  static constexpr int JOYSTICK_INDEX_StickRRight = 22, JOYSTICK_INDEX_StickRDown = 23;
  // The number of real buttons, 0 to 23. The first value that is only a picture is therefore 24 as
  // well.
  static constexpr int JOYSTICK_INDEX_MAX = 24;
  static constexpr int JOYSTICK_INDEX_LeftSL = 24, JOYSTICK_INDEX_LeftSR = 25;
  static constexpr int JOYSTICK_INDEX_RightSL = 26, JOYSTICK_INDEX_RightSR = 27;
  static constexpr int JOYSTICK_INDEX_Dpad = 28, JOYSTICK_INDEX_Lanalog = 29;
  static constexpr int JOYSTICK_INDEX_Ranalog = 30, JOYSTICK_INDEX_Home = 31;
  // Each control has four variants in the same order, so its block starts 4 after the one before:
  // 32, 36 and 40.
  static constexpr int JOYSTICK_INDEX_DpadN = 32, JOYSTICK_INDEX_DpadALL = 33;
  static constexpr int JOYSTICK_INDEX_DpadUD = 34, JOYSTICK_INDEX_DpadLR = 35;
  static constexpr int JOYSTICK_INDEX_LanalogN = 36, JOYSTICK_INDEX_LanalogALL = 37;
  static constexpr int JOYSTICK_INDEX_LanalogUD = 38, JOYSTICK_INDEX_LanalogLR = 39;
  static constexpr int JOYSTICK_INDEX_RanalogN = 40, JOYSTICK_INDEX_RanalogALL = 41;
  static constexpr int JOYSTICK_INDEX_RanalogUD = 42, JOYSTICK_INDEX_RanalogLR = 43;

  // Styles of the pictures.
  static constexpr int JOYSTICK_BUTTON_OFF = 0, JOYSTICK_BUTTON_SWITCH = 1;
  static constexpr int JOYSTICK_BUTTON_PS4 = 2, JOYSTICK_BUTTON_XBOX = 3;
  static constexpr int JOYSTICK_BUTTON_MAX = 4;
  // The life that a new picture starts with and that raising the pictures restores; at 0 or below
  // a picture is not drawn.
  static constexpr int JOYSTICK_BUTTON_DRAWLIFE_MAX = 4;
};

}  // namespace velmo::loom
