/*
 * Runs one window, menu or scene above a main screen and hands its updates, paints and touches to
 * the screen that it owns. An update counts down the unread and wait counters, clears conflicting
 * directions and keeps the main screen's music going, and only then steps the screen. Visibility
 * and the release of the temporary map depend on the other forms in the manager and on the traits
 * in their table rows.
 */
#include "game/screens/sub/sub_form.h"

#include <algorithm>
#include <bit>

#include "framework/input/surface/touch_event.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/island/player.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/screen_table.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_pad.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"
#include "host/input/input.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"

namespace game {
namespace {

/// A thumb that rolls over the pad means no direction in particular.
void DropAmbiguousDirections(Canvas& canvas) {
  // Two directions at once, such as left and up, set two bits of the mask and empty the key
  // buffer; one alone passes.
  constexpr int kDirections =
      Canvas::KEY_LEFT | Canvas::KEY_UP | Canvas::KEY_RIGHT | Canvas::KEY_DOWN;
  if (std::popcount(static_cast<unsigned>(canvas.GetKeypadState() & kDirections)) >= 2) {
    canvas.ClearKeyBuffer();
  }
}

void AnimateCursors(AppData& app) {
  for (const size_t mark : {anim::com::HAND_LEFT, anim::com::HAND_RIGHT, anim::com::NEW_MARK}) {
    GetSeb(*app.resCom_, mark).Frame();
  }
}

/// Leaves the context as the next screen expects it, however the drawing ends.
class DrawScope {
 public:
  explicit DrawScope(Graphics& g) : g_(g) {}
  ~DrawScope() {
    g_.SetOrigin(0, 0);
    g_.ClearClip();
  }

 private:
  Graphics& g_;
};

}  // namespace

SubFormPtr SubForm::Create(Type type) {
  // A row without `open` belongs to a screen that can't be built from its type alone.
  const ScreenRow& row = GetScreenRow(type);
  if (!row.open) {
    throw ArgumentException(u"Sub-screen " + JString::ValueOf(type) +
                            u" needs arguments: call its opener.");
  }
  return row.open();
}

SubForm::SubForm(Type type, std::unique_ptr<SubScreen> screen)
    : MyFormBase(AppData::FORMID_SUB),
      type_(type),
      row_(GetScreenRow(type)),
      screen_(std::move(screen)) {
  // The screen needs its form before `Init`, since its helpers go through `form_`. The bound
  // fields lie in the screen itself, which this form owns until its own end.
  screen_->form_ = this;
  screen_->Bind(GameView::VALUE_SELECT, screen_->select_);
  screen_->Bind(GameView::VALUE_SCROLL, screen_->scrollValue_);
}

SubForm::~SubForm() = default;

bool SubForm::Init() {
  MyFormBase::Init();
  pad_->RegistTouchEventHook(*this, [this](TouchEvent& e) { return IsMeant(e); });
  // Comes before the screen's own `Init`, which can thus replace the labels from the table.
  screen_->SetSoftLabels(row_.leftLabel, row_.rightLabel);
  screen_->Init();
  return true;
}

bool SubForm::Update() {
  MyFormBase::Update();
  untilActiveHide_ = false;
  CountUnread();
  formMan_->DrawAllForms();
  // With `wait_` at 3, two updates stop here and the third steps the screen; 0 and 1 hold nothing
  // back.
  if (CountWait()) return true;
  DropAmbiguousDirections(*canvas_);
  KeepMusic();
  AnimateCursors(*apdat_);
  screen_->Step();
  if (row_.traits & ScreenRow::kPlaysItself) PrepareNext();
  return true;
}

void SubForm::ComeUnasked() {
  constexpr int kUpdatesToNotice = 6;
  unread_ = kUpdatesToNotice;
}

/// A finger that is still down has to lift first, and is heard of one update later.
void SubForm::CountUnread() {
  const bool touched = host::Input::IsMouseHeld(0) || !host::Input::Touches().empty();
  // While a finger is down the count can't fall below 2. Untouched, 6 runs out in six updates; a
  // finger lifted at 2 leaves 1 in that update and 0 in the next.
  if (unread_ > 0) unread_ = std::max(unread_ - 1, touched ? 2 : 0);
}

/// The window that this one has opened or uncovered comes unasked.
void SubForm::PrepareNext() const {
  // The step before this may have pushed or popped forms, so the top usable one is looked up
  // afresh. If it is still this form, nothing happens.
  int top = formMan_->GetFormsNum() - 1;
  while (top >= 0 && !formMan_->GetForm(top)->CheckUsable()) --top;
  SubForm* next = top < 0 ? nullptr : From(formMan_->GetForm(top));
  if (next && next != this) next->ComeUnasked();
}

bool SubForm::CountWait() {
  return wait_ > 0 && --wait_ > 0;
}

void SubForm::KeepMusic() const {
  if (row_.traits & ScreenRow::kOwnMusic) return;
  if (auto* main = dynamic_cast<MyFormBase*>(formMan_->GetDownForm())) main->PlayBGM();
}

void SubForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  if (!IsVisible()) return;
  const DrawScope scope(g);
  g.SetOrigin(0, 0);
  screen_->Draw(g);
}

