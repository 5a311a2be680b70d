#pragma once

#include <cstdint>
#include <string_view>

#include "game/screens/base/my_form_base.h"
#include "game/util/places.h"

namespace game {

/// For developers: the frame rate, and how long the last paint and update took. It shows once it is
/// handed to `FormManagerBase::SetPrintForm`.
class PrintForm : public MyFormBase {
 public:
  enum Mode { kHidden, kValues, kLabels };

  PrintForm();

  bool Update() override { return true; }
  void Draw(Graphics& g) override;
  bool CheckMainWindow() override { return false; }

  static inline int64_t drawMSec_ = 0, updateMSec_ = 0, skipCount_ = 0;
  Mode mode_ = kValues;
  /// Above 240 the figures stand in a band under the game, with those of memory and pictures.
  int screenHeight_ = 0;

 private:
  struct Figure {
    std::u16string_view label;
    int64_t value;
    int width, color;
    bool percent = false;  // in hundredths
  };

  bool HasBand() const { return screenHeight_ > 240; }
  /// Moves `pos_` on to the place of the next one.
  void DrawInfo(Graphics& g, const Figure& figure);
  static void DrawNum(Graphics& g, const Figure& figure, int right, int y);

  Pixel pos_;
};

}  // namespace game
