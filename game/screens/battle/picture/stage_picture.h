#pragma once

#include <memory>
#include <variant>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/screens/battle/battle_scene.h"
#include "game/util/places.h"

namespace game {

/// Draws the scenery of a battle and, from far to near, all that stands in it. It holds the
/// scenery's archives; `BattleForm` owns it.
class StagePicture {
 public:
  explicit StagePicture(const BattleScene& scene);
  ~StagePicture();

  /// For the scene's course.
  void LoadResource();
  void DisposeResource();

  /// In the frame of the battle screen.
  void DrawStage(Graphics& g);
  /// As wide as the view, with the stage's corner at (x, y).
  void DrawAutoBattleStage(Graphics& g, int x, int y);
  /// In the corner of the panel, while the actions are hurried.
  void DrawHighSpeedArrows(Graphics& g);

 private:
  struct Actor {
    std::variant<const Fighter*, const Fighter::Bait*, const SkillEffect*, const BattleEffect*> who;
    int depth;
    Pixel offset;
    bool mayGrow = true;
  };

  void DrawMargin(Graphics& g) const;
  void DrawScenery(Graphics& g, Pixel corner, int farOpacity) const;
  void DrawStageFade(Graphics& g, const Rect& area) const;
  void DrawTimeOfDay(Graphics& g, Pixel corner) const;

  void DrawZSort(Graphics& g, Pixel offset);
  void AddFighters(int side, Pixel offset);
  void RegistZsortEffect(Pixel offset);
  /// Behind those that are nearer, and in front of earlier ones of its depth.
  void AddZObj(const Actor& actor);

  const BattleScene& scene_;
  /// A stage may lack any of its layers.
  std::unique_ptr<ResourceManager> resFar_, resGround_, resLeft_, resNear_;
  std::vector<Actor> zObj_;  // of this paint; kept for its room
  int highSpeedArrow_ = 0;
};

}  // namespace game
