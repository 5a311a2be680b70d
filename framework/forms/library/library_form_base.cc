/*
 * Gives screens their shared handling of touches, keys and selection. While a screen draws,
 * AddTouch registers areas on the current surface, and the hook that Init installs brings events
 * on the view to OnTouchEvent. From there Set unpacks the area's value and hands it to the top
 * form's SetTouchValue, which changes the selection or clicks a key. Init must run before the
 * methods that use canvas_, and Finish takes the hook away again.
 */
#include "framework/forms/library/library_form_base.h"

#include <algorithm>
#include <cmath>

#include "framework/forms/library/window_style.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/io/codecs/bit_util.h"
#include "framework/lang/language.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/boxes/dialog_buttons.h"
#include "framework/util/text/string_util.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

// The counters wrap to 0 on reaching this limit, so adding 1 never overflows.
constexpr int kCounts = std::numeric_limits<int>::max();

constexpr int TypeOf(int value) {
  return value & ~0xFFFF;
}
constexpr int NumberOf(int value) {
  return BitUtil::Split(value)[1];
}

// The first game surface in the list, which keeps owning it, or null when there is none.
SurfaceBase* FindGameSurface(const SurfaceManagerBase& surfaces) {
  const auto& list = surfaces.GetSurfaceList();
  const auto found = std::ranges::find_if(list, &SurfaceBase::IsGameSurface);
  return found == list.end() ? nullptr : found->get();
}

// The ratio is a percentage of pixels per unit: 960 pixels at a ratio of 200 make 480 units.
SizeF ToUnits(float width, float height) {
  const float scale = ApplicationScreen::GetScreen()->GetScaleRatio(false);
  return {width * 100 / scale, height * 100 / scale};
}

}  // namespace

bool LibraryFormBase::Init() {
  canvas_ = &Canvas::GetInstance();
  formManager_ = FormManagerBase::GetInstance();
  update_ = draw_ = 0;
  // The key that opened this screen must not press anything on it.
  canvas_->DecideKeyState();
  const SurfaceManagerBase* surfaces = canvas_->GetSurfaceManager();
  if (SurfaceBase* view = surfaces ? FindGameSurface(*surfaces) : nullptr) view_ = view;
  if (view_) {
    // The hook calls the virtual OnTouchEvent, so an override receives the events. It holds a bare
    // pointer to this form, so Finish has to remove it before the form goes.
    view_->RegistTouchEventHook(*this, [this](TouchEvent& e) { return OnTouchEvent(e); });
  }
  return true;
}

bool LibraryFormBase::Update() {
  update_ = (update_ + 1) % kCounts;
  return true;
}

void LibraryFormBase::Draw(Graphics& /*g*/) {
  draw_ = (draw_ + 1) % kCounts;
}

bool LibraryFormBase::Finish() {
  if (view_) view_->UnregistTouchEventHook(*this);
  return true;
}

int LibraryFormBase::GetTouchValue(int type, int /*index*/) {
  return TypeOf(type) == VALUE_SELECT ? select_ : 0;
}

// A number outside 0 to choices_ - 1 leaves the selection as it was. For VALUE_KEY the number is a
// bit position, so 20 clicks the key 1 << 20; the mask keeps the shift below 32.
void LibraryFormBase::SetTouchValue(int type, int value) {
  if (TypeOf(type) == VALUE_SELECT && value >= 0 && value < choices_) select_ = value;
  if (TypeOf(type) == VALUE_KEY) canvas_->KeyClick(1 << (value & 31));
}

TouchValueAccessor* LibraryFormBase::GetTouchValueAccessor() {
  return FormManagerBase::GetInstance()->GetTopForm();
}

