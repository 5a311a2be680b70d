#include "game/online/screens/openers.h"
#include "tests/game/screens/walk/openings.h"

namespace game {

std::vector<Opening> ServiceOpenings() {
  const auto shop = [](SubScreenGame&) { return CreateMedalShop(false); };
  return {
      {"medal_shop", shop, "d"},
      {"medal_shop_unlocks", shop, "u"},
      {"medal_menu", [](SubScreenGame&) { return CreateGetCoinChoice(); }, "r"},
      {"play_bonus",
       [](SubScreenGame& game) {
         game.app().SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD) = 10;
         return CreatePlayBonus();
       },
       ".."},
      {"medals_received",
       [](SubScreenGame&) { return CreateGoldGetDialog(7, BonusKind::kPlay, true); }, "..."},
      {"install_bonus",
       [](SubScreenGame& game) {
         game.app().SystemInt(AppData::SYSSAVEI_INSTALL_BONUS_TALK) = 0;
         return CreateInstallBonus();
       }},
      {"recommended_games", [](SubScreenGame&) { return CreateLineupList(); }},
      {"connection_error", [](SubScreenGame&) { return CreateHttpConnectErr(); }},
      {"connection_error_again", [](SubScreenGame&) { return CreateHttpConnectErr(); }},
      {"terms", [](SubScreenGame&) { return CreateUserAgreement(); }},
  };
}

}  // namespace game
