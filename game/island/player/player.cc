/*
 * Ties the player's parts together where one change has to be followed by another. Money and
 * points go to the purse first; then money may raise the high score, and medals get an entry in
 * the log. Code that changes the purse directly skips both.
 */
#include "game/island/player.h"

#include <algorithm>

#include "framework/lang/language.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "game/data/island.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"
#include "game/world/vehicle/vehicle.h"

namespace game {

Player::Player() : islandName_(Language::LT(defIslandName).str()) {}

Player::~Player() = default;

void Player::NewGame() {
  for (const int flag : {FLAG_CAPTURE_EVENT_GROUP, FLAG_HIGH_SPEED}) {
    if (CheckEventFlag(flag)) EventFlagOn(flag);
  }
  search_.searchIslandIndex_ = GetHomeIsland().id_;
  map_[MAP_HOME] = Map::CreateMap(GetHomeIsland().id_, true);
  // The log opens with a step from 0 to the starting medals.
  AddCoinHistory(ClockTime::GetTime(), GET_COIN_TYPE::IN_GAME, 0, Purse::START_GOLD_NUM, true);
  AppData::GetInstance().GameInt(AppData::SAVEI_ADDED_INIT_COIN_LOG) = 0;
}

void Player::AddMoney(int type, int64_t val) {
  purse_.AddMoney(type, val);
  AppData& app = AppData::GetInstance();
  // Equalling the record does not count, and once FLAG_ENDING is set this method leaves the record
  // alone.
  if (CheckEventFlag(FLAG_ENDING) || GetMoney() <= app.GetMoneyHighScore()) return;
  app.sysSave_.strs[AppData::SYSSAVES_MONEY_HIGHSCORE_NAME] = islandName_;
  app.SetMoneyHighScore(GetMoney());
}

int Player::GetResearchPointRatio(POINT type) const {
  return AppData::GetRatio(GetResearchPoint(type), GetResearchPointMax(type));
}

void Player::AddResearchPoint(int addType, POINT type, int val, GET_COIN_TYPE source) {
  // Has to be read before the purse changes. The new amount is read back afterwards instead of
  // being added up, so the log shows what the purse really holds.
  const int before = GetResearchPoint(type);
  purse_.AddPoints(addType, type, val);
  if (type == GOLD && val != 0) {
    AddCoinHistory(ClockTime::GetTime(), source, before, GetGoldPoint(), true);
  }
}

void Player::AddCoinHistory(int64_t time, GET_COIN_TYPE source, int oldNum, int newNum,
                            bool prepend) {
  coinHistory_.Add({time, source, oldNum, newNum}, prepend);
}

void Player::AddCoinHistory(int64_t time, GET_COIN_TYPE source, POINT type, int addValue,
                            bool prepend) {
  // Only writes to the log and leaves the purse alone: with 50 points and an addValue of 20 the
  // entry runs from 50 to 70.
  const int before = GetResearchPoint(type);
  AddCoinHistory(time, source, before, before + addValue, prepend);
}

std::u16string_view Player::GetPointName(POINT type) {
  static constexpr std::array<std::u16string_view, END> kNames = {u"食料", u"木材", u"ﾒﾀﾞﾙ"};
  // A type without a name gives an empty text instead of reading outside the array.
  return AppData::CheckLength(kNames, type) ? kNames[type] : u"";
}

void Player::StartMonth(bool newYear) {
  purse_.StartMonth(newYear);
  statistics_.guestsThisMonth_ = 0;
  if (newYear) statistics_.guestsThisYear_ = 0;
}

void Player::EventFlagOff(int index) {
  // Does nothing unless Config::DEBUG is set, so game rules can't rely on it to clear a flag.
  if (Config::DEBUG) flags_.Set(index, false);
}

std::array<bool, Player::FLAG_END> Player::GetEventFlag() const {
  std::array<bool, FLAG_END> flags{};
  for (int index = 0; index < FLAG_END; ++index) flags[index] = CheckEventFlag(index);
  return flags;
}

}  // namespace game
