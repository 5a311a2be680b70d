#pragma once

namespace velmo::loom {

/// At start-up: the NEW mark shows while there are more packs than the player has seen listed.
void CheckNewLanguage();
bool HasNewLanguage();

}  // namespace velmo::loom
