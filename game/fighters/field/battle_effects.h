#pragma once

#include <array>
#include <variant>
#include <vector>

#include "game/fighters/field/spot.h"

namespace game {

class Fields;

// Each kind of effect has `Advance`, which plays a frame and answers false when it is over.

struct DamageNumber {
  /// How high a digit hops, by its frame.
  static constexpr std::array<int, 4> damageTable{1, 1, 0, 0};

  bool Advance();
  bool IsShown() const { return delay <= 0; }

  int type = 1;  // only saved and loaded
  int points = 0;
  int ordinary = 1;  // 0 for a critical hit
  int x = 0, y = 0;
  int frame = 0, delay = 3;
};

/// An animation of the effect archive, played once.
struct OneShot {
  bool Advance();

  int animation = 0;
  Spot spot;
  int frame = 0;
};

/// A beaten monster that flies off in an arc.
struct FlyingMonster {
  static constexpr int kWholeArc = 4096;

  bool Advance();

  int side = 0, species = 0, animation = 0;
  Spot spot;
  int arc = -113;  // it hangs for a frame before it goes
  int frame = 0;
};

/// What an enemy leaves behind.
struct DroppedBag {
  bool Advance();

  Spot spot;
  int wait = 0, frame = 0;
};

/// The place of a kind here is its number in saves.
using BattleEffect = std::variant<DamageNumber, OneShot, FlyingMonster, DroppedBag>;

/// The effects that play by themselves once they are added. No action begins while there is one. A
/// part of `Battlefield`.
class BattleEffects {
 public:
  void AddEffDamageNum(int points, bool critical, int x, int y) {
    effects_.push_back(DamageNumber{.points = points, .ordinary = !critical, .x = x, .y = y});
  }
  void AddEffect(int animation, Spot spot) { effects_.push_back(OneShot{animation, spot}); }
  void AddEffectPopEnemy(int side, int species, int animation, Spot spot) {
    effects_.push_back(FlyingMonster{side, species, animation, spot});
  }
  void AddEffectGetCasket(Spot spot, int wait) { effects_.push_back(DroppedBag{spot, wait}); }

  void UpdataEffect();

  const std::vector<BattleEffect>& All() const { return effects_; }
  template <typename Kind>
  int GetEffectNum() const {
    int count = 0;
    for (const BattleEffect& effect : effects_) count += std::holds_alternative<Kind>(effect);
    return count;
  }

  void ListFields(Fields& fields);

 private:
  std::vector<BattleEffect> effects_;
};

}  // namespace game
