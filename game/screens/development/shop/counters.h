#pragma once

#include <string_view>

#include "game/island/town/trade.h"
#include "game/screens/sub/sub_form.h"

// The lists that open from the item shop's menu.
namespace game {

class SeenMarks;

inline constexpr std::u16string_view kShopName = u"トルバネル商会";

/// Notes the goods that it shows in `seen`, which must outlive it.
SubFormPtr CreateTradeCounter(Trade trade, SeenMarks& seen);
SubFormPtr CreateSmithCounter();

/// The shopkeeper and her balloon, above the list.
void DrawShopkeeper(Graphics& g, std::u16string_view words);

}  // namespace game
