/*
 * Copies records between the two types. Converting one nested record calls the same constructor or
 * Get again, so the whole tree is converted.
 */
#include "framework/io/property/x_property.h"

namespace velmo::loom {
namespace {

template <typename To, typename From>
PropertyEntries<To> ConvertAll(const PropertyEntries<From>& records) {
  // Keeps absent apart from empty: an empty list would drop the entries loaded over it.
  if (records.IsAbsent()) return nullptr;
  return std::vector<To>(records.begin(), records.end());
}

}  // namespace

XProperty::XProperty(const Property& property)
    : PropertyRecord(ConvertAll<XProperty>(property.pros), property.ints, property.lngs,
                     property.strs, property.bins) {}

void XProperty::SetData(const PropertyEntries<Property>& data) {
  pros = ConvertAll<XProperty>(data);
}

Property XProperty::Get() const {
  return Property(ConvertAll<Property>(pros), ints, lngs, strs, bins);
}

}  // namespace velmo::loom
