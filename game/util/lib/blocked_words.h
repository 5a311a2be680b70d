#pragma once

#include <string>
#include <vector>

// This game doesn't use it.
namespace game {

/// What has no place in a name or a comment: insults and crude words, gambling and drugs. By their
/// Japanese reading, each word in all its spellings.
std::vector<std::u16string> BlockedWords();

}  // namespace game
