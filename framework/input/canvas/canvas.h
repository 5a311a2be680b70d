#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "framework/input/canvas/canvas_constants.h"
#include "framework/input/keypad.h"
#include "framework/input/surface/motion_event.h"
#include "framework/settings/run_state.h"
#include "host/base/geometry.h"
#include "host/input/input.h"

namespace velmo::loom {

class AdMobView;
class Font;
class Graphics;
class KeyEvent;
class SurfaceBase;
class SurfaceManagerBase;
struct Point;

/// The program's one display and the hub of its input: it opens and closes the paint of every
/// frame, keeps the state of the keys, holds the labels of the soft keys, and hands fingers and the
/// mouse to the touch surfaces. It lives for the whole run. UI thread only, but for what says
/// otherwise.
class Canvas : public CanvasConstants {
 public:
  using InputDevices = loom::InputDevices;
  /// The label of a soft key: a text, or none where the key has no place on the screen.
  using SoftLabel = std::optional<std::u16string>;
  static constexpr size_t kKeyGroups = 27;  // of keys that do the same

  static Canvas& GetInstance();
  /// None when there is no canvas yet and none is to be made.
  static Canvas* GetInstance(bool make);
  ~Canvas();
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  // What a display could want to know; this one needs nothing of it.
  void SetDisplayCurrent(RunState& /*app*/) {}
  void Update() {}
  void RemoveView() {}
  void SetLinearFilterEnable(bool /*enable*/) {}
  void LockAndUnlock() {}

  // The screen, in pixels.
  int GetWidth() const;
  /// Follows the aspect ratio while one is set.
  int GetHeight() const;
  int GetWidth2() const { return GetWidth(); }
  int GetHeight2() const { return GetHeight(); }
  void SetAspectRatio(int width, int height);
  void SetAspectRatio() { aspectRatio_.reset(); }
  int GetStatusBarHeight() const;
  bool IsGetStatusBarHeight() const { return true; }
  int GetStatusBarPosition() const;
  bool IsGetStatusBarPosition() const { return false; }
  bool IsFullscreen() const;
  /// Does nothing while the screen is being captured.
  void Fullscreen(bool enable);
  /// Pictures are drawn without anti-aliasing.
  bool IsLinearFilterEnable() const { return false; }
  int GetSyncMillSecound(int /*framerate*/) const { return 0; }

  void SetBackground(int argb) { background_ = argb; }
  void SetBackColor(int argb) { background_ = argb; }
  int GetBackColor() const { return background_; }

  /// The manager belongs to the game and has to outlive its place here.
  void SetSurfaceManager(SurfaceManagerBase* manager) { surfaceManager_ = manager; }
  SurfaceManagerBase* GetSurfaceManager() const { return surfaceManager_; }

  // The paint of a frame. A pass is opened and closed with the same context and mesh layer; -1
  // means every layer. Without a context it is the screen's, which answers none while it is already
  // open.
  Graphics* BeginPaint() { return BeginPaint(graphics_, -1); }
  Graphics* BeginPaint(Graphics* g, int meshId);
  void EndPaint();
  void EndPaint(Graphics& g, int meshId);
  /// Draws anew into meshes that keep what they hold.
  Graphics* BeginAlterStaticRender(Graphics* g, int meshId);
  void EndAlterStaticRender(Graphics& g, int meshId);
  /// None between two paints.
  Graphics* GetGraphicsInstance() const { return graphics_; }

  /// Latches the keys for one update step. From any thread.
  void DecideKeyState();
  /// Forgets every key, and every press that waits to be seen, and ends every touch. From any
  /// thread.
  void ClearKeyBuffer();
  /// The fingers and mouse buttons that are down have no more to say, not even as they go up. New
  /// ones count once all are.
  void EndTouches();

