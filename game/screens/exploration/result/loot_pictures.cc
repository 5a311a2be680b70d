/*
 * Draws loot in two forms: a label that widens into view, and a row of a list. Both switch on the
 * kind of loot, which also decides how its fields are read: for most kinds index is a place in one
 * of the game's tables, for points it picks the icon while amount is the count, and for money it
 * is the sum itself. Names come from GetLootName, which is empty for points and money, so those
 * two are drawn as numbers.
 */
#include "game/screens/exploration/result/loot_pictures.h"

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/research.h"
#include "game/data/support/pictures.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"

namespace game {
namespace {

constexpr int kDigits = anim::com::DIGITS_YELLOW, kDigitWidth = 8;

AppData& App() {
  return AppData::GetInstance();
}

SharedText GetMoneyText(const Loot& loot) {
  return Phrase(u"<0>Ｇ", NumberText::Grouped(loot.index).view());
}

// Must agree with the positions in DrawLabelContent, or the contents will not fit the plate. A
// building's name, for example, starts at 28 and its width is counted with 36, leaving 8 pixels at
// the end.
int GetLabelWidth(const Graphics& g, const Loot& loot) {
  const int name = g.StringWidth(GetLootName(loot));
  switch (loot.kind) {
    case Loot::POINT:
      return kDigitWidth * AppData::GetNumWidth(loot.amount) + 37;
    case Loot::ITEM:
      return name + 31;
    case Loot::EQUIP:
      return name + 47;
    case Loot::BUILD:
    case Loot::RESEARCH:
      return name + 36;
    case Loot::MONEY:
      return g.StringWidth(GetMoneyText(loot)) + 12;
  }
  return 0;
}

/// From the label's inner corner.
void DrawLabelContent(Graphics& g, const Loot& loot) {
  const std::u16string_view name = GetLootName(loot);
  switch (loot.kind) {
    case Loot::POINT:
      paint::Common(g, anim::com::POINT_ICON, 0, 2, loot.index);
      paint::Common(g, kDigits, 18, 7, paint::kTimes);
      return paint::Number(g, kDigits, loot.amount, 29, 6);
    case Loot::ITEM:
      App().consList_[loot.index].DrawIcon(g, 2, 3);
      return paint::Text(g, name, 21, 4, paint::kBlack);
    case Loot::EQUIP:
      App().equipList_[loot.index].DrawIcon(g, 2, 3);
      paint::Text(g, name, 21, 4, paint::kBlack);
      // Placed after the name, which is why equipment gets 16 pixels more than an item in
      // GetLabelWidth.
      return AppData::DrawNumStar(g, App().equipList_[loot.index].GetSlotNum(),
                                  30 + g.StringWidth(name), 10);
    case Loot::BUILD:
    case Loot::RESEARCH:
      // A building shows the icon of its own type here, while research uses frame 0.
      paint::Common(g, anim::com::BUILDING_KIND, 2, -4,
                    loot.kind == Loot::BUILD ? App().chipModel_[loot.index].typeIcon_ : 0);
      return paint::Text(g, name, 28, 4, paint::kBlack);
    case Loot::MONEY:
      return paint::Text(g, GetMoneyText(loot), 2, 4, paint::kBlack);
  }
}

void DrawRowIcon(Graphics& g, const Loot& loot, int x, int y) {
  constexpr Cell kAnyBuilding{7, 0};
  constexpr int kWondering = 2;
  switch (loot.kind) {
    case Loot::POINT:
      return paint::Common(g, anim::com::POINT_ICON, x, y, loot.index);
    case Loot::ITEM:
      return App().consList_[loot.index].DrawIcon(g, x, y);
    case Loot::EQUIP:
      return App().equipList_[loot.index].DrawIcon(g, x, y);
    case Loot::BUILD:
      // In a list all buildings share one general icon, unlike on the label.
      return IconSheet(*App().resCom_, anim::com::RESEARCH_ICONS)
          .Draw(g, kAnyBuilding.x, kAnyBuilding.y, x, y);
    case Loot::MONEY:
      return paint::Common(g, anim::com::COIN, x, y);
    case Loot::RESEARCH:
      return paint::Common(g, anim::com::FEELING, x + 7, y + 16, kWondering);
  }
}

}  // namespace

// The view does not own its text, which stays with the entry in the game's tables.
std::u16string_view GetLootName(const Loot& loot) {
  switch (loot.kind) {
    case Loot::ITEM:
      return App().consList_[loot.index].name_;
    case Loot::EQUIP:
      return App().equipList_[loot.index].name_;
    case Loot::BUILD:
      return App().chipModel_[loot.index].name_;
    case Loot::RESEARCH:
      return App().researchList_[loot.index].name_;
  }
  return {};
}

void DrawLootLabel(Graphics& g, const Loot& loot, int centreX, int top, int frame) {
  constexpr int kWideningFrames = 5, kPlateEdges = 9;
  // Grows from 1 to the full width in five frames. At frame 0 the width is 1, so the check below
  // draws nothing yet.
  const int width = Linear(1, GetLabelWidth(g, loot), kWideningFrames, frame);
  if (width <= 2) return;
  DrawNamebox(g, centreX, top, width - kPlateEdges);
  // The contents wait until the plate is fully open, since they would stick out of a narrower one.
  if (frame < kWideningFrames) return;
  // The current origin is added in, so the label stays relative to it; the contents then start 2
  // pixels inside the left edge.
  const paint::Origin inside(g, g.GetOriginX() + centreX - width / 2 + 2, g.GetOriginY() + top);
  DrawLabelContent(g, loot);
}

void DrawLootRow(Graphics& g, const Loot& loot, int top) {
  const int line = top + 3;
  DrawRowIcon(g, loot, 16, top);
  if (loot.kind == Loot::POINT) {
    paint::Common(g, kDigits, 40, line, paint::kTimes);
    paint::Number(g, kDigits, loot.amount, 56, line);
  } else if (loot.kind == Loot::MONEY) {
    // For money the sum is in index, not in amount. The unit follows at 8 pixels a digit: with a
    // width of 3 it starts at 64.
    AppData::DrawCommaNum(g, kDigits, loot.index, 40, line, paint::kLeft);
    paint::Common(g, kDigits, 40 + kDigitWidth * AppData::GetNumWidth(loot.index), line,
                  paint::kMoneyUnit);
  } else {
    paint::TextFit(g, GetLootName(loot), 36, line, 168, paint::kBlack);
  }
}

}  // namespace game
