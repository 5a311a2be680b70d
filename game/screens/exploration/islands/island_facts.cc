/*
 * Draws the window that describes one island: its mark and heading, a picture with its guests, its
 * figures, and a description or its investments. DrawIslandWindow must come first, because the
 * coordinates in IslandFacts count from the window corner that it leaves as the origin. The guests
 * are gathered once in the constructor, while progress, money and investment steps are read again
 * at each draw. HasHosts and TakesInvestments decide which parts an island gets.
 */
#include "game/screens/exploration/islands/island_facts.h"

#include "framework/lang/language.h"
#include "game/data/character.h"
#include "game/data/island.h"
#include "game/island/trips/travel.h"
#include "game/numbers/world_animations.h"
#include "game/screens/exploration/props.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

// The first flag that is set wins, so the special islands must be tested before noHuman_. An
// island with none of these flags gets the town picture.
void DrawMark(Graphics& g, const Island& island) {
  if (island.pirateShipFlag_) return paint::Game(g, anim::game::PIRATE_SHIP, 19, 39);
  if (island.colosseumFlag_) return paint::Game(g, anim::game::ISLET_ARENA, 19, 39);
  if (island.homeIsland_) return paint::Game(g, anim::game::VIEW_ICON, 8, 23, 0);
  if (island.noHuman_) return paint::Game(g, anim::game::ISLET, 19, 39);
  paint::WindowItem(g, anim::windowitem::TOWN_ISLAND, 8, 24);
}

void DrawLine(Graphics& g, std::u16string_view text, int y) {
  paint::TextFit(g, text, 111, y, 185, paint::kBrown, paint::kCentre);
}

}  // namespace

void DrawIslandWindow(Graphics& g, const Island& island) {
  DrawTitledWindow(g, u"島の情報");
  DrawMark(g, island);
  DrawIslandHeading(g, island, 38);
}

// The island is dereferenced at once, so the cell must have one. Without hosts guests_ stays empty
// and no row of guests is drawn.
IslandFacts::IslandFacts(const WorldChip& chip) : chip_(chip), island_(*chip.GetIsland()) {
  if (HasHosts(island_)) guests_ = island_.GetGuest();
}

void IslandFacts::Draw(Graphics& g) const {
  DrawPicture(g);
  DrawExBox(g, {92, 44, 115, 54});
  DrawFigures(g);
  DrawExBox(g, {14, 100, 193, 46});
  DrawDescription(g);
}

void IslandFacts::DrawPicture(Graphics& g) const {
  const Rect sky(16, 46, 73, 50);
  DrawPictureFrame(g, sky);
  // Set after the frame has been painted, so that the island group is cut at the sky's edge but
  // the frame is not.
  const paint::Clip clip(g, sky);
  const Pixel at = island_.pirateShipFlag_ ? Pixel{43, 70} : Pixel{47, 66};
  AppData::GetInstance().worldMap_->DrawIslandGroup(g, chip_, at.x, at.y, sky);
  constexpr int kPitch = 15;
  // Centres the row on 52: three guests stand at 37, 52 and 67. The cast keeps the subtraction
  // signed, since an empty list would wrap around in size_t.
  int x = 52 - kPitch * (static_cast<int>(guests_.size()) - 1) / 2;
  for (const Character* guest : guests_) {
    // A guest who has not been found yet is shown by a general picture instead of their own.
    if (guest->find_) {
      guest->Draw(g, x, 95, anim::body::WALK_DOWN, 0);
    } else {
      paint::Game(g, anim::game::CLIENTS, x, 95);
    }
    x += kPitch;
  }
}

void IslandFacts::DrawFigures(Graphics& g) const {
  // With hosts the progress moves up to 50 to leave room for the money below; otherwise it sits at
  // 66, near the middle of the box.
  const int y = HasHosts(island_) ? 50 : 66, achieved = island_.GetAchieveRatio();
  if (Language::Japanese()) {
    paint::Text(g, u"達成", 96, y, paint::kBrown);
    AppData::DrawMater(g, anim::com::WIDE_GAUGE, 130, y + 1, achieved);
  } else {
    // The shorter word is translated for trophies, and this one needs more room.
    paint::TextFit(g, u"達成度", 96, y, 44, paint::kBrown);
    AppData::DrawScaleMater(g, anim::com::WIDE_GAUGE, 142, y + 1, achieved, 32);
  }
  DrawPercent(g, achieved, 195, y + 1);
  if (!HasHosts(island_)) return;
  paint::TextFit(g, u"投資", 96, 67, 100, paint::kBrown);
  AppData::DrawCommaNum(g, anim::com::DIGITS_BLUE, island_.GetTotalInvestMoney(), 182, 83,
                        paint::kRight);
  paint::Common(g, anim::com::DIGITS_BLUE, 184, 83, paint::kMoneyUnit);
}

void IslandFacts::DrawDescription(Graphics& g) const {
  // Tested in the same order as in DrawMark, so that picture and text agree. One line of text sits
  // at 117, and two lines share the box at 109 and 127.
  if (island_.pirateShipFlag_) return DrawLine(g, u"謎の帆船が出没しています", 117);
  if (island_.colosseumFlag_) return DrawLine(g, u"謎の島が出現しました", 117);
  if (island_.homeIsland_) return DrawLine(g, u"あなたの島", 117);
  if (TakesInvestments(island_)) return DrawInvestments(g);
  DrawLine(g, island_.noHuman_ ? u"人が住んでいない" : u"未開の島", 109);
  DrawLine(g, island_.noHuman_ ? u"無人の島" : u"誰か住んでいるかも…", 127);
}

void IslandFacts::DrawInvestments(Graphics& g) const {
  for (int kind = 0; kind < Island::INVEST_TYPE_END; ++kind) {
    if (!island_.investOk_[kind]) continue;
    // Two columns, filled row by row: kind 0 is at 18, 108 and kind 3 at 113, 127. A kind that is
    // not open leaves its place empty, so the others do not move.
    const int x = 18 + kind % 2 * 95, y = 108 + kind / 2 * 19;
    paint::TextFit(g, Island::investNames_[kind], x, y, 34, paint::kBrown);
    DrawInvestPips(g, island_, kind, island_.investEnventStep_[kind], {x + 37, y + 1});
    if (island_.IsInvestMax(kind)) paint::Common(g, anim::com::MAX_LABEL, x + 53, y + 8);
  }
}

}  // namespace game
