#include "tests/game/support/player/choices.h"

#include "game/fighters/battlefield.h"
#include "game/fighters/formulas.h"
#include "game/island/human/human.h"
#include "tests/game/support/player/facts.h"

namespace game::scripted {
namespace {

constexpr int kEvenThrows = 100;

/// Throws the same share of every range.
class SteadyDice : public Dice {
 public:
  explicit SteadyDice(int share = kEvenThrows / 2) : share_(share) {}
  int Below(int count) override { return count * share_ / kEvenThrows; }
  int Between(int low, int high) override { return low + Below(high - low + 1); }

 private:
  const int share_;
};

double ChanceThat(auto happens) {
  int times = 0;
  for (int share = 0; share < kEvenThrows; ++share) {
    SteadyDice dice(share);
    times += happens(dice);
  }
  return static_cast<double>(times) / kEvenThrows;
}

double MeanOfBlow(const Fighter& fighter, const Fighter& enemy) {
  SteadyDice middle;
  const int damage = GetDamage(fighter, enemy, middle);
  const double hits = ChanceThat([&](Dice& dice) { return HitCheck(fighter, enemy, dice); });
  const double critical = ChanceThat([&](Dice& dice) { return CriticalCheck(fighter, dice); });
  return critical * CriticalDamage(damage, middle) + (1 - critical) * hits * damage;
}

double MeanOfSkill(const Skill& skill, const Fighter& fighter, const Fighter& enemy) {
  SteadyDice middle;
  const double hits = ChanceThat([&](Dice& dice) { return dice.UpToHundred() <= skill.hitRatio_; });
  return hits * SkillDamage(fighter, enemy, middle.Within(skill.effectNum_), skill.attribute_,
                            CurrentDifficulty(), middle);
}

double WorthOfSkills(const Fighter& fighter, const Force& enemies) {
  const auto sumOf = [&](auto damageTo) {
    double sum = 0;
    for (const auto& enemy : enemies) sum += damageTo(*enemy);
    return sum;
  };
  double best = 0;
  for (int place = 0; const Skill* skill = fighter.FindSkill(place); ++place) {
    if (skill->type_ != Skill::TYPE_ATTACK || skill->range_ == Skill::RANGE_ALL) continue;
    best = std::max(
        best, sumOf([&](const Fighter& enemy) { return MeanOfSkill(*skill, fighter, enemy); }));
  }
  return 100 * best / sumOf([&](const Fighter& enemy) { return MeanOfBlow(fighter, enemy); });
}

double Middle(const Range& range) {
  return (range.low + range.high) / 2.0;
}

/// The rows are tried from the top.
double MeanYield(const Harvest& harvest) {
  double mean = 0, left = 1;
  for (const Harvest::Yield& yield : harvest.script_) {
    const double share = left * yield.chance / 100;
    mean += share * Middle(yield.amount);
    left -= share;
  }
  return mean;
}

/// For each tick. Only residents use tools.
double FoodFrom(const ChipModel& field, const Human& worker) {
  // Measured on the island: whatever the crop, looking, lifting, walking and rest take as long as
  // so many ticks of work.
  constexpr double kPauses = 100;
  const Survival* tool =
      worker.IsResident() ? App().survivalList_.Find(field.useSurvivalItem_) : nullptr;
  const double bonus = tool ? Middle(tool->GetHarvestAdd()) : 0;
  const double work = static_cast<double>(field.harvestTime_) / worker.GetWorkPow();
  return (MeanYield(App().harvestList_[field.harvest_.front().harvest]) + bonus) / (work + kPauses);
}

double FoodFrom(const ChipModel& field) {
  double food = 0;
  for (const Human::Type type : {Human::TYPE_RESIDENT, Human::TYPE_ENEMY}) {
    for (const auto& worker : App().humans_[type]) food += FoodFrom(field, *worker);
  }
  return food;
}

}  // namespace

double WorthOfSkills(const Battlefield& field) {
  if (field.HasEmptySide()) return 0;  // The battle was over when it was joined.
  std::vector<double> worths;
  for (const auto& fighter : field.Party())
    worths.push_back(WorthOfSkills(*fighter, field.Enemies()));
  std::ranges::sort(worths);
  return worths[worths.size() / 2];
}

double WorthOfDearestField() {
  const auto isSold = [](const ChipModel& model) {
    return model.CheckType(ChipModel::TYPE_SOIL) && model.firstGet_ == 0;
  };
  const ChipModel* first = First(App().chipModel_, isSold);
  const ChipModel* dearest = Best(App().chipModel_, isSold, std::mem_fn(&ChipModel::buildCost_));
  return 100 * FoodFrom(*dearest) / FoodFrom(*first);
}

}  // namespace game::scripted
