/*
 * Puts up a notice with a single command, in one of two layouts, and closes it on a confirmation
 * or on back. A static flag remembers within the run whether the notice has been closed before,
 * and that picks the layout for the next one.
 */
#include "game/online/screens/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"

namespace game {
namespace {

/// Says that the service can't be reached: with advice the first time in a run, then briefly.
class HttpConnectErr : public SubScreen {
 public:
  void Update() override {
    if (!Selected() && !Back()) return;
    // Lowered on closing, so the long advice is kept for the next notice if this one was never
    // dismissed.
    httpConnectErrFirst_ = false;
    Close();
  }

  void Draw(Graphics& g) override { first_ ? DrawAdvice(g) : DrawBriefly(g); }

 private:
  void DrawAdvice(Graphics& g) {
    DrawTitledWindow(g, u"メッセージ", 190, 180);
    DrawInnerBox(g, {8, 27, 176, 127});
    paint::TextIn(g,
                  u"通信を許可し電波を確認して再起動してください。\n"
                  u"通信OFFの場合は一部の機能がご利用頂けない場合がございます。",
                  {18, 41, 160, 104}, paint::kBlack, paint::kLeft);
    DrawCommand(g, u"了解", 95, 160, true, Click());
  }

  void DrawBriefly(Graphics& g) {
    Form().DrawWindow(g, 210, 110, u"メッセージ", 12, 9, 28, MyFormBase::WNDFLAG_BOX);
    MoveOrigin(g, LayoutCorner());
    paint::TextCentred(g, u"通信に失敗しました", {30, 105, 180, 32}, paint::kBlack);
    DrawCommand(g, u"了解", 120, 155, true, Click());
  }

  static inline bool httpConnectErrFirst_ = true;
  // Copied when the screen is made, so that lowering the flag can't switch the layout of a notice
  // that is still drawn.
  const bool first_ = httpConnectErrFirst_;
};

}  // namespace

SubFormPtr CreateHttpConnectErr() {
  return SubForm::Make<HttpConnectErr>(SubForm::TYPE_HTTP_CONNECT_ERR);
}

}  // namespace game
