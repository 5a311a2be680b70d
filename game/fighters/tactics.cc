/*
 * Decides for fighters who have no orders. `SetActionAI` makes a `Tactician` for a single
 * decision, which lists the skills that can be paid for, throws a mood and queues an attack, a
 * skill, a defence or an escape in the fighter's script. `SetAutoBattle` only fills in the command
 * fields of the party, and `CheckAutoCapture` only answers a proposal that the caller has to carry
 * out. Targets are places in a force, with `Fighter::kNone` for nobody.
 */
#include "game/fighters/tactics.h"

#include <algorithm>
#include <vector>

#include "game/data/battle/skill.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/fighters/formulas.h"
#include "game/state/app_data.h"

namespace game {
namespace {

int Health(const Fighter& fighter) {
  return fighter.GetParamRatio(Fighter::PARAM_HP);
}

// Of equally weak fighters the foremost is chosen, as only a lower value replaces it.
int WeakestStanding(const Force& force) {
  int weakest = FirstStanding(force);
  for (int index = weakest + 1; index < std::ssize(force); ++index) {
    if (IsStanding(force, index) && Health(*force[index]) < Health(*force[weakest])) {
      weakest = index;
    }
  }
  return weakest;
}

/// The places in its list of the skills that it can pay for.
std::vector<int> GetSkillType(const Fighter& fighter) {
  std::vector<int> affordable;
  // Ends at the first place for which `FindSkill` answers null. A skill that costs exactly the MP
  // left still counts.
  for (int position = 0; const Skill* skill = fighter.FindSkill(position); ++position) {
    if (skill->useMP_ <= fighter.GetNowParam(Fighter::PARAM_MP)) affordable.push_back(position);
  }
  return affordable;
}

/// One decision of one fighter.
class Tactician {
 public:
  Tactician(Fighter& self, const Battlefield& field, Dice& dice)
      : self_(self), field_(field), dice_(dice), affordable_(GetSkillType(self)) {}

  void Decide() {
    // The mood runs from 0 to 99 and is thrown before the tactics are looked at. "Above 70" is
    // thus 29 cases in 100, "above 20" is 79, and "up to 10" is 11.
    const int mood = dice_.Below(100);
    switch (self_.actionAI_) {
      case Fighter::ACTION_AI_ATTACK:
        return mood > 70 && HasSkill() ? SetAISkill() : SetAIRandomAttack();
      case Fighter::ACTION_AI_DEFENCE:
        return mood > 50 ? HoldBack() : SetAIRandomAttack();
      case Fighter::ACTION_AI_HEAL:
        return mood > 20 && HasSkill() && IsSideInNeed() ? SetAISkill() : SetAIRandomAttack();
      case Fighter::ACTION_ESCAPE:
        if (mood <= 10) return self_.script_.AddCommandEnemyEscape();
        // The toss comes after `HasSkill`, so a fighter without an affordable skill throws no
        // second die here; `HoldBack` tosses first and always throws it.
        return HasSkill() && Toss() ? SetAISkill() : SetAIRandomAttack();
      default:
        return mood > 20 && HasSkill() ? SetAISkill() : SetAIRandomAttack();
    }
  }

 private:
  bool HasSkill() const { return !affordable_.empty(); }
  bool Toss() { return dice_.Below(100) <= 50; }
  const Force& GetMyForce() const { return field_.Side(self_.type_); }
  // Nobody is left out for having fallen, so an ally at 50 or less counts whether standing or not.
  bool IsSideInNeed() const {
    return std::ranges::any_of(GetMyForce(), [](const auto& ally) { return Health(*ally) <= 50; });
  }

  void HoldBack() { Toss() && HasSkill() ? SetAISkill() : self_.script_.AddCommandDefence(); }

  void SetAIRandomAttack() {
    const int target = GetRandomTarget(field_.Side(self_.OpposingSide()), dice_);
    if (target == Fighter::kNone) return self_.script_.AddCommandDefence();
    self_.script_.AddCommandStartAura();
    self_.script_.AddCommandAttack(self_.OpposingSide(), target);
    self_.script_.AddCommandEndWait();
  }

