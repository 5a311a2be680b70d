#pragma once

#include <any>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "framework/input/component/component_container.h"
#include "framework/input/component/ui_offscreen.h"
#include "framework/input/keypad.h"

namespace velmo::loom {

class SurfaceBase;
class TouchEvent;
struct TouchValue;

/// A part of a screen that keeps itself: it has a place, draws and updates itself and its children,
/// and answers for the touch areas that it registers while drawing. It may draw into a layer of its
/// own and take all keys. Derived classes override the "On" methods.
///
/// Components always live in a `std::shared_ptr`. UI thread only.
class UIComponent : public IComponentContainer, public std::enable_shared_from_this<UIComponent> {
 public:
  using DisplayModes = velmo::loom::DisplayModes;
  /// Modal: its keypad is the current one while it updates.
  enum class KeyInputModes { Disable, Modeless, Modal };

  explicit UIComponent(std::u16string name);
  ~UIComponent() override;

  /// The one that is drawn or updated right now; none outside.
  static inline UIComponent* Current = nullptr;
  /// While set, requests to refresh are ignored.
  static inline bool RefreshLock = false;

  const std::u16string& GetName() const { return name_; }
  FormBase* GetForm() override;
  /// The component that holds it, or none.
  UIComponent* GetParent() const;
  /// None unless it takes all keys.
  Keypad* GetKeypad() { return KeyInputMode == KeyInputModes::Modal ? &keypad_ : nullptr; }

  const host::Area& GetArea() const { return area_; }
  void SetPosition(float x, float y);
  void SetSize(float width, float height);
  void SetPosition(float x, float y, float width, float height);
  bool IsVisible() const { return visible_; }
  void SetVisible(bool visible);

  bool Enable = false;  // takes touches and updates
  int Alpha = 255;
  int Layer = 0, DefaultLayer = 0;
  DisplayModes DisplayMode = DisplayModes::Form, DefaultDisplayMode = DisplayModes::Form;
  KeyInputModes KeyInputMode = KeyInputModes::Disable;
  int BackColor = 0, ForeColor = 0;  // 0xAARRGGBB
  bool RenderEnable = true;          // its layer may be drawn anew
  bool Origin = true;                // off: it counts from the corner of the screen
  std::any Tag, Option;              // free for the owner
  std::function<void(UIComponent&)> PreUpdate;
  std::function<void(UIComponent&, Graphics&, SurfaceBase*)> PreDraw;

  using IComponentContainer::AddComponent;
  /// A floating one goes to the screen, when there is one.
  std::shared_ptr<UIComponent> AddComponent(std::shared_ptr<UIComponent> component,
                                            DisplayModes mode, int layer) override;
  // What containers call once they took the component, let go of it, or end.
  void InvokeAddComponent(IComponentContainer& container);
  void InvokeRemoveComponent(const IComponentContainer& container);
  void ForgetContainer(const IComponentContainer& container);
  bool IsHeld() const;

  /// Below its first drawing and while it is disabled or hidden, only a forced update reaches
  /// `OnUpdate`.
  void Update(bool force = false);
  void Draw(Graphics& g);
  /// Leaves all containers, and ends together with its children.
  void Dispose();
  bool IsDispose() const { return isDispose_; }
  /// A kept component only leaves its containers when it is disposed, until `RemoveKeepComponents`.
  void SetKeep(bool keep);
  bool IsKeep() const { return keep_; }
  static void RemoveKeepComponents();

  UIOffscreen& GetOffscreen() { return offscreen_; }
  /// Has the layer drawn anew, with its static content unless only the dynamic one is wanted.
  void Refresh(bool dynamicOnly = false);
  /// Nothing happens without a layer.
  void SetBlur(bool blur);
  bool IsBlur() const;
  // The callbacks of the layer.
  void OffscreenLayout(int& width, int& height, Image::Format& format, Image::Filter& filter);
  bool StaticRender(Graphics& g, Offscreen& offscreen);
  bool DynamicRender(Graphics& g, Offscreen& offscreen);

  // What touch areas ask. Disabled components take no part unless they are the current one.
  bool DoTouchEvent(const TouchEvent& event);
  TouchValue DoGetTouchValue(int type, int index);
  bool DoSetTouchValue(int type, const TouchValue& value);

 protected:
  virtual void PositionChanged() {}
  virtual void SizeChanged() {}
  virtual void VisibleChanged() {}
  virtual void OnDispose() {}
  virtual void OnPreDraw(Graphics& /*g*/, SurfaceBase* /*surface*/) {}
  virtual void OnDraw(Graphics& /*g*/, float /*x*/, float /*y*/, float /*width*/,
                      float /*height*/) {}
  virtual void OnPreUpdate() {}
  virtual void OnUpdate() {}
  virtual bool OnTouchEvent(const TouchEvent& /*event*/) { return true; }
  virtual TouchValue GetTouchValue(int type, int index);
  virtual bool SetTouchValue(int type, const TouchValue& value);
  virtual void OnOffscreenLayout(int& /*width*/, int& /*height*/, Image::Format& /*format*/,
                                 Image::Filter& /*filter*/) {}
  virtual void OnStaticRender(Graphics& /*g*/, Offscreen& /*offscreen*/) {}
  virtual void OnPreDynamicRender(Graphics& /*g*/, Offscreen& /*offscreen*/) {}
  virtual void OnDynamicRender(Graphics& /*g*/, Offscreen& /*offscreen*/) {}
  virtual void OnAddComponent() {}
  virtual void OnRemoveComponent() {}

 private:
  /// One addition to a container, which lists the component until it is disposed.
  struct Holder {
    IComponentContainer* container;
    bool holds = true;  // it was not removed again
  };

  bool IsOnTopForm();
  void DrawBody(Graphics& g);

  const std::u16string name_;
  std::vector<Holder> holders_;
  host::Area area_;
  bool visible_ = true, isDispose_ = false, keep_ = false;
  int drawCall_ = 0;  // times drawn
  Keypad keypad_{this};
  UIOffscreen offscreen_{*this};
  bool refresh_ = false, refreshStatics_ = false;
  bool forceRender_ = false;  // the layer is drawn anew whatever else holds
};

}  // namespace velmo::loom
