/*
 * Runs the news carousel as a small state machine driven by a count of updates. Update moves from
 * a standing banner to its sliding panel, the standing panel and the slide to the next banner, and
 * Draw reads the same state and count to place the images. The touch areas only produce keys,
 * which Stand picks up on a later update. Sizes are in the banner's own units, which BannerUnits
 * maps to the view.
 */
#include "game/online/news/news_banner.h"

#include "framework/resources/image/image.h"
#include "framework/settings/config.h"
#include "framework/util/math/graph.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/scroll.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int kWidth = 218, kHeight = 70;
constexpr int kSlideUpdates = 20, kStandUpdates = 90;
constexpr int kNextKey = GameView::KEYID_USER4, kPreviousKey = GameView::KEYID_USER5,
              kOpenKey = GameView::KEYID_USER6;

/// In percent; smaller in a view that is nearly square.
int GetScale() {
  constexpr int kScale = 80;
  // A view of 300 by 400 just counts as nearly square and gets 80 * 80 / 100 = 64; one of 200 by
  // 400 keeps 80.
  return ViewWidth() * 4 >= ViewHeight() * 3 ? kScale * 80 / 100 : kScale;
}

/// While it lives the context draws in the banner's units, from the corner of the view.
class BannerUnits {
 public:
  // The corner is worked out in banner units. A view of 360 by 640 at 80 percent is 450 by 800
  // units, so the corner is 225 - 109 = 116 and 800 - 70 = 730.
  explicit BannerUnits(Graphics& g)
      : corner{ViewWidth() / 2 * 100 / GetScale() - kWidth / 2,
               ViewHeight() * 100 / GetScale() - kHeight},
        g_(g),
        scale_(g.GetScale()),
        origin_(g, 0, 0) {
    g.Scale(scale_ * GetScale() / 100);
  }
  // Puts back the scale that was read before the constructor changed it; nested scales depend on
  // this.
  ~BannerUnits() { g_.Scale(scale_); }

  /// Of the banner.
  const Pixel corner;

 private:
  Graphics& g_;
  const float scale_;
  const paint::Origin origin_;
};

/// Images come at twice the height at which they are shown.
void DrawImage(Graphics& g, const std::shared_ptr<Image>& image, int x) {
  g.DrawScaledImage(image, x, 0, kWidth, image->GetHeight() / 2, 0, 0, image->GetWidth(),
                    image->GetHeight());
}

void DrawCaption(Graphics& g, const NewsEntry& banner, int x) {
  const paint::FontSize font(g, 8);
  // Placed from the shown height: an image 140 high is shown at 70, so the caption's middle is at
  // 62.
  paint::Text(g, banner.bnrIntro, x + kWidth / 2, banner.image->GetHeight() / 2 - 8, paint::kWhite,
              paint::kCentre | paint::kMiddle);
}

void DrawAdMark(Graphics& g) {
  const paint::FontSize font(g, 5);
  paint::Fill(g, {2, 0, 16, 8}, 0);
  paint::Text(g, u"Ad", 10, 4, 0xFFD685, paint::kCentre | paint::kMiddle);
}

}  // namespace

NewsBanner::NewsBanner(std::vector<NewsEntry> news, Place place)
    : recommendList_(std::move(news)),
      place_(place),
      textlayout_(CreateTextLayout(168, 49, paint::kBlack, 2)) {
  textlayout_.SetAnchor(paint::kCentre | paint::kMiddle);
  textlayout_.SetFontSize(MyFormBase::Jp() ? 9 : 10);
  // A list with a single entry gives a panel but no banner, and so stays invisible like an empty
  // one.
  if (recommendList_.empty()) return;
  sozaiImg_ = recommendList_.back().image;
  recommendList_.pop_back();
}

// Update, Draw and AddTouch all ask this first, which also keeps them from indexing an empty list.
bool NewsBanner::Visible() const {
  return !recommendList_.empty() && ViewWidth() < ViewHeight() &&
         (place_ == kInShop || Config::ADMOB_ENABLE);
}

int NewsBanner::GetHeight() {
  // Rounded down: 80 * 72 / 100 gives 57, and 64 * 72 / 100 gives 46.
  return GetScale() * (kHeight + 2) / 100;
}

void NewsBanner::Update() {
  if (!Visible()) return;
  ++frame_;
  if (IsStanding()) return Stand();
  if (frame_ < kSlideUpdates) return;
  if (state_ == State::ScrollingInIntro) return Begin(State::ShowingIntro);
  // Until the slide is over recommend_ names the old banner, since drawing needs both; only now
  // does the new one take its place.
  recommend_ = Incoming();
  Begin(State::ShowingBanner);
}

