/*
 * Lists the openings of the service screens: medals, bonuses, recommended games, ranking, accounts
 * and connection errors. Two openers fill a table row first, since there would be nothing to show
 * otherwise; most others only make the form.
 */
#include "game/data/promotion/install.h"
#include "game/data/promotion/lineup.h"
#include "game/online/screens/openers.h"
#include "tests/game/screens/walk/openings.h"

namespace game {
namespace {

// The game ships with both tables empty.

SubFormPtr OpenInstallBonus(SubScreenGame& game, int64_t receivedAt) {
  // Put answers the row it has stored, so the lines below fill it in place.
  Install& other = game.app().installList_.Put(0, {});
  other.appName_ = other.appID_ = {u"Kelp Farm", u"Kelp Farm"};
  other.getNum_ = 30;
  // The two openings differ in this time alone: 0 stands for a bonus not yet received, the present
  // time for one just taken.
  other.getTime_ = receivedAt;
  // SystemInt answers a reference into the saved numbers, so this writes to them before the form
  // is made.
  game.app().SystemInt(AppData::SYSSAVEI_INSTALL_BONUS_TALK) = 0;
  return CreateInstallBonus();
}

SubFormPtr OpenRecommendedGames(SubScreenGame& game) {
  // The explanation has two lines, parted by the tag.
  game.app().lineupList_.Put(0, {}).explain_ = u"Grow kelp.<br>Sell kelp.";
  return CreateLineupList();
}

}  // namespace

std::vector<Opening> ServiceOpenings() {
  const auto shop = [](SubScreenGame&) { return CreateMedalShop(false); };
  // The walk follows this order, so connection_error_again makes its form by the same call after
  // the first has been visited.
  return {
      {"medal_shop", shop, "d"},
      {"medal_shop_unlocks", shop, "u"},
      {"medal_sources", [](SubScreenGame&) { return CreateGetCoinChoice(); }, "r"},
      {"play_bonus",
       [](SubScreenGame& game) {
         // Must be set before the form is made, which gets no amount of its own.
         game.app().SystemInt(AppData::SYSSAVEI_PLAY_BONUS_GOLD) = 10;
         return CreatePlayBonus();
       },
       ".."},
      {"medals_received",
       [](SubScreenGame&) { return CreateGoldGetDialog(7, BonusKind::kPlay, true); }, "..."},
      {"install_bonus", [](SubScreenGame& game) { return OpenInstallBonus(game, 0); }},
      {"install_bonus_taken",
       [](SubScreenGame& game) { return OpenInstallBonus(game, AppData::GetTimeSec()); }},
      {"recommended_games", OpenRecommendedGames},
      {"connection_error", [](SubScreenGame&) { return CreateHttpConnectErr(); }},
      {"connection_error_again", [](SubScreenGame&) { return CreateHttpConnectErr(); }},
      {"ranking", [](SubScreenGame&) { return CreateNetRanking(true); }},
      {"inquiry", [](SubScreenGame&) { return CreateUserSend(); }},
      {"decoding", [](SubScreenGame&) { return CreatePassDecode(); }},
      {"recovery", [](SubScreenGame&) { return CreateRecoveryReceive(); }},
      {"terms", [](SubScreenGame&) { return CreateUserAgreement(); }},
  };
}

}  // namespace game
