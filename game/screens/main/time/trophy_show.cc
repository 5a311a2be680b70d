#include "game/screens/main/time/trophy_show.h"

#include "framework/graphics/text/text_layout.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/data/fix_event.h"
#include "game/data/trophy.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/screens/main/time/calendar.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

enum Phase : int { kSlidingIn, kDropping, kSparkling, kCheering, kOver };
constexpr int kSlideUpdates = 20, kDropUpdates = 10;

int CheerFrames() {
  return GetSeb(*AppData::GetInstance().resBody_, anim::body::CHEER_RIGHT).GetMaxFrame();
}

int LengthOf(int phase) {
  if (phase == kSparkling) return 2 * AppData::GetEffectMaxFrame(anim::effect::GET);
  return phase == kCheering ? 2 * CheerFrames() : kSlideUpdates;
}

void HandOver(Trophy& trophy) {
  const GameDate today = GameDate::Now();
  trophy.SetClearTime(today.year, today.month);
  if (AppData::GetInstance().eventList_.Has(trophy.callEvent_))
    AppData::GetInstance().StartEvent(trophy.callEvent_);
}

void DrawTrophyEventBox(Graphics& g, int x, int y) {
  paint::Outline(g, {x, y, 104, 71}, 0x0A70D0);
  paint::Outline(g, {x + 1, y + 1, 102, 69}, 0x22D2FD);
  paint::Outline(g, {x + 2, y + 2, 100, 67}, 0x1D92F4);
  paint::Gradient(g, {x + 3, y + 3, 99, 66}, 0x64A7FF, 0x1985EB, 2);
  paint::Game(g, anim::game::TROPHY_STAGE, x + 3, y + 20, 0);
}

void DrawWinner(Graphics& g, const TrophyEvent& show, int x, int y) {
  if (show.phase != kCheering)
    return AppData::GetPlayer().Draw(g, x, y, anim::body::STAND_RIGHT, 0);
  AppData::GetPlayer().Draw(g, x, y, anim::body::CHEER_RIGHT, show.counter % CheerFrames());
}

void DrawTexts(Graphics& g, const TrophyEvent& show, int x, int y) {
  static const TextFormat kName(u"8,,"), kCaption(u",,+2");
  const paint::EnglishFont small(g, 8);
  TextLayout::Draw(kName, g, AppData::GetInstance().trophyList_[show.trophy].name_, x, y + 3, 103,
                   15, Graphics::WHITE, 1, paint::kCentre | paint::kMiddle);
  if (show.phase == kDropping && show.counter <= kDropUpdates) return;
  g.DrawString(kCaption, show.phase == kCheering ? u"NEW ﾄﾛﾌｨ獲得!!" : u"条件達成", x + 52, y + 55,
               paint::kCentre, Graphics::WHITE);
}

}  // namespace

bool AdvanceTrophyShow() {
  auto& queue = AppData::GetPlayer().trophyEvent_;
  if (queue.empty()) return false;
  AppData::GetInstance().eventList_[EV_FIRST_GET_TROPHY].ExeEvent();

  TrophyEvent& show = queue.front();
  if (show.phase >= kOver) {
    HandOver(AppData::GetInstance().trophyList_[show.trophy]);
    queue.erase(queue.begin());
    return true;
  }
  if (show.phase == kSlidingIn && show.counter == 0) AppData::GetInstance().PlaySe(RESSND_SE_LVUP);
  if (++show.counter <= LengthOf(show.phase)) return false;
  if (show.phase == kDropping) AppData::GetInstance().PlaySe(RESSND_SE_KIRAN);
  ++show.phase;
  show.counter = 0;
  return false;
}

void DrawTrophyEvent(Graphics& g, int x, int y) {
  const auto& queue = AppData::GetPlayer().trophyEvent_;
  if (queue.empty() || queue.front().phase >= kOver) return;
  const TrophyEvent& show = queue.front();

  x += show.phase == kSlidingIn ? Graph::Easing(-105, 1, kSlideUpdates, show.counter, 80) : 1;
  DrawTrophyEventBox(g, x, y);
  DrawWinner(g, show, x + 32, y + 50);
  if (show.phase == kSlidingIn) return;

  const int drop =
      show.phase == kDropping ? Graph::Easing(-5, 0, kDropUpdates, show.counter, 80) : 0;
  AppData::GetInstance().trophyList_[show.trophy].Draw(g, x + 44, y + 34 + drop, true);
  DrawTexts(g, show, x, y);
  if (show.phase == kSparkling)
    AppData::GetInstance().DrawEffect(g, x + 52, y + 41, anim::effect::GET, show.counter / 2);
}

}  // namespace game
