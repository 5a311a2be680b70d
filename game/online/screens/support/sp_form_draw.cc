// How the support screen looks.

#include <algorithm>

#include "game/online/screens/support/sp_form.h"
#include "game/online/support/support_data.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr int kWidth = 220;

SharedText DateOf(int stamp) {
  // The clock is hours times 100 plus minutes: 905 gives 9 and 5, padded to "09:05".
  const auto [year, month, clock] = AppData::SplitSaveTime(stamp);
  return Phrase(u"<0>年<1>月<2>:<3>", year, month, Format(clock / 100, 2, u'0'),
                Format(clock % 100, 2, u'0'));
}

/// The list holds a text, which may have come from anywhere.
std::u16string MoneyOf(const std::u16string& text) {
  // At most 18 digits pass, which fit in 64 bits, so ParseLong cannot overflow. Empty, longer or
  // signed text is shown as it is.
  const bool number =
      !text.empty() && text.size() < 19 && text.find_first_not_of(u"0123456789") == text.npos;
  return number ? YEN(u"Ｇ", JLong::ParseLong(text)) : text;
}

}  // namespace

void SpForm::Paint(Graphics& g) {
  // As the lowest form it has none beneath it to paint the background. This comes before the check
  // for the top form, so the background stays while another form lies above.
  if (formMan_->GetDownForm() == this) paint::Fill(g, {0, 0, ViewWidth(), ViewHeight()}, 0x001442);
  if (!AppData::IsTopForm(this)) return;
  const WindowArea::Edges box = DrawFrame(g);
  state_ == STATE_MAIN ? DrawList(g, box) : DrawProgress(g, box);
}

WindowArea::Edges SpForm::DrawFrame(Graphics& g) {
  // Two slots and two plain rows give 48 + 2 * 33 + 2 * 19 = 152. The rows stay in commands_
  // during a transfer, so the window keeps its size.
  int height = 48;
  for (const Command& command : commands_) height += command.Height();
  if (apdat_->resCom_) {
    return DrawWindow(g, kWidth, height, u"セーブデータの送信", 6, 6, 21, WNDFLAG_BOX).box;
  }
  // The plain frame for when there are no pictures. Moving the origin lets the list and the
  // progress use the same coordinates as in the game's window.
  MoveOrigin(g, {(ViewWidth() - kWidth) / 2, (ViewHeight() - height) / 2});
  paint::Fill(g, {0, 0, kWidth, height}, paint::kWhite);
  paint::Text(g, u"お問合せﾃﾞｰﾀの送信", kWidth / 2, 4, paint::kBlack, paint::kCentre);
  return {6, 24, kWidth - 6, height - 19};
}

void SpForm::DrawList(Graphics& g, const WindowArea::Edges& box) const {
  int y = box.top + 6;
  for (int row = 0; row < std::ssize(commands_); ++row) {
    if (row > 0) paint::Fill(g, {box.left + 2, y - 4, box.Width() - 5, 1}, 0xCEBB99);
    DrawRow(g, box, row, y);
    y += commands_[row].Height();
  }
  paint::Text(g, u"送る内容を選んでください", kWidth / 2, GetBoxFooterY(box.bottom), 0x3C64C8,
              paint::kCentre);
}

void SpForm::DrawRow(Graphics& g, const WindowArea::Edges& box, int row, int y) const {
  const Command& command = commands_[row];
  // Ends short of the line above the next row: with a height of 19 it covers y - 2 to y + 13, and
  // that line lies at y + 15.
  const Rect area(box.left + 4, y - 2, box.Width() - 8, command.Height() - 3);
  if (row == select_) paint::Fill(g, area, 0xC8C8FF);
  AddTouch(g, area, GameView::ID_DLGSEL, GameView::VALUE_SELECT | row,
           TouchOption::Create()->Margin(0, 0, 10, 10));
  if (command.slot) {
    DrawSlot(g, box, command, y);
  } else {
    paint::Text(g, command.label, box.left + 10, y, paint::kBlack);
  }
  // Rounded up to whole units: 1 and 1024 bytes both give 1k, 1025 give 2k. A negative size means
  // that there is none to show.
  if (command.size >= 0) {
    paint::Text(g, Unit((command.size + 1023) / 1024, false) + u"k", box.right - 10, y,
                paint::kBlack, paint::kRight);
  }
  if (row == select_ && apdat_->resCom_ && Active()) {
    paint::Common(g, anim::com::HAND_RIGHT, box.left + 2, area.Y + area.Height / 2 + 1);
  }
}

void SpForm::DrawSlot(Graphics& g, const WindowArea::Edges& box, const Command& command,
                      int y) const {
  if (apdat_->resCom_) {
    // The division gives 0 for a manual slot and 1 for an automatic one, which picks the picture.
    paint::Common(g, anim::com::SAVE_KIND, box.left + 9, y + 6,
                  command.id / SupportData::kFirstAutomaticSlot);
  }
  // Returns before the date is split, since EMPTY_SLOT is a mark and not a time.
  if (command.IsEmptySlot())
    return paint::Text(g, command.label, box.left + 48, y + 7, paint::kGray);
  paint::TextFit(g, command.label, box.left + 48, y, 52, paint::kBlack);
  paint::TextFit(g, command.slot->name, box.left + 137, y, 66, paint::kBlack, paint::kCentre);
  // Made after the label and the name are drawn, so only the date and the money come under it.
  const paint::EnglishFont small(g, 10);
  paint::Text(g, DateOf(command.slot->date), box.left + 48, y + 15, paint::kBlack);
  paint::TextFit(g, MoneyOf(command.slot->money), box.right - 10, y + 15, 66, paint::kBlack,
                 paint::kRight);
}

void SpForm::DrawProgress(Graphics& g, const WindowArea::Edges& box) const {
  const SharedText label = LT(state_ == STATE_SEND ? u"データの送信中" : u"データの受信中");
  // Over 16 updates there is no dot at 0 to 4, one at 5 to 8, two at 9 to 12 and three at 13 to
  // 15.
  const int dots = std::max(update_ % 16 - 1, 0) / 4;
  // Measured without the dots, so the label stands still while they grow. The percentage begins 19
  // past the label to leave them room.
  const int half = g.StringWidth(label) / 2, y = box.top + (box.Height() - 28) / 2;
  paint::Text(g, label.str() + std::u16string(dots, u'.'), 95 - half, y, paint::kBlack);
  paint::Text(g, Unit(GetProgress(), false) + u"%", 95 + half + 19, y, paint::kBlack);
  paint::Text(g, u"電源キーを押さないでください。", kWidth / 2, y + 16, paint::kBlack,
              paint::kCentre);
}

}  // namespace game
