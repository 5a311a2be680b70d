/*
 * Paints the island's world from back to front: sea, sky, surf, finds still afloat, the island,
 * and then what stands on it. Draw first derives the horizon and the island's corner from the
 * screen's size, and all the helpers and both conversions of places depend on these. Apart from
 * the island's own state, every animation is computed from one step counter, so Update only has to
 * count.
 */
#include "demo/scene.h"

#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb.h"

namespace demo {
namespace {

using velmo::loom::Graphics;
using velmo::loom::Matrix;
using velmo::loom::Seb;

constexpr int kSky = static_cast<int>(0xFF30B5EC), kSea = static_cast<int>(0xFF2A74B8);
constexpr int kIslandWidth = 236, kIslandHeight = 150;
constexpr int kBackdropSky = 128, kBackdropHeight = 176;

/// Goes on and on from `from` to `to`.
int Drift(int step, int from, int to, int stepsPerPixel, int start) {
  // `to` must be greater than `from`, and is itself never reached. From -90 to 250 with start 210,
  // step 0 gives 120; 130 pixels later it wraps to -90.
  return from + (step / stepsPerPixel + start) % (to - from);
}

}  // namespace

Scene::Scene(velmo::loom::ResourceManager& pictures) : pictures_(pictures) {
  // 5 obstacles, 28 flowers, 5 finds and the crab make 39, so within these limits the list doesn't
  // grow while drawing.
  things_.reserve(64);
}

Island::Point Scene::ToIsland(int x, int y) const {
  return {static_cast<float>(x) - corner_.x, static_cast<float>(y) - corner_.y};
}

Island::Point Scene::ToScreen(Island::Point at) const {
  // Rounded so that pictures sit on whole pixels; the corner is whole already.
  return {corner_.x + std::round(at.x), corner_.y + std::round(at.y)};
}

void Scene::Draw(Graphics& g, const Island& island, int width, int height) {
  // A height of 320 puts the horizon at 80, a height of 200 at the minimum of 60.
  horizon_ = std::max(60, height / 4);
  // Two fifths of the spare height go above the island. On 240 x 320 the corner is (2, 80 + 90 * 2
  // / 5) = (2, 116). On a narrower screen x turns negative and the island overhangs both sides.
  corner_ = {static_cast<float>((width - kIslandWidth) / 2),
             static_cast<float>(horizon_ + (height - horizon_ - kIslandHeight) * 2 / 5)};
  DrawSea(g, width, height);
  DrawSky(g, width);
  DrawAt(g, {}, SURF, step_ / 24 % 4);
  // Before the island, so that its picture covers what floats in behind its edge.
  DrawWashingFinds(g, island);
  DrawAt(g, {}, ISLAND, 0);
  if (island.Target()) DrawAt(g, *island.Target(), MARKER, step_ / 6 % 4);
  GatherThings(island);
  for (const Thing& thing : things_) DrawAt(g, thing.at, thing.picture, thing.frame);
  DrawEffects(g, island);
}

void Scene::DrawSea(Graphics& g, int width, int height) const {
  // The backdrop reaches 176 - 128 = 48 pixels below the horizon, and plain sea starts there.
  // Neither rectangle fills that strip, so the backdrop has to cover it.
  const int top = horizon_ + kBackdropHeight - kBackdropSky;
  g.FillRect(0, static_cast<float>(top), static_cast<float>(width),
             static_cast<float>(height - top), kSea);
  g.FillRect(0, 0, static_cast<float>(width), static_cast<float>(horizon_), kSky);
  pictures_.seb[BACKDROP]->DrawRepeat(g, 0, static_cast<float>(horizon_), width, kBackdropHeight,
                                      0);
  // Glints of light come and go all over the water.
  for (int i = 0; i < width * (height - top) / 1800; ++i) {
    // Each glint shows for four counts of ten steps and hides for four; i * 5 shifts the phases.
    // The place changes only when shown / 8 does, while the glint is hidden, so no jump is seen.
    // On 240 x 320, glint 1 at step 30 has shown = 8 and place = 12160, which puts it at x 160, 9
    // below top.
    const int shown = step_ / 10 + i * 5;
    const int place = shown / 8 * 7919 + i * 4241;
    if (shown % 8 >= 4) continue;
    DrawPicture(g, static_cast<float>(place % width),
                static_cast<float>(top + place / 7 % (height - top)), GLINT, shown % 8);
  }
}

void Scene::DrawSky(Graphics& g, int width) const {
  // `speed` is in steps per pixel, so a greater number is slower: the clouds near the horizon
  // drift slowest.
  const auto cloud = [&](int frame, int y, int speed, int start) {
    DrawPicture(g, static_cast<float>(Drift(step_, -90, width + 10, speed, start)),
                static_cast<float>(horizon_ - y), CLOUDS, frame);
  };
  cloud(1, 34, 22, 210);
  cloud(0, 62, 14, 100);
  cloud(1, 84, 10, 30);
  const int bob = step_ / 30 % 2;
  // Subtracting the drift makes the boat sail left, from 40 pixels beyond the right edge to 39
  // beyond the left.
  DrawPicture(g, static_cast<float>(width + 40 - Drift(step_, 0, width + 80, 26, 90)),
              static_cast<float>(horizon_ + 18 + bob), BOAT, 0);
  const float flight = static_cast<float>(step_) / 90;
  DrawPicture(g, static_cast<float>(Drift(step_, -30, width + 30, 3, 150)),
              static_cast<float>(horizon_ - 20) + 10 * std::sin(flight), GULL, step_ / 9 % 4);
}

void Scene::GatherThings(const Island& island) {
  things_.clear();
  const auto& obstacles = Island::Obstacles();
  const int sway[] = {0, 1, 2, 1};
  // The pictures are matched to the obstacles by index, so the order in Obstacles() must stay in
  // step with this list.
  things_.push_back({obstacles[0].at, HUT, 0});
  things_.push_back({obstacles[1].at, PALM, sway[step_ / 40 % 4]});
  // One phase ahead, so the two palms don't sway together.
  things_.push_back({obstacles[2].at, PALM, sway[(step_ / 40 + 1) % 4]});
  things_.push_back({obstacles[3].at, ROCK, 0});
  things_.push_back({obstacles[4].at, BUSH, 0});
  for (const Island::Flower& flower : island.Flowers()) {
    // Ages 0 to 149 give shape 0, 150 to 299 shape 1, and older flowers keep shape 2. Three frames
    // belong to each kind: kind 2 fully grown is frame 8.
    const int shape = std::min(flower.age / Island::GROW_STEPS, 2);
    things_.push_back({flower.at, FLOWERS, flower.kind * 3 + shape});
  }
  for (const Island::Find& find : island.Finds()) {
    // Younger finds are left to DrawWashingFinds, so each is drawn once.
    if (find.age >= Island::WASH_STEPS) things_.push_back({find.at, FINDS, find.kind});
  }
  const Island::Crab& crab = island.GetCrab();
  things_.push_back({crab.at, CRAB, CrabFrame(crab)});
  // Greater y is nearer and is drawn later. Things with equal y may come in either order.
  std::ranges::sort(things_, {}, [](const Thing& thing) { return thing.at.y; });
}

int Scene::CrabFrame(const Island::Crab& crab) const {
  // Joy shows only while the crab stands; walking goes first.
  if (crab.cheers > 0 && crab.walks == 0) return 6 + crab.cheers / 8 % 2;
  if (crab.walks > 0) {
    // Frames 2 to 5 last five steps each, so step 20 of a walk is back at frame 2.
    const int frame = 2 + crab.walks / 5 % 4;
    return Seb::GetFlipFrame(frame, crab.looksLeft);
  }
  return crab.rests % 200 < 8 ? 1 : 0;
}

/// What the sea brings bobs in from deeper water.
void Scene::DrawWashingFinds(Graphics& g, const Island& island) const {
  for (const Island::Find& find : island.Finds()) {
    if (find.age >= Island::WASH_STEPS) continue;
    // The distance from the middle shrinks from 1.4 times at age 0 to 1.2 at age 20 and reaches 1
    // at age 40, where GatherThings takes over without a jump.
    const float out = 1 + 0.4f * (1 - static_cast<float>(find.age) / Island::WASH_STEPS);
    const Island::Point middle = Island::MIDDLE;
    DrawAt(g, {middle.x + (find.at.x - middle.x) * out, middle.y + (find.at.y - middle.y) * out},
           FINDS, find.kind);
  }
}

void Scene::DrawEffects(Graphics& g, const Island& island) const {
  for (const Island::Effect& effect : island.Effects()) {
    const bool sparkles = effect.kind == Island::EffectKind::kSparkle;
    // From age 18 the last frame, 3, is held until the island drops the effect.
    DrawAt(g, effect.at, sparkles ? SPARKLE : PUFF, std::min(effect.age / 6, 3));
  }
}

void Scene::DrawPicture(Graphics& g, float x, float y, Pictures picture, int frame) const {
  pictures_.seb[picture]->Draw(g, x, y, frame, -1);
}

void Scene::DrawAt(Graphics& g, Island::Point at, Pictures picture, int frame) const {
  const Island::Point place = ToScreen(at);
  DrawPicture(g, place.x, place.y, picture, frame);
}

}  // namespace demo
