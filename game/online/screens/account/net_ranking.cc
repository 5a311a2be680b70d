/*
 * Fetches a list of scores on a worker and shows it ten rows at a time, in one of two rankings
 * chosen when the screen is made. Init starts the worker, Update polls it through FollowFetch
 * until ranks_ is filled, and from then on scrolls the list. An empty ranks_ means that the screen
 * is still waiting, and both Update and Draw go by it. The result passes between the threads
 * through fetched_, which this side reads only after the worker has stopped running.
 */
#include <algorithm>

#include "game/online/screens/openers.h"
#include "game/online/screens/waiting_window.h"
#include "game/online/screens/worker.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/state/score_server.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// The best scores that the game's server knows, with the player's own in red.
class NetRanking final : public SubScreen {
 public:
  explicit NetRanking(bool total) : rankMode_(total) {}

 private:
  using Ranks = std::optional<std::vector<int64_t>>;
  static constexpr int NETRANK_SHOW_MAX = 10;

  void Init() override {
    // The lambda captures its own share of fetched_ and a copy of rankMode_ instead of this, so
    // the place it writes to lasts as long as the lambda does, whatever happens to the screen.
    worker_.Start(
        [ranks = fetched_, total = rankMode_] { *ranks = ScoreServer::GetRanking(total); });
  }

  int Count() const { return static_cast<int>(ranks_.size()); }

  void Update() override {
    if (ranks_.empty()) return FollowFetch();
    ScrollControl(Count(), NETRANK_SHOW_MAX);
    if (Back()) Close();
  }

  void FollowFetch() {
    // Nothing locks fetched_, so it must not be touched while the worker may still be writing to
    // it.
    if (worker_.GetState() == Worker::THSTATE_RUN) return;
    // There are three outcomes. No value means that the fetch failed, an empty list means that
    // there is no data, and both end with a message and Close. A filled list sets the labels, and
    // the next Update starts to scroll.
    if (*fetched_) ranks_ = **fetched_;
    if (!ranks_.empty()) return SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
    Tell(*fetched_ ? u"データがありません" : u"通信に失敗しました");
    Close();
  }

  void Draw(Graphics& g) override {
    if (ranks_.empty()) return DrawWaitingWindow(g, Form(), u"通信中", loopCounter_);
    const std::u16string_view title = rankMode_ ? u"歴代ｸﾘｱﾎﾟｲﾝﾄﾗﾝｷﾝｸﾞ" : u"先週のランキング";
    AppData::DrawWindow(g, 180, 240, 0, title, true);  // as high as a wide view
    paint::Text(g, u"エンディング時のハイスコア", 90, 25, paint::kBlack, paint::kCentre);
    DrawInnerBox(g, {9, 41, 161, 175});
    DrawScroll(g, 172, 41, 175, Count(), NETRANK_SHOW_MAX);
    // The search starts at the first visible row, clamped so that the iterator stays inside the
    // list. Only the first match turns red: with the player's score in rows 3 and 4 and the list
    // at its top, that is row 3. Without a match, own is the end of the list and no row equals it.
    const auto own = std::find(ranks_.begin() + std::clamp(scrollValue_, 0, Count()), ranks_.end(),
                               App().GetHighScore());
    for (int row = scrollValue_; row < std::min(scrollValue_ + NETRANK_SHOW_MAX, Count()); ++row) {
      DrawRow(g, row, row == own - ranks_.begin() ? paint::kRed : paint::kBlack);
    }
    DrawScore(g, u"ﾊｲｽｺｱ", App().GetHighScore(), 222, paint::kBlack);
  }

  // The row counts from the start of the whole list, so scrollValue_ is taken off to place it. The
  // first visible row lies at y = 45 and the tenth at 45 + 17 * 9 = 198, ending at 213 inside the
  // inner box, which ends at 216.
  void DrawRow(Graphics& g, int row, int color) const {
    const Rect area(13, 45 + 17 * (row - scrollValue_), 154, 15);
    if (row == select_) paint::Fill(g, area, paint::kChosen);
    AddTouch(g, area, GameView::ID_SLIST, GameView::VALUE_SELECT | row);
    DrawScore(g, Phrase(u"<0>位", row + 1), ranks_.at(row), area.Y + 2, color);
  }

  static void DrawScore(Graphics& g, std::u16string_view label, int64_t score, int y, int color) {
    paint::TextFit(g, label, 32, y, 52, color);
    paint::Text(g, Phrase(u"<0>pt", Comma(score)), 148, y, color, paint::kRight);
  }

  const bool rankMode_;
  Worker worker_;
  const std::shared_ptr<Ranks> fetched_ = std::make_shared<Ranks>();  // the worker's until it ends
  std::vector<int64_t> ranks_;
};

}  // namespace

SubFormPtr CreateNetRanking(bool total) {
  return SubForm::Make<NetRanking>(SubForm::TYPE_TOTAL_RANK, total);
}

}  // namespace game