  // Questions about the latched keys. All answer no while input is guarded; a press is answered
  // once, but for `GetKeyPulse`. Buttons of a pad never answer, save `ZL` and `ZR`, for which the
  // third and fourth soft key stand.
  bool CheckKeyState(int key);
  bool CheckKeyPulse(int key);
  bool GetKeyPulse(int key);
  bool CheckKeyRepeat(int key) { return CheckKeyRepeat(key, defaultKeyRepeatInterval_); }
  bool CheckKeyRepeat(int key, int interval);
  bool CheckKeyDouble(int key) { return CheckKeyDouble(key, defaultKeyDoubleInterval_); }
  bool CheckKeyDouble(int key, int interval);
  bool CheckKeyState(Keys key) { return CheckKeyState(MaskOf(key)); }
  bool CheckKeyPulse(Keys key) { return CheckKeyPulse(MaskOf(key)); }
  bool GetKeyPulse(Keys key) { return GetKeyPulse(MaskOf(key)); }
  bool CheckKeyRepeat(Keys key) { return CheckKeyRepeat(MaskOf(key)); }
  bool CheckKeyRepeat(Keys key, int interval) { return CheckKeyRepeat(MaskOf(key), interval); }
  bool CheckKeyDouble(Keys key) { return CheckKeyDouble(MaskOf(key)); }
  bool CheckKeyDouble(Keys key, int interval) { return CheckKeyDouble(MaskOf(key), interval); }

  int GetKeyState() const { return CurrentKeypad()->GetKeyState(); }
  /// The keys held now, before the next latch.
  int GetKeypadState() const { return CurrentKeypad()->GetKeypadState(); }
  /// Whether the last latch came from the keyboard and not from the program.
  bool CheckPhysicalKey() const { return CurrentKeypad()->IsPhysicalInput(); }

  /// The keypad that the questions above ask: a component that takes the keys sets its own while it
  /// updates, and puts back what it found.
  Keypad* CurrentKeypad() const { return currentKeypad_; }
  /// None means the canvas's own.
  void SetCurrentKeypad(Keypad* keypad) { currentKeypad_ = keypad ? keypad : &keypad_; }
  /// Where presses go: to the topmost component that takes the keys for itself, else to the canvas.
  Keypad& GetFocusKeypad();

  void SetKeyRepeatInterval(int frames) { defaultKeyRepeatInterval_ = frames; }
  int GetKeyRepeatInterval() const { return defaultKeyRepeatInterval_; }
  void SetKeyDoubleInterval(int frames) { defaultKeyDoubleInterval_ = frames; }
  int GetKeyDoubleInterval() const { return defaultKeyDoubleInterval_; }

  /// Ignores input for up to ten seconds; longer guards are taken for a changed clock and dropped.
  void SetInputGuard(int64_t ms);
  /// Ignores input until every key and mouse button is up.
  void SetInputGuardKey() { inputGuardAnyKey_ = true; }
  /// These keys do nothing on the keyboard; the program can still press them.
  void SetDisableKeyBits(int keyBits) { disableKeyBits_ = keyBits; }

  // Keys pressed by the program, as masks; -1 presses none.
  void KeyDown(int key, bool pulse);
  void KeyUp(int key);
  void KeyClick(int key);
  /// The press is seen at once, without waiting for a latch.
  void KeyClickImmediate(int key);
  void KeyDown(Keys key, bool pulse) { KeyDown(MaskOf(key), pulse); }
  void KeyUp(Keys key) { KeyUp(MaskOf(key)); }
  void KeyClick(Keys key) { KeyClick(MaskOf(key)); }
  void KeyClickImmediate(Keys key) { KeyClickImmediate(MaskOf(key)); }
  /// Between the two, keys pressed by the program count as pressed on the keyboard.
  void BeginPhysicalInput() { beginPhysicalInput_ = true; }
  void EndPhysicalInput() { beginPhysicalInput_ = false; }

  // Keys of the keyboard. Without keypads the canvas's own takes a press.
  void OnKeyDown(host::Key code, const KeyEvent& evt, std::span<Keypad* const> keypads = {});
  void OnKeyUp(host::Key code, const KeyEvent& evt);

