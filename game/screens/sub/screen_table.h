#pragma once

#include <span>
#include <vector>

#include "game/screens/sub/sub_form.h"

namespace game {

/// What `SubForm` knows of one type of screen.
struct ScreenRow {
  enum Trait : int {
    kWindow = 0,
    kSideMenu = 1,      // the main menu and those beside it
    kCentredMenu = 2,   // placed within the middle 240 by 240 of the view
    kOwnMusic = 4,      // the island's music is not kept running
    kTemporaryMap = 8,  // may load the map of another island
    kPlaysItself = 16,  // goes on by itself, so that nobody asks for what follows it
  };

  SubForm::Type type;
  int leftLabel, rightLabel;  // the soft keys that it starts with
  SubFormPtr (*open)();       // none for a screen whose opener needs arguments
  int traits = kWindow;
};

/// Raises for a type without a row.
const ScreenRow& GetScreenRow(SubForm::Type type);
std::vector<ScreenRow> GetScreenRows();
/// The screens of the online floor, handed in at the start. The rows must last for the whole run.
void SetOnlineScreenRows(std::span<const ScreenRow> rows);

}  // namespace game
