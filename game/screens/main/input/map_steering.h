#pragma once

#include <cstdint>
#include <optional>

#include "game/screens/main/input/cursor_motion.h"

namespace velmo::loom {
class TouchEvent;
}

namespace game {

struct GameScene;

/// Moves cursor, camera and zoom as keys and fingers say. A tap acts by clicking the select key, so
/// that whatever a finger can do goes the way of the keys. Owned by the game screen.
class MapSteering {
 public:
  explicit MapSteering(GameScene& scene) : scene_(scene) {}

  /// Once an update: a slow frame makes for longer steps.
  void MeasureFrame();
  /// By keys, at an edge or after a flick. True when anything moved.
  bool MoveCursor();
  /// For touches on the map.
  void OnTouchCamera(const TouchEvent& e);

  /// A finger is down that holds the building cursor.
  bool IsDraggingCursor() const;
  Directions EdgesUnderFinger() const;
  /// Paints since that finger came down, with this one.
  int CountDragFrame() { return ++touchBuildDragFrame_; }

 private:
  enum class Grip { kNothing, kCamera, kCursor };

  void StepCursor(Directions held, bool atEdge);
  void Glide();
  bool CentreCursorAfterTouch();

  // map_steering_touch.cc
  void OnDown(Pixel finger);
  void GrabBuildingCursor(Pixel point);
  void PointAt(Pixel point);
  void OnDrag(Pixel finger, Pixel way);
  void DragCamera(Pixel step);
  void OnUp();
  void OnTap(Pixel point);
  void TapOnIsland(Pixel point);
  void OnPinch(const TouchEvent& e);
  Pixel ToMapUnits(Pixel way);

  GameScene& scene_;
  int64_t lastKeyTime_ = 0;
  float cursorAccel_ = 1;
  int cursorPressCnt_ = 0;
  Inertia inertia_;
  Pinch pinch_;
  WheelZoom wheel_;
  int pinchWidth_ = 0;  // between the two fingers, in pixels of the screen

  // Of the touch under way, or the last one.
  Grip grip_ = Grip::kNothing;
  std::optional<Pixel> lockedAt_;  // until the finger has really moved
  std::optional<Pixel> lastStep_;  // none for a tap
  int lastStepUpdate_ = 0;         // when that was, by `GameScene::loopCounter`
  Pixel dragRest_;                 // in hundredths of a unit of the screen
  int touchBuildDragFrame_ = 0;
  bool touchCursorRevision_ = false;  // a touch has put the cursor off the middle of the view
};

}  // namespace game
