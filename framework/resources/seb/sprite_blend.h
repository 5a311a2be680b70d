#pragma once

#include <algorithm>
#include <cstdint>

#include "framework/graphics/graphics.h"
#include "framework/resources/seb/sprite.h"

namespace velmo::loom {

/// Puts the blending of a sprite in force for as long as it lives.
class SpriteBlend {
 public:
  SpriteBlend(Graphics& g, const Sprite& sp) : g_(g) {
    const int alpha = AlphaOf(sp);
    switch (sp.Blend()) {
      case 1:
        g.PushRenderMode(Graphics::OP_ADD, alpha, 255 - alpha);
        break;
      case 2:
        g.PushRenderMode(Graphics::OP_ADD, alpha, 255);
        break;
      case 3:
        g.PushRenderMode(Graphics::OP_SUB, alpha, 255);
        break;
      default:
        pushed_ = false;
    }
  }
  ~SpriteBlend() {
    if (pushed_) g_.PopRenderMode();
  }

 private:
  /// A context that draws everything faintly draws this sprite fainter still.
  int AlphaOf(const Sprite& sp) const {
    const int alpha = static_cast<int>(static_cast<uint32_t>(sp.Color()) >> 24);
    const int ratio = g_.GetRenderModeSrcRatio();
    const bool faint = g_.GetRenderModeOperator() == Graphics::OP_REPL && ratio != 255;
    return faint ? std::min(alpha * ratio / 255, 255) : alpha;
  }

  Graphics& g_;
  bool pushed_ = true;
};

}  // namespace velmo::loom
