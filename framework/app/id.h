#pragma once

#include <cstdint>
#include <string>

#include "framework/io/streams/serializable.h"

namespace velmo::loom {

inline namespace util {
class TypeInfo;
}

/// A number that knows which class declares it, and so its name there. -1 stands for none. Ids are
/// equal when their numbers are.
class Id : public ISerializable {
 public:
  static const Id Empty;

  Id() = default;
  /// `type` is the declaring class, when it lists its fields.
  explicit Id(int32_t value, const TypeInfo* type = nullptr);

  int32_t Value() const { return value_; }
  operator int32_t() const { return value_; }  // NOLINT: it is a number
  /// The full name of the declaring class; empty without one.
  const std::u16string& Type() const { return type_; }
  /// Unique among all ids of a class; empty for none.
  const std::u16string& Key() const { return key_; }
  /// The field's name in its class, or "Unknown".
  std::u16string Name() const;
  std::u16string ToString() const;

  void Serialize(OutputStream& os) const override;
  void Deserialize(InputStream& stream) override;

  bool operator==(const Id& other) const { return value_ == other.value_; }
  bool operator==(int32_t value) const { return value_ == value; }

 private:
  int32_t value_ = -1;
  const TypeInfo* declaring_ = nullptr;
  std::u16string type_, key_;
  std::u16string name_;  // as read from a stream
};

}  // namespace velmo::loom
