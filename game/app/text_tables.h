#pragma once

namespace game {

/// Hands the packaged translations of texts and soft keys to `Language`. Without them the game
/// still runs, in Japanese, so a failure is only reported.
void LoadTextTables();

}  // namespace game
