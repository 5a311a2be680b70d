#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "game/ui/surface/touch_effect.h"

namespace game {

/// The touch effects that are running. The surface manager draws and then ages them in every paint,
/// so each shows at least once. UI thread only.
class TouchEffectManager {
 public:
  static TouchEffectManager& GetInstance();

  /// The answer is good until the next change of the list.
  TouchEffect& AddEffect(const SurfaceBase& surface, int id, float x, float y,
                         const TouchComponent* component, TouchEffect::Argument arg = {});
  void Add(TouchEffect effect) { effects_.push_back(std::move(effect)); }
  std::span<const TouchEffect> Effects() const { return effects_; }

  void Draw(Graphics& g) const;
  void Frame();

  void Clear() { effects_.clear(); }
  void RemoveEffect(int index);
  void RemoveEffect(const TouchEffect& effect);
  void RemoveSurface(const SurfaceBase& surface);
  void RemoveId(int id);
  void RemoveComponentId(const SurfaceBase& surface, int componentId);
  void RemoveComponentKey(const SurfaceBase& surface, int64_t key);

 private:
  std::vector<TouchEffect> effects_;
};

}  // namespace game
