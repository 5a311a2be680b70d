/*
 * Draws one framed box for one thing that research gives. The kind of the find picks an entry in a
 * table, which supplies both the function that paints the left part and the label of the badge on
 * the right. The state changes only the badge's colours and whether an arrow is added. Nothing is
 * kept between calls, so a caller animates a box by drawing it again with another position or
 * state.
 */
#include "game/screens/development/research/find_box.h"

#include <algorithm>
#include <array>
#include <utility>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {
namespace {

using Find = Research::ResearchInfo::Grant;

/// The frame that tells most of each motion with a tool.
int GetTellingFrame(int motion) {
  // A motion that isn't listed falls back to frame 0; COOK, for instance, is held at frame 37.
  constexpr std::pair<int, int> kFrames[] = {
      {anim::body::SLEEP_IN_TENT, 44}, {anim::body::COOK, 37},
      {anim::body::GATHER_NET, 21},    {anim::body::GATHER_SHOVEL, 17},
      {anim::body::GATHER_ROD, 19},    {anim::body::GATHER_HATCHET, 12},
      {anim::body::GATHER_SICKLE, 12},
  };
  const auto entry = std::ranges::find(kFrames, motion, &std::pair<int, int>::first);
  return entry == std::end(kFrames) ? 0 : entry->second;
}

void DrawName(Graphics& g, std::u16string_view name, int x, int y) {
  paint::TextIn(g, name, {x + 37, y + 9, 74, 12}, paint::kBlue);
}

// A count below 2 leaves the space empty. From 2 on, the times sign stands at x and the number 10
// to its right.
void DrawCount(Graphics& g, int count, int x, int y) {
  if (count < 2) return;
  paint::Common(g, anim::com::DIGITS_YELLOW, x, y + 11, paint::kTimes);
  paint::Number(g, anim::com::DIGITS_YELLOW, count, x + 10, y + 10);
}

// A negative `mainSeb_` stands for no motion, so the tool's icon is drawn instead of the player's
// figure.
void DrawTool(Graphics& g, const Find& find, int x, int y) {
  const Survival& tool = AppData::GetInstance().survivalList_[find.index];
  if (tool.mainSeb_ < 0) {
    tool.DrawIcon(g, x + 8, y + 7);
  } else {
    AppData::GetPlayer().Draw(g, x + 19, y + 25, tool.mainSeb_, GetTellingFrame(tool.mainSeb_));
  }
  DrawName(g, tool.name_, x, y);
}

void DrawFacility(Graphics& g, const Find& find, int x, int y) {
  AppData::GetInstance().chipModel_[find.index].Draw(g, x + 4, y + 12);
  DrawCount(g, find.count, x + 76, y);
}

void DrawItem(Graphics& g, const Find& find, int x, int y) {
  const Consumables& item = AppData::GetInstance().consList_[find.index];
  item.DrawIcon(g, x + 8, y + 7);
  // Narrower than in DrawName: the room for the name ends at x + 87, just before the count at x +
  // 88.
  paint::TextIn(g, item.name_, {x + 25, y + 9, 62, 12}, paint::kBlue);
  DrawCount(g, find.count, x + 88, y);
}

void DrawEquipment(Graphics& g, const Find& find, int x, int y) {
  const Equip& equip = AppData::GetInstance().equipList_[find.index];
  equip.DrawIcon(g, x + 8, y + 7);
  DrawName(g, equip.name_, x, y);
}

struct FindKind {
  void (*draw)(Graphics&, const Find&, int x, int y);
  std::u16string_view label;
};

/// By the `GET_` numbers.
constexpr std::array<FindKind, 4> kKinds{{
    {DrawTool, u"動きｹﾞｯﾄ"},
    {DrawFacility, u"建築可能"},
    {DrawItem, u"道具GET"},
    {DrawEquipment, u"装備GET"},
}};

}  // namespace

void DrawFindResearchBox(Graphics& g, const Find& find, int x, int y, FindState state) {
  // The kind serves as an index, so the order of kKinds matters, and at() throws for a kind
  // outside the table.
  const FindKind& kind = kKinds.at(static_cast<size_t>(find.kind));
  const Rect inside(x + 1, y + 1, 180, 28);
  paint::Outline(g, {x, y, 181, 29}, 0xC3D5E5);
  paint::Fill(g, inside, 0xF4F5F1);
  // The top and left of the outline lie outside this area, so the outline has to come before the
  // clip, which lasts until the function returns.
  const paint::Clip clip(g, inside);
  const paint::EnglishFont font(g, 10);
  kind.draw(g, find, x, y);
  const bool lit = state == FindState::kLit;
  // Unless the box is lit, this darker fill stays visible as a rim one pixel wide around the
  // smaller fill that follows.
  paint::Fill(g, {x + 116, y + 6, 55, 20}, lit ? paint::kWhite : 0xD1A92B);
  if (!lit) paint::Fill(g, {x + 117, y + 7, 53, 18}, 0xF5C431);
  paint::TextFit(g, kind.label, x + 144, y + 10, 50, 0xB96800, paint::kCentre);
  if (state == FindState::kSettled) {
    paint::Common(g, anim::com::SMALL_ARROW, x + 172, y + 23, paint::kDownArrow);
  }
}

}  // namespace game
