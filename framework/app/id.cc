/*
 * Resolves a number to a name by searching the static Id fields of its declaring class at each
 * call to Name. Serialize writes that resolved name as text, since Deserialize clears the class
 * pointer and Name then falls back on the text it read.
 */
#include "framework/app/id.h"

#include "framework/io/streams/stream_util.h"
#include "framework/util/reflection/type_info.h"
#include "host/base/text.h"
#include "javalib/numbers.h"

namespace velmo::loom {

const Id Id::Empty;

Id::Id(int32_t value, const TypeInfo* type) : value_(value), declaring_(type) {
  if (type) type_ = host::ToUtf16(type->FullName());
  // Value 7 in class "a.B" gets the key "a.B.7"; without a class it is "7".
  if (value != -1) key_ = (type ? type_ + u"." : u"") + JInteger::ToString(value);
}

std::u16string Id::Name() const {
  std::u16string name = name_.empty() ? u"Unknown" : name_;
  if (!declaring_) return name;
  // There is no early exit, so of several fields with this number the last one listed gives the
  // name.
  for (const MemberInfo& field : declaring_->Fields()) {
    if (!field.isStatic || field.type != typeid(Id)) continue;
    if (std::any_cast<Id>(field.get(nullptr)) == *this) name = host::ToUtf16(field.name);
  }
  return name;
}

std::u16string Id::ToString() const {
  const size_t dot = type_.rfind(u'.');
  const std::u16string owner = dot == type_.npos ? u"" : type_.substr(dot + 1) + u".";
  return owner + Name() + u"(" + JInteger::ToString(value_) + u")";
}

void Id::Serialize(OutputStream& os) const {
  StreamUtil::WriteString(os, Name());
  StreamUtil::WriteString(os, type_);
  StreamUtil::WriteString(os, key_);
  StreamUtil::WriteInt(os, value_);
}

void Id::Deserialize(InputStream& stream) {
  name_ = StreamUtil::ReadString(stream).value_or(u"");
  type_ = StreamUtil::ReadString(stream).value_or(u"");
  key_ = StreamUtil::ReadString(stream).value_or(u"");
  value_ = StreamUtil::ReadInt(stream);
  declaring_ = nullptr;
}

}  // namespace velmo::loom
