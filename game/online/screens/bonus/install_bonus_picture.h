#pragma once

#include <span>

#include "game/data/promotion/install.h"
#include "game/util/framework.h"

namespace game {

/// A game on the list of the daily install bonus.
struct InstallOffer {
  bool IsReady() const { return installed && !app->IsGet(); }

  Install* app = nullptr;
  bool installed = false;
  bool seen = false;
};

/// One paint of that list, in a square of 240 from the origin.
struct InstallBonusPicture {
  enum Choice : int { kInstall, kReceive };

  void Draw(Graphics& g) const;

  std::span<const InstallOffer> offers;
  int focus, choice, frame;
  /// Since the last bonus.
  bool dayPassed;

 private:
  void DrawHeader(Graphics& g) const;
  void DrawDate(Graphics& g) const;
  void DrawGame(Graphics& g, const InstallOffer& offer) const;
  void DrawFacts(Graphics& g, const Install& app) const;
  void DrawReward(Graphics& g, const InstallOffer& offer) const;
  bool IsBlinkOn() const { return frame / 60 % 2 == 0; }
};

}  // namespace game
