#pragma once

#include "game/screens/battle/battle_scene.h"
#include "game/util/places.h"

namespace game {

/// Draws the fighters and effects of a battle, each at its own place plus an offset. What stands
/// near the viewer comes out twice as large while `MyConfig::sebScaleDraw_` says so.
class ActorPainter {
 public:
  ActorPainter(Graphics& g, const BattleScene& scene)
      : g_(g), scene_(scene), pictures_(*scene.resBattle_) {}

  void Draw(const Fighter& fighter, Pixel offset) const;
  void Draw(const Fighter::Bait& bait, Pixel offset) const;
  void Draw(const SkillEffect& animation, Pixel offset) const;
  void Draw(const BattleEffect& effect, Pixel offset) const;
  /// The ring under an enemy or the arrow over a companion that a menu points at.
  void DrawPointer(const Fighter& fighter) const;

 private:
  // fighter_picture.cc
  void DrawAura(const Fighter& fighter, Pixel feet, int frame) const;
  void DrawMarks(const Fighter& fighter, Pixel feet) const;
  void DrawStatus(const Fighter& fighter, Pixel feet) const;
  void DrawHPMater(const Fighter& fighter, Pixel top, int hundredths) const;
  /// One of the battle's own animations, which all loop.
  void DrawLooping(int animation, Pixel at) const;

  // effect_pictures.cc
  void DrawKind(const DamageNumber& number, Pixel offset) const;
  void DrawKind(const OneShot& shot, Pixel offset) const;
  void DrawKind(const FlyingMonster& flyer, Pixel offset) const;
  void DrawKind(const DroppedBag& bag, Pixel offset) const;

  Graphics& g_;
  const BattleScene& scene_;
  ResourceManager& pictures_;
};

}  // namespace game
