#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <utility>

#include "framework/io/property/property_base.h"

namespace velmo::loom {

class InputStream;
class OutputStream;

/// The lists, the loading and the byte format of a record whose nested records are of the type
/// `Self`. A record owns its lists: changing a copy never changes the source.
template <typename Self>
class PropertyRecord : public PropertyBase {
 public:
  PropertyEntries<Self> pros;
  PropertyEntries<int32_t> ints;
  PropertyEntries<int64_t> lngs;
  PropertyEntries<std::u16string> strs;

  PropertyRecord() = default;
  PropertyRecord(const PropertyRecord&) = default;
  PropertyRecord(PropertyRecord&&) noexcept = default;
  PropertyRecord& operator=(const PropertyRecord&) = default;
  PropertyRecord& operator=(PropertyRecord&&) noexcept = default;
  ~PropertyRecord() override;  // written where the type of nested records is complete
  PropertyRecord(PropertyEntries<Self> pros, PropertyEntries<int32_t> ints,
                 PropertyEntries<int64_t> lngs, PropertyEntries<std::u16string> strs,
                 PropertyEntries<std::optional<Bytes>> bins)
      : pros(std::move(pros)), ints(std::move(ints)), lngs(std::move(lngs)), strs(std::move(strs)) {
    this->bins = std::move(bins);
  }

  void SetData(PropertyEntries<Self> data) { pros = std::move(data); }
  void SetData(PropertyEntries<int32_t> data) { ints = std::move(data); }
  void SetData(PropertyEntries<int64_t> data) { lngs = std::move(data); }
  void SetData(PropertyEntries<std::u16string> data) { strs = std::move(data); }
  void SetData(PropertyEntries<std::optional<Bytes>> data) { bins = std::move(data); }

  /// Reads a stored record over this one. What was read before a failure stays.
  void Load(std::span<const uint8_t> data);
  void Load(InputStream& stream);
  /// Also accepts a record with fewer sections than it promises, as older programs wrote them.
  void Load_iOS_OLD(std::span<const uint8_t> data);
  void Load_iOS_OLD(InputStream& stream);

  Bytes ToByteArray() const override;
  void ToByteArray(OutputStream& os) const;

  /// How many entries of a kind there are; 0 for what is no kind.
  int Size(int type) const;
  /// Empties every byte block and keeps their number, to give the memory back after saving.
  void DisposeBin();

 protected:
  void Read(InputStream& stream, int type, int32_t count);
  void Write(OutputStream& os, int type) const;
};

}  // namespace velmo::loom
