#pragma once

#include "game/util/framework.h"

namespace game {

/// A menu of the battle, or a sequence that it plays: the use of an item, a swap, the win. The
/// battle keeps them on a stack, of which it updates and draws the top one. The win of a background
/// battle runs in a window of its own instead, which calls `Init`, `Updata` and `Draw` itself.
class BattleCommand {
 public:
  virtual ~BattleCommand() = default;

  virtual void Init() {}
  /// One step. False once it has ended.
  virtual bool Updata() = 0;
  /// The offset is the corner of the panel at the bottom of the battle screen.
  virtual void Draw(Graphics& g, int ofx, int ofy) = 0;

  /// Whether it took the value.
  virtual bool SetTouchValue(int /*type*/, int /*value*/) { return false; }
  /// The row of the main menu that the cursor is on.
  virtual int GetFocus() const { return 0; }
};

}  // namespace game
