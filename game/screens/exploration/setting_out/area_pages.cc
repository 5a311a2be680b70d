/*
 * Paints the two pages that describe an area: one with its cell, name, scenery, progress and the
 * party, the other with its client's words and a judgement of the party's chances. The constructor
 * builds the title and loads the scenery once, and the drawing methods only read them. What they
 * show turns mostly on whether the area has been searched to the end and whether the player's
 * current run belongs to it.
 */
#include "game/screens/exploration/setting_out/area_pages.h"

#include "framework/resources/resource_manager.h"
#include "game/data/area.h"
#include "game/data/client.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/companions/party_pictures.h"
#include "game/screens/exploration/motion.h"
#include "game/screens/exploration/props.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/world/map/map_chip.h"
#include "game/world/search/search_course.h"
#include "javalib/jstring.h"

namespace game {
namespace {

constexpr int kLightGray = 0xE8E8E8;

// Counts only the monsters for which IsForce holds. The division drops the fraction, so levels 3,
// 4 and 4 give 3; with nobody to count the result is 0.
int GetAverageLevel(const Party& party) {
  int sum = 0, members = 0;
  for (const auto& monster : party.enemyBox_) {
    if (!monster->IsForce()) continue;
    sum += monster->Lv_;
    ++members;
  }
  return members == 0 ? 0 : sum / members;
}

void DrawTrack(Graphics& g) {
  constexpr int kOrange = 0xFF8A00;
  for (const int x : {87, 199}) {
    paint::Outline(g, {x - 1, 95, 5, 4}, kOrange);
    paint::Fill(g, {x, 96, 4, 3}, 0xFFD900);
  }
  paint::Fill(g, {92, 97, 106, 1}, kOrange);
}

}  // namespace

// Takes the first row whose lead the party reaches, so the rows must stay in falling order. A
// party of level 10 in an area of level 13 has a lead of -3: it misses 5, 0 and -2 and gets the
// balloon of the -5 row. Anything below -7 falls through to the last balloon.
int GetAdviceBalloon(int partyLevel, int areaLevel) {
  struct Advice {
    int leastLead, balloon;
  };
  constexpr Advice kAdvice[] = {{5, AppData::BALLOON_RAKUSYOU},
                                {0, AppData::BALLOON_YAYA_KANTAN},
                                {-2, AppData::BALLOON_OSORERUNA},
                                {-5, AppData::BALLOON_IKERUYO},
                                {-7, AppData::BALLOON_MUZUKASII}};
  for (const auto [leastLead, balloon] : kAdvice) {
    if (partyLevel - areaLevel >= leastLead) return balloon;
  }
  return AppData::BALLOON_GANBATTE;
}

// The gate must have an area, since the pointer is followed at once. Gate and area are kept as
// references and have to outlive the pages. The title reads area_, which works because area_ is
// declared before title_.
AreaPages::AreaPages(const MapChip& gate, const Course& course)
    : gate_(gate),
      area_(*gate.GetArea()),
      title_(area_.name_ + u" Lv" + JString::ValueOf(area_.lv_)),
      scenery_(course.LoadResource()) {}

AreaPages::~AreaPages() = default;

void AreaPages::DrawOverview(Graphics& g, int frame) const {
  DrawCell(g, frame);
  DrawName(g);
  DrawScenery(g);
  DrawProgress(g, frame);
  DrawBattleMembar(g, 111, 107, paint::kCentre, /*search=*/false);
}

void AreaPages::DrawCell(Graphics& g, int frame) const {
  constexpr int kWondering = 2;
  const Rect square(15, 44, 60, 60);
  paint::Fill(g, square, kLightGray);
  {
    const paint::Clip clip(g, square);
    gate_.Draw(g, 15, 65, /*locked=*/!area_.searchEnd_);
  }
  paint::TextFit(g, u"費用", 12, 92, 24, paint::kBlack);
  paint::Common(g, anim::com::POINT_ICON, 37, 92, Player::FOOD);
  paint::Number(g, anim::com::DIGITS_YELLOW, area_.GetDepartureCost(), 67, 93, paint::kCentre);
  if (!area_.searchEnd_) paint::Common(g, anim::com::FEELING, 44, 65 - Bob(frame, 4), kWondering);
}

void AreaPages::DrawName(Graphics& g) const {
  AppData::GetInstance().resGame_->DrawSeb(g, 85, 46, anim::game::NAME_PLATE, 0, 0);
  int indent = 0;
  if (area_.new_) {
    paint::Common(g, anim::com::FIRST_TIME, 88, 51);
    indent = MyFormBase::Jp() ? 15 : 18;
  }
  // The mark for a new area takes its room from the title, whose right edge stays at 204: with an
  // indent of 15 the title starts at 103 and is 101 wide.
  const int width = 116 - indent;
  paint::TextFit(g, title_, 88 + indent + width / 2, 51, width, paint::kBlack, paint::kCentre);
}

void AreaPages::DrawScenery(Graphics& g) const {
  constexpr int kAllLayers = -1;
  const Rect strip(85, 72, 120, 30);
  paint::Outline(g, {83, 70, 123, 33}, kLightGray);
  paint::Outline(g, {84, 71, 121, 31}, 0xC3C3C3);
  if (area_.searchEnd_) {
    const paint::Clip clip(g, strip);
    return AppData::DrawLong(g, *scenery_, 0, 0, kAllLayers, strip.X, strip.Y, strip.Width);
  }
  // Until the area is searched to the end, a gray gradient stands in for its scenery.
  for (int line = 0; line <= strip.Height; ++line) {
    const int gray = EaseOut(139, 195, strip.Height + 1, line);
    // The factor copies one level into red, green and blue: 139 is 0x8B and becomes 0x8B8B8B.
    paint::Fill(g, {strip.X, strip.Y + line, strip.Width, 1}, gray * 0x010101);
  }
}

void AreaPages::DrawProgress(Graphics& g, int frame) const {
  const SearchCourse* run = AppData::GetPlayer().search_.searchCourse_.get();
  const bool begun = area_.CheckSearchCourse(run);
  // The run is read only when it belongs to this area; otherwise the player stands at the start.
  // The track is 112 pixels long, so 50 percent moves him 56 pixels, to x 144.
  const int percent = begun ? run->GetSearchRatio() : 0, way = percent * 112 / 100;
  DrawPlayer(g, 88 + way, 98, anim::body::WALK_RIGHT, frame);
  // Painted after the player, so the track lies over his feet.
  DrawTrack(g);
  if (begun) DrawPercent(g, percent, 93 + way, 89);
}

void AreaPages::DrawRequest(Graphics& g) const {
  paint::Outline(g, {17, 47, 188, 72}, 0xD0E9F7);
  paint::Outline(g, {19, 49, 184, 68}, 0x81C0E3);
  const bool cleared = area_.searchEnd_, japanese = MyFormBase::Jp();
  paint::TextIn(g, cleared ? area_.afterTxt_ : area_.beforeTxt_, {26, 56, 168, 58}, paint::kBlack,
                paint::kLeft, japanese ? 10 : 3);
  // The client changes along with the text once the area is searched to the end. An index of -1
  // means nobody speaks, and then the portrait and the advice are left out too.
  const int who = cleared ? area_.afterClient_ : area_.beforeClient_;
  if (who == -1) return;
  const Client& client = AppData::GetInstance().clientList_[who];
  paint::TextFit(g, Phrase(u"<0>さんの情報", client.name_), 111, 129, 130, paint::kGray,
                 paint::kCentre);
  client.Draw(g, 193, japanese ? 142 : 147);
  const int partyLevel = GetAverageLevel(AppData::GetPlayer().party_);
  // The longest advice would reach the edge of a narrow view.
  AppData::DrawBalloon(g, GetAdviceBalloon(partyLevel, area_.lv_), japanese ? 193 : 186, 125);
}

}  // namespace game
