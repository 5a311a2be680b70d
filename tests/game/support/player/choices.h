#pragma once

// What a player could choose and the scripted one doesn't, in percent of the plain choice. Reckoned
// from mean values, which leaves the game's own dice alone.
namespace game {
struct Battlefield;
}

namespace game::scripted {

/// What the best single-target skill does to the enemies on the field, against a blow of the same
/// fighter. That of the party's middle one, so that neither a healer nor a caster decides it.
double WorthOfSkills(const Battlefield& field);
/// The food that a worker gets from the dearest field, against the first that research sells.
double WorthOfDearestField();

}  // namespace game::scripted
