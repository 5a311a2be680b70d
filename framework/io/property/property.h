#pragma once

#include "framework/io/property/property_record.h"

namespace velmo::loom {

/// The record in which the program keeps everything it saves: nested records, integers, longs,
/// texts and byte blocks, each in a list of its own, addressed by index. The owner of a record
/// gives each index its meaning, builds the record from tables of defaults and loads the stored
/// bytes over it:
///
///     Property save(defaultRecords, defaultInts, defaultLongs, defaultTexts, defaultBlocks);
///     save.Load(bytes);
///
/// Loading keeps the length of each list that is there: entries that the stored record lacks keep
/// their defaults, and those beyond the length are dropped.
class Property : public PropertyRecord<Property> {
 public:
  using PropertyRecord::PropertyRecord;

  Property ToProperty() const override { return *this; }
};

}  // namespace velmo::loom
