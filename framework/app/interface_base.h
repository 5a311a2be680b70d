#pragma once

#include <any>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace velmo::loom {

inline namespace util {
class TypeInfo;
}

/// How a field of a component is set up.
struct VelmoFrameworkFieldAttribute {
  std::u16string Folder, Summary;
  bool OnCreate = false;  // handed on when the program is created, else when it starts
  bool PlayingReadOnly = false;
  double Minimum = std::numeric_limits<double>::quiet_NaN();
  double Maximum = std::numeric_limits<double>::quiet_NaN();
};

/// Stands for a property that the component does not have itself.
struct VelmoFrameworkFieldAccessor {
  std::string Name;
  std::function<std::any()> GetMethod;
  std::function<void(const std::any&)> SetMethod;
};

/// A component of the framework whose fields are set by a packaged text instead of code, and then
/// handed on: "speed_" goes to the property "Speed". UI thread only.
class InterfaceBase {
 public:
  virtual ~InterfaceBase() = default;

  /// The program's component of this kind, made on the first call.
  template <typename T>
  static T& Instantiate() {
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) return *found;
    }
    components_.push_back(std::make_unique<T>());
    components_.back()->LoadSerializedObjects();
    return static_cast<T&>(*components_.back());
  }
  template <typename T>
  static T* GetInstance() {
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }

  // The program's life, for all components in the order in which they were made.
  static void CreateAll();
  static void StartAll();

  void OnCreate();
  void OnStart();

  /// Sets the fields from "SerializedObjects/" and the class's name: a line "field=value" each.
  void LoadSerializedObjects();
  void Add(std::string name, std::function<std::any()> get,
           std::function<void(const std::any&)> set);
  std::vector<VelmoFrameworkFieldAccessor> GetFieldAccessor();

 protected:
  /// Lists the fields and properties.
  virtual const TypeInfo& Type() const = 0;
  /// The fields to hand on.
  virtual const std::map<std::string, VelmoFrameworkFieldAttribute, std::less<>>& Attributes()
      const = 0;
  virtual void Init() { InitField(true); }
  /// Calls `Add` for what has no property.
  virtual void OnInitFieldAccessor() {}

 private:
  void InitField(bool onCreate);

  static inline std::vector<std::unique_ptr<InterfaceBase>> components_;

  bool initialized_ = false;
  std::vector<VelmoFrameworkFieldAccessor> fieldAccessors_;
};

}  // namespace velmo::loom
