/*
 * Draws the window for one save slot, with its automatic and its manual save, from what the system
 * save knows of them. `DrawSaveSlot` calls `DrawRow` for each kind, which picks the used or the
 * empty look by the save's date. A `SaveChoice` holds only slot and kind and looks the rest up in
 * `AppData`'s lists at each call, so it shows what was last restored or written there. Touch areas
 * are registered while drawing; acting on them is left to the form.
 */
#include "game/screens/title/slot_panel.h"

#include <charconv>

#include "framework/graphics/text/text_layout.h"
#include "framework/resources/resource_manager.h"
#include "framework/util/text/blanks.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"
#include "host/base/text.h"

namespace game {
namespace {

constexpr int kHighlight = 0xC8C8FF, kRowHeight = 47;

std::u16string DateText(int date) {
  const AppData::SaveTime time = AppData::SplitSaveTime(date);
  // `clock` holds hours and minutes in one decimal number: 905 splits into 9 and 5 and shows as
  // 09:05.
  return MyFormBase::LT(u"<0>年<1>月 <2>:<3>", Format(time.year, 2) + u"\t" +
                                                   Format(time.month, 2) + u"\t" +
                                                   Format(time.clock / 100, 2, u'0') + u"\t" +
                                                   Format(time.clock % 100, 2, u'0'));
}

void DrawKindIcon(Graphics& g, SaveChoice save, int y) {
  paint::Common(g, anim::com::SAVE_KIND, 39, y, save.kind == SaveChoice::kAutomatic);
}

void DrawUsedRow(Graphics& g, SaveChoice save, int top, bool chosen) {
  static const TextFormat kName(u"10,,"), kDate(u"10,,+2"), kMoney(u"10,,+1");
  constexpr int kInk = AppData::COLOR_FONT_BLACK;
  if (chosen) paint::Fill(g, {79, top + 6, 94, 14}, kHighlight);
  DrawKindIcon(g, save, top + 6);
  TextLayout::Draw(kName, g, save.IslandName(), 79, top + 7, 94, 12, kInk, 4,
                   paint::kCentre | paint::kMiddle);
  g.DrawString(kDate, DateText(save.Date()), 34, top + 24, paint::kLeft, kInk);
  TextLayout::Draw(kMoney, g, Phrase(u"<0>Ｇ", YEN(u"", save.Money())), 133, top + 24, 68, 12, kInk,
                   4, paint::kRight | paint::kMiddle);
}

void DrawEmptyRow(Graphics& g, SaveChoice save, int top, bool chosen) {
  const bool manual = save.kind == SaveChoice::kManual;
  if (chosen && manual) paint::Fill(g, {85, top + 14, 82, 14}, kHighlight);
  DrawKindIcon(g, save, top + 15);
  paint::TextFit(g, manual ? u"空きスロット" : u"中断データなし", 126, top + 15, 96, paint::kBlack,
                 paint::kCentre);
  // Comes last, so that it lies over the icon and the text too.
  if (!manual) paint::Dim(g, {29, top, 181, 41});
}

void DrawRow(Graphics& g, SaveChoice save, int top, bool chosen, bool onTop) {
  const bool used = save.IsUsed();
  AppData::DrawBox(g, 29, top, 181, 41);
  used ? DrawUsedRow(g, save, top, chosen) : DrawEmptyRow(g, save, top, chosen);
  // An empty automatic row takes no touch, though the up and down keys still reach it. Areas are
  // 51 high and rows 47 apart, so neighbours overlap by 4.
  if (used || save.kind == SaveChoice::kManual) {
    GameView::AddTouch(g, GameView::ID_DLGSEL, 0, top - 5, 240, 51,
                       GameView::VALUE_SELECT | save.kind);
  }
  if (chosen && onTop)
    paint::Common(g, anim::com::HAND_LEFT, used ? 181 : 177, top + (used ? 12 : 21));
}

void AddSlotArrows(Graphics& g, int top, int frame) {
  const Seb& arrows = GetSeb(*AppData::GetInstance().resCom_, anim::com::ARROW);
  // Runs 0, 1, 2, 3 for five frames each, then jumps back to 0: frame 17 gives 3. The arrows move
  // apart by it.
  const int bob = frame % 20 / 5;
  GameView::AddTouch(g, GameView::ID_DLGPAGE, 34 - bob, top + 55, arrows, paint::kDownArrow,
                     Canvas::KEYID_LEFT);
  GameView::AddTouch(g, GameView::ID_DLGPAGE, 203 + bob, top + 58, arrows, paint::kRightArrow,
                     Canvas::KEYID_RIGHT);
}

}  // namespace

bool SaveChoice::IsUsed() const {
  return Date() != AppData::EMPTY_SLOT;
}

// The reference leads into the system save itself, so writing to it changes the list at once, but
// only `SaveSystem` stores it. Adding `slot` to the first index needs the entries of both slots to
// be neighbours.
int32_t& SaveChoice::Date() const {
  return AppData::GetInstance().SystemInt(
      slot + (kind == kManual ? AppData::SYSSAVEI_SAVE1_DATE : AppData::SYSSAVEI_AUTO1_DATE));
}

const std::u16string& SaveChoice::IslandName() const {
  return AppData::GetInstance()
      .sysSave_
      .strs[slot + (kind == kManual ? AppData::SYSSAVES_SAVE1_NAME : AppData::SYSSAVES_AUTO1_NAME)];
}

int64_t SaveChoice::Money() const {
  const int first = kind == kManual ? AppData::SYSSAVES_SAVE1_MONEY : AppData::SYSSAVES_AUTO1_MONEY;
  const std::string digits = host::ToUtf8(AppData::GetInstance().sysSave_.strs[slot + first]);
  int64_t money = 0;  // stays for a text that is no number
  // Reading stops at the first character that is no digit, so "12a" gives 12. A number too large
  // for 64 bits leaves 0.
  std::from_chars(digits.data(), digits.data() + digits.size(), money);
  return money;
}

void DrawSaveSlot(Graphics& g, SaveChoice chosen, bool onTop, int frame) {
  const int top = LayoutCorner().y;
  {
    // For the window alone. The rest keeps the caller's origin, which is moved sideways only, and
    // therefore adds `top` to each height.
    const paint::Origin screen(g, 0, 0);
    const std::u16string title(TrimBlanks(MyFormBase::LT(u"セーブスロット")));
    AppData::DrawWindow(g, 198, 151, 0, title + u" " + Unit(chosen.slot + 1, false) + u"/2", false);
  }
  if (onTop) AddSlotArrows(g, top, frame);
  paint::Text(g, chosen.kind == SaveChoice::kManual ? u"セーブデータを読込" : u"中断データから再開",
              120, top + 69, 0x3C64C8, paint::kCentre);
  // The kind doubles as the row number: automatic lies at `top` + 84, manual at `top` + 131.
  for (const int kind : {SaveChoice::kAutomatic, SaveChoice::kManual}) {
    DrawRow(g, {chosen.slot, kind}, top + 84 + kRowHeight * kind, kind == chosen.kind, onTop);
  }
  paint::Text(g, u"データを選択してください", 120, top + 129 + kRowHeight, 0x7D9E74,
              paint::kCentre);
}

}  // namespace game
