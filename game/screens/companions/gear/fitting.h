#pragma once

#include "game/screens/sub/sub_form.h"

// What the two lists from which gear is put on have in common.
namespace game {

class Enemy;
class Equip;

inline constexpr std::u16string_view kTwoWeapons = u"武器は二つ装備できません";

/// Whether the piece fits in place of that at `changeIndex`. If not, says why above `form`.
bool CheckFitOrTell(MyFormBase& form, const Enemy& wearer, const Equip& piece,
                    int changeIndex = -1);

/// Shows what a piece gives, before it is put on. With the `type` of the list below, that stays in
/// view.
SubFormPtr CreateEquipResult(SubForm::Type type, const Equip& piece, Enemy& wearer);

/// Lets the player choose the piece for a position among those worn, or for the one after them.
SubFormPtr CreateEquipList(Enemy& wearer, int position);

}  // namespace game
