#pragma once

namespace game {

/// From the back to the front. A layer draws the translucent things of one queue newest first, so
/// whatever lies over a veil stands in a later queue than the veil.
enum RenderQueue : int {
  kSceneQueue,      // all that asks for no other
  kSkyQueue,        // the veils of dusk and of night
  kStageVeilQueue,  // the dark that a skill spreads over its stage
  kLightQueue,      // lamps, fires, and the land that the player points at
  kFrontQueue,      // what no veil darkens
  kFlashQueue,      // the white of whoever is hit, and of a whole stage
};

}  // namespace game
