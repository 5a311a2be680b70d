/*
 * Lists the platform's trophies with their state and lets a developer change them singly or all
 * together. One numbering runs through the whole form: first the trophies by id, then the rows of
 * `Row`. `Init` builds the list and sets the number of choices, `Draw` marks the selected number
 * and registers a touch area for each, and `Choose` turns the number back into a trophy or a row.
 * Each action leaves a short message that `Update` removes again.
 */
#include "framework/forms/library/trophy_management_form.h"

#include <algorithm>

#include "framework/forms/library/window_style.h"
#include "framework/input/pad/steam_input_manager.h"
#include "framework/online/device/trophy.h"
#include "framework/util/text/string_util.h"

namespace velmo::loom {
namespace {

constexpr int kMostTrophies = 100;
constexpr int kLogFrames = 20;
constexpr int kStep = 18, kMargin = 10, kTextX = 25;

}  // namespace

void TrophyManagementForm::Log(std::u16string text) {
  log_ = std::move(text);
  logTime_ = 0;
}

bool TrophyManagementForm::Init() {
  LibraryFormBase::Init();
  SetSoftLabel(u"", u"戻る");
  trophyList_.clear();
  // The size of the list is also the next id to ask for, so a name's index equals its trophy's id.
  // The first id without a name ends the list; the limit ends it if names keep coming.
  while (CountTrophies() < kMostTrophies) {
    auto name = Trophy::GetAchievementId(CountTrophies());
    if (!name) break;
    trophyList_.push_back(*std::move(name));
  }
  // With 12 trophies there are 15 choices: 0 to 11 are trophies, 12 to 14 the rows after them.
  choices_ = CountTrophies() + ROWS;
  return true;
}

bool TrophyManagementForm::OnTouchEvent(TouchEvent& e) {
  if (e.component->id == ID_DLGCMD) OnTouchDlgCmd(e.type, e.component->value, e);
  return false;
}

bool TrophyManagementForm::Update() {
  LibraryFormBase::Update();
  if (canvas_->CheckKeyRepeat(Canvas::KEY_UP)) MoveSelection(-1);
  if (canvas_->CheckKeyRepeat(Canvas::KEY_DOWN)) MoveSelection(1);
  // Choosing wins over going back when both keys arrive in the same update.
  if (canvas_->CheckKeyPulse(Canvas::KEY_SELECT)) {
    Choose();
  } else if (IsPushSoftLabel(u"戻る", 0)) {
    return Pop();
  }
  // Tests for equality, so the text is cleared once and the counter may run on. `Log` sets it back
  // to 0, which gives a new message its full time even if an older one was still showing.
  if (++logTime_ == kLogFrames) log_.clear();
  return true;
}

void TrophyManagementForm::Choose() {
  // With 12 trophies, selection 13 gives row 1, `ALL_RESET`; selection 5 gives -7 and is therefore
  // a trophy.
  const int row = select_ - CountTrophies();
  if (row < 0) {
    Toggle(select_);
  } else {
    ChooseRow(static_cast<Row>(row));
  }
}

void TrophyManagementForm::Toggle(int trophy) {
  const std::u16string name = u"[" + trophyList_[static_cast<size_t>(trophy)] + u"]";
  // The platform is asked each time and no copy is kept here, so the choice fits the state that
  // `DrawTrophies` shows.
  if (Trophy::IsUnlock(trophy)) {
    Trophy::Lock(trophy);
    Log(name + u" をリセットしました");
  } else {
    Trophy::Unlock(trophy, true);
    Log(name + u" をアンロックしました");
  }
}

void TrophyManagementForm::ChooseRow(Row row) {
  switch (row) {
    case ALL_UNLOCK:
      for (int i = 0; i < CountTrophies(); ++i) Trophy::Unlock(i, false);
      return Log(u"全ての実績をアンロックしました");
    case ALL_RESET:
      Trophy::Clear();
      return Log(u"全ての実績をリセットしました");
    case THANKS_RESET:
      SteamInputManager::ForgetReview();
      return Log(u"フラグをリセットしました");
    // The number of rows, not a row; listed so that the switch names every value of the enum.
    case ROWS:
      return;
  }
}

void TrophyManagementForm::Draw(Graphics& g) {
  LibraryFormBase::Draw(g);
  const WindowStyle::ScreenOrigin origin(g);
  const SizeF screen = GetRenderSize(g);
  WindowStyle::Darken(g, screen, 192);
  // `DrawTrophies` and `DrawRows` set no colour themselves and rely on this one.
  g.SetColor(Graphics::WHITE);
  DrawTrophies(g, screen);
  DrawRows(g, screen);
  if (log_.empty()) return;
  g.SetColor(Graphics::YELLOW);
  g.DrawString(log_, screen.Width / 2, screen.Height - kMargin,
               Graphics::ANCHOR_CENTER | Graphics::ANCHOR_BOTTOM);
}

void TrophyManagementForm::DrawTrophies(Graphics& g, SizeF screen) const {
  // The state column stands 45 units right of the widest name, and never left of 125, so that it
  // lines up for all trophies.
  int widest = 80;
  for (const std::u16string& name : trophyList_) widest = std::max(widest, g.StringWidth(name));
  for (int i = 0; i < CountTrophies(); ++i) {
    const int y = kMargin + i * kStep;
    // Trophy 3 has its text at 64 and its area from 62 to 78. The next area starts at 80, so
    // neighbours don't overlap.
    DrawRow(g, i, y, y - 2, 16, screen);
    g.DrawString(
        u"No." + StringUtil::Format(i, 2, u' ', true) + u" " + trophyList_[static_cast<size_t>(i)],
        kTextX, static_cast<float>(y));
    g.DrawString(Trophy::IsUnlock(i) ? u"[UNLOCK]" : u"[------]", static_cast<float>(widest + 45),
                 static_cast<float>(y));
  }
}

void TrophyManagementForm::DrawRows(Graphics& g, SizeF screen) const {
  const int trophies = CountTrophies();
  // With 12 trophies `first` is 236 and `last` 272. The lines lie at 226 and 267, and the rows at
  // 231, 249 and 272, so the second line sets the last row apart.
  const int first = kMargin + trophies * kStep + 10;
  const int last = first + 2 * kStep;
  for (const int y : {first - 10, last - 5}) {
    g.FillRect(kMargin, static_cast<float>(y), screen.Width - 2 * kMargin, 1);
  }
  const auto draw = [&](Row row, std::u16string_view text, int y, int touchY) {
    DrawRow(g, trophies + row, y, touchY, 14, screen);
    g.DrawString(text, kTextX, static_cast<float>(y));
  };
  draw(ALL_UNLOCK, u"All Unlock", first - 5, first - 6);
  draw(ALL_RESET, u"All Reset", first + kStep - 5, first + kStep - 6);
  draw(THANKS_RESET, u"Thanks Reset", last, last - 1);
}

/// The mark of the selected row, and the area that selects it.
void TrophyManagementForm::DrawRow(Graphics& g, int row, int y, int touchY, int touchHeight,
                                   SizeF screen) const {
  if (row == select_) g.DrawString(u"○", kMargin, static_cast<float>(y));
  AddTouch(ID_DLGCMD, kTextX, touchY, static_cast<int>(screen.Width), touchHeight,
           Tv(VALUE_SELECT, row), TouchOption::Create(TouchOption::FLAG_MARKER));
}

}  // namespace velmo::loom
