#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "framework/input/surface/motion_event.h"
#include "framework/input/surface/touch_component.h"
#include "framework/input/surface/touch_event.h"
#include "framework/util/geometry/alignment.h"
#include "framework/util/geometry/padding.h"
#include "framework/util/geometry/point.h"
#include "host/input/key.h"

namespace velmo::loom {

class FormBase;
class Graphics;
class KeyEvent;

/// A touch surface: a rectangle of the screen with units of its own, into which screens paint and
/// on which they register, while painting, the areas that can be touched until the next paint.
///
/// Pointer events may arrive at any time; the surface notes the first and the latest one. Once an
/// update step the surface manager calls `DoBegin`, then `DoEvent` for the areas until one takes
/// the touch, then `DoEnd`, which delivers what the touch means: to the area's own callback, or
/// past the hook of the top screen to `OnTouchEvent`. What arrives meanwhile waits for the next
/// step. UI thread only.
class SurfaceBase {
 public:
  /// False keeps the event from the surface.
  using OnTouchEventDelegate = std::function<bool(TouchEvent&)>;

  virtual ~SurfaceBase();
  SurfaceBase(const SurfaceBase&) = delete;
  SurfaceBase& operator=(const SurfaceBase&) = delete;

  // One step of touch processing.
  virtual void DoBegin();
  virtual void DoEnd();
  /// Whether the area takes the touch, so that no other is offered it.
  virtual bool DoEvent(const std::shared_ptr<TouchComponent>& c);
  void ProcessTouchDown();

  /// Takes events that no callback and no hook took.
  virtual void OnTouchEvent(TouchEvent& e) = 0;

  // The paint.
  virtual void BeginTouchRegist(Graphics& g);
  virtual void EndTouchRegist(Graphics& g);
  virtual void SetTouchRegistEnable(bool enable) { registTouch_ = enable; }
  bool IsTouchRegistEnabled() const { return registTouch_; }
  /// Whether areas can be registered now: in a layer they always can.
  bool registTouch() const;
  virtual void Draw(Graphics& g) = 0;
  /// Draws the surface, bound to the context while it does.
  void OnDraw(Graphics& g);

  /// Whether the game's screens draw into this surface.
  virtual bool IsGameSurface() const = 0;
  virtual void RotateClear() = 0;

  // The size in units of the surface; while it paints, in those of its context.
  virtual int GetGameWidth() const;
  virtual int GetGameHeight() const;

  // Input.
  virtual void OnReceiveTouchEvent(const MotionEvent& evt);

  virtual void OnKeyDown(int /*key*/) {}
  virtual void OnKeyDown(host::Key /*keyCode*/, const KeyEvent& /*evt*/) {}
  virtual void OnKeyUp(host::Key /*keyCode*/, const KeyEvent& /*evt*/) {}

  virtual bool CanRegistComponent() const { return true; }
  virtual bool CanRegistTouch(const FormBase* /*form*/) const { return true; }
  /// Whether screens below the top one may register areas too.
  virtual bool CanForceRegistTouch(const FormBase* /*form*/) const { return false; }
  bool CanForceRegistTouch() const;
  virtual bool CanRegistComponent(const FormBase* /*form*/) const { return false; }

  /// 0 leaves it to the canvas, 1 scrolls, 2 zooms.
  virtual int GetMouseWheelMode() const { return 0; }
  /// 0 as the screen's keys suggest, 1 vertical, other numbers horizontal.
  virtual int GetMouseWheelOrientation() const { return 0; }

  // Touch areas.
  /// Registers an area; none while registration is closed. A scroll background that must stay out
  /// of a touch in progress is answered without being registered.
  std::shared_ptr<TouchComponent> AddTouchComponent(int id, int x, int y, int width, int height,
                                                    int value,
                                                    std::shared_ptr<TouchOption> option = nullptr);
  std::shared_ptr<TouchComponent> AddTouchComponent(std::shared_ptr<TouchComponent> component);
  bool ExistTouchComponent(const TouchComponent& component) const;
  void ClearTouchComponent() { components_.clear(); }
  /// The areas that act as a scroll bar and as the track behind it.
  void SetScrollComponent(int bgId, std::vector<int> barIds);

  int GetComponentLength() const { return static_cast<int>(components_.size()); }
  const std::shared_ptr<TouchComponent>& GetComponent(int index) const {
    return components_.at(static_cast<size_t>(index));
  }
  std::shared_ptr<TouchComponent> GetComponent(int id, int value) const;
  std::shared_ptr<TouchComponent> GetComponentId(int id) const;
  std::shared_ptr<TouchComponent> GetScrollBgComponent() const;
  std::shared_ptr<TouchComponent> GetScrollBarComponent() const;
  /// Whether the point, in pixels of the screen, lies in the area.
  bool CheckTouchComponent(const TouchComponent& component, float x, float y) const;
  static bool CheckHitPointRect(int x, int y, int rx, int ry, int rw, int rh);