  // The labels of the soft keys, in the player's language. New ones show at the end of the step.
  void SetSoftLabel(SoftLabel sk1, SoftLabel sk2, SoftLabel sk3 = {}, SoftLabel sk4 = {});
  /// Shows at once.
  void SetSoftLabel(int type, SoftLabel label);
  void UpdateSoftLabel();
  const SoftLabel& GetSoftLabelL() const { return showSoftLabel_[SOFT_KEY_1]; }
  const SoftLabel& GetSoftLabelR() const { return showSoftLabel_[SOFT_KEY_2]; }
  const SoftLabel& GetSoftLabel(int id) const { return showSoftLabel_.at(static_cast<size_t>(id)); }
  /// Texts that mean "back" and "menu" in any letter case: the keys of that kind press the soft key
  /// that shows one.
  void RegistBackSoftLabel(std::u16string_view label);
  void RegistMenuSoftLabel(std::u16string_view label);
  void UnregistBackSoftLabel(std::u16string_view label);
  void UnregistMenuSoftLabel(std::u16string_view label);
  /// `KEY_SOFT1` or `KEY_SOFT2`, or -1.
  int GetShowBackSoftKey() const;
  int GetShowMenuSoftKey() const;

  /// Hands the fingers of this frame to the surfaces. Once a frame, in the first step of the GUI
  /// pass: a finger may come and go without an event of the pass.
  void OnInputUpdate();
  void OnTouchEvent(const MotionEvent& evt);
  bool IsFingerTouch() const;
  bool IsAnyInput() const;
  /// Whether a key was ever pressed on a keyboard.
  bool HasKeyboard() const { return hasKeyboard_; }
  /// The device that was used last. From any thread.
  InputDevices GetCurrentInputDevice() const { return RunState::LastInputDevice; }
  /// Takes effect at the next update step.
  void SetCurrentInputDevice(InputDevices device) { lastInputDeviceWork_ = device; }
  /// The device points there, in pixels from the top left: it is the one in use if it points at the
  /// game, and not at something around it.
  void UsePointer(InputDevices device, float x, float y);
  /// Pixels; `Point::Null` while the mouse is not the last device used. From any thread.
  static Point GetMouseCursor();
  static void SetMouseCursor(const Point& position);
  bool IsPointingDevice() const;
  /// Whether the point lies on the first surface.
  bool CheckInGameView(float x, float y) const;
  /// `WHEEL_SCROLLS` or `WHEEL_ZOOMS`.
  int GetMouseWheelMode() const;

  // Controllers: a pad, or a cursor moved about the screen.
  bool IsJoystick() const { return ControllerType() == CONTROLLER_TYPE_JOYSTICK; }
  bool IsScreenCursor() const { return ControllerType() == CONTROLLER_TYPE_SCREENCURSOR; }
  void ChangeControllerType();
  /// Keeps the cursor off the edges.
  void JumpScreenCursor(float cursorX, float cursorY);
  /// None while a pad is in use.
  std::optional<host::Vector2> GetScreenCursor() const;
  /// Moves the cursor's animation on.
  void DrawScreenCursor(Graphics& /*g*/) {
    screenCursorDrawFrame_ = (screenCursorDrawFrame_ + 1) % SCREENCURSOR_FRAMES;
  }

  // Pads give no input.
  struct JoystickPointer {
    float x = 0, y = 0, strength = 0;
  };
  void SetJoystickKeyReverse(bool r) { joystickKeyReverse_ = r; }
  int GetJoystickKeyOK() const { return joystickKeyReverse_ ? JOYSTICK_INDEX_B : JOYSTICK_INDEX_A; }
  int GetJoystickKeyCancel() const {
    return joystickKeyReverse_ ? JOYSTICK_INDEX_A : JOYSTICK_INDEX_B;
  }
  void SetJoystickAsobi(float asobi) { joystickPointerAsobi_ = asobi; }
  /// None when `enableAsobi` asks for play and the stick is nearly centred.
  std::optional<JoystickPointer> GetJoystickPointer(bool enableAsobi) const;
  static bool IsJoystickEnable() { return false; }
  bool GetJoystickPress(int /*index*/) const { return false; }
  bool GetJoystickDown(int /*index*/) const { return false; }
  bool GetJoystickUp(int /*index*/) const { return false; }
  bool GetJoystickHoldDown(int /*index*/, int /*frame*/) const { return false; }
  bool GetJoystickAnalogPress(int /*index*/, bool /*asobi*/) const { return false; }
  int GetJoystickPressCount(int /*index*/) const { return 0; }
  float GetJoystickAnalog(int /*index*/, bool /*asobi*/) const { return 0; }

