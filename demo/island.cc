/*
 * Runs the life of a small island in steps: a crab walks, finds wash ashore, and what it gathers
 * is counted and makes a flower grow. Each Update moves the crab first, then ages everything,
 * drops spent effects, perhaps adds a find and at last gathers at most one. Walking goes towards a
 * target if there is one and otherwise by steering. Distances on the ground count y twice, so the
 * shore and all obstacles are circles to the rules and flat ellipses on the screen.
 */
#include "demo/island.h"

#include <algorithm>
#include <cmath>

namespace demo {
namespace {

using Point = Island::Point;

// Finds lie at 80, within the shore at 88 that stops the crab, so it can get to them.
constexpr float kShore = 88, kBeach = 80, kMeadow = 58;  // from the middle to each
constexpr float kStride = 0.9f, kReach = 16, kArrived = 1.5f;
constexpr int kCheer = 45, kEffect = 24;  // steps

/// Ground is half as high as it is wide.
float Distance(Point a, Point b) {
  return std::hypot(a.x - b.x, (a.y - b.y) * 2);
}

Point OnGround(float angle, float distance) {
  // The halved sine undoes the doubling in Distance: straight down at 80 is 40 lower and measures
  // 80 again.
  return {Island::MIDDLE.x + distance * std::cos(angle),
          Island::MIDDLE.y + distance * std::sin(angle) / 2};
}

/// The nearest place at that distance from `middle`.
Point AtDistance(Point middle, Point at, float distance) {
  // The lower bound avoids a division by zero if both points are the same. The result is then
  // `middle` itself.
  const float now = std::max(Distance(middle, at), 0.01f);
  return {middle.x + (at.x - middle.x) * distance / now,
          middle.y + (at.y - middle.y) * distance / now};
}

}  // namespace

const std::array<Island::Obstacle, 5>& Island::Obstacles() {
  static constexpr std::array<Obstacle, 5> kAll = {{
      {{150, 66}, 34},  // the hut
      {{68, 70}, 8},    // palms
      {{199, 92}, 8},
      {{40, 92}, 14},   // the rock
      {{100, 50}, 12},  // the bush
  }};
  return kAll;
}

Island::Island(int64_t seed) : random_(seed) {
  finds_.reserve(FINDS_AT_ONCE);
  flowers_.reserve(FLOWERS);
  effects_.reserve(64);
  for (int i = 0; i < 5; ++i) {
    PlantFlower();
    // Ages are 40 steps apart, so the first flowers are not all alike.
    flowers_.back().age = 2 * GROW_STEPS - i * 40;
  }
}

bool Island::IsComplete() const {
  return std::ranges::none_of(counts_, [](int count) { return count == 0; });
}

void Island::WalkTo(Point target) {
  if (Distance(MIDDLE, target) > kShore) target = AtDistance(MIDDLE, target, kShore);
  target_ = target;
}

void Island::Steer(int x, int y) {
  steering_ = {static_cast<float>(x), static_cast<float>(y)};
  // Released keys leave the target alone, so a walk begun by WalkTo goes on.
  if (x != 0 || y != 0) target_.reset();
}

std::optional<Island::Kind> Island::Update() {
  Point way = steering_;
  if (target_) way = {target_->x - crab_.at.x, target_->y - crab_.at.y};
  // Arrival counts from 1.5 away, more than one stride of 0.9, so the crab does not step to and
  // fro across its target.
  if (target_ && Distance(crab_.at, *target_) < kArrived) target_.reset();
  const bool walks = way.x != 0 || way.y != 0;
  crab_.walks = walks ? crab_.walks + 1 : 0;
  crab_.rests = walks ? 0 : crab_.rests + 1;
  if (walks) Walk(way);
  if (crab_.cheers > 0) --crab_.cheers;

  for (Find& find : finds_) ++find.age;
  for (Flower& flower : flowers_) ++flower.age;
  for (Effect& effect : effects_) ++effect.age;
  std::erase_if(effects_, [](const Effect& effect) { return effect.age > kEffect; });
  WashAshore();
  return Gather();
}

void Island::Walk(Point way) {
  // Measured like Distance, so a step covers the same ground in each direction: straight down has
  // length 2 and moves y by 0.45, which counts as 0.9. `way` must not be zero, which Update makes
  // sure of.
  const float length = std::hypot(way.x, way.y * 2);
  const Point before = crab_.at;
  Point at{before.x + way.x / length * kStride, before.y + way.y / length * kStride};
  for (const Obstacle& thing : Obstacles()) {
    // Puts the crab on the rim rather than stopping it, so it slides around the obstacle. The
    // shore comes afterwards and has the last word.
    if (Distance(thing.at, at) < thing.radius) at = AtDistance(thing.at, at, thing.radius);
  }
  if (Distance(MIDDLE, at) > kShore) at = AtDistance(MIDDLE, at, kShore);
  crab_.at = at;
  if (way.x != 0) crab_.looksLeft = way.x < 0;
  // Dust at the 7th step of a walk and every 14 steps after that.
  if (crab_.walks % 14 == 7) effects_.push_back({EffectKind::kDust, at});
  // Something is in the way.
  if (target_ && Distance(before, at) < kStride / 4) target_.reset();
}

void Island::WashAshore() {
  // While the beach is full the countdown stands still, because the first test ends the condition
  // before it.
  if (finds_.size() >= FINDS_AT_ONCE || --nextFind_ > 0) return;
  nextFind_ = 90 + Chance(120);
  // The sea keeps the better things for longer.
  const int kind = std::min({Chance(KIND_COUNT), Chance(KIND_COUNT + 2), Chance(KIND_COUNT + 4)});
  // More of it comes to the front, where the beach is wide.
  const float angle = static_cast<float>(Chance(628)) / 100;
  // Changing the sign of the angle turns back into front: 4.71 has a sine of about -1, and -4.71
  // one of about 1.
  const Point at = OnGround(std::sin(angle) < -0.3f ? -angle : angle, kBeach);
  const bool taken =
      std::ranges::any_of(finds_, [&](const Find& f) { return Distance(f.at, at) < 26; }) ||
      std::ranges::any_of(Obstacles(),
                          [&](const Obstacle& o) { return Distance(o.at, at) < o.radius + 10; });
  // If the place is taken nothing comes this time, and the next try follows after the new wait set
  // above.
  if (!taken) finds_.push_back({at, static_cast<Kind>(kind)});
}

std::optional<Island::Kind> Island::Gather() {
  const auto find = std::ranges::find_if(finds_, [this](const Find& f) {
    // A find has to have washed in completely before the crab can take it.
    return f.age >= WASH_STEPS && Distance(f.at, crab_.at) < kReach;
  });
  if (find == finds_.end()) return std::nullopt;
  const Kind kind = find->kind;
  effects_.push_back({EffectKind::kSparkle, find->at});
  // Kind and place have been copied by now, since erasing makes `find` invalid.
  finds_.erase(find);
  ++counts_[kind];
  crab_.cheers = kCheer;
  PlantFlower();
  return kind;
}

void Island::PlantFlower() {
  if (flowers_.size() >= FLOWERS) return;
  // On a crowded meadow it gives up after 40 places, and no flower is added.
  for (int tries = 0; tries < 40; ++tries) {
    const float angle = static_cast<float>(Chance(628)) / 100;
    Point at = OnGround(angle, static_cast<float>(12 + Chance(static_cast<int>(kMeadow) - 12)));
    at.y -= 4;  // the meadow lies a little higher
    const bool taken =
        std::ranges::any_of(flowers_, [&](const Flower& f) { return Distance(f.at, at) < 12; }) ||
        std::ranges::any_of(Obstacles(),
                            [&](const Obstacle& o) { return Distance(o.at, at) < o.radius + 4; });
    if (taken) continue;
    flowers_.push_back({at, Chance(FLOWER_KINDS)});
    return;
  }
}

}  // namespace demo
