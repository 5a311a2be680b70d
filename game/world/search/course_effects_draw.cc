/*
 * Paints the effects of an exploration and the hopping figures of points. The kind of an effect
 * picks the painter's method, which works out the picture from the counters that the step
 * functions keep; nothing here moves an effect on. The methods reckon in places of the course, and
 * the origin is added only when something is put on the screen. Drawing goes from the newest
 * effect to the oldest, so older ones lie on top.
 */
#include <algorithm>
#include <ranges>
#include <string>

#include "framework/resources/resource_manager.h"
#include "framework/util/math/graph.h"
#include "game/data/battle/group.h"
#include "game/data/enemy.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

using Effect = CourseEffects::Effect;

/// The age of a puff at which a find jumps out of it.
constexpr int kOutOfPuff = 11;
/// The age of a twinkle at which its word shows.
constexpr int kWordShows = 6;
// Frames of the chest animations.
enum { kChestClosed, kChestOpen };

/// None outside the table.
int HeightAt(std::span<const int> arc, int tick) {
  // Callers rely on this for ticks before the start and after the end: -1 or 17 on the leap both
  // give the ground.
  return AppData::CheckLength(arc, tick) ? arc[tick] : 0;
}

/// Places are those of the course.
class EffectPainter {
 public:
  EffectPainter(Graphics& g, Pixel origin, const SearchCourse& run)
      : g_(g), origin_(origin), run_(run) {}

  void Draw(const Effect& effect) {
    using Painter = EffectPainter;
    // Indexed by the kind, so the methods must stand in the order of `CourseEffects::Kind`.
    static constexpr std::array<void (Painter::*)(const Effect&), CourseEffects::EFF_TYPE_END>
        kByKind{&Painter::Emotion,
                &Painter::Smoke,
                &Painter::Puff,
                &Painter::MonsterFromSmoke,
                &Painter::FlyingObject,
                &Painter::Animation,
                &Painter::Points,
                &Painter::DugUpChest,
                &Painter::OpenChest,
                &Painter::EmotionAt,
                &Painter::MonsterFromBelow,
                &Painter::GoalFlag,
                &Painter::LiftedChest,
                &Painter::LevelUp};
    (this->*kByKind[effect.opcode()])(effect);
  }

 private:
  void Emotion(const Effect& effect) {
    const auto [icon, unused, age] = effect.Arguments<3>();
    // The icon bobs by one pixel every four ticks: -19 at ages 0 to 3, -20 at 4 to 7.
    const int x = run_.explorer_.X(), y = -19 - age / 4 % 2;
    if (icon != CourseEffects::kHungryBalloon) return DrawCommon(anim::com::FEELING, x, y, icon);
    AppData::DrawBalloon(g_, AppData::BALLOON_ONAKA_SUITA, origin_.x + x, origin_.y + y);
  }

  void EmotionAt(const Effect& effect) {
    const auto [icon, x, y] = effect.Arguments<3>();
    DrawCommon(anim::com::FEELING, x, y, icon);
  }

  void Smoke(const Effect& effect) {
    const auto [x, y, age] = effect.Arguments<3>();
    DrawEffect(anim::effect::BIG_SMOKE, x, y, age);
  }

  void Puff(const Effect& effect) {
    const auto [x, y, age] = effect.Arguments<3>();
    DrawPuff(x, y, age);
  }

  void Animation(const Effect& effect) {
    const auto [seb, x, y, age] = effect.Arguments<4>();
    DrawEffect(seb, x, y, age);
  }

  void MonsterFromSmoke(const Effect& effect) {
    const auto [x, y, age, monster] = effect.Arguments<4>();
    const int leap = age - kOutOfPuff;
    // Before age 11 the monster is still hidden, and after age 27 the leap is over and it is no
    // longer drawn here. The puff comes afterwards, so it covers the monster.
    if (AppData::CheckLength(CourseEffects::kLeap, leap)) {
      DrawMonster(monster, x, y, CourseEffects::kLeap[leap]);
    }
    DrawPuff(x, y, age);
  }