  // Pictures of pad buttons beside what they do. Each paint registers those that it shows.
  void SetJoystickButtonDraw(int button, int x, int y, int registerID, int scale);
  void ResetJoystickButtonDraw();
  void RaiseJoystickButtonDraw();
  void DrawJoystickButtons(Graphics& g);
  void ChangeJoystickButtonType();
  int GetJoystickButtonType() const { return joystickButtonType_; }
  void SetSteamOffsetEnable(bool enable) { steamOffsetEnable_ = enable; }
  bool IsSteamOffsetEnable() const { return steamOffsetEnable_; }

  /// A ripple where the player touched the screen, in pixels from the top left.
  void AddTouchEffect(float x, float y);
  void DrawTouchEffect(Graphics& g);

  // For developers.
  void DrawDebugInfo(Graphics& g);
  void DrawDebugForm(Graphics& g);
  void DrawStringBG(Graphics& g, std::u16string_view text, int x, int y, int fontSize,
                    int textColor, int bgColor, int anchor);
  bool IsGameSkip() const { return false; }
  bool IsTimeSkip() const { return false; }
  bool IsMessageSkip() const { return false; }
  /// Takes pictures of the screen at the next update step.
  void CaptureStart() { captureStart_ = true; }

  // Services of the device.
  static void Vibrator(bool flag);
  static void Vibrator(int64_t ms);
  /// Milliseconds of pause and vibration in turn.
  static void Vibrator(std::span<const int64_t> pattern);
  static void BackLight(bool /*on*/) {}
  /// Opens a web page outside the program; store links lead to the store's page. Only "http" and
  /// "https" addresses are opened. From any thread.
  static bool OpenBrowser(std::u16string_view url);
  /// What `OpenBrowser` opens: pages are told the player's language.
  static std::u16string GetWebAddress(std::u16string_view url);
  static bool JumpReview();
  static bool JumpStore(int64_t /*ID*/) { return false; }
  static bool JumpStore(std::u16string_view /*ID*/) { return false; }
  static bool JumpStoreVelmosoft() { return false; }
  static void VersionUp(std::u16string_view /*url*/) {}
  /// The frame in which a page was opened last; -1 before.
  static int LastOpenBrowserFrame();
  /// Has the player enter a text and waits for it.
  std::u16string ImeOnBlock(std::u16string_view text, int displayMode, int inputMode);
  /// Shows or removes the advert as the settings say; whether that was begun.
  bool UpdateAdMobView();
  AdMobView* GetAdMobView() const { return admobView_.get(); }
  void RemoveAdMobView();

 private:
  struct MouseFrame {
    bool left = false, right = false;
    host::Vector2 position;
    float wheel = 0;
  };

  Canvas();
  void Init();

  // canvas_paint.cc
  Graphics* OpenPass(Graphics* g, int meshId, bool beginMesh);
  void ClosePass(Graphics& g);
  void ProbeDepth();

  // canvas_keys.cc
  template <typename Question>
  bool AskKeypad(int key, Question question);
  void CountArrows(int key);
  bool CheckInputGuard();

  // canvas_key_loop.cc
  void Latch();
  void PollKeyGroups();
  bool IsGroupDown(std::span<const host::Key> group, int wheelMode);
  bool TurnsWheelInto(host::Key code);
  void ClearKeys();

  void LetGoEverywhere(int keys);
  void PressBackOrMenu(host::Key code);
  /// The soft key among the first `keys` whose label has one of the meanings, or -1.
  int FindSoftKey(const std::vector<std::u16string>& meanings, size_t keys) const;

