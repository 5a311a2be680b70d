/*
 * Draws what is known of one kind of creature: DrawSighting a short strip for the index,
 * DrawSpeciesPage the full page. Two levels of knowledge are kept apart: name, level and
 * explanation are drawn without a capture, the ranks and the feature only once isCapture_ is set.
 * The tick passed in serves just to animate the figure.
 */
#include "game/screens/companions/books/species_page.h"

#include "game/data/area.h"
#include "game/data/enemy.h"
#include "game/data/island.h"
#include "game/numbers/world_animations.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"

namespace game {
namespace {

void DrawParamLv(Graphics& g, int x, int y, int lv) {
  constexpr int kPips = 5;
  enum : int { kEmpty, kFilled, kBest };
  for (int pip = 0; pip < kPips; ++pip) {
    paint::WindowItem(g, anim::windowitem::PIP, x + 13 * pip, y, kEmpty);
    // A rank of 3 fills three pips and leaves two empty; a rank of exactly 5 paints all of them as
    // kBest. The empty pip is drawn first in each place and then covered.
    if (pip < lv)
      paint::WindowItem(g, anim::windowitem::PIP, x + 13 * pip, y, lv == kPips ? kBest : kFilled);
  }
}

int GetKnownRank(const Enemy& species, int rankType) {
  // A 0 draws five empty pips, so a secret rank looks the same as a rank of 0.
  return species.isCapture_ ? species.GetParamRank(rankType) : 0;
}

void DrawFacts(Graphics& g, const Enemy& species) {
  paint::TextIn(g, u"基準Lv", {100, 51, 52, 12}, paint::kBlue);
  paint::Text(g, NumberText(species.lastFindLv_).view(), 180, 51, paint::kBlack, paint::kCentre);
  paint::TextIn(g, u"発見ﾗﾝｸ", {100, 67, 52, 12}, paint::kBlue);
  DrawRankStars(g, species.lastFindRacialLv_ + 1, 160, 72);
  paint::TextIn(g, u"特徴", {100, 83, 52, 12}, paint::kBlue);
  if (species.isCapture_) return species.DrawFeature(g, 158, 83, 40);
  paint::TextFit(g, u"不明", 180, 83, 54, paint::kBlack, paint::kCentre);
}

void DrawRanks(Graphics& g, const Enemy& species) {
  for (int i = 0; const int name : kValueNames) {
    const int x = 21 + 90 * (i % 2), y = 104 + 14 * (i / 2);
    paint::TextCentred(g, Enemy::GetParamVeryShortName(name), {x, y, 20, 13}, paint::kBlue);
    // Relies on kValueNames and the rank numbers from PARAM_RANK_HP on running in the same order.
    // Entry 3 lands in the right column of the second row, at 111, 118.
    DrawParamLv(g, x + 22, y + 1, GetKnownRank(species, Enemy::PARAM_RANK_HP + i));
    ++i;
  }
}

}  // namespace

void DrawSighting(Graphics& g, Enemy& species, int tick) {
  constexpr int kInk = 0x8F8F8F;
  {
    // The clip has to end before the text, which starts at x 72, beyond its right edge at 69.
    const paint::Clip clip(g, {18, 137, 51, 31});
    DrawWalking(g, species, anim::enemy::WALK_RIGHT, 42, 165 + GetExtraHeight(species) / 2, tick);
  }
  const Island* island = AppData::GetInstance().islandList_.Find(species.lastFindIsland_);
  const Area* area = AppData::GetInstance().areaList_.Find(species.lastFindArea_);
  // Both have to be found; with either missing, the whole sentence gives way to this one.
  if (!island || !area) return paint::Text(g, u"生息地不明", 136, 146, kInk, paint::kCentre);
  paint::TextIn(g, Phrase(u"最後に<0>の", island->GetName()), {72, 139, 133, 12}, kInk,
                paint::kRight | paint::kMiddle);
  paint::TextIn(g, Phrase(u"<co=0,50,255><0></co> で発見", area->name_), {72, 154, 133, 12}, kInk,
                paint::kRight | paint::kMiddle);
}

void DrawSpeciesPage(Graphics& g, Enemy& species, int tick) {
  DrawInnerBox(g, {9, 41, 204, 109});
  paint::TextFit(g, species.name_, 55, 26, 90, paint::kGray, paint::kCentre);
  paint::Text(g, u"EXP", 104, 27, paint::kBlue);
  DrawParamLv(g, 134, 27, GetKnownRank(species, Enemy::PARAM_RANK_EXP));
  DrawPortrait(g, species, 17, 44, tick);
  DrawFacts(g, species);
  DrawRanks(g, species);
  paint::TextCentred(g, species.explain_, {5, 155, 213, 12}, paint::kBlack);
}

}  // namespace game
