#pragma once

#include <memory>

// How creatures become the player's companions, and companions masters.
namespace game {

class Enemy;

/// The captured creature that has waited longest, or none. From now on it counts as captured.
std::shared_ptr<Enemy> TakeNextCapture();
/// The box has room. It also joins the party, if a slot is free there.
void TakeIn(const std::shared_ptr<Enemy>& creature);
/// It comes to live on the island. Once there are more companions than fight, the player may part
/// with some.
void WelcomeHome(const std::shared_ptr<Enemy>& companion);

/// The one at this place of the box. Whom the masters don't take stays a companion; the player is
/// told either way.
void RetireCompanion(int place);

}  // namespace game
