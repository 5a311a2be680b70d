#pragma once

namespace host {

/// What the host drives: the program, as a set of steps that all run on the UI thread. A failure in
/// a step is logged and the run goes on.
class Component {
 public:
  virtual ~Component() = default;

  virtual void CreationStep() {}
  virtual void StartStep() {}

  virtual void UpdateStep() {}
  virtual void LateUpdateStep() {}
  /// The layers are drawn and the screen is about to be.
  virtual void PreRenderStep() {}
  /// Once for each event of the GUI pass; the repaint draws the screen.
  virtual void GuiPass() {}

  virtual void FocusChanged(bool /*focused*/) {}
  virtual void PauseChanged(bool /*paused*/) {}
  /// The screen took the window's new size, at the same share of its pixels.
  virtual void ScreenResized() {}
  virtual void Quitting() {}

  /// Between frames: work handed over by other threads, which wait for it.
  virtual void ServeTasks() {}
};

}  // namespace host
