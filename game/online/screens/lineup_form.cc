/*
 * Shows a recommended app: a banner, an explanation that appears line by line, and a button to
 * close. Init measures the text once to choose the steps of its reveal, and Draw clips the text by
 * them. Until the reveal is over, Update ignores the keys and Draw registers no touch areas. Keys
 * and touches then share select_, which says whether the app or the close button is chosen.
 */
#include "game/online/screens/lineup_form.h"

#include <algorithm>

#include "framework/resources/image/image.h"
#include "framework/resources/seb/seb.h"
#include "game/online/screens/strokes.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// Heights of the visible part of the text, one per step of the reveal; the last one shows all 58
// pixels of the layout.
constexpr int kTwoLines[] = {29, 58}, kThreeLines[] = {19, 38, 58};
constexpr int kTextColor = 0xFFFFFE;

}  // namespace

LineupForm::LineupForm(std::shared_ptr<LineupData> lineup)
    : MyFormBase(FORMID_LINEUP),
      lineup_(std::move(lineup)),
      lay_(CreateTextLayout(160, 58, kTextColor, 8)) {}

bool LineupForm::Init() {
  MyFormBase::Init();
  paint::LoadPictures(resLineupLayout_, u"lineup_layout.dat");
  lay_.SetAnchor(paint::kCentre | paint::kMiddle);
  lay_.SetText(lineup_->GetExplain());
  lay_.Flush();
  const int height = lay_.GetHeight();
  // A text between 37 and 46 pixels high is taken as two lines and appears in two steps; others,
  // lower ones included, use three.
  clip_ = height >= 37 && height <= 46 ? std::span<const int>(kTwoLines) : kThreeLines;
  apdat_->TrySaveSystem();  // with the count of showings
  SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
  return true;
}

bool LineupForm::Update() {
  MyFormBase::Update();
  formMan_->DrawAllForms();
  if (!IsRevealed()) return true;
  if (canvas_->CheckKeyPulse(Keys::Up) || canvas_->CheckKeyPulse(Keys::Down)) {
    // Up and Down do the same, as there are only two choices.
    select_ = select_ == kClose ? kLineup : kClose;
  } else if (canvas_->CheckKeyPulse(Keys::Select)) {
    // Opening the page does not close the screen, so the player comes back to it.
    select_ == kClose ? Pop() : Canvas::OpenBrowser(lineup_->GetURL());
  }
  return true;
}

bool LineupForm::Finish() {
  // The lineup is shared and may live on after this screen, so its image is released here.
  lineup_->UnloadImage();
  return MyFormBase::Finish();
}

int LineupForm::GetTouchValue(int type, int index) {
  // Gives the touch handling access to the same selection the keys move; other value types go to
  // the base class.
  if (TouchValueType(type) == GameView::VALUE_SELECT) return select_;
  return MyFormBase::GetTouchValue(type, index);
}

void LineupForm::SetTouchValue(int type, int value) {
  if (TouchValueType(type) != GameView::VALUE_SELECT) return MyFormBase::SetTouchValue(type, value);
  select_ = value;
}

void LineupForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  paint::FillFullAlpha(g);
  Seb& panel = GetSeb(resLineupLayout_, anim::lineup_layout::PANEL);
  const int height = panel.GetSprite(0, 0).H(), left = LayoutCorner().x;
  // On views up to 360 high the panel is centred together with 30 more pixels: a panel of 150 in a
  // view of 360 starts at 90.
  const int top = ViewHeight() > 360 ? LayoutCorner().y : (ViewHeight() - height - 30) / 2;
  const paint::Origin corner(g, left, top);
  paint::Text(g, u"オススメアプリ情報", 120, -31, paint::kWhite, paint::kCentre);
  // The origin is at the layout's corner, so -left is the edge of the view and the panel spans its
  // full width.
  AppData::DrawSebScale(g, -left, 0, panel, 0, ViewWidth(), height);
  DrawBanner(g);
  DrawText(g);
  if (!IsRevealed()) return;
  AddTouch(g, {-left, 0, ViewWidth(), 77}, GameView::ID_DLGCMD,
           GameView::Join(GameView::VALUE_SELECT, kLineup));
  DrawCloseButton(g);
}

void LineupForm::DrawBanner(Graphics& g) {
  const std::shared_ptr<Image>& banner = lineup_->GetImage();
  if (!banner) return;  // shown again after a migration, when no other could be picked
  g.DrawImage(banner, 5, 9);
  // The badge blinks: visible for ten updates, then hidden for ten.
  if (update_ / 10 % 2 != 0) return;
  paint::Frame(g, resLineupLayout_, anim::lineup_layout::DOWNLOAD_BADGE, banner->GetWidth() / 2 + 8,
               banner->GetHeight() + 19);
}

void LineupForm::DrawText(Graphics& g) {
  // Must come before the clamp below, where a negative step would turn into a huge size_t and show
  // the whole text.
  if (GetRevealStep() < 0) return;
  if (select_ == kLineup) paint::Fill(g, {73, 8, 160, 61}, 0xFFBB4C);
  // Steps past the last keep the full height: with three lines, step 0 shows 19 pixels and step 5
  // shows 58.
  const int shown = clip_[std::min<size_t>(GetRevealStep(), clip_.size() - 1)];
  const paint::Clip lines(g, {0, 10, 240, shown});
  lay_.Draw(g, 73, 10);
}

void LineupForm::DrawCloseButton(Graphics& g) {
  constexpr Rect kButton{49, 109, 148, 37};
  paint::Bordered(g, kButton, {0x4F4F4F, 0x6CA7FF});
  paint::Fill(g, {50, 110, 146, 1}, 0xD9EDFF);
  g.SetColor(kTextColor | Graphics::BLACK);
  AppData::DrawCommand(g, u"タイトル画面へ", 120, 123, paint::kCentre, select_ == kClose, 5, false,
                       this, 0);
  // The touch carries the close value, so it sets select_ just as the keys do.
  AddTouch(g, kButton,
           {GameView::ID_DLGCMD, GameView::Join(GameView::VALUE_SELECT, kClose),
            TouchOption::FLAG_TOUCH_F_RECT});
}

}  // namespace game
