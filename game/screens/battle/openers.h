#pragma once

#include <memory>

// The ways into a battle.
namespace game {

class Battle;
class Course;
class Group;

/// For `Player::frmBattle_`; the caller says where it is fought and begins it.
std::shared_ptr<Battle> CreateBackgroundBattle();
/// A new battle becomes `AppData::frmBattle_` and the current screen.
void ShowBattle(const Course& course, const Group& group, int timeZone);
/// Lights it up for two frames.
void FlashShownBattle();
/// Copies the HP, MP and aura of its front line to the companions, for screens that show them.
void ReflectShownBattle();

}  // namespace game
