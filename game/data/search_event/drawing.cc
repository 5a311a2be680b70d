/*
 * Draws one event object of a course. SearchEvent::Draw leaves out hidden objects, adds the screen
 * offset to the object's place and makes a Painter that lives for that one call. Painter::Draw
 * then chooses by the object's type which animation to show, and helpers add marks such as stars,
 * a tear or a growth bar. The object is only read here; its frame, state and caught values must be
 * advanced elsewhere.
 */
#include "game/data/area.h"
#include "game/data/character.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/search_event.h"
#include "game/data/support/pictures.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

/// The frames of `anim::game::COURSE_OBJECT`.
enum Scenery { kRock, kTree, kBuried, kGrowingSpot, kRestingSpot, kGrass, kCave };

/// Draws one object at its place on the screen.
struct Painter {
  void Draw() const;
  void DrawGame(int seb, int frame, int dy = 0) const {
    app.resGame_->DrawSeb(g, x, y + dy, seb, frame);
  }
  void DrawScenery(Scenery frame, int dy = 0) const {
    DrawGame(anim::game::COURSE_OBJECT, frame, dy);
  }
  void DrawObstacle(Scenery frame, int markHeight, int dy = 0) const;
  void DrawCaptive() const;
  void DrawGrowingSpot() const;

  // Both references are borrowed, so a Painter must not outlive the call that made it.
  Graphics& g;
  const EventObject& object;
  int x, y;
  // Null where the course has no area; the stars and the growth display are then left out.
  const Area* area;
  AppData& app = AppData::GetInstance();
};

/// Its stars tell the level of tool that it takes.
void Painter::DrawObstacle(Scenery frame, int markHeight, int dy) const {
  // Only the scenery moves by dy; the star below is placed from y alone and stays still.
  DrawScenery(frame, dy);
  const int rank = area ? area->GetRankLv() : 0;
  // Rank 0 shows no star, and any higher rank picks the frame one above it: rank 2 draws frame 3.
  if (rank > 0) app.resCom_->DrawSeb(g, x, y - markHeight, anim::com::STAR, rank + 1);
}

void Painter::DrawCaptive() const {
  const int seb = object.caught != 0 ? anim::body::STAND : anim::body::TIED_UP;
  app.charList_[object.index].Draw(g, x, y, seb, object.frame);
  if (object.caught != 0) return;
  // Changes between 0 and 1 every four frames: frames 0 to 3 put the tear at y - 19, frames 4 to 7
  // at y - 20.
  const int bob = object.frame / 4 % 2;
  app.resCom_->DrawSeb(g, x, y - 19 - bob, anim::com::FEELING, SearchEvent::EMOTION_ICON_TEAR);
}

void Painter::DrawGrowingSpot() const {
  DrawScenery(kGrowingSpot);
  if (!area) return;
  AppData::DrawNumImage(g, anim::com::DIGITS_CLOCK, area->lv_, x + 11, y - 22);
  // Scales the ratio to a bar of at most 11 pixels when it is at most 100: 50 gives 550 / 100 = 5,
  // while anything below 10 gives 0 and draws no bar.
  const int height = AppData::GetRatio(area->GetNowExp(), area->GetNextExp()) * 11 / 100;
  if (height < 1) return;
  g.SetColor(8, 189, 95);
  // The top rises with the height while the lower edge stays at y - 12.
  g.FillRect(x + 11, y - height - 12, 3, height);
  if (height <= 2) return;
  g.SetColor(115, 245, 100);
  // The lighter fill leaves one dark pixel above, below and to the right. At a height of 2 nothing
  // would remain for it, hence the return before.
  g.FillRect(x + 11, y - height - 11, 2, height - 2);
}

void Painter::Draw() const {
  switch (object.type) {
    case SearchEvent::SHOW_OBJ_NAZO_ICON:
      // Here nazoType picks the picture, and the object's frame serves as a vertical shift, not as
      // an animation frame. Buried things use their frame in the same way.
      if (object.state != 0) DrawGame(anim::game::MYSTERY, object.nazoType, object.frame + 3);
      return;
    case SearchEvent::SHOW_OBJ_BURIED:
      if (object.state != 0) DrawObstacle(kBuried, 10, object.frame);
      return;
    case SearchEvent::SHOW_OBJ_ROCK:
      return DrawObstacle(kRock, 25);
    case SearchEvent::SHOW_OBJ_WOOD:
      return DrawObstacle(kTree, 25);
    case SearchEvent::SHOW_OBJ_GRASS:
      return DrawObstacle(kGrass, 15);
    case SearchEvent::SHOW_OBJ_CAVE:
      return DrawScenery(kCave);
    case SearchEvent::SHOW_HEAL_SPOT:
      return DrawScenery(kRestingSpot);
    case SearchEvent::SHOW_GROW:
      return DrawGrowingSpot();
    case SearchEvent::SHOW_CASKET:
      return DrawGame(anim::game::RED_CHEST, object.frame);
    case SearchEvent::SHOW_WOOD_CASKET:
      return DrawGame(anim::game::WOODEN_CHEST, object.frame);
    case SearchEvent::SHOW_ENEMY:
      return app.enemyList_[object.index].Draw(g, x, y, 0, anim::enemy::WALK_DOWN, object.frame);
    case SearchEvent::SHOW_CAUGHT:
      return DrawCaptive();
    case SearchEvent::SHOW_CHARACTER:
      return app.charList_[object.index].Draw(g, x, y, anim::body::STAND, object.frame);
    case SearchEvent::SHOW_TOBIRAN:
      return app.resTobiran_->DrawSeb(
          g, x, y, object.caught != 0 ? anim::tobiran::BOY : anim::tobiran::BOY_TIED);
  }
}

}  // namespace

void SearchEvent::Draw(Graphics& g, const EventObject& object, int ofx, int ofy,
                       const SearchCourse& run) {
  if (object.show)
    Painter{g, object, ofx + object.x, ofy + object.y, run.GetCourse().GetArea()}.Draw();
}

}  // namespace game
