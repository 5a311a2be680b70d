#pragma once

#include <vector>

#include "game/util/framework.h"

namespace game {

class Player;

/// The player's character and the party on the stage of the end score: they appear one by one in
/// the dark, the light comes up, and they cheer.
class CurtainCall {
 public:
  explicit CurtainCall(const Player& player);

  void Update();
  bool IsCheering() const { return frame_ >= CheerStart(); }
  /// In the coordinates of the window.
  void Draw(Graphics& g) const;

 private:
  struct Member {
    int species;
    int cheerDelay;  // so that they don't jump as one
  };

  int LightStart() const;
  int CheerStart() const;
  void DrawStage(Graphics& g) const;
  void DrawPlayer(Graphics& g) const;
  void DrawMember(Graphics& g, int place) const;

  const Player& player_;
  std::vector<Member> members_;
  int frame_ = 0;
};

}  // namespace game
