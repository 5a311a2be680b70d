// How the screen for moving to another device looks.

#include <algorithm>

#include "framework/graphics/drawing_scopes.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "game/online/screens/account/migration_form.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/screen_stack.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

// At a view height of 240 the centred panel starts at y = (240 - 238) / 2 = 1, so a taller panel
// would soon reach past the view.
constexpr int kPanelWidth = 223, kPanelHeight = 238;  // the view may be only 240 high

void DrawInstructions(Graphics& g) {
  const bool iPhone = Config::APPLI_TYPE == Config::APPLITYPE_IPHONE;
  // The last line of the text names a direction that is ruled out. On an iPhone it reads from iOS
  // to a different platform, otherwise from Android to iOS.
  const SharedText text = Phrase(
      u"① 現在プレイしている端末で\n「ゲームデータを送る」を選び、\n"
      u"表示されるデータコードをメモします。\n\n"
      u"② 移行先の端末でアプリを起動し\n「ゲームデータを受け取る」を選び、\n"
      u"パスワードを入力してダウンロードします。\n\n"
      u"<co=255,64,0>データコードの有効期限は1週間です\n移行元の端末ではプレイ出来なくなります\n"
      u"<0>から<1>へのデータ移行は出来ません</co>",
      iPhone ? u"iOS" : u"Android", iPhone ? u"異なるプラットフォーム" : u"iOS");
  const FixedFontSize fixed;
  const paint::FontSize small(g, MyFormBase::Jp() ? 8 : 10);
  paint::TextIn(g, text, {5, 23, 213, 162}, paint::kBlack, paint::kCentre | paint::kMiddle, 4);
}

}  // namespace

// Paints nothing unless the form is on top and order_ is unset. The loading text comes before
// MoveOrigin because it is placed from the view's lower right corner, while everything after the
// move counts from the panel's corner.
void MigrationForm::Paint(Graphics& g) {
  if (!ScreenStack::IsTopForm(this)) return;
  if (IsBusy()) return DrawLoading(g);
  if (order_) return;
  MoveOrigin(g, {(ViewWidth() - kPanelWidth) / 2, (ViewHeight() - kPanelHeight) / 2});
  paint::Bordered(g, {0, 0, kPanelWidth, kPanelHeight}, {0xCDCDCD, 0x858585, paint::kWhite});
  paint::Fill(g, {2, 2, 219, 17}, 0xFFEBBE);
  paint::TextCentred(g, u"<co=60,100,200>◆ ゲームデータの移行方法 ◆</co>", {2, 2, 219, 17},
                     paint::kBlack);
  DrawInstructions(g);
  DrawRow(g, kSend, 197);
  DrawRow(g, kReceive, 218);
}

void MigrationForm::DrawLoading(Graphics& g) const {
  const paint::FontSize small(g, 10);
  // The number of dots follows draw_ / 20 % 4: none for 0 to 19, one from 20, three from 60 to 79,
  // and none again at 80.
  paint::BoldText(g, LT(u"読込中").str() + std::u16string(draw_ / 20 % 4, u'.'), ViewWidth() - 48,
                  ViewHeight() - 8, 0x202020, paint::kWhite, Graphics::ANCHOR_BOTTOM);
}

// The row's value does three jobs here: it is compared with select_, passed to the picture's Draw
// and packed into the touch value. The touch areas are 20 high from y - 7, so the rows at 197 and
// 218 take 190 to 209 and 211 to 230 and do not overlap.
void MigrationForm::DrawRow(Graphics& g, Row row, int y) const {
  if (row == select_) paint::Fill(g, {14, y - 6, 194, 18}, 0xFF9900);
  Zuvareza::DataTransfer()->Draw(g, 15, y - 5, row, -1);
  paint::Text(g, row == kSend ? u"ゲームデータを送る" : u"ゲームデータを受け取る", 57, y - 3,
              paint::kBlack);
  // The row is joined by OR, so its values must use bits that KEY_VALUE_MIGRATION_SELECT leaves
  // clear.
  AddTouch(g, {0, y - 7, kPanelWidth, 20}, GameView::ID_DLGSEL, KEY_VALUE_MIGRATION_SELECT | row);
  if (row != select_) return;
  Seb& cursor = *Zuvareza::ScreenCursor();
  // The negative x factor flips the cursor from left to right, and both factors shrink it to a
  // quarter.
  const paint::Transform mirrored(g, Matrix::Scale(-0.25f, 0.25f));
  // Each frame lasts ten updates: with 4 frames, update_ 25 gives frame 2 and 45 gives frame 0
  // again. The lower limit of 1 keeps the remainder from dividing by zero when there are no
  // frames.
  cursor.Draw(g, 11, y, update_ / 10 % std::max(cursor.GetMaxFrame(), 1),
              Zuvareza::SCREEN_CURSOR_FINGER);
}

}  // namespace game
