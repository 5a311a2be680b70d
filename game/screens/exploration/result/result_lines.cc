/*
 * Paints the bars of the result and the words, gauges and icons on them, and keeps no state of its
 * own. The caller decides when a line is due and passes the values; the functions here only place
 * them. Labels, values and bars share one line pitch, so that the text stays on its bar.
 */
#include "game/screens/exploration/result/result_lines.h"

#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game::result_lines {
namespace {

constexpr int kValueColor = 0x0F3C5E, kPitch = 22;

// Lines count from 0, so the three bars have their text at 111, 133 and 155.
constexpr int TextY(int line) {
  return 111 + kPitch * line;
}

void DrawLabel(Graphics& g, int line, std::u16string_view text) {
  paint::TextFit(g, text, 49, TextY(line), 82, paint::kWhite, paint::kCentre);
}

void DrawValue(Graphics& g, int line, std::u16string_view text) {
  paint::TextFit(g, text, 200, TextY(line), 68, kValueColor, paint::kRight);
}

// Counts in halves, one for each full ten percent: 75 gives 7 halves, so three whole hearts and a
// half one, and 100 gives five whole ones. Below 10 only the empty row is seen.
void DrawHearts(Graphics& g, int percent) {
  enum { kEmptyRow, kWhole, kHalf };
  paint::WindowItem(g, anim::windowitem::HEART_ROW, 125, 131, kEmptyRow);
  const int halves = percent / 10;
  for (int heart = 0; 2 * heart < halves; ++heart) {
    paint::WindowItem(g, anim::windowitem::HEART_ROW, 126 + 10 * heart, 131,
                      2 * heart + 1 < halves ? kWhole : kHalf);
  }
}

}  // namespace

void DrawBars(Graphics& g, int whole, int frame) {
  enum { kInParts, kWhole };
  constexpr int kBar = anim::windowitem::RESULT_BAR, kLeft = 4, kTop = 106;
  for (int bar = 0; bar < std::min(whole, kCount); ++bar) {
    paint::WindowItem(g, kBar, kLeft, kTop + kPitch * bar, kWhole);
  }
  if (whole >= kCount) return;
  int x = kLeft;
  // The bar comes in two layers, and the second is set at the current end of the first. Both widen
  // together, so no gap opens between them; taking off the sprite's own X puts the part exactly at
  // x.
  for (const int layer : {0, 1}) {
    const SpritePiece part(*AppData::GetInstance().resWindowItem_, kBar, kInParts, layer);
    const int width = Linear(0, part.Width(), 8, frame);
    part.DrawPart(g, x - part.sprite().X(), kTop + kPitch * whole, width, part.Height());
    x += width;
  }
}

void DrawCourse(Graphics& g, const Course& course) {
  DrawLabel(g, 0, course.name_);
  paint::Text(g, Phrase(u"Lv<0>", course.GetArea()->lv_), 104, TextY(0), kValueColor);
  DrawValue(g, 0, Phrase(u"<0>回目", course.clearNum_));
}

void DrawConquestLabel(Graphics& g) {
  DrawLabel(g, 1, u"ｴﾘｱ制覇");
}

void DrawConquest(Graphics& g, bool perfect) {
  enum { kSilver = 1, kGold };
  paint::Common(g, anim::com::TROPHY, 105, 131, perfect ? kGold : kSilver);
  DrawValue(g, 1, perfect ? u"完全制覇" : u"制覇");
}

void DrawChests(Graphics& g, int count) {
  DrawLabel(g, 2, u"発見宝箱");
  DrawValue(g, 2, Phrase(u"<0>個", count));
}

void DrawIsland(Graphics& g, const Island& island, std::u16string_view areasCleared) {
  DrawLabel(g, 0, island.GetName());
  paint::TextFit(g, areasCleared, 150, TextY(0), 112, kValueColor, paint::kCentre);
  DrawLabel(g, 1, u"開拓率");
  DrawHearts(g, island.GetClearAreaRatio());
}

void DrawAchievement(Graphics& g, int achieved, int gain, int slideFrame) {
  DrawLabel(g, 2, u"達成度");
  AppData::DrawMater(g, anim::com::WIDE_GAUGE, 129, 155, achieved);
  // The gain starts 80 to the left, outside this window, so it seems to come out from its edge
  // instead of crossing the gauge.
  const paint::Clip clip(g, {174, 153, 34, 15});
  const int offset = Linear(-80, 0, 5, slideFrame);
  paint::Common(g, anim::com::DIGITS_YELLOW, 177 + offset, 156, paint::kPlus);
  // No run is told that it was for nothing.
  paint::Number(g, anim::com::DIGITS_YELLOW, std::max(gain, 1), 186 + offset, 155);
}

void DrawMedals(Graphics& g, int count) {
  paint::Common(g, anim::com::POINT_ICON, 121, 146, Player::GOLD);
  paint::Number(g, anim::com::DIGITS_YELLOW, count, 139, 150);
  paint::Common(g, anim::com::GET_LABEL, 148, 148);
}

}  // namespace game::result_lines
