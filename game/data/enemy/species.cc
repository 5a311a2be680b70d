/*
 * Reads monster species from table lines, keeps what the player has met of them, and makes single
 * monsters out of them. GetInitEnemy copies a species into a new monster at a level, and
 * GetGachaEnemy builds on that with random breeding and then marks the species as found. The
 * species object thus holds the records, while each monster made from it is a separate shared
 * object.
 */
#include <algorithm>

#include "game/data/enemy.h"
#include "game/data/support/rolls.h"
#include "game/data/support/table_line.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"

namespace game {
namespace {

/// The values at which a second to fifth star is earned, by `PARAM_RANK_`.
constexpr std::array<std::array<int, 4>, 7> kRankThresholds{{
    {8, 15, 20, 30},
    {350, 620, 820, 1160},
    {50, 90, 120, 170},
    {90, 160, 210, 300},
    {30, 50, 70, 100},
    {60, 110, 140, 200},
    {50, 90, 120, 170},
}};

/// The chances of the racial levels; a row for every four levels of an area.
constexpr std::array<std::array<int, Enemy::RACIAL_MAX_LV>, 11> kRacialChances{{
    {80, 15, 5, 0, 0},
    {40, 40, 5, 0, 0},
    {20, 60, 10, 0, 0},
    {5, 70, 18, 2, 0},
    {0, 60, 25, 10, 0},
    {0, 20, 30, 10, 0},
    {0, 10, 40, 15, 5},
    {0, 5, 50, 20, 5},
    {0, 5, 50, 30, 5},
    {0, 0, 50, 40, 10},
    {0, 0, 50, 40, 15},
}};

// Answers the index of the personality rolled, so the rows must stay in the order of
// personalityStr, whose size also fixes their number.
int RollPersonality() {
  struct Personality {
    int chance;
  };
  constexpr std::array<Personality, Enemy::personalityStr.size()> chances{
      {{60}, {40}, {40}, {40}, {40}, {40}, {40}}};
  return RollInOrder(chances);
}

}  // namespace

// The calls take the columns from left to right, so their order has to match that of the table.
Enemy Enemy::UnPack(std::u16string_view text) {
  Enemy species;
  TableLine line(text);
  line.Int(species.id_).Text(species.name_).Flag(species.firstFriend_);
  line.Int(species.imgID_, species.size_, species.attribute_, species.captureRatio_);
  line.Int(species.exp_, species.defWise_).List(species.defParam_);
  line.Text(species.explain_, species.criticalWord_, species.deadWord_).Rows(species.casket_);
  line.Int(species.skillType_).Byte(species.AIType_).List(species.auraDef_);
  line.Int(species.growStart_, species.growEnd_);
  return species;
}

// -1 stands for no island and no area, which IsFind relies on to tell that a species has not been
// met.
void Enemy::NewGame() {
  lastFindIsland_ = lastFindArea_ = downMaxLv_ = -1;
  lastFindLv_ = 1;
  lastFindRacialLv_ = 0;
  otherFind_ = isCapture_ = false;
}

// The same calls serve saving and loading. The checks run on loading alone, since they guard the
// later use of these numbers as indices; -1 passes for island and area.
void Enemy::ListFields(Fields& fields) {
  fields.Int(lastFindIsland_, lastFindArea_, lastFindLv_, lastFindRacialLv_);
  fields.Flag(otherFind_, isCapture_).Short(downMaxLv_);
  if (fields.Saving()) return;
  const Tables& tables = AppData::GetInstance();
  fields.CheckIndexOrNone("the island where a monster was met", lastFindIsland_,
                          tables.islandList_.size());
  fields.CheckIndexOrNone("the area where a monster was met", lastFindArea_,
                          tables.areaList_.size());
  fields.CheckIndex("the racial level of a monster met", lastFindRacialLv_, RACIAL_MAX_LV);
}

bool Enemy::IsFind() const {
  return lastFindIsland_ != -1 || lastFindArea_ != -1 || isCapture_ || otherFind_;
}

// Answers 0 stars for an unknown rank type or a value of 0, otherwise one star plus one for each
// threshold reached. With rank type 1 and a value of 620, the thresholds 350 and 620 are reached,
// which makes 3 stars; 5 is the most.
int Enemy::GetParamRank(int rankType) const {
  if (!AppData::CheckLength(kRankThresholds, rankType)) return 0;
  // The other ranks follow the pairs of values in their order, and judge the second of each.
  const int value = rankType == PARAM_RANK_EXP ? exp_ : defParam_[2 * rankType - 1];
  if (value == 0) return 0;
  const auto reached = std::ranges::count_if(kRankThresholds[rankType],
                                             [&](int threshold) { return value >= threshold; });
  return 1 + static_cast<int>(reached);
}

// Only the fields named here are carried over; others, such as exp_, keep the defaults of a new
// Enemy. The base values have to be in place before StartAtLevel is called. The level is capped at
// LV_MAX but has no lower bound here.
std::shared_ptr<Enemy> Enemy::GetInitEnemy(int level) const {
  auto monster = std::make_shared<Enemy>();
  monster->id_ = id_;
  monster->name_ = name_;
  monster->imgID_ = imgID_;
  monster->size_ = size_;
  monster->attribute_ = attribute_;
  monster->defWise_ = defWise_;
  monster->skillType_ = skillType_;
  monster->AIType_ = AIType_;
  monster->defParam_ = monster->originParam = defParam_;
  monster->StartAtLevel(std::min(level, LV_MAX));
  monster->personality_ = RollPersonality();
  return monster;
}

// The loop scales defParam_ and leaves originParam alone. At racial level 2 with rolls of 12 and
// -5, percent is 100 + 24 - 5 = 119, and a base value of 50 becomes 59. AdjustParam comes after
// the scaling, and LearnSkill comes last because it reads both Lv_ and racialLv_.
std::shared_ptr<Enemy> Enemy::GetGachaEnemy(int level, int racialLevel) {
  std::shared_ptr<Enemy> prize = GetInitEnemy(level);
  prize->racialLv_ = racialLevel;
  prize->battleGetExp_ = exp_;
  const int breeding = racialLevel * AppData::GetRand(10, 15);
  const int percent = 100 + breeding + AppData::GetRand(-10, 10);
  for (int& value : prize->defParam_) value = percent * value / 100;
  prize->AdjustParam(prize->Lv_);
  prize->addWise_ = AppData::GetRand(1, RACIAL_WISE_ADD * (racialLevel + 1));
  prize->equipMax_ = std::min(AppData::GetRand(1, racialLevel + 2), EQUIP_MAX);
  prize->LearnSkill(true);

  // From here on the species itself is changed, not the prize; the records only ever rise.
  otherFind_ = true;
  lastFindLv_ = std::max(lastFindLv_, prize->Lv_);
  lastFindRacialLv_ = std::max(lastFindRacialLv_, racialLevel);
  return prize;
}

// Area levels 0 to 3 use the first row, 4 to 7 the second, and 40 and above the last. A level is
// drawn and kept only if its own chance passes, otherwise both are rolled again, so a row works as
// weights and need not add up to 100. Each row needs at least one chance above 0, or the loop
// would not end.
int Enemy::GetRacialLv(int areaLevel) {
  const auto& chances =
      kRacialChances[std::clamp<int>(areaLevel / 4, 0, kRacialChances.size() - 1)];
  while (true) {
    const int level = AppData::GetRandInt(RACIAL_MAX_LV);
    if (chances[level] > 0 && PassesChance(chances[level])) return level;
  }
}

}  // namespace game
