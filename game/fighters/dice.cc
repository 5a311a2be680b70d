/*
 * Binds the battle's dice to the game's own random generator, through one shared object made on
 * first use.
 */
#include "game/fighters/dice.h"

#include "game/state/chance.h"

namespace game {
namespace {

class GameDice final : public Dice {
 public:
  int Below(int count) override { return Chance::GetRandInt(count); }
  int Between(int low, int high) override { return Chance::GetRand(low, high); }
};

}  // namespace

Dice& Dice::Game() {
  static GameDice dice;
  return dice;
}

}  // namespace game
