#include <utility>

#include "framework/graphics/drawing_scopes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/component/ui_component.h"
#include "framework/input/form/form_base.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/surface/touch_regist_scope.h"

namespace velmo::loom {
namespace {

class KeypadScope {
 public:
  /// None leaves the current one.
  explicit KeypadScope(Keypad* keypad) {
    if (keypad) canvas_.SetCurrentKeypad(keypad);
  }
  ~KeypadScope() { canvas_.SetCurrentKeypad(before_); }
  KeypadScope(const KeypadScope&) = delete;
  KeypadScope& operator=(const KeypadScope&) = delete;

 private:
  Canvas& canvas_ = Canvas::GetInstance();
  Keypad* const before_ = canvas_.CurrentKeypad();
};

}  // namespace

bool UIComponent::IsOnTopForm() {
  const FormStack* const forms = FormStack::GetInstance();
  FormBase* const form = GetForm();
  return form && forms && forms->GetTopForm() == form;
}

void UIComponent::Update(bool force) {
  const auto alive = shared_from_this();
  if (Keypad* const keypad = GetKeypad()) keypad->DecideKeyState();
  OnPreUpdate();
  if (PreUpdate) PreUpdate(*this);
  if (!force && !(Enable && visible_ && drawCall_ > 0)) return;
  {
    const ValueScope current(Current, this);
    const KeypadScope keys(GetKeypad());
    OnUpdate();
  }
  for (size_t i = 0; i < Components().size(); ++i) {
    const std::shared_ptr<UIComponent> child = Components()[i];
    if (child->DisplayMode != DisplayModes::Float) child->Update();
  }
}

void UIComponent::Draw(Graphics& g) {
  const auto alive = shared_from_this();
  const ValueScope current(Current, this);
  const ValueScope enable(Enable, Enable);
  const StateScope state(g);
  if (!Origin) g.PushOrigin(0, 0, false);
  g.PushFont(Font());
  SurfaceBase* const surface = SurfaceManagerBase::CurrentSurface();
  OnPreDraw(g, surface);
  if (PreDraw) PreDraw(*this, g, surface);
  if (DisplayMode != DisplayModes::Float) {
    const UIComponent* const parent = GetParent();
    Enable = parent ? parent->Enable : Enable && IsOnTopForm();
  }
  if (Alpha != 255) g.PushRenderMode(Graphics::OP_ADD, Alpha, 255 - Alpha);
  DrawBody(g);
}

void UIComponent::DrawBody(Graphics& g) {
  if (!visible_) return;
  SetPosition(area_.x, area_.y, area_.width, area_.height);
  if (drawCall_++ == 0) {
    Update();
    if (const auto& layer = offscreen_.GetObject()) layer->Render();
  }
  if (Alpha < 1) return;
  {
    const TouchRegistScope touches(Enable);
    OnDraw(g, area_.x, area_.y, area_.width, area_.height);
  }
  for (size_t i = 0; i < Components().size(); ++i) {
    const std::shared_ptr<UIComponent> child = Components()[i];
    if (child->DisplayMode == DisplayModes::Form) child->Draw(g);
  }
}

void UIComponent::Refresh(bool dynamicOnly) {
  if (RefreshLock) return;
  refresh_ = true;
  refreshStatics_ |= !dynamicOnly;
}

bool UIComponent::IsBlur() const {
  return offscreen_.GetObject() && offscreen_.GetObject()->IsBlur();
}

void UIComponent::SetBlur(bool blur) {
  if (!offscreen_.GetObject()) return;
  forceRender_ |= IsBlur() && !blur;
  offscreen_.GetObject()->SetBlur(blur);
}

void UIComponent::OffscreenLayout(int& width, int& height, Image::Format& format,
                                  Image::Filter& filter) {
  width = static_cast<int>(area_.width);
  height = static_cast<int>(area_.height);
  format = Image::Format::ARGB32;
  filter = Image::Filter::Point;
  OnOffscreenLayout(width, height, format, filter);
}

bool UIComponent::StaticRender(Graphics& g, Offscreen& offscreen) {
  OnStaticRender(g, offscreen);
  return true;
}

bool UIComponent::DynamicRender(Graphics& g, Offscreen& offscreen) {
  OnPreDynamicRender(g, offscreen);
  if (!std::exchange(forceRender_, false)) {
    if (!GetForm() || drawCall_ == 0 || !RenderEnable) return false;
    if (!refresh_ && !offscreen.IsEmpty() && !IsOnTopForm()) return false;
  }
  g.GLClear(true, true, true, BackColor);
  if (refresh_ && refreshStatics_) offscreen.RenderStatics();
  OnDynamicRender(g, offscreen);
  refresh_ = refreshStatics_ = false;
  return true;
}

}  // namespace velmo::loom
