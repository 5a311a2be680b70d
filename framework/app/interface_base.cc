/*
 * Fills a component's fields from a text asset, then hands them on to its properties or to
 * accessors it registers. LoadSerializedObjects writes the fields through the reflection data;
 * InitField reads them back and passes each to its setter. InitField runs first from the default
 * Init, for attributes with OnCreate set, and later from OnStart for the others. A field without
 * an attribute can be loaded but is not handed on.
 */
#include "framework/app/interface_base.h"

#include <algorithm>
#include <cctype>

#include "framework/app/serialized_value.h"
#include "framework/io/files/asset_reader.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/reflection/type_info.h"
#include "framework/util/text/blanks.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"

namespace velmo::loom {
namespace {

/// "speed_" becomes "Speed".
std::string PropertyName(std::string name) {
  if (name.ends_with('_')) name.pop_back();
  if (!name.empty()) {
    name.front() = static_cast<char>(std::toupper(static_cast<unsigned char>(name.front())));
  }
  return name;
}

void SetFromLine(const TypeInfo& type, void* component, std::u16string_view line) {
  const size_t equals = line.find(u'=');
  // A line without "=", such as an empty one, is skipped. The first "=" splits the line, so
  // "a=b=c" gives field "a" the value "b=c".
  if (equals == line.npos) return;
  const std::u16string name(TrimBlanks(line.substr(0, equals)));
  const MemberInfo* field = type.FindField(host::ToUtf8(name));
  if (!field) throw InvalidDataException(u"There is no field \"" + name + u"\".");
  field->set(component, ParseSerializedValue(field->type, TrimBlanks(line.substr(equals + 1))));
}

}  // namespace

void InterfaceBase::CreateAll() {
  // Counting by index lets OnCreate make further components: push_back may move the vector's
  // storage, and the new ones are still reached because the size is read anew.
  for (size_t i = 0; i < components_.size(); ++i) components_[i]->OnCreate();
}

void InterfaceBase::StartAll() {
  for (size_t i = 0; i < components_.size(); ++i) components_[i]->OnStart();
}

void InterfaceBase::OnCreate() {
  if (std::exchange(initialized_, true)) return;
  if (!Config::LOOM_EDITOR) LoadSerializedObjects();
  Init();
}

void InterfaceBase::OnStart() {
  // Without an earlier OnCreate the text is loaded here, and Init is not run.
  if (!initialized_) LoadSerializedObjects();
  InitField(false);
}

void InterfaceBase::Add(std::string name, std::function<std::any()> get,
                        std::function<void(const std::any&)> set) {
  fieldAccessors_.push_back({std::move(name), std::move(get), std::move(set)});
}

std::vector<VelmoFrameworkFieldAccessor> InterfaceBase::GetFieldAccessor() {
  // Emptied first, or each InitField would append the same accessors again.
  fieldAccessors_.clear();
  OnInitFieldAccessor();
  return fieldAccessors_;
}

void InterfaceBase::InitField(bool onCreate) {
  const std::vector<VelmoFrameworkFieldAccessor> accessors = GetFieldAccessor();
  void* const component = members::AddressOf(*this);
  for (const MemberInfo& field : Type().Fields()) {
    const auto attribute = Attributes().find(field.name);
    if (attribute == Attributes().end() || attribute->second.OnCreate != onCreate) continue;
    const std::any value = field.get(component);
    const MemberInfo* property = Type().FindProperty(PropertyName(field.name));
    const auto accessor =
        std::ranges::find(accessors, field.name, &VelmoFrameworkFieldAccessor::Name);
    // A property wins over an accessor. Accessors are matched by the field's own name, "speed_",
    // not by "Speed"; one without a SetMethod is passed over without a log entry.
    if (property) {
      property->set(component, value);
    } else if (accessor == accessors.end()) {
      Log::Error(u"プロパティ「" + host::ToUtf16(PropertyName(field.name)) + u"」が見つかりません");
    } else if (accessor->SetMethod) {
      accessor->SetMethod(value);
    }
  }
}

void InterfaceBase::LoadSerializedObjects() {
  const std::u16string file = u"SerializedObjects/" + host::ToUtf16(Type().Name());
  const std::optional<Bytes> data = AssetReader::GetData(file);
  if (!data) return;
  const std::u16string text =
      host::ToUtf16({reinterpret_cast<const char*>(data->data()), data->size()});
  for (const std::u16string& line : StringUtil::Split(text, u"\n")) {
    // One bad line is logged, and the lines after it still take effect.
    try {
      SetFromLine(Type(), members::AddressOf(*this), line);
    } catch (const std::exception& failure) {
      Log::Info(file + u": \"" + line + u"\"", failure);
    }
  }
}

}  // namespace velmo::loom
