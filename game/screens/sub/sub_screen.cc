/*
 * Supplies what the screens have in common: keys, soft labels, follow-up dialogs, text entry, list
 * cursors and commands that can be touched. The owning form calls `Step`, which either delivers
 * the result of an awaited dialog or runs the screen's `Update`, never both. `Await` prepares that
 * delivery by keeping the dialog in the form and the callback in `then_`. Keys change the list
 * cursor here, while touches reach the same fields through their bindings.
 */
#include "game/screens/sub/sub_screen.h"

#include <algorithm>

#include "framework/app/main_panel.h"
#include "framework/resources/resource_manager.h"
#include "game/data/fix_event.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {

AppData& SubScreen::App() {
  return AppData::GetInstance();
}

Player& SubScreen::GetPlayer() {
  return AppData::GetPlayer();
}

GameView& SubScreen::View() {
  return GameView::GetInstance();
}

bool SubScreen::IsOnTop() const {
  return AppData::IsTopForm(form_);
}

void SubScreen::Step() {
  loopCounter_ = NextCount(loopCounter_);
  ShowSoftLabels();
  if (then_) {
    // Both `dialog_` and `then_` are emptied before the callback runs, so the callback can itself
    // call `Await` for a next question without losing it afterwards.
    const int result = std::exchange(form_->dialog_, nullptr)->result_;
    std::exchange(then_, nullptr)(result);
  } else {
    Update();
  }
}

bool SubScreen::Pressed(Keys key) {
  return Canvas::GetInstance().CheckKeyPulse(key);
}

bool SubScreen::Repeats(Keys key) {
  return Canvas::GetInstance().CheckKeyRepeat(key);
}

bool SubScreen::Held(Keys key) {
  return Canvas::GetInstance().CheckKeyState(key);
}

bool SubScreen::SoftKey(int label) {
  return AppData::IsPushSoftLabel(label);
}

bool SubScreen::Back() {
  return SoftKey(AppData::SOFT_MODORU);
}

void SubScreen::SetSoftLabels(int left, int right) {
  leftLabel_ = left;
  rightLabel_ = right;
  ShowSoftLabels();
}

// Sent again at each step, which also brings the labels back after `EnterText` has blanked them.
void SubScreen::ShowSoftLabels() const {
  form_->SetSoftLabel(leftLabel_, rightLabel_);
}

void SubScreen::Push(std::shared_ptr<FormBase> form) {
  if (form) form_->Push(std::move(form));
}

void SubScreen::Tell(std::u16string_view text) {
  form_->Push(text);
}

// Needs a form that isn't null, as `Step` reads its `result_` unchecked. Only one answer can be
// pending: a second call replaces both dialog and callback. The copy in `dialog_` keeps the result
// readable once the form has closed.
void SubScreen::Await(SubFormPtr form, std::function<void(int)> then) {
  form_->dialog_ = form;
  then_ = std::move(then);
  Push(std::move(form));
}

void SubScreen::Confirm(std::u16string_view text, std::function<void()> onYes, int defaultSelect) {
  Await(SubForm::MakeDialog(text, SubForm::BUTTONSTR_HAI_IIE, defaultSelect),
        [onYes = std::move(onYes)](int answer) {
          // No (1) and backing out (-1) both end without a call.
          if (answer == SubForm::kYes) onYes();
        });
}

void SubScreen::EnterText(std::u16string_view label, std::u16string_view text, int maxLength,
                          std::function<void(const std::u16string&)> then, TextKind kind) {
  Canvas& canvas = Canvas::GetInstance();
  form_->SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
  canvas.UpdateSoftLabel();
  // The callback holds the form weakly, because the text may arrive after the screen is gone. It
  // is dropped then, since `then` may refer to the screen that the form owned.
  const auto finish = [form = form_->weak_from_this(), then = std::move(then)](const auto& typed) {
    if (typed && !form.expired()) then(*typed);
  };
  const auto box = std::make_shared<panel::MainPanel>(label, text, maxLength);
  if (kind == TextKind::kCode) box->SetProhibition(u"|<>");
  box->Show(&canvas, finish);
}

