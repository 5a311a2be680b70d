/*
 * Fixes the shared colours at compile time, in two forms: single ones packed by `Opaque`, and the
 * ends of gradations as separate `Rgb` parts. A look of an information bar is one index into three
 * parallel tables.
 */
#pragma once

#include <array>

#include "game/util/rgb.h"

namespace game {

/// The part of `AppData` that names the colours which the screens share.
class Colors {
 public:
  static constexpr int COLOR_COMMAND_BG = Opaque(245, 181, 105);
  static constexpr int COLOR_COMMAND_TEXT = Opaque(0, 0, 0);
  // Equal to the command background but a constant of its own, so a change to one leaves the other
  // as it is.
  static constexpr int COLOR_SELECT_BG = Opaque(245, 181, 105);
  static constexpr int COLOR_SELECT_TEXT = Opaque(0, 0, 0);
  static constexpr int COLOR_OLD_SELECT_BG = Opaque(168, 168, 255);
  static constexpr int COLOR_FONT_BLACK = Opaque(30, 30, 30);
  static constexpr int COLOR_FONT_LIGHTBLUE = Opaque(60, 100, 200);
  static constexpr int COLOR_FONT_BLUE = Opaque(0, 132, 255);
  /// A command in this colour can't be chosen.
  static constexpr int COLOR_FONT_GRAY = Opaque(128, 128, 128);
  static constexpr int COLOR_RULED_LINE = Opaque(201, 195, 9);
  static constexpr int DEF_COLOR_BLACK = Opaque(30, 30, 30);
  static constexpr int DEF_COLOR_RED = Opaque(255, 30, 30);
  static constexpr int DEF_COLOR_WHITE = Opaque(255, 255, 255);

  /// The looks of information bars: indexes of the three tables below.
  enum : int {
    // The order is that of the rows below. A new look goes just before `INFO_BAR_COLOR_END`, with
    // a row at the end of all three tables; put in between, it would shift the colours of those
    // after it.
    INFO_BAR_COLOR_BLUE,
    INFO_BAR_COLOR_YELLOW,
    INFO_BAR_COLOR_ORANGE,
    INFO_BAR_COLOR_GREEN,
    INFO_BAR_COLOR_BLUE2,
    INFO_BAR_COLOR_ORANGE2,
    INFO_BAR_COLOR_ORANGE3,
    INFO_BAR_COLOR_GREEN2,
    INFO_BAR_COLOR_BLUE3,
    INFO_BAR_COLOR_YELLOW2,
    INFO_BAR_COLOR_ORANGE4,
    INFO_BAR_COLOR_BLUE4,
    INFO_BAR_COLOR_ORANGE5,
    INFO_BAR_COLOR_PURPLE,
    INFO_BAR_COLOR_END,
  };
  // clang-format off
  static constexpr std::array<Rgb, INFO_BAR_COLOR_END> DEF_GRADATION_START_COLORS{{
      {87, 176, 248}, {253, 254, 86},  {255, 180, 84}, {177, 249, 99}, {65, 178, 255},
      {255, 182, 36}, {255, 199, 121}, {177, 249, 99}, {84, 155, 255}, {255, 227, 121},
      {255, 158, 82}, {53, 116, 166},  {255, 158, 82}, {180, 101, 255}}};
  // The end is the darker side, except for `INFO_BAR_COLOR_BLUE2` and `INFO_BAR_COLOR_ORANGE2`,
  // which grow lighter.
  static constexpr std::array<Rgb, INFO_BAR_COLOR_END> DEF_GRADATION_END_COLORS{{
      {31, 140, 220},  {234, 230, 26}, {255, 159, 50}, {136, 237, 30}, {186, 238, 255},
      {255, 228, 163}, {255, 145, 20}, {136, 237, 30}, {0, 115, 248},  {255, 195, 20},
      {222, 109, 33},  {21, 93, 146},  {245, 122, 27}, {167, 79, 255}}};
  // A row left out here would still compile and give 0. Index 2, `INFO_BAR_COLOR_ORANGE`, runs
  // from (255, 180, 84) to (255, 159, 50) inside a border of (124, 95, 55).
  static constexpr std::array<int, INFO_BAR_COLOR_END> DEF_INFO_BAR_BORDER_COLORS{
      Opaque(33, 88, 110), Opaque(112, 99, 30), Opaque(124, 95, 55), Opaque(92, 136, 36),
      Opaque(3, 173, 245), Opaque(124, 95, 55), Opaque(73, 56, 51),  Opaque(92, 136, 36),
      Opaque(41, 63, 71),  Opaque(74, 60, 49),  Opaque(33, 89, 107), Opaque(34, 89, 107),
      Opaque(112, 48, 27), Opaque(124, 93, 48)};
  // clang-format on
};

}  // namespace game