// Keys go before the timer. The arrows also work while the panel stands, and skip the rest of its
// time.
void NewsBanner::Stand() {
  Canvas& canvas = Canvas::GetInstance();
  const bool next = canvas.CheckKeyRepeat(GameView::KeyOf(kNextKey));
  if (next || canvas.CheckKeyRepeat(GameView::KeyOf(kPreviousKey))) {
    SlideOn(next ? 1 : -1);
    canvas.ClearKeyBuffer();
  } else if (canvas.CheckKeyPulse(GameView::KeyOf(kOpenKey))) {
    Canvas::OpenBrowser(recommendList_[recommend_].url);
  } else if (frame_ > kStandUpdates) {
    // Going on by itself is always forwards, even after the player went back.
    state_ == State::ShowingIntro ? SlideOn(1) : Begin(State::ScrollingInIntro);
  }
}

void NewsBanner::Begin(State state) {
  state_ = state;
  frame_ = 0;
  if (state != State::ScrollingInIntro) return;
  // The text is laid out once, as the panel starts to slide in, and stays for the standing panel.
  textlayout_.SetText(recommendList_[recommend_].intro);
  textlayout_.Flush();
}

void NewsBanner::SlideOn(int direction) {
  direction_ = direction;
  Begin(State::ScrollingInBanner);
}

int NewsBanner::Slid(int from, int to, int edging) const {
  return Graph::Easing(from, to, kSlideUpdates, frame_, edging);
}

int NewsBanner::Incoming() const {
  // Wraps at both ends: of three banners, 2 is followed by 0, and going back from 0 leads to 2. A
  // single banner follows itself.
  return Wrap(recommend_ + direction_, static_cast<int>(recommendList_.size()));
}

void NewsBanner::Draw(Graphics& g) {
  if (!Visible()) return;
  const paint::Origin view(g, 0, 0);
  paint::Dim(g, {0, ViewHeight() - GetHeight(), ViewWidth(), GetHeight()});
  const BannerUnits units(g);
  // Must come before the origin moves, because RegisterAreas adds the corner itself and it would
  // count twice.
  if (place_ == kInShop) RegisterAreas(g, units.corner);
  MoveOrigin(g, units.corner);
  DrawCarousel(g);
}

void NewsBanner::DrawCarousel(Graphics& g) {
  // Cuts off what slides in or out beyond the banner's edges.
  const paint::Clip clip(g, {0, 0, kWidth, kHeight});
  const NewsEntry& shown = recommendList_[recommend_];
  if (state_ == State::ScrollingInBanner) {
    // The old one creeps off under the new one, towards where that comes from.
    const int entry = direction_ * kWidth, x = Slid(entry, 0, 50);
    DrawImage(g, shown.image, Slid(0, entry, -100));
    DrawImage(g, recommendList_[Incoming()].image, x);
    return DrawCaption(g, recommendList_[Incoming()], x);
  }
  DrawImage(g, shown.image, 0);
  DrawCaption(g, shown, 0);
  if (state_ != State::ShowingBanner) {
    // The panel comes in from the right edge and then rests at 0; its text moves along with it.
    const int x = state_ == State::ScrollingInIntro ? Slid(kWidth, 0, 80) : 0;
    DrawImage(g, sozaiImg_, x);
    textlayout_.Draw(g, x + 24, 3);
  }
  DrawAdMark(g);
}

void NewsBanner::AddTouch(Graphics& g) {
  if (!Visible()) return;
  const BannerUnits units(g);
  RegisterAreas(g, units.corner);
}

// Touch areas are scaled about the origin, so that stays in the view's corner.
void NewsBanner::RegisterAreas(Graphics& g, Pixel corner) const {
  // Nothing can be tapped during a slide, when Update doesn't look at the keys either.
  if (!IsStanding()) return;
  const auto add = [&](const Rect& area, int id, int key, int priority) {
    game::AddTouch(g, {corner.x + area.X, corner.y + area.Y, area.Width, area.Height}, id, key,
                   TouchOption::Create(priority)->Margin(0, 0, 0, 0));
  };
  // The arrows overlap the area of the whole banner and must outrank it to be hit. Under the menu
  // they take the lowest priority as well.
  const int arrows =
      place_ == kUnderMenu ? TouchOption::FLAG_MIN_PRIORITY : TouchOption::FLAG_MAX_PRIORITY;
  add({0, 0, kWidth, kHeight}, GameView::ID_KEYCLICK, kOpenKey, TouchOption::FLAG_MIN_PRIORITY);
  add({0, 20, 30, 30}, GameView::ID_KEYPRESS, kPreviousKey, arrows);
  add({kWidth - 30, 20, 30, 30}, GameView::ID_KEYPRESS, kNextKey, arrows);
}

}  // namespace game
