/*
 * Keeps the areas that can be touched and finds them again by id, value or position. A paint opens
 * with BeginTouchRegist, which frees pooled areas that nothing holds any more; AddTouchComponent
 * then takes areas from the pool, fills them in and lists them until EndTouchRegist closes
 * registration. The list and the two lists of touch points share their objects with the pool, so
 * an area's lock decides whether it may be filled anew. Hooks for touch events are kept here as
 * well, each tied to its form.
 */
#include "framework/input/surface/surface_base.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/input/component/ui_component.h"
#include "framework/input/form/form_stack.h"

namespace velmo::loom {
namespace {

using ComponentPtr = std::shared_ptr<TouchComponent>;

template <typename Test>
ComponentPtr FindComponent(const TouchComponents& components, Test test) {
  // The earliest registered match wins.
  const auto found = std::find_if(components.begin(), components.end(),
                                  [&](const ComponentPtr& c) { return test(*c); });
  return found == components.end() ? nullptr : *found;
}

void Lock(TouchComponent& component) {
  component.isLock = true;
  if (component.option) component.option->Lock = true;
}

}  // namespace

SurfaceBase::SurfaceBase() = default;
SurfaceBase::~SurfaceBase() = default;

bool SurfaceBase::registTouch() const {
  const Graphics* g = Graphics::GetCurrent();
  return registTouch_ || (g && !g->IsGUI());
}

void SurfaceBase::BeginTouchRegist(Graphics& /*g*/) {
  // First unlock, then lock again what the list and the touches still use. In the other order an
  // area under a finger could be handed out and change its id in the middle of the touch.
  for (const ComponentPtr& component : componentBuffer_) {
    if (component->hasCount < 1) component->isLock = false;
  }
  for (const ComponentPtr& component : components_) Lock(*component);
  for (const TouchPoint& point : startTouchList_) Lock(*point.component);
  for (const TouchPoint& point : lastTouchList_) Lock(*point.component);
  registTouch_ = true;
}

void SurfaceBase::EndTouchRegist(Graphics& /*g*/) {
  registTouch_ = false;
}

bool SurfaceBase::CanForceRegistTouch() const {
  const FormStack* forms = FormStack::GetInstance();
  // Without a form stack the question is asked with a null form, so overrides must accept one.
  return CanForceRegistTouch(forms ? forms->GetCurrentForm() : nullptr);
}

ComponentPtr SurfaceBase::TakeFromPool() {
  // The pool grows only when every area is locked, so it settles at the largest number in use at
  // once.
  ComponentPtr free = FindComponent(componentBuffer_, [](const auto& c) { return !c.isLock; });
  if (free) {
    free->Init();
    return free;
  }
  return componentBuffer_.emplace_back(std::make_shared<TouchComponent>());
}

ComponentPtr SurfaceBase::AddTouchComponent(int id, int x, int y, int width, int height, int value,
                                            std::shared_ptr<TouchOption> option) {
  // Behind a touch in progress the track of a scroll bar keeps still: a tap on it has already gone
  // over to the bar.
  const bool isTrack = id == scrollBgComponent_;
  const bool isBehindTouch = isTrack && touch_;
  if (isTrack) {
    const int perLine = option && !option->args.empty() ? option->args[0] : 1;
    if (!option) option = TouchOption::Create();
    // The second number tells a lying track from a standing one: 300 by 20 with no option gives 1,
    // 1, and 20 by 300 gives 1, 0.
    option->Arg({perLine, width > height ? 1 : 0});
    // The bar is looked up among the registered areas, so it has to be added before its track;
    // otherwise the track keeps the size it was given.
    const ComponentPtr bar = isBehindTouch ? nullptr : GetScrollBarComponent();
    if (bar && width < height) {
      x = bar->x;
      width = bar->width;
    } else if (bar) {
      y = bar->y;
      height = bar->height;
    }
  }
  if (!registTouch() && !isBehindTouch) return nullptr;

  const ComponentPtr component = TakeFromPool();
  // Stretches sideways only: with the area at 40 and a scale of 0.5, an x of 100 becomes 90 and a
  // width of 50 becomes 25. Fractions are cut off.
  if (const auto& area = Graphics::GetStretchArea(); area && !isBehindTouch) {
    x = static_cast<int>(static_cast<float>(area->x) + area->scale * static_cast<float>(x));
    width = static_cast<int>(area->scale * static_cast<float>(width));
  }
  component->surface_ = this;
  component->id = id;
  component->value = value;
  component->x = x;
  component->y = y;
  component->width = width;
  component->height = height;
  component->option = std::move(option);
  // Keeps TakeFromPool from handing out the same area again during this paint.
  component->isLock = true;
  // Held weakly, so an area in the pool doesn't keep its component alive.
  if (UIComponent::Current) component->component = UIComponent::Current->weak_from_this();
  return isBehindTouch ? component : AddTouchComponent(component);
}

ComponentPtr SurfaceBase::AddTouchComponent(ComponentPtr component) {
  if (!registTouch()) return nullptr;
  // The area is returned even when the surface declines to list it, so a result doesn't prove that
  // it can be found later.
  if (CanRegistComponent()) components_.push_back(component);
  return component;
}

bool SurfaceBase::ExistTouchComponent(const TouchComponent& component) const {
  // Compares id and value, not the object, since a repaint may put the same area into another
  // object of the pool.
  return GetComponent(component.id, component.value) != nullptr;
}

void SurfaceBase::SetScrollComponent(int bgId, std::vector<int> barIds) {
  scrollBgComponent_ = bgId;
  scrollBarComponents_ = std::move(barIds);
}

ComponentPtr SurfaceBase::GetComponent(int id, int value) const {
  return FindComponent(components_, [=](const auto& c) { return c.id == id && c.value == value; });
}

ComponentPtr SurfaceBase::GetComponentId(int id) const {
  return FindComponent(components_, [=](const auto& c) { return c.id == id; });
}

ComponentPtr SurfaceBase::GetScrollBgComponent() const {
  return GetComponentId(scrollBgComponent_);
}

ComponentPtr SurfaceBase::GetScrollBarComponent() const {
  // With several bars the order of registration decides, not the order of the ids.
  return FindComponent(components_, [this](const auto& c) {
    return std::find(scrollBarComponents_.begin(), scrollBarComponents_.end(), c.id) !=
           scrollBarComponents_.end();
  });
}

bool SurfaceBase::CheckHitPointRect(int x, int y, int rx, int ry, int rw, int rh) {
  // The right and lower edges are outside: x 10 with width 5 covers 10 to 14, so neighbours don't
  // overlap and an empty area is never hit.
  return x >= rx && x < rx + rw && y >= ry && y < ry + rh;
}

bool SurfaceBase::CheckTouchComponent(const TouchComponent& component, float x, float y) const {
  return Contains(component, ToLocal(x, y));
}

bool SurfaceBase::Contains(const TouchComponent& c, Position at) {
  return CheckHitPointRect(at.x, at.y, c.x, c.y, c.width, c.height);
}

void SurfaceBase::RegistTouchEventHook(FormBase& form, OnTouchEventDelegate method) {
  // The weak reference is empty unless a shared pointer owns the form.
  touchEventHooks_.push_back({form.weak_from_this(), std::move(method)});
}

void SurfaceBase::UnregistTouchEventHook(const FormBase& form) {
  // Removes every hook of the form. It has to be called while the form is still owned: from its
  // destructor the lock already gives null and matches nothing.
  std::erase_if(touchEventHooks_,
                [&](const TouchEventHook& hook) { return hook.form.lock().get() == &form; });
}

}  // namespace velmo::loom
