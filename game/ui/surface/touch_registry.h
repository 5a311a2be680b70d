#pragma once

#include <memory>

#include "framework/input/surface/touch_component.h"
#include "framework/util/geometry/rect.h"
#include "game/ui/surface/touch_vocabulary.h"
#include "game/util/framework.h"

namespace game {

class GameView;

/// Turns the controls that screens draw into touch areas of the game view, which owns it: it draws
/// what a kind of control wears, widens the area for fingers, and shares out overlaps fairly.
class TouchRegistry : private TouchVocabulary {
 public:
  struct Control {
    /// Null for one that is not drawn.
    Graphics* g = nullptr;
    int id = 0;
    Rect area;
    int value = 0;
    TouchOption::Ptr option;

    bool Has(int flag) const { return option && option->Check(flag); }
    void AddFlag(int flag);
    int OriginX() const;
    int OriginY() const;
    Rect AreaOnSurface() const;
  };

  explicit TouchRegistry(GameView& view) : view_(view) {}

  /// None when the control can't be touched now.
  std::shared_ptr<TouchComponent> Add(Control control);
  /// At the end of a paint: adds the areas that follow from those of the screens.
  void Finish();

 private:
  struct Edges {
    int left, top, right, bottom;
  };

  // touch_registry_decorations.cc
  void DecorateByKind(Control& control);
  static void DecorateTrackBar(Control& control);
  void DecorateScrollBar(Control& control);
  void DecorateByFlags(const Control& control) const;

  // touch_registry.cc
  bool IsAllowed(const Control& control) const;
  Edges Reach(Control& control) const;
  void ReachOfSlider(Edges& edges, Control& control) const;
  void StopAtDialogButtons(Edges& edges, int side) const;
  void CutToScreen(Edges& edges, const Control& control) const;
  Rect ToViewUnits(const Edges& edges, const Control& control) const;
  void ShareOverlaps(TouchComponent& added) const;

  GameView& view_;
  /// The last scroll bar asked for list rows to reach over it.
  bool addScrollMargin_ = false;
  /// Counts paints, for blinking.
  unsigned loopFrame_ = 0;
};

}  // namespace game
