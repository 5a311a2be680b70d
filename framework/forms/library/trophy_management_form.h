#pragma once

#include <string>
#include <vector>

#include "framework/forms/library/library_form_base.h"

namespace velmo::loom {

/// For developers: the platform's trophies, each of which can be unlocked and locked again, and
/// three rows that change them all or make the game ask for a review anew.
class TrophyManagementForm : public LibraryFormBase {
 public:
  TrophyManagementForm() : LibraryFormBase(FORMID_TROPHY_MANAGER) {}

  /// Shows a text for a second.
  void Log(std::u16string text);

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool OnTouchEvent(TouchEvent& e) override;

 private:
  // Rows after the trophies.
  enum Row { ALL_UNLOCK, ALL_RESET, THANKS_RESET, ROWS };

  int CountTrophies() const { return static_cast<int>(trophyList_.size()); }
  void Choose();
  void Toggle(int trophy);
  void ChooseRow(Row row);

  void DrawTrophies(Graphics& g, SizeF screen) const;
  void DrawRows(Graphics& g, SizeF screen) const;
  void DrawRow(Graphics& g, int row, int y, int touchY, int touchHeight, SizeF screen) const;

  std::vector<std::u16string> trophyList_;  // names by id
  std::u16string log_;
  int logTime_ = 0;  // updates since the text appeared
};

}  // namespace velmo::loom
