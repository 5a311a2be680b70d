#pragma once

#include <any>
#include <atomic>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <utility>
#include <vector>

#include "framework/util/reflection/program_module.h"
#include "javalib/exceptions.h"

namespace velmo::loom::inline util {

/// A field or property that a class lists, reachable by its name.
struct MemberInfo {
  std::string name;
  std::type_index type = typeid(void);
  bool isStatic = false;
  bool isConstant = false;

  // The object is ignored for static members. Values of another type are an `InvalidCastException`.
  std::function<std::any(const void* object)> get;
  std::function<void(void* object, const std::any& value)> set;  // none for constants
  // For members that point to an object: whether they do, and making them not to.
  std::function<bool(const void* object)> isNull;
  std::function<void(void* object)> setNull;
};

struct MethodInfo {
  std::string name;
  std::vector<std::type_index> parameters;
  bool isStatic = false;
  std::function<std::any(void* object, std::span<const std::any> arguments)> invoke;
};

/// What a class tells about itself by name. Each class lists its members once:
///
///   TypeInfo::Of<Door>("game.Door").Field("open", &Door::open_).Method("Close", &Door::Close)
class TypeInfo {
 public:
  template <typename T>
  static TypeInfo Of(std::string fullName) {
    return TypeInfo(std::move(fullName), typeid(T));
  }

  /// With its namespaces, joined by dots; a nested class follows a "+".
  const std::string& FullName() const { return fullName_; }
  std::string_view Name() const;
  std::type_index Type() const { return type_; }

  const std::vector<MemberInfo>& Fields() const { return fields_; }
  const MemberInfo* FindField(std::string_view name) const { return Find(fields_, name); }
  const MemberInfo* FindProperty(std::string_view name) const { return Find(properties_, name); }
  /// Without `parameters` by name alone, a static one first.
  const MethodInfo* FindMethod(std::string_view name,
                               const std::vector<std::type_index>* parameters) const;
  bool IsEnum() const { return makeEnum_ != nullptr; }
  const std::vector<int>& EnumValues() const { return enumValues_; }
  std::any MakeEnum(int value) const { return makeEnum_(value); }

  template <typename Base>
  bool IsA() const {
    return base_ == typeid(Base);
  }
  /// A new object; none when the class is no `Base` or can't be made without arguments.
  template <typename Base>
  std::unique_ptr<Base> Create() const {
    const auto* create = std::any_cast<std::function<std::unique_ptr<Base>()>>(&create_);
    return create && *create ? (*create)() : nullptr;
  }

  template <typename Class, typename Base>
  TypeInfo& Derives();

  template <typename T>
  TypeInfo& Field(std::string name, T* variable);
  template <typename T, typename Class>
  TypeInfo& Field(std::string name, T Class::*field);
  template <typename T, typename Class>
  TypeInfo& Property(std::string name, T (Class::*get)() const, void (Class::*set)(T));
  template <typename Result, typename... Arguments>
  TypeInfo& Method(std::string name, Result (*function)(Arguments...));
  template <typename Result, typename Class, typename... Arguments>
  TypeInfo& Method(std::string name, Result (Class::*method)(Arguments...));
  template <typename T>
  TypeInfo& Enum(std::initializer_list<T> values);

 private:
  TypeInfo(std::string fullName, std::type_index type)
      : fullName_(std::move(fullName)), type_(type) {}

  static const MemberInfo* Find(const std::vector<MemberInfo>& members, std::string_view name);

  std::string fullName_;
  std::type_index type_;
  std::type_index base_ = typeid(void);
  std::any create_;
  std::vector<MemberInfo> fields_, properties_;
  std::vector<MethodInfo> methods_;
  std::function<std::any(int)> makeEnum_;
  std::vector<int> enumValues_;
};

/// A part of the program with the classes that it lists. Modules are registered while the program
/// starts and never go.
class CodeModule : public ProgramModule {
 public:
  explicit CodeModule(std::string name) : name_(std::move(name)) {}

  const std::string& Name() const { return name_; }
  const std::vector<TypeInfo>& Types() const { return types_; }
  void Add(TypeInfo type) { types_.push_back(std::move(type)); }

  const TypeInfo* Find(std::string_view fullName) const;
  const TypeInfo* Find(std::type_index type) const;
  /// The first class that derives from `Base`.
  template <typename Base>
  const TypeInfo* FindDerived() const {
    for (const TypeInfo& type : types_) {
      if (type.IsA<Base>()) return &type;
    }
    return nullptr;
  }

  /// A later module of the same name takes the place of the earlier one.
  static void Register(CodeModule module);
  /// None when no module has that name.
  static const CodeModule* Load(std::string_view name);
  // A class in whichever module lists it.
  static const TypeInfo* FindType(std::type_index type);
  static const TypeInfo* FindType(std::string_view fullName);

  std::vector<std::u16string> ResourceNames() const override { return {}; }
  std::unique_ptr<InputStream> OpenResource(std::u16string_view name) const override;

 private:
  std::string name_;
  std::vector<TypeInfo> types_;
};

}  // namespace velmo::loom::inline util

#include "framework/util/reflection/type_info_members.h"
