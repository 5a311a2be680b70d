#pragma once

#include <atomic>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/app/ui_tasks.h"
#include "framework/input/boxes/gui_boxes.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/boxes/permission_requests.h"
#include "framework/settings/run_state.h"
#include "host/program/component.h"

namespace velmo::loom {

class CommonControl;
class FormManagerBase;
class Handler;
class ResourceManager;
class SplashScreen;
struct Point;
inline namespace util {
class CodeModule;
}

/// The whole program, as the host drives it: it starts the services in their order, runs each
/// frame, and ends when the last screen has gone. The game derives its application from it. There
/// is one; what is static also works, with a neutral answer, while there is none.
///
/// Everything runs on the UI thread but what says otherwise.
class IApplication : public host::Component,
                     public RunState,
                     public ApplicationScreen,
                     public GuiBoxes,
                     public PermissionRequests {
 public:
  ~IApplication() override;
  IApplication(const IApplication&) = delete;
  IApplication& operator=(const IApplication&) = delete;

  /// None while there is no application.
  static IApplication* GetCurrentApp() { return instance_; }

  // Threads. `UiThread::Run` and `UiThread::Post` hand work to the UI thread.
  static bool CheckUiThread();
  /// Polls until the condition holds (true) or `timeout` milliseconds are over (false); 0 has no
  /// end. The UI thread serves the others meanwhile. Usable from any thread.
  static bool Wait(const std::function<bool()>& condition, int64_t interval, int64_t timeout);
  /// Sleeps while the touch surfaces follow the screen. Usable from any thread.
  static void Sleep(int milliseconds);
  /// Sends what waits for the online service, in the background.
  static void StartAsyncConnectThread();

  // Frames, beyond what `RunState` tells. Usable from any thread.
  /// A picture is being drawn, of the screen or of a layer.
  static bool IsRendering();
  int64_t GetUpdateTime() const { return updateTime_; }
  int64_t GetRenderTime() const { return renderTime_; }

  // Life
  void Terminate() final;
  static inline bool TerminateCheckEnable = true;
  void Gameover();
  bool HasWindowFocus() const { return isFocus_; }
  bool Focus() const { return visible_ && isFocus_; }
  /// A box of the device opens: the screens forget what they were doing.
  void Deactivate();

  /// None before there is one.
  virtual FormManagerBase* GetFormManager();
  const std::shared_ptr<Handler>& GetHandler() const { return handler_; }
  CommonControl& GetCommonControl() const { return *commonControl_; }
  void SetCommonControl(std::shared_ptr<CommonControl> control);

  // What the program asks about itself. Usable from any thread.
  /// The framework's own resource pack; none when it could not be loaded.
  static ResourceManager* GetResource();
  /// The game's code.
  static const CodeModule* GetEntryAssembly();
  static const std::u16string& GetSourceURL();
  /// The arguments that the program was launched with.
  static const std::vector<std::u16string>& GetLaunchArguments();
  /// "microedition.platform" is the device's model; other keys are the system's properties.
  static std::u16string GetProperty(std::u16string_view key);
  /// The whole file.
  static std::vector<uint8_t> LoadBytes(std::u16string_view path);
  std::u16string GetAdvertisingId() const final;

  // Switches for developers; only the editor stores them.
  static bool IsPaintModeEnable();
  static bool IsMetaKeyEnable();
  static bool IsTimeSkipEnable();

  static void SetScreenLimit(bool limit);
  /// Pixels; `Point::Null` while the mouse is not the last device used.
  static Point GetMouseCursor();
  static void SetMouseCursor(const Point& position);
  /// An input method is composing a text.
  static bool ImeComposition();

 protected:
  IApplication();

  // The game's steps, in the order of their first call.
  virtual void OnAwake() {}
  virtual void OnCreate() {}
  virtual void OnStart() {}
  virtual void OnRestart() {}  // the focus is gained
  virtual void OnUpdate() = 0;
  virtual void OnDraw() = 0;
  virtual void OnStop() {}     // the focus is lost
  virtual void OnSuspend() {}  // to the background
  virtual void OnResume() {}   // and back
  virtual void OnDestroy() {}

 private:
  // The host's steps.
  void CreationStep() final;
  void StartStep() final;
  void UpdateStep() final;
  void LateUpdateStep() final;
  void PreRenderStep() final;
  void GuiPass() final;
  void FocusChanged(bool focused) final;
  void PauseChanged(bool paused) final;
  void ScreenResized() final;
  bool CloseRequested() final;
  void Quitting() final;
  bool IsResting() const final { return started_ && !visible_; }
  void ServeTasks() final;

  void Restart() final;
  void RunOnNextUpdate(std::function<void()> work) final;

  // application_start.cc
  void StartServices();
  static void LoadGamePacks();

  // application_life.cc
  /// Ends the run once no screen is left, or when forced; true when it does.
  bool TerminateCheck(bool force);
  void BootError(const std::exception& failure);
  /// Shows a failure to the player and ends the program.
  void Error(const std::exception& failure);

  // application_frame.cc
  void EndBootError();
  bool DelayQuit();
  void UpdateGame();
  void UpdateAdvertisingId();

  // application_wait.cc
  void ExecuteUpdateMethods();

  // application_paint.cc
  void DrawBootError();
  void Paint();
  void DrawScreens();
  void ServeLoaders();

  static inline std::atomic<IApplication*> instance_ = nullptr;

  std::atomic<bool> isFocus_ = false;
  std::shared_ptr<Handler> handler_;
  std::shared_ptr<CommonControl> commonControl_;

  bool created_ = false, started_ = false;
  std::optional<std::u16string> bootError_;  // what the boot error screen says
  int64_t bootErrorBeginTime_ = 0;
  std::unique_ptr<SplashScreen> splash_;
  int delayQuitFrames_ = 0;  // updates until the host is asked to quit

  TaskQueue updateTasks_;

  // Milliseconds
  int64_t frameBeginTime_ = 0, renderBeginTime_ = 0, lastUpdateDisplayMetrics_ = 0;
  std::atomic<int64_t> updateTime_ = 0, renderTime_ = 0;

  std::shared_ptr<const host::Font> initFont_;
  bool updateAdvertisingId_ = false;
  mutable std::mutex advertisingIdLock_;
  std::u16string advertisingId_;
};

}  // namespace velmo::loom
