#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "framework/forms/manager/update_lock.h"
#include "framework/input/form/form_base.h"
#include "framework/input/form/form_stack.h"
#include "framework/platform/app_event.h"

namespace velmo::loom {

class Font;
class JThread;
class SurfaceBase;

/// The stack of screens, bottom first. Once a frame `Execute` updates the top screen and `OnDraw`
/// paints those that can be seen. Pushes and pops may come from any thread: they are carried out on
/// the UI thread, where a new screen is initialised, and a popped one finished, before the next
/// update. The game derives its own manager, which lives for the whole run.
class FormManagerBase : public FormStack {
 public:
  static constexpr int MODE_INIT = FormBase::MODE_INIT;
  static constexpr int MODE_PREUPDATE = FormBase::MODE_PREUPDATE;
  static constexpr int MODE_UPDATE = FormBase::MODE_UPDATE;
  static constexpr int MODE_DRAW = FormBase::MODE_DRAW;
  static constexpr int MODE_FINISH = FormBase::MODE_FINISH;

  enum class CallMethodType { Init, Update, Draw, Resume, Suspend, Finish };
  /// Paints the loading screen, so many milliseconds after it first showed.
  using AsyncMethod = std::function<void(Graphics&, int64_t)>;

  ~FormManagerBase() override;
  /// None before there is one.
  static FormManagerBase* GetInstance() { return static_cast<FormManagerBase*>(GetScreens()); }

  // The stack. A form that is already on it moves, and is not initialised again.
  /// On top.
  bool Push(std::shared_ptr<FormBase> form) { return Push(nullptr, std::move(form)); }
  bool Push(FormBase* position, std::shared_ptr<FormBase> form, bool before = false) final;
  bool Pop(FormBase* form = nullptr) final;
  /// Leaves `form` alone on the stack; with `async` the forms finish and start on a worker.
  bool ChangeCurrentForm(std::shared_ptr<FormBase> form, bool async);
  bool RemoveAllForms() final;
  /// Pops what lies above the topmost main window.
  void RemoveAllDialogs();
  void MoveToTop(FormBase& form);
  void MoveToDown(FormBase& form);

  int GetFormIndex(const FormBase& form) const;
  bool CheckUsable(const FormBase& form) const { return form.GetProcessMode() != MODE_FINISH; }

  // The update step.
  bool Execute();
  int GetTargetFps() const;
  void SetTargetFps(int fps) { tagFps_ = fps; }
  int GetFps() const { return fps_; }
  void SetPause(bool b) final;
  bool IsPause() const final { return pause_; }
  /// Lets one step run while paused.
  void FrameAdvance();
  /// Slow motion, in builds for developers.
  void SetSlow(bool b);
  bool IsSlow() const { return slow_; }
  /// Updates no form for so many steps, this one included.
  virtual void SetWait(int frame);
  bool IsWait() const final { return wait_ > 0; }
  /// Whose code asked for the wait.
  FormBase* GetWaitForm() const { return wait_ > 0 ? waitForm_.lock().get() : nullptr; }
  virtual void OnWaitFinished() {}
  /// Counts a step of the wait; whether more are to come.
  bool ProcWait();
  virtual void PreUpdate();
  virtual void Updated() {}
  /// Whether this update will not be painted, as another follows at once.
  bool IsFrameSkipped() const { return frameSkipped_; }
  /// Another time for every step.
  int64_t GetUpdateStartTime() const { return updateStartTime_; }

  // Holds the updates while another thread copies what they change. From any thread.
  void LockUpdate() { updateLock_.Lock(); }
  /// For how many milliseconds the updates had to wait.
  int64_t UnlockUpdate() { return updateLock_.Unlock(); }
  /// Waits until an update step has ended.
  /// False when the UI thread is waiting itself.
  bool WaitLateUpdate();

  /// The one way in which a form's life steps are called.
  virtual bool DoMethod(FormBase& form, CallMethodType method, Graphics* g);
  bool IsFormChanging() const final;
  void SetAsyncMethod(AsyncMethod method) { asyncMethod_ = std::move(method); }

  // The paint.
  virtual void OnDraw();
  virtual void PreDraw() {}
  virtual void Drawn() {}
  /// Paints the forms into the surface that is being drawn.
  void Draw(Graphics& g);
  void DrawLoading(Graphics& g, int screenAlpha, int screenColor, std::u16string_view text);
  /// The next paint also shows forms that are covered.
  void DrawAllForms() { drawall_ = true; }
  void DrawSkip() { drawskip_ = true; }
  bool IsDrawSkip() const { return drawskip_; }
  /// A form drawn over everything, outside the stack.
  void SetPrintForm(std::shared_ptr<FormBase> form);
  void SurfaceChanged() { surfaceChanged_ = true; }

