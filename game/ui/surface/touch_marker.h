#pragma once

#include <cstdint>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"

namespace game {

/// The one row that has been tapped once and waits for the tap that confirms it. A pulsing frame is
/// drawn around it at the end of each paint, over everything else.
class TouchMarker {
 public:
  bool IsSet() const { return key_ != NONE; }
  bool Is(int64_t key) const { return key_ == key; }
  int64_t Key() const { return key_; }
  void Set(int64_t key) { key_ = key; }
  void Clear();
  void RestartPulse() { pulse_ = 0; }

  /// The context's origin is already in `area`.
  void FrameLater(const Graphics& g, const Rect& area);
  void DrawFrames(Graphics& g, const SurfaceBase& surface);

 private:
  static constexpr int64_t NONE = -1;
  struct Frame {
    Rect area;
    int scaleHundredths = 0;
  };

  void DrawPulse(Graphics& g, Rect area) const;

  int64_t key_ = NONE;
  int pulse_ = 0;
  std::vector<Frame> frames_;
};

}  // namespace game
