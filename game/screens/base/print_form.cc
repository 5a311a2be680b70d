#include "game/screens/base/print_form.h"

#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {

PrintForm::PrintForm() : MyFormBase(AppData::FORMID_PRINT) {}

void PrintForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  DrawInfo(g, 0, u"FPS", FormManager::GetInstance().GetFps());
  DrawInfo(g, 1, u"drw", drawMSec_);
  DrawInfo(g, 2, u"upd", updateMSec_);
}

// There is no room for both, so each row first says what it is.
void PrintForm::DrawInfo(Graphics& g, int row, std::u16string_view label, int64_t value) const {
  constexpr int kLabelPaints = 40, kX = 2, kWidth = 21;
  const int y = 34 + 12 * row;
  if (draw_ <= kLabelPaints)
    return paint::Text(g, label, kX + kWidth / 2, y, 0x000000, paint::kCentre);
  if (!AppData::GetInstance().resCom_)
    return paint::Text(g, Unit(value, false), kX + kWidth, y, 0x000000, paint::kRight);
  paint::Number(g, anim::com::DIGITS_DEBUG, value, kX + kWidth, y, paint::kRight);
}

}  // namespace game