  // Touches, as the last step left them.
  bool CheckTouch(int id, int value) const;
  /// Only areas of the component that is drawn or updated now count.
  bool CheckTouch(int id) const;
  bool CheckFirstTouch(int id, int value) const;
  bool CheckFirstTouch(int id) const;
  bool IsTouch() const { return touch_; }
  /// Where the latest pointer event was.
  int LastTouchX() const { return lastTouch_.x; }
  int LastTouchY() const { return lastTouch_.y; }

  // The events of this step that are still to be delivered.
  static constexpr int kAnyType = -1;
  std::vector<TouchEvent*> GetTouchEventsId(int id, int type = kAnyType) const;
  std::vector<TouchEvent*> GetTouchEventsKey(int64_t key, int type = kAnyType) const;
  std::vector<TouchEvent*> GetTouchEventsFlag(int flag, int type = kAnyType) const;
  TouchEvent* GetTouchEventId(int id, int type = kAnyType) const;
  TouchEvent* GetTouchEventKey(int64_t key, int type = kAnyType) const;
  TouchEvent* GetTouchEventFlag(int flag, int type = kAnyType) const;

  /// Presses the first area of this id in the next step, as a finger would.
  void TouchDown(int componentId);
  /// Ends every touch with the next step and ignores what arrives until then.
  void ClearTouchEvent();
  /// A virtual keypad does: keys that are held on it outlive a change of the screen.
  virtual bool KeepsTouches() const { return false; }
  /// Forgets that a touch is in progress.
  void ClearTouch() { touch_ = false; }
  /// Forgets where touches began and are, without events.
  void ClearTouchLists();
  /// Drops events until a touch begins or ends.
  void SetTouchCancelOnce(bool cancel) { touchCancelOnce_ = cancel; }

  /// `method` sees the events while `form` is the top screen.
  void RegistTouchEventHook(FormBase& form, OnTouchEventDelegate method);
  void UnregistTouchEventHook(const FormBase& form);

  // Place and scale on the screen, in pixels; 100 percent shows a unit as a pixel.
  void SetScaleRatio(float ratio) { scaleRatio_ = ratio; }
  float GetScaleRatio() const { return scaleRatio_; }
  void SetX(int x) { x_ = x; }
  int GetX() const { return x_; }
  void SetY(int y) { y_ = y; }
  int GetY() const { return y_; }
  void SetWidth(int width) { width_ = width; }
  int GetWidth() const { return width_; }
  void SetHeight(int height) { height_ = height; }
  int GetHeight() const { return height_; }
  void SetLocation(int x, int y);
  void SetSize(int width, int height);

  /// Draws smaller while the surface does not fit the view; undone by `EndWindow`.
  void BeginWindow(Graphics& g);
  void BeginWindow(Graphics& g, int viewWidth, int viewHeight);
  void EndWindow();
  bool IsWindowMode() const { return !windows_.empty(); }

  /// By how many pixels a finger counts below where it touched; people aim a little above it.
  int GetTouchOffset() const;
  std::array<int, 2> ScreenTouchToLocal(float x, float y) const;
  std::array<int, 2> LocalTouchToScreen(float x, float y) const;
  /// Empty when there is none.
  Point GetMouseCursor() const;
  /// In a view that is scrolled to `cam` and zoomed by `zoom` percent. Without a mouse it is the
  /// screen's own cursor; empty while the mouse button is held.
  Point GetMouseCursor(int viewX, int viewY, int cursorX, int cursorY, int camX, int camY,
                       int zoom) const;

  /// Whether the surface reaches the rounded edges of the screen.
  bool IsBezelless() const;
  /// The side of the screen's cut-out.
  Alignment GetSensorHousing() const;
  /// What to leave free for it, in units of the surface.
  Padding GetBezellessSafeArea() const;

 protected:
  SurfaceBase();

  /// Answers a tap on the track of a scroll bar.
  void OnScrollBg(TouchEvent& e);
  /// The context that the surface is painting into, or none.
  Graphics* CurrentGraphics() const { return graphics_; }