// A type of 0 sets no main value, yet the option's values still apply, each with its own type. A
// main value of 0x20001 with the further value 0x10014 selects 1 and then clicks the key of bit
// 20.
void LibraryFormBase::Set(TouchValueAccessor& va, int type, int value, const TouchComponent& c) {
  if (TypeOf(type) != 0) va.SetTouchValue(TypeOf(type), value);
  if (!c.option) return;
  for (const int more : c.option->extendValues) va.SetTouchValue(TypeOf(more), NumberOf(more));
}

void LibraryFormBase::Set(TouchValueAccessor& va, int value, const TouchComponent& c) {
  Set(va, TypeOf(value), NumberOf(value), c);
}

void LibraryFormBase::Set(int type, int value, const TouchComponent& c) {
  if (TouchValueAccessor* top = GetTouchValueAccessor()) Set(*top, type, value, c);
}

void LibraryFormBase::Set(int value, const TouchComponent& c) {
  Set(TypeOf(value), NumberOf(value), c);
}

int LibraryFormBase::Get(int type) {
  TouchValueAccessor* top = GetTouchValueAccessor();
  return top ? Get(*top, type) : 0;
}

int LibraryFormBase::Get(TouchValueAccessor& va, int type) {
  return va.GetTouchValue(TypeOf(type), 0);
}

// A type that fits in 16 signed bits is taken as it is and a larger one is shifted down, so 2 and
// 0x20000 both put 2 in the high half.
int LibraryFormBase::Join(int type, int v) {
  const bool isShort = type == static_cast<int16_t>(type);
  return BitUtil::Join(static_cast<int16_t>(isShort ? type : type >> 16), static_cast<int16_t>(v));
}

int LibraryFormBase::GetKey(const TouchComponent& c, int defaultKey) {
  return c.option && !c.option->keys.empty() ? c.option->keys.front() : defaultKey;
}

bool LibraryFormBase::OnTouchEvent(TouchEvent& e) {
  switch (e.component->id) {
    case ID_ARROW:
      OnTouchArrow(e.type, e.component->value, e);
      return false;
    case ID_DLGCMD:
      OnTouchDlgCmd(e.type, e.component->value, e);
      return false;
    default:
      return true;
  }
}

// Entering a button only selects it; lifting the finger also clicks its key, or KEY_SELECT when
// the option names none. The selection is set first, so that the key finds the touched button
// chosen.
void LibraryFormBase::OnTouchDlgCmd(int type, int v, TouchEvent& e) {
  if (type != TouchEvent::TYPE_UP && type != TouchEvent::TYPE_ENTER) return;
  Set(v, *e.component);
  if (type == TouchEvent::TYPE_UP) canvas_->KeyClick(GetKey(*e.component, Canvas::KEY_SELECT));
}

void LibraryFormBase::OnTouchArrow(int type, int v, TouchEvent& e) {
  if (type == TouchEvent::TYPE_CLICK) Set(v, *e.component);
}

// A form drawn below the top one registers nothing, so its areas can't take touches meant for the
// screen above it.
void LibraryFormBase::AddTouch(int ID, int x, int y, int w, int h, int value,
                               TouchOption::Ptr option) {
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  if (forms->GetCurrentForm() != forms->GetTopForm()) return;
  if (SurfaceBase* surface = SurfaceManagerBase::CurrentSurface()) {
    surface->AddTouchComponent(ID, x, y, w, h, value, std::move(option));
  }
}

void LibraryFormBase::AddTouch(Graphics& g, int ID, int x, int y, int w, int h, int value,
                               TouchOption::Ptr option) {
  AddTouch(ID, x + g.GetOriginX(), y + g.GetOriginY(), w, h, value, std::move(option));
}

void LibraryFormBase::AddTouch(Graphics& g, int ID, int x, int y, int w, int h,
                               TouchOption::Ptr option) {
  AddTouch(g, ID, x, y, w, h, 0, std::move(option));
}

void LibraryFormBase::AddTouch(int ID, int x, int y, int w, int h, TouchOption::Ptr option) {
  AddTouch(ID, x, y, w, h, 0, std::move(option));
}

