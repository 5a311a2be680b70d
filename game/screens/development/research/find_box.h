#pragma once

#include "game/data/research.h"

namespace game {

/// A box that comes in is lit for a moment, and then gets its mark.
enum class FindState { kComing, kLit, kSettled };

/// One thing that a stage of research gives, 181 by 29.
void DrawFindResearchBox(Graphics& g, const Research::ResearchInfo::Grant& find, int x, int y,
                         FindState state);

}  // namespace game
