#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace velmo::loom {

class FormBase;
class UIComponent;
using ComponentList = std::vector<std::shared_ptr<UIComponent>>;

/// When a component is drawn: with its container, above all screens, or only when its owner says
/// so.
enum class DisplayModes { Form, Float, Manual };

/// What holds components: a screen, or another component. A component may be held several times,
/// and also by several containers: once all have removed it, it is disposed and leaves their lists.
class IComponentContainer {
 public:
  IComponentContainer() = default;
  virtual ~IComponentContainer();
  IComponentContainer(const IComponentContainer&) = delete;
  IComponentContainer& operator=(const IComponentContainer&) = delete;

  /// The screen that it is or belongs to, or none.
  virtual FormBase* GetForm() = 0;

  /// In drawing order.
  const ComponentList& Components() const { return components_; }
  /// Answers the component.
  virtual std::shared_ptr<UIComponent> AddComponent(std::shared_ptr<UIComponent> component,
                                                    DisplayModes mode, int layer);
  /// In the mode and layer that the component has by default.
  std::shared_ptr<UIComponent> AddComponent(std::shared_ptr<UIComponent> component);
  void RemoveComponent(UIComponent& component);
  /// Takes a component that is being disposed off the list.
  void DropComponent(const UIComponent& component);

  // Look-ups among the direct children, and where else the container searches. The first that fits,
  // or none.
  template <typename Kind>
  std::shared_ptr<Kind> GetComponent() const {
    for (const auto& component : Searched()) {
      if (auto found = std::dynamic_pointer_cast<Kind>(component)) return found;
    }
    return nullptr;
  }
  template <typename Kind>
  std::shared_ptr<Kind> GetComponent(std::u16string_view name) const {
    for (const auto& found : GetComponents<Kind>()) {
      if (found->GetName() == name) return found;
    }
    return nullptr;
  }
  template <typename Kind>
  std::vector<std::shared_ptr<Kind>> GetComponents() const {
    std::vector<std::shared_ptr<Kind>> all;
    for (const auto& component : Searched()) {
      if (auto found = std::dynamic_pointer_cast<Kind>(component)) all.push_back(std::move(found));
    }
    return all;
  }
  std::shared_ptr<UIComponent> GetComponent(std::u16string_view name) const;
  // Exactly of this class.
  std::shared_ptr<UIComponent> GetComponent(const std::type_info& type) const;
  std::shared_ptr<UIComponent> GetComponent(const std::type_info& type,
                                            std::u16string_view name) const;
  ComponentList GetComponents(const std::type_info& type) const;

 protected:
  /// What look-ups go through, in this order.
  virtual ComponentList Searched() const { return components_; }

 private:
  ComponentList components_;
};

}  // namespace velmo::loom
