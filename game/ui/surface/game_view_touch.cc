/*
 * Touches on areas that screens have registered are turned into canvas keys or touch values.
 * OnTouchEvent gives the side pad its own ids, then finds the handler for the area's id in
 * kHandlers; an id without an entry has no effect here. For most keys and buttons, KeyOfArea
 * decides between the two results by the type packed in the area's value. Rows and commands do
 * both in order: the value is written first, then a key confirms it.
 */
#include <algorithm>
#include <optional>

#include "framework/input/canvas/canvas.h"
#include "game/state/screens.h"
#include "game/ui/surface/form_queries.h"
#include "game/ui/surface/game_view.h"
#include "game/ui/surface/scroll_lists.h"

namespace game {
namespace {

using V = TouchVocabulary;
using E = TouchEvent;

constexpr int kSelect = MaskOf(Keys::Select);

Canvas& Keyboard() {
  return Canvas::GetInstance();
}

void WriteValue(const E& e) {
  GameView::Set(e.component->value, e.component.get());
}

/// A row is chosen as soon as the finger is on it. Answers whether the finger was lifted there.
bool Choose(const E& e) {
  // The value is written again on lifting, before the caller sends its key, so the screen has the
  // new choice when that key arrives.
  if (e.type == E::TYPE_UP || e.type == E::TYPE_ENTER) WriteValue(e);
  return e.type == E::TYPE_UP;
}

/// A row that wears a marker takes one tap to be marked and a second to be confirmed.
void MarkOrClick(const TouchComponent& row, int key) {
  TouchMarker& marker = GameView::GetInstance().Marker();
  // The first tap sets the mark and sends no key; the second finds the mark on this row and
  // clicks. Rows without the flag click at once.
  if (row.Check(TouchOption::FLAG_MARKER) && !marker.Is(row.GetKey()))
    return marker.Set(row.GetKey());
  Keyboard().KeyClick(key);
}

/// None for an area that carries a touch value instead.
std::optional<int> KeyOfArea(const TouchComponent& area) {
  if (V::TypeOf(area.value) != 0) return std::nullopt;
  // A value of 0 stands for select, other values carry their key, and a key named in the option
  // goes before both.
  return GameView::GetKey(area, area.value == 0 ? kSelect : V::KeyOf(area.value));
}

void Press(const E& e, bool pulse) {
  const std::optional<int> key = KeyOfArea(*e.component);
  key ? Keyboard().KeyDown(*key, pulse) : WriteValue(e);
}

void Hold(const E& e, bool pulse) {
  if (e.type == E::TYPE_DOWN) Press(e, pulse);
  // The key is worked out again from the area instead of being remembered, so the area's value and
  // option must not change during a touch. Touch values have nothing to release.
  const std::optional<int> key = KeyOfArea(*e.component);
  if (key && e.IsRelease()) Keyboard().KeyUp(*key);
}

void LetArrowFly(const TouchComponent& arrow) {
  constexpr float kSpeed = 10;
  // Starts from the position and frame stored when the arrow was painted, with the picture of a
  // touched arrow.
  TouchEffect& effect =
      GameView::GetInstance().AddEffect(TouchEffect::ID_BUTTON, arrow.paintX, arrow.paintY,
                                        GameView::ArrowOfFrame(arrow.paintFrame, true), &arrow);
  // Any value other than KEYID_LEFT flies to the right.
  effect.vx_ = arrow.value == V::KEYID_LEFT ? -kSpeed : kSpeed;
}

void OnTouchTitleMenu(const E& e) {
  if (e.type == E::TYPE_UP) Keyboard().KeyClick(GameView::GetKey(*e.component, kSelect));
  if (e.type == E::TYPE_ENTER)
    GameView::Set(V::VALUE_SELMENU, e.component->value, e.component.get());
}

void OnTouchDlgPage(const E& e) {
  const int key = GameView::GetKey(*e.component, V::KeyOf(e.component->value));
  // The key is let go on any release, including one that does not end in a click.
  if (e.IsRelease()) Keyboard().KeyUp(key);
  if (e.type != E::TYPE_DOWN) return;
  Keyboard().KeyDown(key, true);
  LetArrowFly(*e.component);
}

void OnTouchDlgCmd(const E& e) {
  if (Choose(e)) Keyboard().KeyClick(GameView::GetKey(*e.component, kSelect));
}

void OnTouchList(const E& e) {
  if (Choose(e)) MarkOrClick(*e.component, GameView::GetKey(*e.component, kSelect));
}

void OnTouchDrugSel(const E& e) {
  // Unlike the other lists, this one confirms with select even when the option names a key.
  if (Choose(e)) MarkOrClick(*e.component, kSelect);
}

void OnTouchKeyClick(const E& e) {
  if (e.type != E::TYPE_CLICK) return;
  const std::optional<int> key = KeyOfArea(*e.component);
  key ? Keyboard().KeyClick(*key) : WriteValue(e);
}

void OnTouchKeyPress(const E& e) {
  Hold(e, false);
}

void OnTouchArrowPress(const E& e) {
  Hold(e, true);
  // The arrow flies on the completed click, while OnTouchDlgPage sends it off as soon as the
  // finger is down.
  if (e.type == E::TYPE_CLICK) LetArrowFly(*e.component);
}

/// These never let their key go again; that is left to the screen.
template <int WHEN>
void PressOn(const E& e) {
  // The kind of event is a template argument so that each instance fits the plain function pointer
  // in Handler.
  if (e.type == WHEN) Press(e, true);
}

// Answers the first match in the order of the form manager, or null when no main menu is open.
FormBase* FindMainMenu() {
  const FormManagerBase& forms = *FormManagerBase::GetInstance();
  for (int i = 0; i < forms.GetFormsNum(); ++i) {
    FormBase* form = forms.GetForm(i);
    if (HasId(form, ScreenStack::FORMID_SUB) && Screens::Get().IsMainMenu(*form)) return form;
  }
  return nullptr;
}

/// Sliding onto another of its items closes the sub-menu that is open.
void OnTouchMainMenu(const E& e) {
  if (e.type != E::TYPE_UP && e.type != E::TYPE_ENTER) return;
  FormBase* menu = FindMainMenu();
  if (!menu) return;
  const int value = e.component->value;
  // Without touchable sub-menu items the main menu acts like a list: sliding chooses and lifting
  // confirms.
  if (!GameView::GetInstance().GetComponentId(V::ID_SUBMENU)) {
    if (Choose(e)) Keyboard().KeyClick(kSelect);
  } else if (GameView::Get(*menu, value) != V::NumberOf(value)) {
    // Another item was reached. The top form is popped unless it is the main menu itself, which
    // has to stay open.
    if (TopForm() != menu) FormManagerBase::GetInstance()->Pop(TopForm());
    // The menu is named explicitly, because WriteValue would write to whichever screen is on top.
    GameView::Set(*menu, value, e.component.get());
  }
}

bool ScrollBarHas(int type) {
  return std::ranges::any_of(
      std::array{V::ID_VSCROLLBAR, V::ID_VSCROLLBAR2, V::ID_VSCROLLBAR3},
      [&](int id) { return GameView::GetInstance().GetTouchEventId(id, type); });
}

/// A touch anywhere but on the marked row or a scroll bar takes the mark away.
void OnTouchUnMarker(const E& e) {
  if (e.type != E::TYPE_DOWN && e.type != E::TYPE_UP && e.type != E::TYPE_DRAG) return;
  GameView& view = GameView::GetInstance();
  // Comes before the exits below, so each new touch restarts the pulse even when it lands on a
  // scroll bar.
  if (e.type == E::TYPE_DOWN) view.Marker().RestartPulse();
  // Going down or lifting on a scroll bar spares the mark; a drag gets no such exemption and must
  // belong to the marked row.
  if (e.type != E::TYPE_DRAG && ScrollBarHas(e.type)) return;
  if (!view.GetTouchEventKey(view.Marker().Key(), e.type)) view.Marker().Clear();
}

void OnTouchTrackBar(const E& e) {
  // The number comes from the drag, not from the one packed in the area's value, which gives just
  // the type.
  if (e.type == E::TYPE_CELL_DRAG) GameView::Set(e.component->value, e.dx, e.component.get());
}

void OnTouchOver(const E& e) {
  // Written again for each event while the finger rests there.
  if (e.type == E::TYPE_ON) WriteValue(e);
}

struct Handler {
  int id;
  void (*handle)(const E&);
};

/// Screens watch the other kinds themselves.
constexpr Handler kHandlers[] = {
    {V::ID_TITLEMENU, OnTouchTitleMenu},
    {V::ID_DLGPAGE, OnTouchDlgPage},
    {V::ID_ARROW, OnTouchDlgPage},
    {V::ID_DLGCMD, OnTouchDlgCmd},
    {V::ID_SUBMENU, OnTouchDlgCmd},
    {V::ID_MAINMENU, OnTouchMainMenu},
    {V::ID_DLGSEL, OnTouchList},
    {V::ID_SEL, OnTouchList},
    {V::ID_LIST, OnTouchList},
    {V::ID_SLIST, OnTouchList},
    {V::ID_DRUG_SEL, OnTouchDrugSel},
    {V::ID_KEYCLICK, OnTouchKeyClick},
    {V::ID_PLUS, OnTouchKeyClick},
    {V::ID_MINUS, OnTouchKeyClick},
    {V::ID_HIGH_SCORE, OnTouchKeyClick},
    {V::ID_KEYPRESS, OnTouchKeyPress},
    {V::ID_ARROW_PRESS, OnTouchArrowPress},
    {V::ID_KEYDOWN, PressOn<E::TYPE_DOWN>},
    {V::ID_KEYUP, PressOn<E::TYPE_UP>},
    {V::ID_VSCROLLBAR, OnTouchVScrollBar},
    {V::ID_VSCROLLBAR2, OnTouchVScrollBar},
    {V::ID_VSCROLLBAR3, OnTouchVScrollBar},
    {V::ID_VSCROLLBTN, OnTouchVScrollButton},
    {V::ID_UNMARKER, OnTouchUnMarker},
    {V::ID_TRACKBAR, OnTouchTrackBar},
    {V::ID_OVER, OnTouchOver},
    {V::ID_ENTER, WriteValue},
};

}  // namespace

void GameView::OnTouchEvent(TouchEvent& e) {
  const int id = e.component->id;
  if (id == ID_SIDE_KEY) return sidePad_.OnTouchSideKeyPadPress(e);
  // Other kinds of event on this button fall through to the table, which has no entry for it.
  if (id == ID_SIDE_PAD_OPEN && e.type == E::TYPE_CLICK) return sidePad_.Toggle();
  const Handler* handler = std::ranges::find(kHandlers, id, &Handler::id);
  if (handler != std::end(kHandlers)) handler->handle(e);
}

}  // namespace game