  void MonsterFromBelow(const Effect& effect) {
    const auto [x, y, flown, monster] = effect.Arguments<4>();
    // The path starts 30 pixels below the place and rises above it. Its end at -30 cancels the 30
    // added here, so the monster comes to rest at `y`.
    DrawMonster(monster, x, y + 30, Graph::Bezier(0, 0, 0, -90, 0, -30, flown)[1]);
  }

  void FlyingObject(const Effect& effect) {
    const auto [flown, event, index, x, y] = effect.Arguments<5>();
    // A copy, because the step function keeps the original hidden and painting must not change the
    // run.
    EventObject object = run_.events_.ahead_.at(event).objects.at(index);
    // The arc bends upwards first and ends 120 pixels to the right of its start and 120 below it.
    const auto at = Graph::Bezier(x, y, x + 60, y - 160, x + 120, y + 120, flown);
    // A battle that breaks into the flight holds it, and has room for it below the strip.
    if (at[1] >= CourseEvents::kOutOfSight) return;
    object.x = at[0];
    object.y = at[1];
    object.show = true;
    SearchEvent::Draw(g_, object, origin_.x, origin_.y, run_);
  }

  void Points(const Effect& effect) {
    const auto [kind, amount, x, y, age] = effect.Arguments<5>();
    // The figures begin at tick 1 of their hop, when the puff is 12 ticks old.
    if (age > kOutOfPuff) DrawPoints(x, y, kind, amount, age - kOutOfPuff);
    DrawPuff(x, y, age);
  }

  void DugUpChest(const Effect& effect) {
    const auto [x, y, age, twinkles, twinkleAge, kept] = effect.Arguments<6>();
    if (const int leap = age - kOutOfPuff; leap >= 0) {
      // The curve would end between leaps 20 (4080) and 21 (4284). The limit holds the chest at
      // the end of the curve while it goes on twinkling.
      const int flown = std::min(204 * leap, CourseEffects::kCurveEnd);
      // A kept chest stays hanging 17 pixels up; one with a monster makes the monster's leap and
      // falls back to the ground.
      const int height = kept ? Graph::Bezier(0, -2, 0, -48, 0, -17, flown)[1]
                              : HeightAt(CourseEffects::kLeap, leap);
      DrawGame(anim::game::WOODEN_CHEST, x, y + height, kChestClosed);
    }
    DrawPuff(x, y, age);
    if (twinkles) DrawGain(x, y - 23, twinkleAge);
  }

  void OpenChest(const Effect& effect) {
    const auto [x, y, age, lootKind, index] = effect.Arguments<5>();
    DrawGame(anim::game::WOODEN_CHEST, x, y, kChestOpen);
    // Only loot of points is sure to have the sixth number, so it is read inside this case.
    if (lootKind == Loot::POINT)
      DrawPoints(x, y - 5, index, std::get<5>(effect.Arguments<6>()), age);
    if (lootKind == Loot::ENEMY) {
      // Once the leap is over the height is 0, so the leader stands on the ground for as long as
      // the chest stays.
      DrawMonster(app_.groupList_[index].GetGroupLeader(), x, y,
                  HeightAt(CourseEffects::kLeap, age));
    }
  }

  void LiftedChest(const Effect& effect) {
    const auto [x, y, isUp, ticks, age, picture] = effect.Arguments<6>();
    const bool wooden = picture == SearchEvent::SHOW_WOOD_CASKET;
    // `y` already holds the height of the lift, which the step function writes into the effect.
    DrawGame(wooden ? anim::game::WOODEN_CHEST : anim::game::RED_CHEST, x, y, kChestClosed);
    if (isUp) DrawGain(x, y - 17, ticks);
  }

  void GoalFlag(const Effect& effect) {
    const auto [x, y] = effect.Arguments<2>();
    app_.resGame_->DrawSeb(g_, origin_.x + x, origin_.y + y + 4, anim::game::GOAL_FLAG);
  }

