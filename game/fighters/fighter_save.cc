/*
 * Lists a fighter's fields for both saving and loading, so one sequence of calls sets the order
 * for the two directions. After loading, the values are checked and the lettered name is built
 * anew, as it is not stored. A companion is stored as a place in the player's box, a foe as a
 * whole monster.
 */
#include <algorithm>

#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/fighters/fighter.h"
#include "game/fighters/saved_fields.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {

void Fighter::ListFields(Fields& fields) {
  // The side comes first because `ListModel` chooses by it how the monster is stored.
  fields.Int(type_).CheckRange("the side of a fighter", type_, TYPE_PLAYER, TYPE_ENEMY);
  ListModel(fields);
  fields.Float(x_).Float(y_).Float(z_).Int(motion_, overwriteMotion_, frame_).Flag(hide_);
  fields.Int(actionAI_).IntArray(paramNow_).IntArray(paramMax_);
  ListBooleans(fields, dead_, itemUseActNone_, actNoneDecide_, poisonDamageCheck_);
  fields.Int(actionStep_).IntArray(bodyStateErrTime_);
  script_.ListCommands(fields);
  ListBooleans(fields, inputCommand_);
  fields.Int(mainCommand_, subCommand_, commandTarget_, inputFocusChar_);
  fields.Int(auraValue_, auraTime_).Flag(defence_).Int(nameNum_);
  fields.Int(bait_.item).Float(bait_.x).Float(bait_.y).Float(bait_.z).Int(bait_.percentLeft);
  fields.Int(emotionBalloon_, captureRatio_, oldForceID_);
  fields.Flag(enterBattle_, escapeFlag_, weakWord_, allHitFlag_).Int(script_.insert_index());
  // The rest is for loading alone. `NameWithLetter` needs both the monster and `nameNum_`, which
  // have been read by now.
  if (fields.Saving()) return;
  CheckFields(fields);
  NameWithLetter();
}

// A companion is the very monster of the player's box, not a copy.
void Fighter::ListModel(Fields& fields) {
  if (!IsCompanion()) {
    // A fighter made by the default constructor has no monster yet, so there must be one to read
    // into.
    if (fields.Loading()) model_ = std::make_shared<Enemy>();
    return model_->ListBoxFields(fields);
  }
  const Party& party = AppData::GetPlayer().party_;
  // When loading, this is only a first value, which the stored place replaces. The player's box
  // has to be filled before the battle is read.
  int place = party.IndexOf(model_.get());
  fields.Int(place).CheckIndex("a companion in the battle", place, party.enemyBox_.size());
  if (fields.Loading()) model_ = party.enemyBox_[place];
}

void Fighter::CheckFields(Fields& fields) const {
  const Tables& tables = AppData::GetInstance();
  fields.Check("the place of a fighter", AreModest(x_, y_, z_, bait_.x, bait_.y, bait_.z));
  // Both are looked up, since `motion_` comes back when an overwriting motion ends, and
  // `AnimationOf` uses the number as an index.
  fields.Check("the motion of a fighter",
               tables.motionList_.Has(motion_) && tables.motionList_.Has(GetMotion()));
  fields.Check("the frame of a fighter", frame_ >= 0 && IsModest(frame_));
  // The factor is a floating-point 100, so the product cannot overflow an `int` before it is
  // judged.
  for (int param = 0; param < PARAM_END; ++param) {
    // Its script holds them in hundredths.
    fields.Check("the values of a fighter",
                 AreModest(100. * paramNow_[param], 100. * paramMax_[param]));
  }
  fields.Check("the counters of a fighter",
               AreModest(auraValue_, auraTime_, captureRatio_, bait_.percentLeft));
  fields.CheckIndex("the orders of a fighter", mainCommand_, COMMAND_END);
  // There is no upper bound here: `subCommand_` means an enemy or a skill, depending on
  // `mainCommand_`.
  fields.Check("the target of a fighter", subCommand_ >= 0 && commandTarget_ >= 0);
  fields.Check("the food thrown at a fighter",
               bait_.item == kNone || tables.consList_.Has(bait_.item));
  fields.Check("the actions of a fighter",
               std::ranges::all_of(script_, ActionInterpreter::IsSound));
}

}  // namespace game
