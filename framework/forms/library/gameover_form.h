#pragma once

#include "framework/forms/library/library_form_base.h"

// This game never shows it.
namespace velmo::loom {

/// The last screen after a fatal error, where programs may not close themselves: asks the player to
/// start the game anew, and can't be left.
class GameoverForm : public LibraryFormBase {
 public:
  GameoverForm() : LibraryFormBase(FORMID_GAMEOVER) {}

  bool Init() override;
  void Draw(Graphics& g) override;
};

}  // namespace velmo::loom
