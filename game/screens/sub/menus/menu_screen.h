#pragma once

#include <vector>

#include "game/screens/sub/menus/menu_rows.h"
#include "game/screens/sub/sub_screen.h"

namespace game {

/// A menu: a column of rows that grows open, a cursor that wraps round, and a back key that closes
/// it with `result_` -1. A derived menu says which rows it has and what they do.
class MenuScreen : public SubScreen {
 public:
  void Init() override;
  void Update() final;
  void Draw(Graphics& g) override;

 protected:
  static constexpr int kRowHeight = 24;
  static constexpr int kInk = 0x272C2C, kInkOutline = 0xEACD84;
  static constexpr int kCursorColor = 0xFB2900, kCursorInk = 0xF8F8F8;

  /// The place of a centred menu counts from the corner of the layout.
  MenuScreen(int x, int y) : x_(x), y_(y) {}

  /// Called at every opening, to `AddMenu` at least one row.
  virtual void AddRows() = 0;
  virtual void Choose(MenuId id) = 0;
  /// An update in which the menu was neither left nor chosen from.
  virtual void Idle() {}
  /// The label and the touch area of a row.
  virtual void DrawRow(Graphics& g, int index, const Rect& row);

  void AddMenu(MenuId id, bool offered = true);
  /// Closes this menu and all others.
  static void CloseMenus();
  /// The same, with a screen in their place.
  void LeaveFor(SubFormPtr form);
  /// Where its rows lie in the view.
  Rect GetArea() const;

  const int x_, y_;
  std::vector<MenuId> menus_;

 private:
  static constexpr int kOpenFrames = 3;

  bool TakesSideKeys() const;
  void DrawFrame(Graphics& g, const Rect& area) const;
  void DrawPlate(Graphics& g, int index, const Rect& row) const;

  int frame_ = 0;
};

}  // namespace game
