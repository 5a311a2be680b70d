#pragma once

#include <cstdint>

namespace game {

/// Healing is counted in these parts of a point.
constexpr int kHundredths = 100;

class Command;
class Enemy;

/// The healing of a monster at home: a view of the command that keeps its progress. The patient
/// gains nothing until it is complete.
class Treatment {
 public:
  Treatment(Enemy& patient, Command& command);

  void Begin();
  /// True when it is complete.
  bool Advance(int power);
  void Cure();
  /// Something else has changed the patient meanwhile, an item for instance.
  bool IsOvertaken() const;
  /// For the gauge: first life fills it, then magic.
  int GetPercent() const;

 private:
  int FullLife() const;
  int FullMagic() const;

  Enemy& patient_;
  int32_t& alive_;
  // In hundredths of a point.
  int32_t& life_;
  int32_t& magic_;
  int32_t& revival_;
  // These two share a place, since the living and the fallen each need only one.
  int32_t& lifeAtStart_;
  int32_t& revivalNeeded_;
  int32_t& magicAtStart_;
};

}  // namespace game
