#pragma once

#include <string>
#include <vector>

#include "game/online/news/news_list.h"

// The maker's news come from their server, or else from the copy that the last fetch left.
namespace game {

/// Empty where there is none.
const std::u16string& GetNewsServer();
/// All entries with their images; none unless they are complete. Raises for a malformed entry or
/// image, and keeps nothing of such a list. Waits for the network.
std::vector<NewsEntry> GetNewsData();

}  // namespace game
