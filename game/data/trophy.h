#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/data/base_data.h"

namespace game {

/// An award for reaching something in a game. Once won it stays won, and remembers the month.
class Trophy : public BaseData {
 public:
  enum : int {
    TERM_CAPTURE_NUM,
    TERM_RESCUE_NUM,
    TERM_MONEY,
    TERM_GOLD,
    TERM_VISIT_NUM,
    TERM_TROPHY_NUM,
    TERM_SUBJUGATION_ENEMY,
    TERM_ISLAND_FRONTIER,
    TERM_ISLAND_ACHIEVE,
    TERM_FIND_EQUIP,
    TERM_FIND_CONSUMABLES,
    TERM_CHIP_CIVILIZATION,
    TERM_CHIP_SEE,
    TERM_CONQUEST_AREA_NUM,
    TERM_LV_DOWN_ENEMY,
    TERM_EVENT,
    TERM_GUEST_VISIT_NUM,
  };

  struct Term {
    int kind = TERM_CAPTURE_NUM;
    /// The number to reach, or the monster, island or event meant.
    int value = 0;
  };

  [[nodiscard]] static Trophy UnPack(std::u16string_view text);
  void NewGame() override;
  void ListFields(Fields& fields) override;

  /// Whether it is due: its term holds and it has not been won.
  bool CheckTerm() const override;
  void SetClearTime(int year, int month);
  bool IsClear() const { return clearTime_ != -1; }
  int GetClearYear() const { return clearTime_ / 100; }
  int GetClearMonth() const { return clearTime_ % 100; }

  std::u16string GetExplainText() const;
  /// A blank until it is won, unless `force` is given.
  void Draw(Graphics& g, int x, int y, bool force = false) const;

  // From the table.
  std::u16string name_;
  int u_ = 0;
  int v_ = 0;
  std::optional<Term> term_;
  std::u16string termText_;
  int callEvent_ = -1;
  int clearPoint_ = 0;
  bool defFind_ = false;

  // Of one game.
  /// Stands in the list.
  bool find_ = false;
  bool new_ = true;
  /// Year times 100 plus month; -1 until it is won.
  int clearTime_ = -1;
  /// Looked at in the open list, which takes the new mark away when it closes.
  bool newDelete_ = false;
};

}  // namespace game
