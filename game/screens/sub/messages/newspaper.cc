/*
 * Shows a news item as a newspaper whose text is turned page by page. The whole text is laid out
 * once in the constructor, which also fixes the number of pages, and Draw only shifts the layout
 * by the current page.
 */
#include <algorithm>
#include <string>

#include "framework/graphics/text/text_layout.h"
#include "game/data/promotion/news.h"
#include "game/screens/sub/messages/dialog.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"

namespace game {
namespace {

class Newspaper : public SubScreen {
 public:
  Newspaper(std::u16string_view headLine, std::u16string_view text)
      : headLine_(headLine), layout_(CreateTextLayout(146, 106, 0x252336, kLineSpace)) {
    layout_.SetText(text);
    layout_.Flush();
    // The last line has no space below it, so one is added before dividing: a height of 120 gives
    // 126 / 18 = 7 lines and so 2 pages. An empty text still gets one page.
    const int lines = (layout_.GetHeight() + kLineSpace) / kLineStep;
    pagesNum_ = std::max((lines + NEWS_LINES - 1) / NEWS_LINES, 1);
  }

  void Update() override {
    page_ = Wrap(page_ + SideStep(), pagesNum_);
    const bool next = PressedOn();
    // The select key stops at the last page and closes there, whereas the side keys wrap round.
    if (next && page_ + 1 < pagesNum_) {
      ++page_;
    } else if (next || Back()) {
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawPagedWindow(g, u"南国トロピカル新聞", page_, pagesNum_, 182, 179);
    paint::Common(g, anim::com::NEWSPAPER_HEAD, 9, 23);
    paint::TextFit(g, headLine_, 91, 32, 160, paint::kBlack, paint::kCentre);
    DrawInnerBox(g, {9, 52, 164, 119});
    // A page is 6 lines of 18, so page 1 starts 108 down the layout.
    layout_.Draw(g, 19, 61, page_ * NEWS_LINES * kLineStep);
  }

 private:
  static constexpr int NEWS_LINES = 6;
  static constexpr int kLineSpace = 6, kLineStep = 18;

  const std::u16string headLine_;
  TextLayout layout_;
  int page_ = 0, pagesNum_ = 1;
};

}  // namespace

SubFormPtr SubForm::MakeNews(int id, std::u16string_view arg) {
  AppData& app = AppData::GetInstance();
  const News& news = app.newsList_[id];
  return Make<Newspaper>(TYPE_NEWS, news.headLine_, app.Replace(news.text_, arg));
}

}  // namespace game
