#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

#include "framework/input/canvas/canvas.h"
#include "framework/input/component/component_container.h"
#include "framework/input/surface/touch_value.h"
#include "host/input/key.h"

namespace velmo::loom {

class FormManagerBase;
class FormStack;
class Graphics;
struct AppEvent;

/// A screen. It lives on the screen stack, which initialises it, updates it while it is on top,
/// draws it while it can be seen, and finishes it once it is popped. Forms always live in a
/// `std::shared_ptr`; UI thread only.
class FormBase : public TouchValueAccessor,
                 public IComponentContainer,
                 public std::enable_shared_from_this<FormBase> {
 public:
  /// Where the form stands in its life. It is alive between `INIT` and `FINISH`.
  enum ProcessMode {
    MODE_INIT = 0,       // on the stack, not initialised yet
    MODE_PREUPDATE = 1,  // waits for its touches and its next update
    MODE_UPDATE = 2,
    MODE_DRAW = 3,    // updated, waits to be painted
    MODE_FINISH = 4,  // popped, waits to be removed
  };

  // Ids of the screens that come with the framework.
  static constexpr int FORMID_CONTROLLER = 200;
  static constexpr int FORMID_LANGUAGESELECT = 201;
  static constexpr int FORMID_GAMEOVER = 202;
  static constexpr int FORMID_DIALOG = 203;
  static constexpr int FORMID_SPLASH = 204;
  static constexpr int FORMID_TROPHY = 205;
  static constexpr int FORMID_SOCIAL = 206;
  static constexpr int FORMID_TROPHY_MANAGER = 207;
  static constexpr int FORMID_GRAPHICS_FONT = 208;
  static constexpr int FORMID_ACCOUNT_DELETE = 209;
  static constexpr int FORMID_REVIEW = 210;

  static constexpr int JOYIDX_A = 0, JOYIDX_B = 1, JOYIDX_X = 2, JOYIDX_Y = 3, JOYIDX_END = 4;

  explicit FormBase(int id);
  ~FormBase() override;
  FormBase(const FormBase&) = delete;
  FormBase& operator=(const FormBase&) = delete;

  // The steps of its life. False asks to be called again; `Update` is then repeated before the next
  // paint.
  virtual bool Init() { return true; }
  virtual bool Update() { return true; }
  virtual void Draw(Graphics& /*g*/) {}
  virtual bool Finish() { return true; }
  // The program went to the background and came back.
  virtual void Suspend() {}
  virtual bool Resume() { return true; }

  /// What touch areas read and set; the type is the high half of a touch value.
  int GetTouchValue(int /*type*/, int /*index*/) override { return 0; }
  void SetTouchValue(int /*type*/, int /*value*/) override {}
  virtual int DoGetTouchValue(int type, int index) { return GetTouchValue(type, index); }
  virtual void DoSetTouchValue(int type, int value) { SetTouchValue(type, value); }

  /// Whether the form fills the display by itself.
  virtual bool CheckMainWindow();
  virtual bool IsFilledScreen() { return CheckMainWindow(); }
  /// Whether the forms below can be seen through it.
  virtual bool IsShowLowerForm() { return false; }
  // True takes the event, or the back key, from the forms below.
  virtual bool ProcessEvent(const AppEvent& /*evt*/) { return false; }
  virtual bool ProcessBackKey() { return !CheckMainWindow(); }

  /// Puts a form directly above this one.
  bool Push(std::shared_ptr<FormBase> form);
  bool Pop();

  int GetId() const { return id_; }
  ProcessMode GetProcessMode() const { return formProcMode_; }
  void SetProcessMode(ProcessMode mode) { formProcMode_ = mode; }
  bool IsAlive() const { return formProcMode_ != MODE_INIT && formProcMode_ != MODE_FINISH; }
  bool CheckUsable() const { return formManager_ && formProcMode_ != MODE_FINISH; }
  FormStack* GetFormManager() const { return formManager_; }
  /// The name of its class, unless the form has a better one.
  virtual std::u16string ToString() const;

  /// Nothing happens before the form is on the stack.
  void SetSoftLabel(Canvas::SoftLabel left, Canvas::SoftLabel right, Canvas::SoftLabel soft3 = {},
                    Canvas::SoftLabel soft4 = {});
  const Canvas::SoftLabel& GetLeftSoftLabel() const { return softLabels_[0]; }
  const Canvas::SoftLabel& GetRightSoftLabel() const { return softLabels_[1]; }
  const Canvas::SoftLabel& GetSoftLabel3() const { return softLabels_[2]; }
  const Canvas::SoftLabel& GetSoftLabel4() const { return softLabels_[3]; }

  /// Frames and updates a second while the form is on top; -1 leaves them as they are. With
  /// `frameSkip` updates catch up with frames that took too long.
  void SetFrameRate(int frameRate, int updateFrameRate, bool frameSkip);
  void SetFrameRate(bool frameSkip) { frameSkip_ = frameSkip; }
  int GetFrameRate() const { return frameRate_; }
  int GetUpdateFrameRate() const { return updateFrameRate_; }
  bool IsFrameSkip() const { return frameSkip_; }

  // Components. Look-ups also find the floating ones of other screens.
  FormBase* GetForm() override { return this; }
  /// All but the floating ones.
  void UpdateComponents();
  // Those that are drawn with their form: all, or the layers from first to last.
  void DrawComponents(Graphics& g);
  void DrawComponents(Graphics& g, int layer) { DrawComponents(g, layer, layer); }
  void DrawComponents(Graphics& g, int beginLayer, int lastLayer);

  // The keys that the buttons of a pad stand for, by `JOYIDX_`: none while a picture of the button
  // shows that the screen uses it otherwise.
  host::Key JoystickKeycode(int index) const;
  void SetJoystickKeycode(int index, host::Key code);
  /// A picture of the button was drawn.
  void SetAutoCancelJoystick(int button);

 protected:
  ComponentList Searched() const override;

 private:
  friend class FormManagerBase;
  friend class LibraryFormBase;

  /// With the end of this step.
  void ShowSoftLabel() const;

  const int id_;
  std::array<Canvas::SoftLabel, 4> softLabels_{u"", u"", {}, {}};
  ProcessMode formProcMode_ = MODE_INIT;
  FormStack* formManager_ = nullptr;
  int frameRate_ = -1, updateFrameRate_ = -1;
  bool frameSkip_ = false;

  struct JoystickButton {
    host::Key keycode = host::Key::kNone;
    std::optional<int> cancelFrame;  // when its picture was last drawn
    bool assigned = false;
  };
  std::array<JoystickButton, JOYIDX_END> joystickButtons_;
};

}  // namespace velmo::loom
