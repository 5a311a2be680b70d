#pragma once

#include <memory>

#include "framework/graphics/offscreen/offscreen.h"

namespace velmo::loom {

class UIComponent;

/// The layer of a component that wants one. It exists while the component is held by a container,
/// and is made anew with every change of its settings.
class UIOffscreen {
 public:
  explicit UIOffscreen(UIComponent& component) : com_(&component) {}
  ~UIOffscreen();

  bool IsEnable() const { return enable_; }
  void SetEnable(bool enable);
  int GetDensity() const { return density_; }
  void SetDensity(int density);
  int GetOrder() const { return order_; }
  void SetOrder(int order);

  /// None while there is no layer, like its image.
  const std::shared_ptr<Offscreen>& GetObject() const { return object_; }
  std::shared_ptr<Image> GetImage() const;
  void ResetOffscreen();

 private:
  UIComponent* com_;
  int order_ = 0;
  int density_ = 1;
  bool enable_ = false;
  std::shared_ptr<Offscreen> object_;
};

}  // namespace velmo::loom
