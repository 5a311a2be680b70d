#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/island/player/master.h"

// The codes by which players pass a master on to each other.
namespace game {

std::u16string WriteSecretSpell(const Master& master);
/// None for a text that is no code, or the code of a master who could not exist. White space around
/// it and the mark that ends typed texts don't count.
std::optional<Master> ReadSecretSpell(std::u16string_view typed);

}  // namespace game
