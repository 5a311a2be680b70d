/*
 * Paints the strip in which the explorer walks along his course, layer over layer from the back
 * scenery to the gauges. DrawSearch works out one View and one pixel origin for the tick, and the
 * layers place themselves by these. Between layers it changes the image clip, because some must
 * stay inside the strip while others may reach beyond it. The scenery is made on the first draw
 * and kept until Dispose; DrawExplorer reads it too, so it must run after DrawSearch has made it.
 */
#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/course.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"
#include "game/world/search/course_scenery.h"
#include "game/world/search/hunger.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

using View = CourseScenery::View;

constexpr int kSceneHeight = 31, kGroundLine = 30;
// The explorer keeps his place on the screen, but for the first and the last pixels of the course.
constexpr int kScrollsFrom = 40, kUnscrolledLength = 180;

/// A wide view is a fraction of a pixel wider than it says.
int StripWidth() {
  const int width = GameView::GetInstance().GetGameWidth();
  return width > 240 ? width + 1 : width;
}

void ClipToScene(Graphics& g, const View& view) {
  // Begins one row below the top, so that the line which DrawFrame puts at view.top is not painted
  // over.
  g.SetImageClip(0, view.top + 1, view.width, kSceneHeight);
}

void DrawFrame(Graphics& g, const View& view) {
  g.SetColor(11, 200, 243);
  g.DrawLine(0, view.top, view.width, view.top, 1);
  g.SetColor(84, 108, 112);
  g.DrawRect(0, view.top + 1, view.width - 1, kSceneHeight);
  g.SetColor(11, 157, 186);
  g.DrawLine(0, view.top + 1, view.width + view.left, view.top + 1, 1);
}

void DrawSky(Graphics& g, const View& view, bool isBattle) {
  Screens& screens = Screens::Get();
  // Outside a battle the origin already suits the sky, so neither clip nor origin is touched.
  if (!isBattle) return screens.DrawSky(g);
  // It is laid out for the game screen, whose origin is another.
  g.PushImageClip(0, g.GetOriginY() - 14, view.width, kSceneHeight + 2);
  // Saved only after the clip was set, because the top of that clip is worked out from the origin
  // before it moves.
  g.PushOrigin();
  g.SetOrigin(0, -screens.GetMapViewTop());
  screens.DrawSky(g);
  g.PopImageClip();
  g.PopOrigin();
}

}  // namespace

void SearchCourse::Dispose() {
  scenery_.reset();
}

void SearchCourse::DrawSearch(Graphics& g, int ofx, int ofy, int areaW, int areaH, bool isBattle) {
  if (!active_) return;
  if (!scenery_) scenery_ = std::make_unique<CourseScenery>(*course_);
  // On a course 1000 pixels long, X 30 gives a scroll of 0, X 100 gives 60, and X 900 stops at
  // 820.
  const int scroll =
      AppData::Clamp(explorer_.X() - kScrollsFrom, 0, course_->searchLength_ - kUnscrolledLength);
  const View view{ofx, ofy - openHeight_, StripWidth(), explorer_.X(), -scroll};
  // The strip rises by openHeight_, so while it has hardly opened its top may still lie below the
  // visible area.
  if (view.top >= areaH) return;
  const Pixel origin{CourseScenery::StartOfCourse(view), view.top + kGroundLine};

  DrawFrame(g, view);
  ClipToScene(g, view);
  scenery_->DrawBack(g, view);
  DrawSky(g, view, isBattle);
  // Objects and monsters may stand taller than the strip.
  g.SetImageClip(0, 0, view.width, areaH - 11);
  DrawEventObj(g, origin);
  // Narrows the clip again, so the explorer is cut off at the edges of the strip, unlike the
  // objects before him and the enemies after him.
  ClipToScene(g, view);
  DrawExplorer(g, origin);
  g.SetImageClip(0, 0, view.width, areaH - 9);
  dashEnemies_.DrawDashEnemy(g, origin);
  g.ClearImageClip();
  effects_.DrawEffect(g, origin, *this);
  // The front scenery comes after the explorer and the enemies in order to cover them.
  ClipToScene(g, view);
  scenery_->DrawFront(g, view);
  g.ClearImageClip();
  DrawProgress(g, ofx + areaW, view.top + kSceneHeight + 1, view.width);
  DrawHunger(g, {ofx, view.top});
}

