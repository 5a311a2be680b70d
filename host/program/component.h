#pragma once

namespace host {

/// What the host drives: the program, as a set of steps that all run on the UI thread. A failure in
/// a step is reported and the run goes on.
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
  /// The player closed the window. False keeps the program running, to ask first.
  virtual bool CloseRequested() { return true; }
  virtual void Quitting() {}

  /// While it rests nothing is drawn, and the last picture stays.
  virtual bool IsResting() const { return false; }

  /// Between frames: work handed over by other threads, which wait for it.
  virtual void ServeTasks() {}
};

}  // namespace host
