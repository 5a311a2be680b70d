#include <algorithm>
#include <optional>

#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"

namespace game {
namespace {

Equip& Gear(int id) {
  return AppData::GetInstance().equipList_[id];
}

std::optional<int> EquipmentParamOf(int type) {
  switch (type) {
    case Enemy::PARAM_HP_MAX:
      return Equip::PARAM_HP;
    case Enemy::PARAM_MP_MAX:
      return Equip::PARAM_MP;
    case Enemy::PARAM_ATK_MAX:
      return Equip::PARAM_ATK;
    case Enemy::PARAM_DEF_MAX:
      return Equip::PARAM_DEF;
    case Enemy::PARAM_SPD_MAX:
      return Equip::PARAM_SPD;
    case Enemy::PARAM_WORK_MAX:
      return Equip::PARAM_WORK;
    case Enemy::PARAM_WISE:
      return Equip::PARAM_WISE;
    default:
      return std::nullopt;
  }
}

/// That column of the first worn weapon which fills it.
int WeaponValue(std::span<const int> worn, int Equip::*column, int withoutWeapon) {
  for (const int id : worn) {
    if (Gear(id).IsWeapon() && Gear(id).*column != -1) return Gear(id).*column;
  }
  return withoutWeapon;
}

bool HasWeapon(std::span<const int> worn, int skip) {
  for (int i = 0; i < std::ssize(worn); ++i) {
    if (i != skip && Gear(worn[i]).IsWeapon()) return true;
  }
  return false;
}

}  // namespace

int Enemy::GetEquipmentBonus(int type) const {
  const std::optional<int> param = EquipmentParamOf(type);
  if (!param) return 0;
  int bonus = 0;
  for (const int id : equip_) bonus += Gear(id).GetParam(*param);
  return bonus;
}

int Enemy::GetEquipSlot(int skip) const {
  int slots = 0;
  for (int i = 0; i < std::ssize(equip_); ++i) {
    if (i != skip) slots += Gear(equip_[i]).GetSlotNum();
  }
  return slots;
}

int Enemy::CheckEquip(const game::Equip* item, int skip) const {
  if (!item) return EQUIP_ERR_NULL;
  if (item->IsWeapon() && HasWeapon(equip_, skip)) return EQUIP_ERR_WEPON_OVER;
  return item->GetSlotNum() > GetEquipEmptySlot(skip) ? EQUIP_ERR_SLOT_OVER : EQUIP_ERR_NO;
}

bool Enemy::Equip(game::Equip* item) {
  if (CheckEquip(item) != EQUIP_ERR_NO || item->GetNum() < 1) return false;
  ChangeEquip(*item, static_cast<int>(equip_.size()));
  return true;
}

void Enemy::RemoveEquip(int position) {
  game::Equip* item = GetEquip(position);
  if (!item) return;
  // Skills go by the kind of equipment, so a second piece of it does not keep them.
  std::erase_if(skill_, [&](const KnownSkill& known) { return known.equip == item->id_; });
  LearnSkill(true);  // what their level teaches stays
  item->Add(1);
  equip_.erase(equip_.begin() + position);
  battleHP_ = std::min(battleHP_, GetParam(PARAM_HP_MAX));
  battleMP_ = std::min(battleMP_, GetParam(PARAM_MP_MAX));
}

void Enemy::ChangeEquip(game::Equip& item, int position) {
  RemoveEquip(position);
  item.Add(-1);
  AddEquipSkill(&item);
  equip_.insert(equip_.begin() + std::clamp<int>(position, 0, equip_.size()), item.id_);
}

void Enemy::Goodbay() {
  for (const int id : equip_) Gear(id).Add(1);
  equip_.clear();
}

Equip* Enemy::GetEquip(int position) const {
  return AppData::CheckLength(equip_, position) ? &Gear(equip_[position]) : nullptr;
}

int Enemy::GetHitEffectSkl() const {
  return WeaponValue(equip_, &game::Equip::atkSkl_, row::skill_effects::HIT_PLAIN + attribute_);
}

int Enemy::GetAttackAttribute() const {
  return WeaponValue(equip_, &game::Equip::overwriteAttribute_, attribute_);
}

int Enemy::SubAttackAttribute(int attackAttribute) const {
  int percent = 0;
  for (const int id : equip_) {
    const auto& resistance = Gear(id).attSub_;
    if (resistance && resistance->attribute == attackAttribute) percent += resistance->percent;
  }
  return percent;
}

}  // namespace game
