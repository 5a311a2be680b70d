#include <optional>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/island/clear_points.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/screens/base/music.h"
#include "game/screens/sub/ending/curtain_call.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/storing.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

constexpr int kBars = 3, kBarPitch = 22, kBarX = 4, kBarY = 106;
constexpr int kOpenFrames = 15, kUnrollFrames = 8, kRowFrames = 10;

/// Its two layers unroll side by side.
void DrawUnrollingBar(Graphics& g, int y, int frame) {
  ResourceManager& items = *AppData::GetInstance().resWindowItem_;
  int x = kBarX;
  for (const Sprite& part : GetSeb(items, anim::windowitem::RESULT_BAR).GetSprites(0)) {
    const int width = Graph::Easing(0, part.W(), kUnrollFrames, frame, 0);
    if (width > 0)
      g.DrawImage(items.GetImage(part.TexId()), x, y, part.U(), part.V(), width, part.H());
    x += width;
  }
}

/// Counts the clear points at the end of the fifth year, and leaves what a next game may take over.
class EndScore : public SubScreen {
 public:
  void Init() override {
    points_ = CountClearPoints(App());
    stage_.emplace(GetPlayer());
    App().PlayBgm(AppData::NO_BGM);
  }

  void Update() override {
    if (loopCounter_ == 1) RunEvent(EV_ENDING_TALK_1, Phrase(u"<0>", Player::GAME_END_YEAR));
    // The talk's own updates keep the island's music running.
    if (step_ == Step::kOpening) App().PlayBgm(AppData::NO_BGM);
    ++frame_;
    if (step_ > Step::kOpening) stage_->Update();
    if (step_ > Step::kEntrance) FollowFanfare();
    if (IsStepOver()) NextStep();
    if (step_ == Step::kEnd && (Selected() || Back())) Conclude();
  }

  void Draw(Graphics& g) override {
    AddScreenClick();
    const std::u16string_view title = step_ == Step::kEnd ? u"おつかれさま" : u"ｸﾘｱﾎﾟｲﾝﾄの計算";
    const int opened = step_ == Step::kOpening ? frame_ : kOpenFrames;
    DrawMoveWindow(g, title, WindowOffsetY(), 214, 178, opened, kOpenFrames,
                   step_ == Step::kOpening);
    if (step_ >= Step::kEntrance) stage_->Draw(g);
    if (step_ >= Step::kBars) DrawBars(g);
    if (step_ >= Step::kRows) DrawRows(g);
    if (step_ >= Step::kTotal) DrawTotal(g);
  }

  int GetProcessStep() const override { return static_cast<int>(step_); }

 private:
  enum class Step { kOpening, kEntrance, kBars, kRows, kTotal, kEnd };

  bool IsStepOver() const {
    switch (step_) {
      case Step::kOpening:
        return frame_ > kOpenFrames;
      case Step::kEntrance:
        return stage_->IsCheering();
      case Step::kBars:
        return frame_ >= kBars * (kUnrollFrames + 1);
      case Step::kRows:
        return frame_ > kBars * kRowFrames;
      case Step::kTotal:
        return frame_ > 2 * AppData::GetEffectMaxFrame(anim::effect::GET);
      default:
        return false;
    }
  }

  void NextStep() {
    step_ = static_cast<Step>(static_cast<int>(step_) + 1);
    frame_ = 0;
    if (step_ == Step::kBars) App().PlayBgm(RESSND_BGM_TITLE_MAE);
    if (step_ == Step::kTotal) App().PlaySe(RESSND_SE_KIRAN);
    if (step_ == Step::kEnd) SetSoftLabels(AppData::SOFT_NONE, AppData::SOFT_MODORU);
  }

  void FollowFanfare() {
    if (App().oldBgmId_ == RESSND_BGM_TITLE_MAE && HasIntroEnded(RESSND_BGM_TITLE_MAE)) {
      App().PlayBgm(RESSND_BGM_TITLE_USHIRO);
    }
  }

  void Conclude() {
    const bool record = IsRecord(App(), points_);
    FinishGame(App(), points_);
    RunEvent(record ? EV_ENDING_HIGH_SCORE : EV_ENDING_LOW_SCORE, Comma(points_.Total()));
    RunEvent(EV_ENDING_TALK_2);
    StoreOrTell(Form(), AppData::SaveNextGame);
    RunEvent(EV_TAKE_DATA_TALK);
    Close();
  }

  void DrawBars(Graphics& g) const {
    const int whole = step_ == Step::kBars ? frame_ / (kUnrollFrames + 1) : kBars;
    for (int bar = 0; bar < whole; ++bar) {
      paint::WindowItem(g, anim::windowitem::RESULT_BAR, kBarX, kBarY + kBarPitch * bar, 1);
    }
    if (whole < kBars) DrawUnrollingBar(g, kBarY + kBarPitch * whole, frame_ % (kUnrollFrames + 1));
  }

  void DrawRows(Graphics& g) const {
    constexpr int kInk = 0x0F3C5E;
    const int shown = step_ == Step::kRows ? frame_ / kRowFrames : kBars;
    const auto drawRow = [&](int row, std::u16string_view label, int64_t points, int color) {
      if (row >= shown) return;
      const int y = kBarY + 5 + kBarPitch * row;
      paint::TextCentred(g, label, {6, y, 86, 12}, paint::kWhite);
      paint::Text(g, Phrase(u"<0>P", Comma(points)), 192, y, color, paint::kRight);
    };
    drawRow(0, u"ﾄﾛﾌｨ合計", points_.trophies, kInk);
    drawRow(1, u"最終資金", points_.funds, kInk);
    drawRow(2, u"全滅回数", points_.defeats, paint::kRed);
  }

  void DrawTotal(Graphics& g) const {
    paint::Outline(g, {27, 25, 164, 20}, 0xFFCCD9);
    paint::Fill(g, {28, 26, 163, 19}, 0xFCFFD5);
    paint::TextIn(g, u"最終ｽｺｱ", {34, 30, 42, 12}, paint::kBlack);
    paint::Common(g, anim::com::RANK_LETTER, 81, 31, GetClearPointRank(points_.Total()));
    AppData::DrawCommaNum(g, anim::com::DIGITS_YELLOW, points_.Total(), 186, 31, paint::kRight);
    if (step_ == Step::kTotal) {
      App().DrawEffect(g, 85, 35, anim::effect::GET, frame_ / 2);
    } else if (IsRecord(App(), points_) && frame_ / 12 % 2 == 0) {
      paint::Common(g, anim::com::NEW_RECORD, 131, 16);
    }
  }

  ClearPoints points_;
  std::optional<CurtainCall> stage_;
  Step step_ = Step::kOpening;
  int frame_ = 0;  // within the step
};

}  // namespace

SubFormPtr CreateEndScore() {
  return SubForm::Make<EndScore>(SubForm::TYPE_CLEARPOINT);
}

}  // namespace game
