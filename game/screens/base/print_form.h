#pragma once

#include <cstdint>
#include <string_view>

#include "game/screens/base/my_form_base.h"

namespace game {

/// For developers: the frame rate, and how long the last paint and update took. It shows once it is
/// handed to `FormManagerBase::SetPrintForm`.
class PrintForm : public MyFormBase {
 public:
  PrintForm();

  bool Update() override { return true; }
  void Draw(Graphics& g) override;
  bool CheckMainWindow() override { return false; }

  static inline int64_t drawMSec_ = 0, updateMSec_ = 0;

 private:
  void DrawInfo(Graphics& g, int row, std::u16string_view label, int64_t value) const;
};

}  // namespace game
