/*
 * Runs a fighter's turn by filling its script once and then waiting until that is empty.
 * `BeginTurn` resets the progress, `Action` is asked repeatedly, and `EndTurn` clears what holds
 * for one turn.
 */
#include "game/fighters/battlefield.h"
#include "game/fighters/dice.h"
#include "game/fighters/fighter.h"
#include "game/fighters/tactics.h"

namespace game {

void Fighter::BeginTurn() {
  actionStep_ = 0;
  // Remembered, so that one who is cured during the turn still does not act in it.
  actNoneDecide_ = !ActCheck();
  poisonDamageCheck_ = false;
}

void Fighter::EndTurn() {
  defence_ = false;
  SubAuraTime();
  itemUseActNone_ = false;
  script_.Clear();
}

bool Fighter::Action(Battlefield& field) {
  if (itemUseActNone_ || dead_) {
    script_.Clear();
    return true;
  }
  if (IsBusy()) return false;
  // The script was filled earlier and has run out, so the action is over.
  if (actionStep_ != 0) return true;
  if (BodyStateCheck({BODY_STATE_SLEEP, BODY_STATE_PARALYSIS})) return true;
  // Stands before the test of `actNoneDecide_`, which is also set for the confused and would end
  // their turn.
  if (BodyStateCheck(BODY_STATE_CONFU)) return ActConfused(field);
  if (actNoneDecide_) return true;

  actionStep_ = 1;
  if (IsCompanion() && !field.background_) {
    FollowOrders(field);
  } else {
    SetActionAI(*this, field, Dice::Game());
  }
  return false;
}

bool Fighter::ActConfused(Battlefield& field) {
  // 51 throws of 100 pick the party, whichever side the confused one is on.
  const int side = Dice::Game().Below(100) < 51 ? TYPE_PLAYER : TYPE_ENEMY;
  const int victim = GetRandomTarget(field.Side(side), Dice::Game());
  if (victim == kNone) return true;
  script_.AddCommandAttack(side, victim);
  script_.AddCommandEndWait();
  actionStep_ = 1;
  return false;
}

void Fighter::FollowOrders(const Battlefield& field) {
  if (mainCommand_ == COMMAND_DEFENCE) return script_.AddCommandDefence();
  if (mainCommand_ == COMMAND_SKILL) return script_.AddCommandSkill(subCommand_, commandTarget_);
  // Written back, so the menu later opens on the enemy that was really attacked.
  subCommand_ = StandingOrFirst(field.Enemies(), subCommand_);
  script_.AddCommandAttack(TYPE_ENEMY, subCommand_);
  script_.AddCommandEndWait();
}

}  // namespace game
