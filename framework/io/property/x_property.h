#pragma once

#include "framework/io/property/property.h"

// This game doesn't use it: its records are a `Property`.
namespace velmo::loom {

/// A record like `Property`, with the same bytes, that converts to one and from one.
class XProperty : public PropertyRecord<XProperty> {
 public:
  using PropertyRecord::PropertyRecord;
  using PropertyRecord::SetData;
  XProperty(const Property& property);  // NOLINT: both stand for the same content

  void SetData(const PropertyEntries<Property>& data);
  Property Get() const;
  Property ToProperty() const override { return Get(); }
  operator Property() const { return Get(); }  // NOLINT
};

}  // namespace velmo::loom
