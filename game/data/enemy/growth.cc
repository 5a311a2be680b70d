#include <algorithm>
#include <cstdint>

#include "game/data/enemy.h"
#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kHundredths = 100;

int LevelOf(int experience) {
  int level = 1;
  while (Enemy::GetLvExp(level + 1) <= experience) ++level;
  return level;
}

int ValueAt(int level, int base, int64_t limit) {
  return static_cast<int>(base + (limit - base) * level / Enemy::LV_MAX);
}

}  // namespace

int Enemy::GetLvExp(int level) {
  return 4 * level * (level * level / 2);
}

int Enemy::GetLvRatio() const {
  const int reached = GetLvExp(Lv_);
  return AppData::GetRatio(exp_ - reached, GetLvExp(Lv_ + 1) - reached);
}

/// As its species would be: personality and growth only count from the first `AdjustParam`.
void Enemy::StartAtLevel(int level) {
  Lv_ = level;
  exp_ = GetLvExp(level);
  for (int type = 0; type < PARAM_END; type += 2)
    defParam_[type] = ValueAt(level, originParam[type], defParam_[type + 1]);
  FillLife();
}

void Enemy::AdjustParam(int level) {
  for (int type = 0; type < PARAM_END; type += 2)
    defParam_[type] = ValueAt(level, originParam[type], GetGrownLimit(type, level));
  FillLife();
}

void Enemy::FillLife() {
  battleHP_ = GetParam(PARAM_HP_MAX);
  battleMP_ = GetParam(PARAM_MP_MAX);
}

int Enemy::GetGrownLimit(int type, int level) const {
  int limit = defParam_[type + 1];
  // The personality's targets follow the pairs up to work; stamina has none.
  const int ratio = type <= PARAM_WORK_MAX ? GetPersonalityRatio(type / 2) : 0;
  if (ratio != 0) limit = limit * ratio / 100;

  const Enemy& species = Species();
  const int grownLevels = std::min(level + 1, species.growEnd_) - species.growStart_;
  if (type == PARAM_WORK_MAX || grownLevels < 1) return limit;
  const int step = std::max(limit * 3 * (racialLv_ + 1) / 100, 1);
  return limit + step * grownLevels;
}

int Enemy::AddExp() {
  if (IsLvLimit() || IsLvMax()) {
    PinExperience();
    return 0;
  }
  exp_ = std::min(workExp_ / kHundredths, GetLvExp(LV_MAX));
  const int gained = LevelOf(exp_) - Lv_;
  if (gained < 1) return 0;
  Lv_ += gained;
  AdjustParam(Lv_);
  LearnSkill(true);
  return gained;
}

void Enemy::PinExperience() {
  Lv_ = std::min(Lv_, LV_MAX);
  exp_ = GetLvExp(Lv_);
}

void Enemy::ItemLvUp() {
  if (IsLvMax()) return PinExperience();
  constexpr int kStep = 5;
  const int missing = std::max(GetLvExp(Lv_ + 1) - exp_, 1);
  DojoLvup((missing + kStep - 1) / kStep * kStep);
}

bool Enemy::DojoLvup(int experience) {
  const int64_t total = std::min<int64_t>(int64_t{exp_} + experience, GetLvExp(LV_MAX));
  workExp_ = static_cast<int>(total) * kHundredths;
  return AddExp() > 0;
}

bool Enemy::IsLvLimit() const {
  const Survival* tool = AppData::GetPlayer().GetSurvival(Survival::TYPE_LV_LIMIT);
  return Lv_ >= (tool ? tool->GetSearchEffectValue() : Player::ENEMY_LV_FIRST_LIMIT);
}

bool Enemy::IsGrowUp() const {
  return Lv_ >= Species().growStart_ && Lv_ <= Species().growEnd_;
}

}  // namespace game
