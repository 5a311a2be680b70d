#pragma once

#include <vector>

#include "game/screens/companions/list/columns.h"
#include "game/screens/sub/sub_screen.h"

namespace game {

/// The companions, five to a page, with columns that the player can switch. What choosing one does,
/// and the line below that says so, are left to the derived screen.
class CompanionList : public SubScreen {
 public:
  void Init() override;
  void Update() override;
  void Draw(Graphics& g) override;

 protected:
  /// The party comes first, but is left out while it fights in the background.
  virtual std::vector<int> ListPlaces() const;
  virtual void Choose(Enemy& companion) = 0;
  virtual void DrawFooter(Graphics& g) = 0;
  /// False while the cursor stands still and can't be touched.
  virtual bool IsChoosing() const { return IsOnTop(); }
  virtual const Equip* GetPiece() const { return nullptr; }

  /// The cursor's place in `places_`, or past their end.
  int GetFocus() const { return page_ * kRows + select_; }
  /// Null on an empty row.
  Enemy* GetChosen() const { return FindAt(GetFocus()); }
  static int GetRowTop(int row) { return 44 + 21 * row; }
  /// A line with markup, and after it how many are left.
  static void DrawAdviceAndStock(Graphics& g, std::u16string_view text, int stock);

  std::vector<int> places_;  // in the box
  ColumnPage columns_ = ENEMY_LIST_PAGE_HP_MP;

 private:
  static constexpr int kRows = 5;

  int CountPages() const;
  Enemy* FindAt(int index) const;
  void DrawRow(Graphics& g, int row) const;

  int page_ = 0;
};

}  // namespace game
