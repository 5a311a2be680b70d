#pragma once

#include <string>
#include <vector>

#include "game/online/news/news_list.h"

// The maker's news come from their server, or else from the copy that the last fetch left.
namespace game {

/// Empty where there is none.
const std::u16string& GetNewsServer();
/// All entries with their images; none, and a report that names the image, when one is missing or
/// broken. Raises for a malformed entry. Keeps nothing of such lists. Waits for the network.
std::vector<NewsEntry> GetNewsData();

}  // namespace game
