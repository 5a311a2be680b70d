#pragma once

// The rules of putting wood into research.
namespace game {

class Research;

/// Whether it stands in the laboratory's list.
bool IsListed(const Research& research);
bool HasStageLeft(const Research& research);

/// The player has the wood.
void Invest(Research& research, int wood);

/// A stage that has come due fails when less than 2 % of its cost has been put into it.
bool IsUnderfunded(const Research& research);
/// Takes back part of the progress; what was invested goes on working.
void SetBack(Research& research);

}  // namespace game
