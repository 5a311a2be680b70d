/*
 * Shows the recommended games one page at a time, looking each up by page number in the
 * application data, so the screen keeps nothing but that number. The select key opens the shown
 * game's address in the browser and leaves the screen open.
 */
#include "game/data/promotion/lineup.h"
#include "game/online/screens/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"

namespace game {
namespace {

/// The table of recommended games, one a page.
class LineupList : public SubScreen {
 public:
  void Update() override {
    page_ = Wrap(page_ + SideStep(), Count());
    if (Selected() && Shown()) {
      Canvas::OpenBrowser(Shown()->url_);
    } else if (Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawPagedWindow(g, u"オススメ情報", page_, Count(), 212, 110);
    DrawInnerBox(g, {13, 24, 186, 57});
    // With no entry for this page the window stays empty, and no command to follow is drawn.
    if (!Shown()) return;
    paint::TextCentred(g, Shown()->explain_, {17, 27, 178, 51}, paint::kBlack);
    DrawCommand(g, u"サイトへ接続", 106, 88, true, Click());
  }

 private:
  static int Count() { return static_cast<int>(App().lineupList_.size()); }
  const Lineup* Shown() const { return App().lineupList_.Find(page_); }

  int page_ = 0;
};

}  // namespace

SubFormPtr CreateLineupList() {
  return SubForm::Make<LineupList>(SubForm::TYPE_LINEUP);
}

}  // namespace game
