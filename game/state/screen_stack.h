#pragma once

#include <memory>

#include "game/util/framework.h"

namespace game {

/// The part of `AppData` that holds the four resident screens and works the stack of screens. The
/// rules know screens only as forms; `Screens` makes them.
class ScreenStack {
 public:
  enum : int {
    FORMID_BOOT,
    FORMID_TITLE,
    FORMID_GAME,
    FORMID_BATTLE,
    FORMID_RANK,
    FORMID_SUB,
    FORMID_DEBUG,
    FORMID_PRINT,
  };

  /// Directly above the screen whose code runs: of two pushed in one step, the first lies on top.
  static bool Push(std::shared_ptr<FormBase> form);
  static bool IsTopForm(const FormBase* form);
  /// Pops the sub-screens that are menus.
  static bool RemoveAllMenuForms();
  static bool RemoveAllSubForms();

  /// Every game gets a new `frmGame_`, and every battle on screen a new `frmBattle_`.
  std::shared_ptr<FormBase> frmBoot_, frmTitle_, frmGame_, frmBattle_;
};

}  // namespace game
