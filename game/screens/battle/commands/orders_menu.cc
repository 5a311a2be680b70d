/*
 * Asks each companion who can act for an order and writes it into that fighter's mainCommand_,
 * subCommand_ and commandTarget_. Updata runs a state machine: CHECK tests the companion at
 * inputChar_, INPUT picks a command, and the SELECT steps settle its details. GoOn and GoBack move
 * the index and return to CHECK. The menu ends with the index past the party when the orders are
 * complete, or below 0 when the player has backed out.
 */
#include "game/screens/battle/commands/orders_menu.h"

#include <utility>

#include "game/data/fix_event.h"
#include "game/numbers/events.h"
#include "game/screens/battle/commands/menu_parts.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr std::array<MenuRow, Fighter::COMMAND_END> kCommands{
    {{u"こうげき", 4}, {u"とくぎ", 5}, {u"ぼうぎょ", 6}}};

}  // namespace

void OrdersMenu::Init() {
  for (const auto& companion : scene_.field.Party()) companion->inputCommand_ = false;
}

bool OrdersMenu::Updata() {
  // Decide pushed the skill menu, so the next call that finds this step reads its answer. That may
  // move the index on, and the loop below then passes over fallen companions within the same call.
  if (step_ == INPUT_STATE_SELECT_SKILL) TakeSkill();
  while (step_ == INPUT_STATE_CHECK && !IsComplete()) CheckCompanion();
  if (IsComplete()) return false;
  ShowSoftLabels();
  if (step_ == INPUT_STATE_INPUT) {
    ChooseCommand();
  } else if (step_ == INPUT_STATE_SELECT_ATTACK) {
    ChooseEnemy();
  } else if (step_ == INPUT_STATE_ERR) {
    if (scene_.CheckTelop()) GoOn();
  } else if (scene_.CheckTelop() || IsBackPressed()) {
    scene_.field.telop_.DeleteTelop();
    inputSelect_ = Fighter::COMMAND_ATTACK;
    step_ = INPUT_STATE_INPUT;
  }
  // GoOn or GoBack may have moved the index during this call, so both ends are tested again.
  return inputChar_ >= 0 && !IsComplete();
}

void OrdersMenu::ShowSoftLabels() const {
  const bool mayFlare = step_ == INPUT_STATE_INPUT && Companion().IsAuraMax();
  scene_.SetSoftLabel(mayFlare ? AppData::SOFT_AURA : AppData::SOFT_NONE,
                      step_ == INPUT_STATE_ERR ? AppData::SOFT_NONE : AppData::SOFT_MODORU);
}

void OrdersMenu::CheckCompanion() {
  if (Companion().dead_) return GoOn();
  if (Companion().ActCheck()) {
    inputSelect_ = Companion().mainCommand_;
    step_ = INPUT_STATE_INPUT;
  } else {
    scene_.field.telop_.Announce(Companion().GetActErrStr());
    step_ = INPUT_STATE_ERR;
  }
}

void OrdersMenu::ChooseCommand() {
  scene_.MarkCompanion(inputChar_);
  if (ExplainAura()) return;
  inputSelect_ = Wrapped(inputSelect_ + ReadUpDown(), Fighter::COMMAND_END);
  if (AppData::IsPushSoftLabel(AppData::SOFT_AURA)) {
    StartAura();
  } else if (scene_.IsPressed(Keys::Select) ||
             (inputSelect_ == Fighter::COMMAND_SKILL && scene_.IsPressed(Keys::Right))) {
    Decide();
  } else if (IsBackPressed()) {
    GoBack();
  }
}

bool OrdersMenu::ExplainAura() const {
  FixEvent& tutorial = AppData::GetInstance().eventList_[EV_FIRST_AURA];
  return Companion().IsAuraMax() && !tutorial.CheckEvent() &&
         tutorial.ExeEvent(Companion().GetName());
}

void OrdersMenu::StartAura() {
  step_ = INPUT_STATE_SELECT_AURA;
  if (!Companion().StartAuraTime()) return;
  AppData::GetInstance().PlaySe(RESSND_SE_AURA);
  Companion().AddStartAuraTelop(scene_.field);
}