bool SubScreen::RunEvent(int event, std::u16string_view rep) {
  return App().eventList_[event].ExeEvent(rep);
}

void SubScreen::RunEventOr(int firstTime, int later) {
  if (!RunEvent(firstTime)) RunEvent(later);
}

// A second binding of a type replaces the first. Only the address is kept, so the field must live
// as long as this screen.
void SubScreen::Bind(int valueType, int& field) {
  std::erase_if(bound_, [&](const auto& entry) { return entry.first == valueType; });
  bound_.emplace_back(valueType, &field);
}

int* SubScreen::FindBound(int valueType) {
  const auto entry = std::ranges::find(bound_, valueType, &std::pair<int, int*>::first);
  return entry == bound_.end() ? nullptr : entry->second;
}

void SubScreen::ScrollControl(int num, int showMax) {
  // With 5 rows, down from row 4 leads to row 0. The scroll position is worked out after the move,
  // so that it follows the new row.
  select_ = Wrap(select_ + UpDownStep(), num);
  ScrollUpdate(num, showMax);
}

void SubScreen::ScrollUpdate(int num, int showMax) {
  scrollValue_ = ScrollTo(select_, scrollValue_, num, showMax);
}

void SubScreen::DrawScroll(Graphics& g, int x, int y, int height, int num, int showMax) {
  // The margin flag is for a list that fits whole, such as 4 rows where 6 can show.
  const int flag = showMax >= num ? TouchOption::FLAG_SCROLL_BAR_ADD_MARGIN : 0;
  AddTouch(g, {x, y, 3, height}, GameView::ID_VSCROLLBAR, GameView::VALUE_SCROLL,
           TouchOption::Create({num, showMax, GameView::VALUE_SELECT}, flag));
}

void SubScreen::DrawCommand(Graphics& g, std::u16string_view text, int x, int y, bool active,
                            const TouchCommand& touch, int anchor, int margin, int activeColor) {
  // The drawing call returns the area of the command, which then serves as its touch area.
  g.SetColor(AppData::COLOR_FONT_BLACK);
  AddTouch(g,
           AppData::DrawCommand(g, text, x, y, anchor, active, margin, active, form_, loopCounter_,
                                activeColor),
           touch);
}

void SubScreen::DrawWideCommand(Graphics& g, std::u16string_view text, int x, int y, int w,
                                int anchor, bool active, const TouchCommand& touch) {
  g.SetColor(AppData::COLOR_FONT_BLACK);
  AddTouch(g, AppData::DrawWideCommand(g, text, x, y, w, anchor, active), touch);
}

void SubScreen::DrawPagedWindow(Graphics& g, std::u16string_view title, int page, int pageMax,
                                int width, int height) {
  form_->DrawWindow(g, width, height, WindowOffsetY(), title, page, pageMax, true);
}

void SubScreen::DrawLRArrow(Graphics& g, int x, int y, int w, bool addTouch) {
  // The offset goes 0, 1, 2 and back to 0, changing every 12 counts of `draw_`: at 30 both arrows
  // stand 2 pixels further out.
  const int bob = form_->draw_ / 12 % 3;
  if (addTouch) {
    Seb& arrow = GetSeb(*App().resCom_, anim::com::ARROW);
    View().AddTouch(g, GameView::ID_ARROW, x - bob, y, arrow, paint::kLeftArrow,
                    GameView::KEYID_LEFT);
    View().AddTouch(g, GameView::ID_ARROW, x + w + bob - 2, y, arrow, paint::kRightArrow,
                    GameView::KEYID_RIGHT);
  } else {
    paint::Common(g, anim::com::ARROW, x - bob, y, paint::kLeftArrow);
    paint::Common(g, anim::com::ARROW, x + w + bob, y, paint::kRightArrow);
  }
}

void SubScreen::DrawMeadow(Graphics& g, int x, int y) {
  paint::Frame(g, App().GetEventPictures(EVENT_BACK_PLAIN), anim::event_set2::MEADOW, x, y);
}

}  // namespace game
