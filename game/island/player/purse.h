#pragma once

#include <array>
#include <cstdint>
#include <cstdlib>

namespace game {

/// What came in and what went out, both as sums that never fall.
template <typename Amount>
struct Flow {
  Amount gained = 0;
  Amount spent = 0;
};

/// One row of the accounts: the flows of this year and of this month.
template <typename Amount>
struct Account {
  Flow<Amount> year;
  Flow<Amount> month;

  void Book(Amount change) {
    for (Flow<Amount>* period : {&year, &month}) {
      (change < 0 ? period->spent : period->gained) += std::abs(change);
    }
  }
};

/// The money and the three kinds of points of one game, with their accounts. A part of `Player`,
/// through which they are changed: it also keeps the high score and the medal log.
struct Purse {
  enum MoneyType : int { MONEY_TYPE_GUEST, MONEY_TYPE_RUNNING, MONEY_TYPE_OTHER, MONEY_TYPE_END };
  /// `GOLD` are the medals.
  enum POINT : int { FOOD, WOOD, GOLD, END };
  enum PointSource : int { RESEARCH_ADD_HARVEST, RESEARCH_ADD_OTHER };

  static constexpr int START_GOLD_NUM = 5;
  /// By `PointSource`. Saves hold a third row, which nothing writes.
  using PointTable = std::array<Account<int32_t>, 3>;

  /// Money may fall below 0. A type without an account changes only the balance.
  void AddMoney(int type, int64_t change);
  /// Points stay between 0 and their maximum; the accounts book what was asked for.
  void AddPoints(int source, POINT type, int change);
  int GetMax(POINT type) const;
  /// Starts the accounts of a new month, and with `newYear` those of the year.
  void StartMonth(bool newYear);

  int64_t money_ = 50;
  std::array<Account<int64_t>, MONEY_TYPE_END> moneyTable_{};
  std::array<int32_t, END> researchPoint_{30, 30, START_GOLD_NUM};
  std::array<PointTable, END> pointTables_{};
  /// The room that the stores of the home island add.
  int addFoodPointMax_ = 0;
  int addWoodPointMax_ = 0;
};

}  // namespace game