// The same command as last turn starts from last turn's target or skill.
void OrdersMenu::Decide() {
  Fighter& companion = Companion();
  // subCommand_ holds an enemy's index after an attack but a list entry after a skill, so the
  // value left by a different command must not carry over.
  if (std::exchange(companion.mainCommand_, inputSelect_) != inputSelect_) {
    companion.subCommand_ = companion.commandTarget_ = 0;
  }
  if (inputSelect_ == Fighter::COMMAND_ATTACK) {
    enemy_.emplace(scene_, TargetChoice::Rule{.all = companion.IsAllAttack()},
                   companion.subCommand_);
    step_ = INPUT_STATE_SELECT_ATTACK;
  } else if (inputSelect_ == Fighter::COMMAND_SKILL) {
    // A second pointer stays here, because the answer is read only after the pushed menu has had
    // its turn.
    skills_ = std::make_shared<SkillMenu>(scene_, inputChar_);
    scene_.command_.PushBattleCommand(skills_);
    step_ = INPUT_STATE_SELECT_SKILL;
  } else {
    GoOn();
  }
}

void OrdersMenu::ChooseEnemy() {
  // Steering comes first, so an arrow and Select in the same call take the new target.
  enemy_->Steer();
  if (scene_.IsPressed(Keys::Select)) {
    Companion().subCommand_ = enemy_->Target();
    GoOn();
  } else if (IsBackPressed()) {
    step_ = INPUT_STATE_INPUT;
  }
}

void OrdersMenu::TakeSkill() {
  // The member is emptied here, while the temporary keeps the menu alive until its answer has been
  // taken.
  const std::optional<ListMenu::Choice> choice = std::exchange(skills_, nullptr)->Answer();
  Companion().subCommand_ = choice ? choice->entry : 0;
  Companion().commandTarget_ = choice ? choice->target : 0;
  step_ = INPUT_STATE_INPUT;
  if (choice) GoOn();
}

void OrdersMenu::GoOn() {
  Companion().inputCommand_ = true;
  ++inputChar_;
  step_ = INPUT_STATE_CHECK;
}

// Steps back at least once, then on past companions who cannot act: from 2, with 1 unable to act,
// the index goes 2, 1, 0. The bound is tested first, since Companion() cannot look up -1.
void OrdersMenu::GoBack() {
  do {
    --inputChar_;
  } while (inputChar_ >= 0 && !Companion().ActCheck());
  if (inputChar_ >= 0) Companion().inputCommand_ = false;
  step_ = INPUT_STATE_CHECK;
}

void OrdersMenu::Draw(Graphics& g, int ofx, int ofy) {
  // Between companions the index may lie outside the party, so Companion() must not be reached.
  if (step_ == INPUT_STATE_CHECK) return;
  if (step_ == INPUT_STATE_ERR || step_ == INPUT_STATE_SELECT_AURA) return DrawNotice(g, scene_);
  const bool asking = step_ == INPUT_STATE_INPUT;
  DrawMenuColumn(g, scene_,
                 {kCommands, inputSelect_, 49, GameView::VALUE_BATTLE_INPUT_SELECT, asking},
                 {ofx, ofy});
  if (asking) {
    paint::TextCentred(g, Phrase(u"<0>はどうする？", Companion().GetName()),
                       {ofx + 80, ofy + 31, 160, 12}, paint::kWhite);
  } else if (step_ == INPUT_STATE_SELECT_ATTACK) {
    enemy_->DrawBeside(g, {ofx, ofy});
  }
}

bool OrdersMenu::SetTouchValue(int type, int value) {
  const bool aiming = step_ == INPUT_STATE_SELECT_ATTACK;
  if (type == GameView::VALUE_BATTLE_SUB_INPUT && aiming) {
    enemy_->PointAt(value);
    return true;
  }
  if (type != GameView::VALUE_BATTLE_INPUT_SELECT) return false;
  // Touching a command gives up the aiming. It only moves the cursor; Select still has to confirm.
  if (aiming) step_ = INPUT_STATE_INPUT;
  inputSelect_ = Wrapped(value, Fighter::COMMAND_END);
  return true;
}

}  // namespace game
