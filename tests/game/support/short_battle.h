#pragma once

#include "game/island/battle.h"

namespace game {

/// Stands in for a battle in the background: nothing happens, for so many steps.
class ShortBattle : public Battle {
 public:
  void SetArea(const Course&, const Group&, int) override {}
  void BeginInBackground() override {}
  bool StepInBackground() override { return --steps > 0; }
  void EndInBackground() override { ended = true; }
  void BringToFront() override {}
  bool IsBeginning() const override { return false; }
  void DrawAutoBattle(Graphics&, int, int, int, int) override {}
  void Save(OutputStream&) override {}
  void Load(InputStream&) override {}

  int steps = 10;
  bool ended = false;
};

}  // namespace game
