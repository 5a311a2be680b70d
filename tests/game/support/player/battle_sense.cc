#include "tests/game/support/player/battle_sense.h"

#include "game/fighters/fighter.h"
#include "game/fighters/formulas.h"
#include "tests/game/support/player/facts.h"

namespace game::scripted {
namespace {

/// In percent of the HP.
constexpr int kBeaten = 25, kHurt = 35, kWeakEnoughToFeed = 70, kFitToWait = 50;

/// For a guess at what a blow will do, which leaves the game's own dice alone.
class MiddlingDice : public Dice {
  int Below(int count) override { return count / 2; }
  int Between(int low, int high) override { return (low + high) / 2; }
};

int Health(const Fighter& fighter) {
  return fighter.GetParamRatio(Fighter::PARAM_HP);
}

std::vector<int> StandingIn(const Force& side) {
  std::vector<int> places;
  for (int place = 0; place < std::ssize(side); ++place) {
    if (IsStanding(side, place)) places.push_back(place);
  }
  return places;
}

int Weakest(const Force& side) {
  return std::ranges::min(StandingIn(side), {}, [&](int place) { return Health(*side[place]); });
}

bool IsWanted(const Battlefield& field, const Fighter& enemy) {
  if (field.group_->eventGroup_ || !field.captureBox_.empty()) return false;
  if (std::ssize(Companions()) < Player::FORCE_MAX) return true;
  if (std::ssize(Companions()) == Player::ENEMY_BOX_MAX) return false;
  const Enemy& creature = *enemy.model_;
  if (WantsCompanion() && !creature.Species().isCapture_) return true;
  const int promise = Promise(creature, /*experience=*/0);
  return OutdoesMember(promise) && std::ranges::none_of(Companions(), [&](const auto& companion) {
           return !companion->IsForce() && Promise(*companion) >= promise;
         });
}

/// What a skill or a blow would take from the enemies, counting double what it fells.
int WorthOf(const Battlefield& field, const Fighter& fighter, const Skill* skill, int target) {
  const bool onAll = skill ? skill->range_ == Skill::RANGE_ALL : fighter.IsAllAttack();
  MiddlingDice dice;
  int worth = 0;
  for (const int place : onAll ? StandingIn(field.Enemies()) : std::vector{target}) {
    const Fighter& enemy = *field.Enemies()[place];
    const int damage = skill ? SkillDamage(fighter, enemy, skill->effectNum_.low, skill->attribute_,
                                           CurrentDifficulty(), dice)
                             : GetDamage(fighter, enemy, dice);
    const int left = enemy.GetNowParam(Fighter::PARAM_HP);
    worth += damage < left ? damage : 2 * left;
  }
  return worth;
}

}  // namespace

int Health(const Force& side) {
  int sum = 0;
  for (const int place : StandingIn(side)) sum += Health(*side[place]);
  return sum / std::max(static_cast<int>(side.size()), 1);
}

bool IsHopeless(const Battlefield& field) {
  return Health(field.Party()) < kBeaten && Health(field.Enemies()) > Health(field.Party()) / 2;
}

bool IsAtHandInBattle(const Consumables& item) {
  return item.num_ > 0 && item.limit_ != Consumables::USE_LIMIT_MAIN;
}

// A scratch or a small potion is not worth the turn.
std::optional<ItemOrder> ChoosePotion(const Battlefield& field) {
  const int place = Weakest(field.Party());
  const Fighter& patient = *field.Party()[place];
  const Consumables* potion = Best(
      App().consList_,
      [](const Consumables& item) {
        return IsAtHandInBattle(item) && item.type_ == Consumables::TYPE_HP_HEAL;
      },
      [](const Consumables& item) { return item.effectNum_.low; });
  if (!potion || Health(patient) > kHurt) return {};
  if (3 * potion->effectNum_.low < patient.GetMaxParam(Fighter::PARAM_HP)) return {};
  return ItemOrder{potion, Fighter::TYPE_PLAYER, place};
}

std::optional<ItemOrder> ChooseBait(const Battlefield& field) {
  constexpr int kFavouriteTimes = 5;
  if (Health(*field.Party()[Weakest(field.Party())]) < kFitToWait) return {};
  for (const int place : StandingIn(field.Enemies())) {
    const Fighter& enemy = *field.Enemies()[place];
    if (!IsWanted(field, enemy)) continue;
    const Consumables* bait = Best(
        App().consList_,
        [](const Consumables& item) {
          return IsAtHandInBattle(item) && item.type_ == Consumables::TYPE_CAPTURE;
        },
        [&](const Consumables& item) {
          return item.effectNum_.low * (IsFavourite(enemy, item) ? kFavouriteTimes : 1);
        });
    if (bait && (Health(enemy) <= kWeakEnoughToFeed || IsFavourite(enemy, *bait))) {
      return ItemOrder{bait, Fighter::TYPE_ENEMY, place};
    }
  }
  return {};
}

// A skill has to be clearly the better, since MP last for the whole course.
Order ChooseOrder(const Battlefield& field, const Fighter& fighter) {
  const int patient = Weakest(field.Party());
  Order order{.target = std::ranges::min(StandingIn(field.Enemies()), {}, [&](int place) {
                return field.Enemies()[place]->GetNowParam(Fighter::PARAM_HP);
              })};
  int best = WorthOf(field, fighter, nullptr, order.target) * 5 / 4;
  for (int place = 0; const Skill* skill = fighter.FindSkill(place); ++place) {
    if (skill->useMP_ > fighter.GetNowParam(Fighter::PARAM_MP)) continue;
    if (skill->type_ == Skill::TYPE_HEAL && Health(*field.Party()[patient]) <= kHurt) {
      return {place, patient};
    }
    if (skill->type_ != Skill::TYPE_ATTACK) continue;
    const int worth = WorthOf(field, fighter, skill, order.target);
    if (worth <= best) continue;
    best = worth;
    order.skill = place;
  }
  return order;
}

Order AttackFirst(const Battlefield& field) {
  return {.target = StandingIn(field.Enemies()).front()};
}

}  // namespace game::scripted