  void LevelUp(const Effect& effect) {
    const auto [x, y, age] = effect.Arguments<3>();
    // Each frame lasts two ticks. Leaving here takes the word away together with the twinkle.
    if (age / 2 >= AppData::GetEffectMaxFrame(anim::effect::GET)) return;
    DrawEffect(anim::effect::GET, x, y, age / 2);
    if (age >= kWordShows) DrawCommon(anim::com::LEVEL_UP_LABEL, x - 24, y - 6, 0);
  }

  void DrawGain(int x, int y, int age) {
    DrawEffect(anim::effect::GET, x, y, age / 2);
    // The word stays after the twinkle has run out, for as long as the effect is drawn. A lifted
    // chest lingers for that.
    if (age >= kWordShows) DrawCommon(anim::com::GET_LABEL, x - 15, y - 4, 0);
  }

  void DrawPuff(int x, int y, int age) {
    DrawEffect(anim::effect::CHANGE_SMOKE, x - 40, y - 30, age);
  }

  /// Nothing once the animation is over.
  void DrawEffect(int seb, int x, int y, int frame) {
    app_.DrawEffect(g_, origin_.x + x, origin_.y + y, seb, frame);
  }
  void DrawCommon(int seb, int x, int y, int frame) {
    app_.resCom_->DrawSeb(g_, origin_.x + x, origin_.y + y, seb, frame);
  }
  void DrawGame(int seb, int x, int y, int frame) {
    app_.resGame_->DrawSeb(g_, origin_.x + x, origin_.y + y, seb, frame);
  }
  void DrawMonster(int monster, int x, int y, int height) {
    app_.enemyList_[monster].Draw(g_, origin_.x + x, origin_.y + y, height, anim::enemy::WALK_DOWN,
                                  0);
  }
  void DrawPoints(int x, int y, int kind, int amount, int age) {
    SearchCourse::DrawPoint(g_, origin_.x + x, origin_.y + y, kind, amount, age);
  }

  AppData& app_ = AppData::GetInstance();
  Graphics& g_;
  const Pixel origin_;
  const SearchCourse& run_;
};

}  // namespace

void CourseEffects::DrawEffect(Graphics& g, Pixel origin, const SearchCourse& run) const {
  EffectPainter painter(g, origin, run);
  // `list_` has the oldest effect in front, so the reversed view paints it last.
  for (const Effect& effect : std::views::reverse(list_)) painter.Draw(effect);
}

// Draws icon, plus sign and digits from left to right, each hopping two ticks behind its
// neighbour. At tick 5 the icon is 11 pixels up, the plus sign 8 and the first digit 4, while the
// second digit has not started.
void SearchCourse::DrawPoint(Graphics& g, int x, int y, int type, int num, int curFrame) {
  // The plus sign is the frame after the ten digits.
  constexpr int kPlusSign = 10, kTicksApart = 2;
  Pixel pen{x - 8, y - 16};
  // Each call moves the pen and sets the clock back for the next picture, so the order of the
  // calls is the order on the screen.
  const auto put = [&](int seb, int frame, int raised, int width) {
    const int hop = HeightAt(CourseEffects::kHop, curFrame);
    AppData::GetInstance().resCom_->DrawSeb(g, pen.x, pen.y - raised - hop, seb, frame);
    pen.x += width;
    curFrame -= kTicksApart;
  };
  put(anim::com::POINT_ICON, type, 4, 16);
  put(anim::com::DIGITS_POINTS, kPlusSign, 0, 9);
  // Widened first, because the lowest `int` has no positive counterpart. `abs` also keeps a minus
  // sign out of the digits, for which `digit - '0'` would give no frame.
  for (const char digit : std::to_string(std::abs(int64_t{num}))) {
    put(anim::com::DIGITS_POINTS, digit - '0', 0, 8);
  }
}

}  // namespace game
