/*
 * Searches the queue from its head for a given opcode, changing nothing there.
 */
#include "game/island/human/human_script.h"

#include <algorithm>

namespace game {

int HumanScript::SearchScript(int opcode) const {
  const auto found = std::ranges::find(*this, opcode, &Command::opcode);
  return found == end() ? -1 : static_cast<int>(found - begin());
}

}  // namespace game
