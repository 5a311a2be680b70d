#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/base_data.h"
#include "game/data/row_parts.h"

namespace game {

class Character;

/// An island of the world: its areas, what exploring it earns, the investments it offers, the
/// guests it sends and the monsters around it.
class Island : public BaseData {
 public:
  /// What earns achievement points.
  enum : int {
    COL_COURSE_CLEAR,
    COL_KILL_ENEMY,
    COL_FIND_CASKET,
    COL_BREAK_ROCK,
    COL_BREAK_WOOD,
    COL_BREAK_GRASS,
    COL_EVENT
  };
  enum : int {
    INVEST_TYPE_POPULATION,
    INVEST_TYPE_TRADE,
    INVEST_TYPE_MONEY,
    INVEST_TYPE_TRAFFIC,
    INVEST_TYPE_END
  };
  static constexpr std::array<std::u16string_view, INVEST_TYPE_END> investNames_ = {
      u"人口", u"貿易", u"財産", u"交通"};
  static constexpr std::array<std::u16string_view, INVEST_TYPE_END> investExplain_ = {
      u"観光客が増えるかも", u"道具屋の仕入れが変化", u"観光滞在時間が伸びる",
      u"観光しやすくなるかも"};
  /// The level of a route that has not opened.
  static constexpr int CLOSED = -1;

  struct Reward {
    int kind = COL_COURSE_CLEAR;
    int points = 0;
  };
  /// An event that starts, once a game, when a percentage is reached.
  struct Milestone {
    int percent = 0;
    int event = 0;
    bool started = false;
  };
  struct InvestStep {
    int cost = 0;
    int event = 0;
  };

  [[nodiscard]] static Island UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  /// The home island bears the name that the player chose.
  const std::u16string& GetName() const;
  bool IsHide() const { return hide_; }
  bool IsHideSea() const { return hideSea_; }
  bool IsFindIsland() const { return !hide_ && !hideSea_ && !area_.empty(); }

  // Exploring. Ratios are in percent.

  int GetClearAreaRatio() const;
  std::u16string GetClearInfoStr() const;
  void DrawClearAreaRatio(Graphics& g, int x, int y) const;
  int GetAchievePoint(std::span<const int> kinds) const;
  int GetAchieveRatio() const;
  /// Queues the first event that is due.
  void StartAchieveEvent();
  /// Queues the first event that is due, with `skip` all of them.
  void StartFrontierEvent(bool skip);

  // Investing.

  bool CheckInvest() const;
  std::vector<int> GetOpenInvest() const;
  bool IsInvestMax(int kind) const;
  void AddLvInvest(int kind);
  int GetTotalInvestMoney() const;
  int GetTotalInvestRatio() const;

  // Guests.

  std::vector<Character*> GetGuest() const;
  std::vector<Character*> GetFindGuest() const;
  /// Rolls how many a vehicle brings.
  int GetVehicleGuestNum() const;
  /// Rolls how many sights a guest visits.
  int GetGuestMoveCount() const;
  /// Starts its first vehicle of that kind, unless one runs already.
  void AddNewVehicle(int moveType) const;

  // From the table.
  std::u16string name_;
  bool defHide_ = false;
  bool defHideSea_ = false;
  bool homeIsland_ = false;
  bool noHuman_ = false;
  bool pirateShipFlag_ = false;
  bool colosseumFlag_ = false;
  int mapIndex_ = 0;
  std::vector<int> area_;
  int achieveMax_ = 1;
  std::vector<Reward> achieveCol_;
  std::vector<Milestone> achieveEvent_;
  int eventClientID_ = -1;
  Range defGuestNum_;
  Range defGuestMove_;
  std::array<std::vector<InvestStep>, INVEST_TYPE_END> investEnvent_;
  std::vector<Milestone> frontierEvent_;
  int seaLv_ = 0;
  std::vector<GroupChance> seaEnemy_;
  int skyLv_ = 0;
  std::vector<GroupChance> skyEnemy_;

  // Of one game.
  int achieveNow_ = 0;
  /// Whether the medal of each fifth of the achievement has been paid.
  std::array<bool, 5> getGold_{};
  bool hide_ = true;
  bool hideSea_ = true;
  int addGuestNum_ = 0;
  int addGuestMove_ = 0;
  std::array<int, INVEST_TYPE_END> investEnventStep_{};
  /// The player has been here.
  bool firstArrive_ = false;
  int visitShipLv_ = CLOSED;
  int visitCarLv_ = CLOSED;
  int visitTrainLv_ = CLOSED;
  int visitSkyLv_ = CLOSED;
  std::array<bool, INVEST_TYPE_END> investOk_{};

 private:
  int CountClearedAreas() const;
  void ListInvestSteps(Fields& fields);
};

}  // namespace game
