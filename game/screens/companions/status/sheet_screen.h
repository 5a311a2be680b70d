#pragma once

#include "game/island/player/party.h"
#include "game/screens/companions/openers.h"
#include "game/screens/sub/sub_screen.h"

namespace game {

/// A window with the pages about one creature of several. Its scroll bar turns the pages, so the
/// page is `scrollValue_`.
class SheetScreen : public SubScreen {
 protected:
  /// Shows the creatures at these places of the box.
  explicit SheetScreen(const std::vector<int>& places);
  explicit SheetScreen(std::shared_ptr<Enemy> creature) : creatures_{std::move(creature)} {}

  int Count() const { return static_cast<int>(creatures_.size()); }
  Enemy& Shown() const { return *creatures_.at(static_cast<size_t>(focus_)); }
  int Page() const { return scrollValue_; }
  void TurnPage(int step) { scrollValue_ = Wrap(scrollValue_ + step, ENEMY_STATE_PAGE_ALL); }
  void ChangeCreature(int step) { focus_ = Wrap(focus_ + step, Count()); }

  void DrawCompanionWindow(Graphics& g);
  /// All but the window and its last line.
  void DrawSheet(Graphics& g);
  virtual void DrawGear(Graphics& g);
  virtual int CountLitStars() const;

  int focus_ = 0;

 private:
  /// Held, since one may leave the box while it is still in view.
  Party::Monsters creatures_;
};

}  // namespace game
