/*
 * Draws the things in a battle that are not fighters: bait, skill animations and short-lived
 * effects. Each position is turned into screen units and moved by the caller's offset. A
 * BattleEffect is a variant whose held type selects the DrawKind overload, so a new type needs an
 * overload too. Frame counters are only read here, so drawing twice in a step shows the same
 * picture.
 */
#include "framework/util/math/graph.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/numbers/world_animations.h"
#include "game/screens/battle/picture/actors.h"
#include "game/screens/battle/picture/battle_layout.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/util/number_text.h"
#include "game/world/animations.h"

namespace game {
namespace {

Pixel Shifted(Spot spot, Pixel offset) {
  return Pixel{spot.x, spot.y} + offset;
}

}  // namespace

void ActorPainter::Draw(const Fighter::Bait& bait, Pixel offset) const {
  const auto [x, y] = Shifted(Spot::At(bait.x, bait.y, bait.z), offset);
  AppData::GetInstance().consList_[bait.item].DrawIconCenter(g_, x, y, bait.percentLeft);
}

void ActorPainter::Draw(const SkillEffect& animation, Pixel offset) const {
  const auto [x, y] = Shifted(Spot::At(animation.x_, animation.y_, animation.z_), offset);
  animation.DrawEffect(g_, x, y);
}

void ActorPainter::Draw(const BattleEffect& effect, Pixel offset) const {
  DrawOrReport(g_, [&] { std::visit([&](const auto& kind) { DrawKind(kind, offset); }, effect); });
}

void ActorPainter::DrawKind(const DamageNumber& number, Pixel offset) const {
  constexpr int kFramesBetweenDigits = 2;
  if (!number.IsShown()) return;
  const auto [x, y] = Pixel{number.x, number.y} + offset;
  // The burst drops by one unit in frame 7 and rises by one in frame 9; in other frames it stays
  // put.
  const int bounce = (number.frame == 7) - (number.frame == 9);
  paint::Frame(g_, pictures_, anim::battle::DAMAGE_BURST, x, y + bounce, number.frame > 4);
  AppData::DrawNumAnime(g_, NumberText(number.points).view(),
                        number.ordinary ? anim::com::DIGITS_BLUE : anim::com::DIGITS_CRITICAL, x,
                        y - 14, 0, paint::kCentre, DamageNumber::damageTable, number.frame,
                        /*reverse=*/true, kFramesBetweenDigits);
}

void ActorPainter::DrawKind(const OneShot& shot, Pixel offset) const {
  const auto [x, y] = Shifted(shot.spot, offset);
  AppData::GetInstance().DrawEffect(g_, x, y, shot.animation, shot.frame);
}

void ActorPainter::DrawKind(const FlyingMonster& flyer, Pixel offset) const {
  AppData& app = AppData::GetInstance();
  const auto [x, y] = Shifted(flyer.spot, offset);
  // The curve's middle point lies 120 aside and 240 up, its end 240 aside on the ground, so a
  // monster of the player's side flies left and others fly right. A negative `arc` holds it at the
  // start.
  const int reach = flyer.side == Fighter::TYPE_PLAYER ? -120 : 120;
  const auto [across, height] =
      Graph::Bezier(0, 0, reach, -240, 2 * reach, 0, std::max(flyer.arc, 0));
  app.enemyList_[flyer.species].Draw(g_, x + across, y, height, flyer.animation, 0);
  // The smoke stays where the flight began, as it does not take `across`.
  app.DrawEffect(g_, x, y + 4, anim::effect::FLYING_SMOKE, flyer.frame);
}

void ActorPainter::DrawKind(const DroppedBag& bag, Pixel offset) const {
  const auto [x, y] = Shifted(bag.spot, offset);
  paint::Game(g_, anim::game::LOOT_BAG, x, y, 0);
  // The bag itself is drawn before, during and after the sparkle, which starts once `wait` is
  // below zero.
  if (bag.wait >= 0 || bag.frame >= SparkleTicks()) return;
  // Each picture lasts two ticks. The label joins at tick 6, together with picture 3.
  AppData::GetInstance().DrawEffect(g_, x, y - 23, anim::effect::GET, bag.frame / 2);
  if (bag.frame > 5) paint::Common(g_, anim::com::GET_LABEL, x - 15, y - 27);
}

}  // namespace game
