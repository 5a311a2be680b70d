#pragma once

#include "framework/forms/library_form_base.h"

namespace velmo::loom {

/// Asks the player to review the game in the store, and tells `ReviewManager` the outcome.
class ReviewForm : public LibraryFormBase {
 public:
  /// For a game view of this size; `touchDlgCmd` is the id of its touch areas.
  ReviewForm(int viewW, int viewH, int touchDlgCmd);
  /// The screen below darkens slowly first. Before the push.
  void StartFade() { fadeFrame_ = 0; }

 private:
  int viewW_, viewH_, touchDlgCmd_;
  int fadeFrame_ = -1;  // updates of the fade so far
};

}  // namespace velmo::loom