  // canvas_touch.cc
  bool IsPointerDown();
  void HeedTouches();
  std::span<const MotionEvent::Pointer> FingersIn(std::initializer_list<host::Touch::Phase> phases);
  void SendFingers(int action, std::span<const MotionEvent::Pointer> fingers);
  SurfaceBase* FirstSurface() const;

  // canvas_mouse.cc, canvas_replay.cc
  void UpdateMouse();
  void MoveMouse(bool pressed, host::Vector2 position);
  void SendMouse(int action, std::initializer_list<host::Vector2> pointers);
  void PinchWithWheel(float wheel);
  void DropPinch();
  bool TakeCaptureRequest();
  void CaptureScreen();
  std::optional<MouseFrame> ReplayMouse(bool& capture);

  void InitController();
  int ControllerType() const { return CONTROLLER_TABLE[controllerIndex_]; }
  void SetScreenCursor(float cursorX, float cursorY);

  Graphics* graphics_ = nullptr;  // of the open pass
  std::unique_ptr<Graphics> graphicsBuffer_;
  std::unique_ptr<Font> defaultFont_;
  int background_ = 0;
  std::optional<float> aspectRatio_;  // height x 100 / width
  SurfaceManagerBase* surfaceManager_ = nullptr;

  Keypad keypad_;
  Keypad* currentKeypad_ = &keypad_;
  int defaultKeyRepeatInterval_ = 10, defaultKeyDoubleInterval_ = 4;  // in latches
  int disableKeyBits_ = 0;
  bool beginPhysicalInput_ = false;
  bool hasKeyboard_ = false;
  std::array<bool, kKeyGroups> onValidKeys_{};           // pressed and not released yet
  std::vector<std::pair<host::Key, int>> softKeysHeld_;  // by a back or menu key
  // The top screen's questions for arrows since the last latch.
  int checkUpDownKeyCount_ = 0, checkLeftRightKeyCount_ = 0;
  bool verticalWheelScrollLock_ = false;  // the wheel stays horizontal until a key is used

  int64_t inputGuard_ = 0;  // until when, ms; 0 for no guard
  bool inputGuardAnyKey_ = false;

  std::array<SoftLabel, 4> softLabel_{u"", u"", {}, {}}, showSoftLabel_{u"", u"", {}, {}};
  std::vector<std::u16string> backSoftLabels_, menuSoftLabels_;

  std::atomic<InputDevices> lastInputDeviceWork_ = InputDevices::Unknown;
  bool invalidTouch_ = false, touchCancel_ = false;
  MotionEvent motion_;  // kept for its memory, as `fingers_`
  std::vector<MotionEvent::Pointer> fingers_;

  bool mousePressed_ = false;
  host::Vector2 mousePosition_;
  bool pinching_ = false;  // with the wheel
  std::array<host::Vector2, 2> pinchPointers_{};
  int64_t pinchTime_ = 0;
  bool isReplayInput_ = false;
  bool captureStart_ = false;

  size_t controllerIndex_ = 0;
  host::Vector2 screenCursor_;
  int screenCursorDrawFrame_ = 0;
  bool joystickKeyReverse_ = false;
  JoystickPointer joystickPointer_;
  float joystickPointerAsobi_ = 0.1f;

  struct JoystickButton {
    int button = 0, registerID = 0;
    bool disp = false;  // registered in this paint
    int x = 0, y = 0;
    int life = JOYSTICK_BUTTON_DRAWLIFE_MAX;
    int scale = 100;
  };
  static void DrawJoystickButton(Graphics& g, const JoystickButton& hint);
  /// None where buttons are never shown.
  std::optional<std::vector<JoystickButton>> joystickButtonDraw_;
  int joystickButtonType_ = JOYSTICK_BUTTON_SWITCH;
  bool steamOffsetEnable_ = true;

  struct TouchEffect {
    int x = 0, y = 0, frame = 0;
  };
  std::vector<TouchEffect> touchEffects_;

  std::unique_ptr<AdMobView> admobView_;
  bool updateAdMobViewRun_ = false;
};

}  // namespace velmo::loom
