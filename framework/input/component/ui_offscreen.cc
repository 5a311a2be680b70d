#include "framework/input/component/ui_offscreen.h"

#include <utility>

#include "framework/input/component/ui_component.h"

namespace velmo::loom {

UIOffscreen::~UIOffscreen() {
  if (object_) object_->Dispose();
}

void UIOffscreen::SetEnable(bool enable) {
  if (std::exchange(enable_, enable) != enable) ResetOffscreen();
}

void UIOffscreen::SetDensity(int density) {
  if (std::exchange(density_, density) != density) ResetOffscreen();
}

void UIOffscreen::SetOrder(int order) {
  if (std::exchange(order_, order) != order) ResetOffscreen();
}

std::shared_ptr<Image> UIOffscreen::GetImage() const {
  return object_ ? object_->GetImage() : nullptr;
}

void UIOffscreen::ResetOffscreen() {
  if (object_) object_->Dispose();
  object_ = nullptr;
  if (!enable_ || !com_->IsHeld()) return;
  const std::weak_ptr<UIComponent> component = com_->weak_from_this();
  const auto drawWith = [&component](bool (UIComponent::*render)(Graphics&, Offscreen&)) {
    return [component, render](Graphics& g, Offscreen& offscreen) {
      const std::shared_ptr<UIComponent> self = component.lock();
      return self && (*self.*render)(g, offscreen);
    };
  };
  const auto layout = [component](int& width, int& height, Image::Format& format,
                                  Image::Filter& filter) {
    const std::shared_ptr<UIComponent> self = component.lock();
    if (self) self->OffscreenLayout(width, height, format, filter);
  };
  object_ =
      Offscreen::CreateOffscreen(drawWith(&UIComponent::DynamicRender),
                                 drawWith(&UIComponent::StaticRender), layout, order_, density_);
  object_->SetUseLowDepthScaling(false);
}

}  // namespace velmo::loom