void LibraryFormBase::AddTouch(int ID, TouchOption::Ptr option) {
  const SizeF screen = GetScreenSize();
  AddTouch(ID, 0, 0, static_cast<int>(screen.Width), static_cast<int>(screen.Height),
           std::move(option));
}

// Adding choices_ keeps the sum from going negative: one step back from 0 of 3 gives (0 - 1 + 3) %
// 3 = 2.
void LibraryFormBase::MoveSelection(int step) {
  if (choices_ > 0) select_ = (select_ + step + choices_) % choices_;
}

void LibraryFormBase::DrawButtonRow(Graphics& g, const std::vector<DialogButton>& buttons, int ID,
                                    float left, float y, int windowWidth, int buttonWidth) const {
  constexpr int kGap = 6;
  constexpr int kReach = 12, kTouchHeight = 40;  // fingers are larger than buttons
  const int count = static_cast<int>(buttons.size()), step = buttonWidth + kGap;
  for (int i = 0; i < count; ++i) {
    // Centres the row: two buttons of 80 in a window of 240 have a step of 86 and start at 80 - 43
    // = 37 and at 123, which leaves 37 on either side.
    const int indent = (windowWidth - buttonWidth) / 2 - (count - 1) * step / 2 + i * step;
    const float x = left + static_cast<float>(indent);
    WindowStyle::DrawButton(g, x, y, buttonWidth, buttons[static_cast<size_t>(i)].label,
                            i == select_);
    // The area's value is 0 here, whose type sets nothing, so in OnTouchDlgCmd a touch only clicks
    // the key.
    if (count == 1) return AddTouch(ID, nullptr);
    AddTouch(ID, static_cast<int>(x), static_cast<int>(y) - kReach, buttonWidth, kTouchHeight,
             Tv(VALUE_SELECT, i), nullptr);
  }
}

SizeF LibraryFormBase::GetViewSize() const {
  if (!view_) return GetScreenSize();
  return {static_cast<float>(view_->GetGameWidth()), static_cast<float>(view_->GetGameHeight())};
}

SizeF LibraryFormBase::GetScreenSize() {
  const ApplicationScreen& app = *ApplicationScreen::GetScreen();
  return ToUnits(static_cast<float>(app.GetWidth()), static_cast<float>(app.GetHeight()));
}

SizeF LibraryFormBase::GetRenderSize(const Graphics& g) {
  const auto [x, y, width, height] = g.GetRenderRect();
  return ToUnits(std::trunc(width), std::trunc(height));
}

// A soft key counts only while its own label matches, so the same key under another label does
// nothing here.
bool LibraryFormBase::IsPushSoftLabel(std::u16string_view softlabel, int key) {
  return (canvas_->GetSoftLabelL() == softlabel && canvas_->CheckKeyPulse(Canvas::KEY_SOFT1)) ||
         (key != 0 && canvas_->CheckKeyPulse(key)) ||
         (canvas_->GetSoftLabelR() == softlabel && canvas_->CheckKeyPulse(Canvas::KEY_SOFT2));
}

std::u16string LibraryFormBase::LT(std::u16string_view text) {
  return std::u16string(Language::TranslateText(text));
}

// The argument goes in after the translation and is not translated itself.
std::u16string LibraryFormBase::LT(std::u16string_view text, std::u16string_view arg) {
  return StringUtil::Replace(Language::TranslateText(text), arg);
}

std::u16string LibraryFormBase::LT(std::u16string_view text, int64_t arg) {
  return LT(text, JLong::ToString(arg));
}

std::u16string LibraryFormBase::Replace(std::u16string_view text, std::u16string_view arg) {
  return StringUtil::Replace(text, arg);
}

std::u16string LibraryFormBase::Replace(std::u16string_view text, std::u16string_view oldStr,
                                        std::u16string_view newStr) {
  return StringUtil::Replace(text, oldStr, newStr);
}

}  // namespace velmo::loom