void SearchCourse::DrawEventObj(Graphics& g, Pixel origin) const {
  const auto draw = [&](const EventObjects& objects) {
    for (const EventObject& object : objects)
      SearchEvent::Draw(g, object, origin.x, origin.y, *this);
  };
  // Events ahead carry their objects inside them, while for those behind only the object lists are
  // kept. Both are drawn, so objects stay visible once the explorer has passed.
  for (const CourseEvent& event : events_.ahead_) draw(event.objects);
  for (const EventObjects& objects : events_.behind_) draw(objects);
}

void SearchCourse::DrawExplorer(Graphics& g, Pixel origin) const {
  const Player& player = AppData::GetPlayer();
  const int x = origin.x + explorer_.X();
  // He follows the scenery's wave at his own X, at half its height.
  const int y = origin.y + static_cast<int>(explorer_.y) + scenery_->Wave(explorer_.X(), 2) / 2;
  if (player.CheckEnemyTruck()) {
    // The cart's picture advances only while he plays his walking animation; in any other it rests
    // on frame 0. It is drawn before him, so he covers it where they overlap.
    const bool rolls = explorer_.GetPlayerSeb() == explorer_.gait;
    AppData::GetInstance().resGame_->DrawSeb(g, x - 20, y, anim::game::CART,
                                             rolls ? explorer_.frame : 0);
  }
  player.Draw(g, x, y, explorer_.GetPlayerSeb(), explorer_.frame);
}

void SearchCourse::DrawProgress(Graphics& g, int right, int top, int width) const {
  constexpr int kPercentSign = 10;
  AppData& app = AppData::GetInstance();
  // With no events left the gauge shows 100, whatever GetSearchRatio would say.
  const int ratio = HasEventsLeft() ? std::min(GetSearchRatio(), 100) : 100;
  AppData::DrawScaleMater(g, *app.resGame_, anim::game::JOURNEY_GAUGE, 0, top + 1, ratio, width);
  app.resCom_->DrawSeb(g, right - 12, top, anim::com::DIGITS_PROGRESS, kPercentSign);
  AppData::DrawNumImage(g, anim::com::DIGITS_PROGRESS, ratio, right - 14, top, 0,
                        Graphics::ANCHOR_RIGHT);
}

// Layer 0 is the vessel; the others fill it from the bottom.
void SearchCourse::DrawHunger(Graphics& g, Pixel at) const {
  ResourceManager& archive = *AppData::GetInstance().resGame_;
  const Range bounds = hunger::FullStomach();
  // The remembered maximum wins over the usual bounds. At least 1, because the next line divides
  // by it.
  const int full = std::max(lastHungryMax_.value_or(std::max(bounds.low, bounds.high)), 1);
  const int percent = std::clamp(explorer_.stomach * 100 / full, 0, 100);
  archive.DrawSeb(g, at.x, at.y, anim::game::HUNGER_GAUGE, 0, 0);
  const Seb& gauge = GetSeb(archive, anim::game::HUNGER_GAUGE);
  for (int layer = 1; layer < gauge.GetLayersNum(); ++layer) {
    const Sprite bar = gauge.GetSprite(0, layer);
    // A bar 20 rows high at 33 percent shows 6 rows. Rounding down would give none at 1 percent,
    // so a stomach that is not quite empty still shows one.
    const int filled = std::max(percent * bar.H() / 100, explorer_.stomach > 0 ? 1 : 0);
    if (bar.IsEmpty() || filled == 0) continue;
    const int empty = bar.H() - filled;
    // Screen and texture move down by the same number of empty rows, so the lower part of the bar
    // appears in its place instead of being squeezed.
    g.DrawImage(archive.GetImage(bar.TexId()), at.x + bar.X(), at.y + bar.Y() + empty, bar.U(),
                bar.V() + empty, bar.W(), filled);
  }
}

}  // namespace game
