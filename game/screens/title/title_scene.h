#pragma once

#include <vector>

#include "framework/resources/seb/sprite.h"
#include "game/screens/base/fade.h"
#include "game/screens/title/walkers.h"

namespace game {

/// The picture behind the title, and its opening: out of white, a pause in the sky, and a pan down
/// to the island, on which the player's character and two companions walk into place. It is laid
/// out 240 wide and drawn about the middle of the view. The title screen owns it and its archive.
class TitleScene {
 public:
  explicit TitleScene(ResourceManager& pictures);

  void DriftClouds();
  /// One update. False when it is to run again at once.
  bool AdvanceOpening();
  void SkipOpening();
  bool IsOpening() const { return step_ != Step::kReady; }

  void Draw(Graphics& g);
  /// Over everything.
  void DrawFade(Graphics& g) const { fade_.Draw(g, 0xFFFFFF); }
  void DrawMargins(Graphics& g) const;

 private:
  enum class Step { kFadingIn, kPausing, kPanning, kReady };
  /// A sprite of the scene, at a place finer than a pixel.
  struct Layer {
    Sprite sprite;
    int x, y;
  };
  using Layers = std::vector<Layer>;
  static constexpr int FADE_MAX_FRAME = 10;

  void Enter(Step step);
  void Pan();
  void Arrive();
  static void Drift(Layer& cloud);
  void DrawSky(Graphics& g, int y);
  void DrawLayOut(Graphics& g, const Layers& layers, int y, int ratio) const;
  static void DrawSun(Graphics& g, int y, int ratio);

  ResourceManager& pictures_;
  Layers layers_;       // clouds, and last the island
  Layers extraClouds_;  // for wide views
  Walkers walkers_;
  Fade fade_{FADE_MAX_FRAME};
  Step step_ = Step::kFadingIn;
  int moveFrame_ = 0;
};

}  // namespace game