/// Windows give way to each other, but stay in view under menus.
bool SubForm::IsVisible() const {
  if (untilActiveHide_ || wait_ > 0) return false;
  if (IsMenu()) return true;
  const int top = formMan_->GetFormsNum() - 1;
  for (int i = formMan_->GetFormIndex(*this) + 1; i <= top; ++i) {
    const SubForm* above = From(formMan_->GetForm(i));
    // Of three dialogs in a row, the middle one hides the lowest, but the middle one still shows,
    // because what covers it is topmost and of its own type. A form that isn't a `SubForm` hides
    // everything but menus.
    if (!above || !(above->IsMenu() || (i == top && above->type_ == type_))) return false;
  }
  return true;
}

bool SubForm::Finish() {
  MyFormBase::Finish();
  if (pad_) pad_->UnregistTouchEventHook(*this);
  screen_->Finish();
  if (row_.traits & ScreenRow::kTemporaryMap) ReleaseTemporaryMap();
  if (auto* game = dynamic_cast<GameForm*>(GetFormManager()->GetDownForm())) game->InitOffscreen();
  return true;
}

void SubForm::ReleaseTemporaryMap() const {
  // The map slot is shared, so it stays while another live form with this trait is listed. The
  // loop doesn't leave this form out: the map goes only if this one no longer counts as alive or
  // has left the list.
  const FormManager& forms = FormManager::GetInstance();
  for (int i = 0; i < forms.GetFormsNum(); ++i) {
    const SubForm* other = From(forms.GetForm(i));
    if (other && other->IsAlive() && other->row_.traits & ScreenRow::kTemporaryMap) return;
  }
  if (const auto& player = AppData::GetInstance().player_) player->map_[Player::MAP_TMP].reset();
}

int SubForm::GetTouchValue(int type, int index) {
  const int* field = screen_->FindBound(TouchValueType(type));
  return field ? *field : MyFormBase::GetTouchValue(type, index);
}

void SubForm::SetTouchValue(int type, int value) {
  if (screen_->OnTouchValue(TouchValueType(type), value)) return;
  if (int* field = screen_->FindBound(TouchValueType(type))) {
    *field = value;
  } else {
    MyFormBase::SetTouchValue(type, value);
  }
}

bool SubForm::OnTouchEvent(TouchEvent& e) {
  return IsMeant(e) && screen_->OnTouchEvent(e);
}

bool SubForm::IsMeant(const TouchEvent& e) const {
  // A release passes even while `unread_` runs, so that a touch begun earlier can still end.
  return unread_ == 0 || e.IsRelease();
}

// The last field is the line that a screen had come to, which sub-screens don't mark.
std::u16string SubForm::ToString() const {
  return u"SubForm:" + JString::ValueOf(type_) + u"," +
         JString::ValueOf(screen_->GetProcessStep()) + u",-1";
}

bool SubForm::IsMenu() const {
  return row_.traits & (ScreenRow::kSideMenu | ScreenRow::kCentredMenu);
}

bool SubForm::IsMenu2() const {
  return row_.traits & ScreenRow::kSideMenu;
}

}  // namespace game