 private:
  struct Position {
    int x = 0, y = 0;
  };
  /// What an event says about its first pointer, in pixels of the screen.
  struct TouchRecord {
    int action = MotionEvent::ACTION_DOWN;
    float x = 0, y = 0;
    float deltaX = 0, deltaY = 0, deltaTime = 0;
  };
  /// Where a touch is or began.
  struct TouchPoint {
    TouchPoint() = default;
    TouchPoint(std::shared_ptr<TouchComponent> area, Position at)
        : key(area->GetKey()),
          x(static_cast<float>(at.x)),
          y(static_cast<float>(at.y)),
          component(std::move(area)) {}

    int64_t key = 0;
    float x = 0, y = 0;
    float dragBaseX = x, dragBaseY = y;  // moves on by whole steps of the drag grid
    std::shared_ptr<TouchComponent> component;
  };
  using TouchPoints = std::vector<TouchPoint>;
  struct TouchEventHook {
    std::weak_ptr<FormBase> form;
    OnTouchEventDelegate method;
  };
  struct Window {
    Graphics* graphics = nullptr;
    float scale = 100;
  };
  struct Pinch {
    std::array<bool, 2> held{};  // which of the two fingers are down
    TouchEvent::PinchPoints now{}, begin{};
    bool started = false;  // since the last step
    int distance = 0;      // gained since the last step
  };

  std::shared_ptr<TouchComponent> TakeFromPool();
  static bool Contains(const TouchComponent& c, Position at);
  bool HasPoint(const TouchPoints& points, int id, int value) const;
  bool HasPoint(const TouchPoints& points, int id) const;

  // surface_place.cc
  float Scale() const { return scaleRatio_ / 100; }
  Position ToLocal(float x, float y) const;
  int ToGameSize(int pixels) const;

  // surface_input.cc
  void Record(const MotionEvent& evt);
  void TrackPinch(const MotionEvent& evt, int offset);

  // surface_touch.cc: what the finger does to an area that it is on.
  void BeginOn(const std::shared_ptr<TouchComponent>& c, Position at);
  void MoveOn(const std::shared_ptr<TouchComponent>& c, Position at);
  void EndOn(const std::shared_ptr<TouchComponent>& c, Position at);
  void AddPinch(const std::shared_ptr<TouchComponent>& c, size_t firstEvent);
  void CancelLostAreas(TouchPoints& points);
  bool IsPressedInThisStep(const TouchComponent& c) const;
  static TouchPoint* Find(TouchPoints& points, int64_t key);
  TouchEvent& CreateTouchEvent(int type, const std::shared_ptr<TouchComponent>& c);
  TouchEvent& AddEvent(int type, const std::shared_ptr<TouchComponent>& c);
  void AddDown(const std::shared_ptr<TouchComponent>& c);

  // surface_drag.cc
  void AddDrag(const std::shared_ptr<TouchComponent>& c, TouchPoint& began, Position at);
  void AddDrag(int type, const std::shared_ptr<TouchComponent>& c, int dx, int dy);
  static void LimitDrag(const TouchComponent& c, const TouchPoint& began);

  // surface_delivery.cc
  void LeaveLostAreas();
  void CompleteTouches();
  void AddHeldAreas(size_t first);
  void FillPositions();
  OnTouchEventDelegate ChooseHook();
  void Deliver();
  void FinishStep();

  TouchComponents componentBuffer_;  // only grows
  TouchComponents components_;
  int scrollBgComponent_ = -1;
  std::vector<int> scrollBarComponents_;
  bool registTouch_ = false;

  // The first and the latest input since the last step, and the latest of the last step with any.
  std::optional<TouchRecord> start_, last_, last2_;
  std::vector<MotionEvent> delay_;  // only grows
  size_t delayNum_ = 0;
  bool lock_ = false;  // a step runs
  Pinch pinch_;
  Position lastTouch_;

  TouchPoints startTouchList_, lastTouchList_;
  bool touch_ = false;
  int touchDownComponentId_ = -1;
  bool delayEraseTouchDownComponentId_ = false;
  std::shared_ptr<TouchComponent> touchDownComponent_;  // to be pressed in the next step

  std::vector<std::unique_ptr<TouchEvent>> touchEventBuffer_;  // only grows
  size_t touchEventBufferNum_ = 0;
  std::vector<TouchEvent*> taskBuffer_;   // of this step's areas
  std::vector<TouchEvent*> touchEvents_;  // to be delivered
  std::vector<TouchEventHook> touchEventHooks_;
  bool touchCancelOnce_ = false;
  bool clearTouchEvent_ = false;
  int invalidTouchFrames_ = 0;

  int x_ = 0, y_ = 0, width_ = 0, height_ = 0;
  float scaleRatio_ = 100;
  int touchOffset_ = -18;  // pixels at 320 dpi
  std::vector<Window> windows_;
  Graphics* graphics_ = nullptr;
};

}  // namespace velmo::loom
