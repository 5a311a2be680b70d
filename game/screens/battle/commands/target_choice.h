#pragma once

#include <string>
#include <vector>

#include "game/screens/battle/battle_scene.h"
#include "game/util/places.h"

namespace game {

/// On whom an attack, a skill or an item is to be used: one fighter of a side, or all who stand.
/// The menu that asks owns it for as long as it does.
class TargetChoice {
 public:
  struct Rule {
    int side = Fighter::TYPE_ENEMY;
    bool all = false;
    bool fallenToo = false;
  };

  TargetChoice(BattleScene& scene, Rule rule, int target);

  int Target() const { return target_; }
  /// By the arrow keys.
  void Steer();
  /// Where a touch has fallen.
  void PointAt(int index);

  /// The whole panel, for a skill or an item of this name.
  void DrawBottomTarget(Graphics& g, Pixel corner, std::u16string_view what) const;
  /// Beside the fighter's commands, for an attack.
  void DrawBeside(Graphics& g, Pixel corner) const;

 private:
  const Force& Side() const { return scene_.field.Side(rule_.side); }
  bool CanBeTarget(int index) const;
  bool CheckTouchTarget(int index) const { return rule_.all || CanBeTarget(index); }
  bool IsMarked(int index) const;
  void MarkFighters() const;

  struct Ailments {
    std::u16string full, brief;
  };

  BattleScene& scene_;
  Rule rule_;
  int target_;
  std::vector<Ailments> ailments_;  // by fighter
};

}  // namespace game