  // Any skill that it can pay for, even when it was a wounded ally that made it think of one.
  void SetAISkill() {
    // The list must not be empty, which is why each way here asks `HasSkill` first.
    const int position = affordable_[dice_.Below(std::ssize(affordable_))];
    const int target = ChooseTarget(*self_.FindSkill(position));
    // No other skill is tried when the chosen one finds no target; the turn goes into defence.
    if (target == Fighter::kNone) return self_.script_.AddCommandDefence();
    self_.script_.AddCommandSkill(position, target);
  }

  // Cures get no target, so drawing one of them ends in a defence.
  int ChooseTarget(const Skill& skill) {
    switch (skill.type_) {
      case Skill::TYPE_ANTIDOTE:
      case Skill::TYPE_ANTICONFU:
      case Skill::TYPE_ANTIPARA:
      case Skill::TYPE_ANTISLEEP:
        return Fighter::kNone;
      case Skill::TYPE_HEAL:
        return WeakestStanding(GetMyForce());
      case Skill::TYPE_REVIVE:
        return FirstFallen(GetMyForce());
      default:
        return GetRandomTarget(field_.Side(self_.SideAimedAt(skill)), dice_);
    }
  }

  Fighter& self_;
  const Battlefield& field_;
  Dice& dice_;
  const std::vector<int> affordable_;
};

// Strengths are rolled anew for each comparison, so a food with a wide range has its chance.
const Consumables* ChooseFood(auto suits, Dice& dice) {
  // The first suitable food is taken without a throw. Each later one costs two, its own first and
  // then the best one's, and a tie keeps the earlier food. Null means that nothing suitable is in
  // stock.
  const Consumables* best = nullptr;
  for (const Consumables& food : AppData::GetInstance().consList_) {
    if (food.type_ != Consumables::TYPE_CAPTURE || food.num_ < 1 || !suits(food)) continue;
    if (!best) {
      best = &food;
    } else if (const int strength = dice.Within(food.effectNum_);
               strength > dice.Within(best->effectNum_)) {
      best = &food;
    }
  }
  return best;
}

bool HoldsFood() {
  return std::ranges::any_of(AppData::GetInstance().consList_, [](const Consumables& item) {
    return item.type_ == Consumables::TYPE_CAPTURE && item.num_ > 0;
  });
}

}  // namespace

void SetActionAI(Fighter& fighter, const Battlefield& field, Dice& dice) {
  // With a value outside the known tactics, the fighter queues nothing at all.
  const bool hasTactics = fighter.actionAI_ >= 0 && fighter.actionAI_ < Fighter::ACTION_AI_END;
  // Only a side without members stops here. One whose members have all fallen still leads to a
  // decision.
  if (!hasTactics || field.Side(fighter.OpposingSide()).empty()) return;
  Tactician(fighter, field, dice).Decide();
}

void SetAutoBattle(Battlefield& field) {
  for (const auto& companion : field.Party()) {
    companion->mainCommand_ = Fighter::COMMAND_ATTACK;
    // All get the order, the fallen too, and nothing is queued in their scripts yet.
    companion->subCommand_ = StandingOrFirst(field.Enemies(), 0);
  }
}

std::optional<Feeding> CheckAutoCapture(const Battlefield& field, Dice& dice) {
  if (std::ranges::count(field.Enemies(), false, &Fighter::dead_) != 1) return std::nullopt;
  const int last = FirstStanding(field.Enemies());
  const Fighter& enemy = *field.Enemies()[last];
  // Asked before any die is thrown, so a battle without food in stock leaves the dice as they
  // were.
  if (!enemy.IsBadlyHurt() || !HoldsFood()) return std::nullopt;

  const int thrower = GetRandomTarget(field.Party(), dice);
  if (thrower == Fighter::kNone) return std::nullopt;
  const Consumables* food = ChooseFood([&](auto& one) { return IsFavourite(enemy, one); }, dice);
  // Without a favourite any food will do. This can't come out null, because `HoldsFood` has made
  // the same test of type and stock.
  if (!food) food = ChooseFood([](auto&) { return true; }, dice);
  return Feeding{last, thrower, food};
}

}  // namespace game
