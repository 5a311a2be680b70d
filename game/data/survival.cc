/*
 * Keeps a tool's levels, durability and harvest effects. The level lv_ selects the entry of
 * lvData_ that gives durability, cost and effects. Find and LvUp fill life_ from that entry, and
 * UseSubLife drains it and sets break_ at 0. From then on IsUsable is false and the harvest
 * effects are empty, until Find makes the tool whole again.
 */
#include "game/data/survival.h"

#include <algorithm>

#include "game/data/support/pictures.h"
#include "game/data/support/table_line.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/limits.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/fields.h"
#include "javalib/numbers.h"

namespace game {
namespace {

// The third number is read for HARVEST_ADD_HARVEST alone; a speed gets 0 as its high bound.
Survival::LvData::Effect ReadEffect(const ScriptRow& row) {
  return {row[0], {row[1], row[0] == Survival::HARVEST_ADD_HARVEST ? row[2] : 0}};
}

// Orders ranges by their average without halving: 1 to 3 gives 4 and ranks below 2 to 3 with 5.
int Sum(Range range) {
  return range.low + range.high;
}

}  // namespace

void Survival::LvData::UnPack(TableLine& line) {
  line.List(lvupPoint_).Int(lifeMax_).Rows(mainEffect_, ReadEffect).List(searchEffect_);
}

Survival Survival::UnPack(std::u16string_view text) {
  Survival tool;
  TableLine line(text);
  line.Int(tool.id_).Text(tool.name_).Int(tool.sort_, tool.iconU_, tool.iconV_, tool.mainSeb_);
  line.Int(tool.searchPlace_, tool.special_).Text(tool.explain_);
  // All levels read from the same line, each going on where the one before stopped.
  line.Groups(tool.lvData_, [&](LvData& level) { level.UnPack(line); });
  return tool;
}

void Survival::NewGame() {
  find_ = break_ = false;
  new_ = true;
  lv_ = life_ = 0;
}

void Survival::ListFields(Fields& fields) {
  fields.Flag(find_, new_, break_).Int(lv_, life_);
  // GetLvData raises for a level past the end of lvData_, so a loaded level has to fit the table.
  fields.LowerToLast("the level of a tool", lv_, 0, GetLastLv());
  // Negative values are allowed because Find copies lifeMax_, which is below 0 for a tool that
  // never wears.
  fields.CheckRange("the durability of a tool", life_, -limits::VALUE, limits::VALUE);
}

void Survival::Find() {
  find_ = true;
  break_ = false;
  life_ = GetLifeMax();
}

const Survival::LvData* Survival::FindLevel(int level) const {
  return AppData::CheckLength(lvData_, level) ? &lvData_[level] : nullptr;
}

// On the last level the level stays, but the durability is still refilled.
void Survival::LvUp() {
  if (FindLevel(lv_ + 1)) ++lv_;
  life_ = GetLifeMax();
}

std::vector<Points> Survival::GetLvupPoint() const {
  const LvData* level = FindLevel(lv_);
  return level ? Points::Positive(level->lvupPoint_) : std::vector<Points>();
}

// Only the cost of the first level counts, whatever level the tool has now.
bool Survival::IsLvup() const {
  return !lvData_.empty() &&
         std::ranges::any_of(lvData_[0].lvupPoint_, [](int cost) { return cost > 0; });
}

std::u16string Survival::GetAddLvName() const {
  const int next = lv_ + 1;
  // Levels count from 0 but are shown from 1. With three levels, level 0 gives "Lv 2"; level 1
  // gives "Lv Max", since nothing follows the next level.
  return FindLevel(next + 1) ? name_ + u" Lv " + JInteger::ToString(next + 1) : name_ + u"Lv Max";
}

std::vector<std::u16string> Survival::AddLvText() const {
  const int next = lv_ + 1;
  // On the last level the answer is one empty text, not an empty list.
  if (!FindLevel(next)) return {u""};
  std::vector<std::u16string> texts;
  if (FindLevel(next)->lifeMax_ > GetLifeMax()) texts.emplace_back(u"耐久度があがった");
  // Both sides are 0 for a tool that isn't usable, so this text appears only for a whole tool.
  if (GetHarvestSpeed(next) > GetHarvestSpeed() ||
      Sum(GetHarvestAdd(next)) > Sum(GetHarvestAdd())) {
    texts.emplace_back(u"収穫量があがった");
  }
  return texts;
}

int Survival::GetLifeRatio() const {
  // A maximum below 1 counts as full, which also avoids dividing by zero. Otherwise 15 of 40 gives
  // 1500 / 40 = 37.
  return GetLifeMax() < 1 ? 100 : life_ * 100 / GetLifeMax();
}

bool Survival::UseSubLife(int amount) {
  if (break_) return true;
  // Wear beyond what is left stops at 0: 3 minus 5 leaves 0 and breaks the tool.
  life_ = std::max(life_ - amount, 0);
  break_ = life_ == 0;
  return break_;
}

Range Survival::GetMainEffect(int level, int kind) const {
  if (!IsUsable() || !FindLevel(level)) return {};
  const auto& effects = FindLevel(level)->mainEffect_;
  // If a level lists a kind twice, the first entry counts.
  const auto effect = std::ranges::find(effects, kind, &LvData::Effect::kind);
  return effect == effects.end() ? Range{} : effect->amount;
}

int Survival::GetHarvestSeb() const {
  return IsUsable() && mainSeb_ != -1 ? mainSeb_ : anim::body::WORK_BY_HAND;
}

void Survival::DrawIcon(Graphics& g, int x, int y) const {
  IconSheet(*AppData::GetInstance().resCom_, anim::com::SURVIVAL_ICONS)
      .Draw(g, iconU_, iconV_, x, y);
}

}  // namespace game
