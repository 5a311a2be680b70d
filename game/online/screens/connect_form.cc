/*
 * Draws a framed "connecting" word whose trailing dots come and go. The drawing is static so that
 * a waiting screen can borrow it, and the dot counter is therefore shared by whoever draws; `Init`
 * sets it back to the start. As a form of its own it polls `close_` in `Update` and pops there.
 */
#include "game/online/screens/connect_form.h"

#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/drawing/windows.h"
#include "game/state/soft_labels.h"

namespace game {

bool ConnectForm::Init() {
  MyFormBase::Init();
  frame_ = 0;
  SetSoftLabel(SoftLabels::SOFT_NONE, SoftLabels::SOFT_NONE);
  return true;
}

bool ConnectForm::Update() {
  MyFormBase::Update();
  formMan_->DrawAllForms();
  if (close_) Pop();
  return true;
}

void ConnectForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  DrawConnect(g);
}

void ConnectForm::DrawConnect(Graphics& g) {
  constexpr std::u16string_view kDots = u"...";
  const paint::Origin origin(g, 0, 0);
  WindowDrawing::DrawWindow(g, 214, 102, 0, u"", true);
  DrawInnerBox(g, {5, 24, 202, 73});
  // The word keeps its place while the dots come and go.
  const SharedText word = LT(u"通信中");
  // The right end of the word when centred on 106: a word 40 wide ends at 126, and the dots start
  // there.
  const int end = 106 + g.StringWidth(word) / 2;
  paint::Text(g, word, end, 54, paint::kBlack, paint::kRight);
  // Counts 0 to 3 show no dots, 4 to 7 one, 12 to 15 three, and 16 begins again with none.
  paint::Text(g, kDots.substr(0, frame_ / 4 % 4), end, 54, paint::kBlack);
  frame_ = NextCount(frame_);
}

}  // namespace game
