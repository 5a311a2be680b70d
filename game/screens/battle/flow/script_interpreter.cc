/*
 * Plays script commands by finding each opcode's method in one table, which also holds the
 * command's length and the checks of its arguments. A method returns kWait to be called again with
 * the same command and kDone when it has finished. What it must remember in between it writes into
 * the command's own arguments. Commands with menus use this to open the menu in the first call and
 * to run it through RunMenus in later ones.
 */
#include "game/screens/battle/flow/script_interpreter.h"

#include <algorithm>
#include <array>
#include <utility>

#include "game/data/consumables.h"
#include "game/fighters/saved_fields.h"
#include "game/fighters/tactics.h"
#include "game/screens/battle/commands/commands.h"
#include "game/screens/companions/openers.h"
#include "game/state/app_data.h"
#include "game/world/command_checks.h"

namespace game {
namespace {

using namespace command_checks;
using enum BattleScript::Opcode;

// STATE_BATTLE_END itself is still accepted, but a state numbered above it would be refused.
constexpr auto IsState = IsBelow<STATE_BATTLE_END + 1>;
constexpr auto IsFood = IsRowOf<&Tables::consList_>;

}  // namespace

// The length counts the opcode as well: SCR_ITEM_EFFECT has 4 for itself, `begun`, the item and
// the target. Position 1 in a check is therefore the first argument.
constexpr CommandKind<ScriptInterpreter> ScriptInterpreter::kCommands[] = {
    {SCR_BATTLE_IN, 1, "open the battle", &Self::ProBattleIn},
    {SCR_CHANGE_STATE, 2, "change the state", &Self::ChangeState, {{1, IsState}}},
    {SCR_INPUT_COMMAND, 2, "take orders", &Self::TakeOrders},
    {SCR_ITEM_EFFECT, 4, "use an item", &Self::UseItem},
    {SCR_CHANGE_CHAR, 2, "swap the party", &Self::SwapParty},
    {SCR_WIN, 2, "win", &Self::Win},
    {SCR_FIRST_SURPRISE, 4, "surprise a side", &Self::Surprise},
    {SCR_FIRST_TALK, 2, "talk before", &Self::FirstTalk},
    {SCR_END_TALK, 2, "talk afterwards", &Self::EndTalk},
    {SCR_CHECK_END_SCRIPT, 2, "finish feeding", &Self::FinishFeeding, {{1, IsFood}}},
};

BattleScript::BattleScript() : CommandQueue(LengthIn<ScriptInterpreter>) {}

void ScriptInterpreter::Run() {
  scene_.script_.Run(*this, kCommands);
}

bool ScriptInterpreter::IsSoundInBackground(const Command& command) {
  constexpr std::array kMenus{SCR_INPUT_COMMAND, SCR_ITEM_EFFECT, SCR_CHANGE_CHAR};
  // The order matters: the kind must be known before its length is compared, and the length must
  // fit before Admits looks at arguments by position. SCR_WIN is not among the menus, because in a
  // background battle Win pushes a screen of its own instead.
  const auto* kind = KindOf(kCommands, command.opcode());
  return kind && command.size() == kind->length && Admits(*kind, command) &&
         std::ranges::count(kMenus, command.opcode()) == 0 &&
         std::ranges::all_of(command.elements(),
                             [](int element) { return element >= 0 && IsModest(element); });
}

Progress ScriptInterpreter::ChangeState(Command& command) {
  const auto [state] = command.Arguments<1>();
  scene_.ChangeState(static_cast<BattleState>(state));
  return Progress::kDone;
}

Progress ScriptInterpreter::Open(std::shared_ptr<BattleCommand> menu) {
  scene_.command_.PushBattleCommand(std::move(menu));
  // Waiting keeps the command in the script, so that its next call finds `begun` set and runs the
  // menu.
  return Progress::kWait;
}

// A menu points at fighters anew in each of its steps.
Progress ScriptInterpreter::RunMenus() {
  scene_.focusPoint_.clear();
  if (scene_.command_.ExecuteCommand()) return Progress::kWait;
  scene_.ClearFocus();
  scene_.SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
  return Progress::kDone;
}

Progress ScriptInterpreter::TakeOrders(Command& command) {
  auto [begun] = command.Arguments<1>();
  if (std::exchange(begun, 1)) return RunMenus();
  if (!scene_.autoBattle_) return Open(CreateMainCommand(scene_));
  // No menu is needed, so the command is done in its first call and queues the following state
  // itself.
  SetAutoBattle(field_);
  scene_.script_.AddCommandChangeState(STATE_ENEMY_THINK);
  return Progress::kDone;
}

Progress ScriptInterpreter::UseItem(Command& command) {
  auto [begun, item, target] = command.Arguments<3>();
  if (std::exchange(begun, 1)) return RunMenus();
  field_.SpendPartyTurn();
  return Open(CreateItemEffect(scene_, AppData::GetInstance().consList_[item], target));
}

Progress ScriptInterpreter::SwapParty(Command& command) {
  auto [begun] = command.Arguments<1>();
  if (!std::exchange(begun, 1)) return Open(CreateChangeChar(scene_));
  if (RunMenus() == Progress::kWait) return Progress::kWait;
  // UseItem spends the turn before its menu opens; here it is spent after the last menu has
  // closed, so that this and the bond work on the party as the menu left it.
  field_.SpendPartyTurn();
  scene_.RenewBond();
  return Progress::kDone;
}

Progress ScriptInterpreter::Win(Command& command) {
  auto [begun] = command.Arguments<1>();
  if (std::exchange(begun, 1)) return RunMenus();
  scene_.endState_ = BattleScene::END_STATE_WIN;
  if (!scene_.IsExAutoBattle()) return Open(CreateWin(scene_));
  AppData::Push(CreateBattleWin(CreateWin(scene_)));
  return Progress::kDone;
}

Progress ScriptInterpreter::FinishFeeding(Command& command) {
  // Nothing is changed before this wait is over, so exactly one piece of food is taken however
  // many steps the feeding lasts.
  if (field_.IsAnybodyStandingBusy()) return Progress::kWait;
  const auto [food] = command.Arguments<1>();
  field_.RemoveCaptured();
  AppData::GetInstance().consList_[food].Add(-1);
  return Progress::kDone;
}

}  // namespace game
