#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "framework/input/surface/touch_option.h"

namespace velmo::loom {

class SurfaceBase;
class UIComponent;

/// A touch area: a rectangle in the units of its surface, with an id and a value. Screens register
/// their areas anew in every paint; the id and the value tell which is which from frame to frame.
class TouchComponent {
 public:
  TouchComponent() = default;
  /// Has an option of its own and belongs to no pool.
  TouchComponent(const TouchComponent& other);
  TouchComponent& operator=(const TouchComponent&) = delete;

  /// Back to an area that nobody uses.
  void Init();

  int64_t GetKey() const { return GetKey(id, value); }
  static constexpr int64_t GetKey(int id, int value) {
    return static_cast<int64_t>(id) << 32 | static_cast<uint32_t>(value);
  }
  static constexpr int GetId(int64_t key) { return static_cast<int>(key >> 32); }
  static constexpr int GetValue(int64_t key) { return static_cast<int>(key); }

  /// Areas of a higher priority are offered a touch first.
  int GetPriority() const;
  bool Check(int bit) const { return option && option->Check(bit); }

  /// What the area's component, or else the top screen, holds under a type of value.
  int GetTouchValue(int type) const;
  void SetTouchValue(int type, int value) const;

  void SetPaint(int x, int y) {
    paintX = x;
    paintY = y;
  }
  void SetPaint(int x, int y, int frame) {
    SetPaint(x, y);
    paintFrame = frame;
  }

  SurfaceBase* surface_ = nullptr;
  int id = -1, value = 0;
  int x = 0, y = 0, width = 0, height = 0;
  std::shared_ptr<TouchOption> option;

  static constexpr int kNoPaint = std::numeric_limits<int>::max();
  int paintX = kNoPaint, paintY = kNoPaint;  // where the effect of a touch shows
  int paintFrame = 0;

  bool isLock = false;                   // in use in this paint
  int hasCount = 0;                      // images that hold it
  std::weak_ptr<UIComponent> component;  // whose drawing registered it
};

using TouchComponents = std::vector<std::shared_ptr<TouchComponent>>;
/// The lowest priority first; equal areas keep their order.
void SortByPriority(TouchComponents& areas);

}  // namespace velmo::loom