  // Events of the application, offered to the forms from the top down.
  static void ProcessEvent(AppEventType type, std::vector<std::u16string> args = {});
  void ProcessEvent(const AppEvent& evt) final;
  virtual void OnProcessEvent(const AppEvent& /*evt*/) {}
  void ProcessBackKey(bool terminate = true) final;
  /// Asks whether to end the program, and waits for the answer.
  virtual bool DoTerminationDialog();
  void ShowTerminationDialog();
  bool CheckShowTerminationDialog() const { return showTerminationDialog_; }
  bool IsAskingForTermination() const { return showTerminationDialog_ || terminationDialogOpen_; }
  void Deactivate() final { endUpdateForm_.reset(); }
  virtual void Resume();
  void StartVibrator(int ms);
  void StopVibrator() { vibeFlag_ = Vibration::None; }

  void Capture(SurfaceBase& view, std::vector<std::u16string> captureTables,
               OnCaptureCompleted method, bool saveToTmpDirectory, bool fullscreen) final;
  bool IsCapturing() const final { return capturing_; }

 protected:
  FormManagerBase();
  /// The termination dialog with a question of the game's own.
  static bool AskInBox(std::u16string_view question);

 private:
  class CurrentFormScope;

  // form_manager_stack.cc
  void StartDialog(int type, std::u16string_view title, std::u16string_view message,
                   const std::optional<std::u16string>& commands,
                   std::function<void(int result)> finished) final;
  void OpenTrophyManagement() final;
  void Place(const FormBase* position, std::shared_ptr<FormBase> form, bool before);
  void Remove(const FormBase& form);

  // form_manager_update.cc
  bool RunPass();
  void BeginStep();
  bool EndStep();
  bool EndIfTerminating();
  void ResumeTopForm();
  bool UpdateService();
  bool AreUpdatesHeld();
  void DispatchTouchEvents();

  // form_manager_batch.cc
  bool UpdateTopForm();
  bool RunBatch(FormBase& form);
  int CountUpdates(const FormBase& form);

  // form_manager_pacing.cc
  void OnUpdated();
  void MeasureFps(int64_t now);
  void Vibrate(int64_t elapsed);

  // form_manager_life.cc
  bool CheckInitOrFinish() const;
  void ExecuteInitAndFinish();
  void RunInitAndFinish();
  void RunLifeStep(int index, FormBase::ProcessMode mode);
  void WarnOnce(const FormBase& form, std::u16string_view message);
  void RestorePlayingState(const std::shared_ptr<FormBase>& form);
  void StartAsyncChange();
  void StopAsyncThread();

  // form_manager_events.cc
  template <typename Offer>
  bool OfferFromTop(Offer offer);
  bool AskForTermination();
  void ConfirmTermination();

  // form_manager_draw.cc
  void Paint();
  void PaintSurfaces(Graphics& g);
  void PaintOverlays(Graphics& g);
  void DrawPrintForm(Graphics& g);
  void DrawForms(Graphics& g);
  void DrawForm(Graphics& g, FormBase& form, const Font& font);
  void DrawFloatComponents(Graphics& g);
  std::array<int, 2> GetShownRange();
  bool IsShown(int index, int last) const;

  // form_manager_loading.cc
  void DrawAsyncChange(Graphics& g);

  std::shared_ptr<FormBase> printForm_;
  bool resume_ = false;
  bool softlabel_ = true;
  std::atomic<bool> drawall_ = true, drawskip_ = false, surfaceChanged_ = false;
  bool surfaceInitialized_ = false;
  bool showTerminationDialog_ = false, termination_ = false, notifiedExitEvent_ = false;
  bool terminationDialogOpen_ = false;
  bool warning_ = false;

  std::atomic<bool> pause_ = false;
  bool frameAdvance_ = false, slow_ = false;
  int slowCount_ = 0;
  int wait_ = 0;
  std::weak_ptr<FormBase> waitForm_;
  bool serviceUpdate_ = false, frameSkipped_ = false;
  std::atomic<int64_t> updateStartTime_ = 0;
  UpdateLock updateLock_;
  std::atomic<bool> waitLateUpdate_ = false;

  // Of the last `Execute`, for updates that catch up.
  int64_t endUpdateTime_ = 0;
  std::weak_ptr<FormBase> endUpdateForm_;
  int frameRateBuf_ = 0;

  int64_t oldTime_ = 0, fpsTime_ = 0, profilerTime_ = 0;
  int tagFps_ = 0, fps_ = 0, frameCount_ = 0;
  int64_t vibeTime_ = 0;  // milliseconds left
  enum class Vibration { None, Requested, Running } vibeFlag_ = Vibration::None;

  bool asyncChange_ = false;  // the next change of the stack runs on a worker
  std::shared_ptr<JThread> asyncThread_;
  std::exception_ptr asyncException_;
  int64_t asyncBeginTime_ = 0;  // when its loading screen first showed
  AsyncMethod asyncMethod_;
  /// Whether a game was being played when a form first became the only one.
  std::vector<std::pair<std::weak_ptr<FormBase>, bool>> formIsGame_;

  std::atomic<bool> capturing_ = false;
};

}  // namespace velmo::loom
