#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "javalib/jrandom.h"

namespace demo {

/// A little world: a crab runs about its island and gathers what the sea brings, and for everything
/// that it finds a flower grows. It advances in steps of a sixtieth of a second and knows nothing
/// of screens. Places are pixels of the island's picture.
class Island {
 public:
  struct Point {
    float x = 0, y = 0;
  };
  enum Kind { SHELL, STARFISH, COCONUT, FEATHER, BOTTLE, PEARL, KEY, CROWN, KIND_COUNT };

  struct Find {
    Point at;
    Kind kind;
    int age = 0;
  };
  struct Flower {
    Point at;
    int kind;
    int age = 0;
  };
  enum class EffectKind { kSparkle, kDust };
  struct Effect {
    EffectKind kind;
    Point at;
    int age = 0;
  };
  struct Crab {
    Point at{118, 96};
    bool looksLeft = false;
    int walks = 0;  // steps without a rest
    int rests = 0;
    int cheers = 0;  // steps that its joy still lasts
  };
  /// What blocks the way, as wide as it is here and half as high.
  struct Obstacle {
    Point at;
    float radius;
  };

  static constexpr int FINDS_AT_ONCE = 5, FLOWERS = 28, FLOWER_KINDS = 4;
  static constexpr int WASH_STEPS = 40;   // that a find takes from the sea to the sand
  static constexpr int GROW_STEPS = 150;  // that a flower takes from one shape to the next

  explicit Island(int64_t seed);

  /// Walks by itself to a place on the island, or as near as it gets.
  void WalkTo(Point target);
  /// Walks by hand, -1 to 1 each way.
  void Steer(int x, int y);
  /// What was found in this step.
  std::optional<Kind> Update();

  const Crab& GetCrab() const { return crab_; }
  const std::optional<Point>& Target() const { return target_; }
  const std::vector<Find>& Finds() const { return finds_; }
  const std::vector<Flower>& Flowers() const { return flowers_; }
  const std::vector<Effect>& Effects() const { return effects_; }
  int Count(Kind kind) const { return counts_[kind]; }
  /// Every kind was found.
  bool IsComplete() const;

  static const std::array<Obstacle, 5>& Obstacles();
  static constexpr Point MIDDLE{118, 78};

 private:
  void Walk(Point direction);
  void WashAshore();
  std::optional<Kind> Gather();
  void PlantFlower();
  int Chance(int count) { return random_.NextInt(count); }

  velmo::loom::JRandom random_;
  Crab crab_;
  std::optional<Point> target_;
  Point steering_;
  std::vector<Find> finds_;
  std::vector<Flower> flowers_;
  std::vector<Effect> effects_;
  std::array<int, KIND_COUNT> counts_{};
  int nextFind_ = 60;  // steps until the sea brings something
};

}  // namespace demo
