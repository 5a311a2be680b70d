/*
 * Keeps the running effects in one list, in the order in which they were added and are drawn.
 * Frame ages them and drops those that are over; the removers take effects out early by position,
 * surface, kind or component. Additions and removals can move the other effects in memory, so
 * references and indexes don't outlast them.
 */
#include "game/ui/surface/touch_effect_manager.h"

#include <utility>

#include "framework/input/surface/touch_component.h"
#include "host/base/failures.h"

namespace game {

TouchEffectManager& TouchEffectManager::GetInstance() {
  static TouchEffectManager instance;
  return instance;
}

TouchEffect& TouchEffectManager::AddEffect(const SurfaceBase& surface, int id, float x, float y,
                                           const TouchComponent* component,
                                           TouchEffect::Argument arg) {
  return effects_.emplace_back(surface, id, x, y, component, std::move(arg));
}

void TouchEffectManager::Draw(Graphics& g) const {
  for (const TouchEffect& effect : effects_) {
    // Caught for each effect, so that one that fails is reported and the others still show.
    try {
      effect.Draw(g);
    } catch (const std::exception& failure) {
      host::Failures::Report("drawing a touch effect", failure);
    }
  }
}

void TouchEffectManager::Frame() {
  for (auto effect = effects_.begin(); effect != effects_.end();)
    effect = effect->Frame() ? effects_.erase(effect) : effect + 1;
}

void TouchEffectManager::RemoveEffect(int index) {
  // An index out of range is ignored.
  if (index >= 0 && index < std::ssize(effects_)) effects_.erase(effects_.begin() + index);
}

void TouchEffectManager::RemoveEffect(const TouchEffect& effect) {
  // Compares addresses: the argument must be the stored effect itself, as a copy of it removes
  // nothing.
  std::erase_if(effects_, [&](const TouchEffect& running) { return &running == &effect; });
}

void TouchEffectManager::RemoveSurface(const SurfaceBase& surface) {
  std::erase_if(effects_, [&](const TouchEffect& effect) { return effect.surface_ == &surface; });
}

void TouchEffectManager::RemoveId(int id) {
  std::erase_if(effects_, [&](const TouchEffect& effect) { return effect.id_ == id; });
}

void TouchEffectManager::RemoveComponentId(const SurfaceBase& surface, int componentId) {
  std::erase_if(effects_, [&](const TouchEffect& effect) {
    return effect.surface_ == &surface && TouchComponent::GetId(effect.key_) == componentId;
  });
}

void TouchEffectManager::RemoveComponentKey(const SurfaceBase& surface, int64_t key) {
  std::erase_if(effects_, [&](const TouchEffect& effect) {
    return effect.surface_ == &surface && effect.key_ == key;
  });
}

}  // namespace game
