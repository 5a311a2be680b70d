#pragma once

#include "framework/forms/library/library_form_base.h"

// This game never shows it.
namespace velmo::loom {

/// Explains the cursor that a pad moves about the screen, once a run.
class ControllerForm : public LibraryFormBase {
 public:
  ControllerForm() : LibraryFormBase(FORMID_CONTROLLER) { choices_ = 1; }

  /// Does nothing from the second time on.
  static void Start();

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool OnTouchEvent(TouchEvent& e) override;

 private:
  void DrawPanel(Graphics& g, float x, float y) const;

  static inline bool disp = false;  // it was shown

  int frame_ = 0;  // of the picture
};

}  // namespace velmo::loom
