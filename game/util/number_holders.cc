/*
 * Saves and loads arrays of number holders by way of plain values. Writers unwrap each holder and
 * leave the layout to SaveArrays; readers take the values from there and wrap them in new holders.
 */
#include "game/util/number_holders.h"

#include "game/util/framework.h"
#include "game/util/save_arrays.h"
#include "javalib/numbers.h"

namespace game {
namespace {

template <typename To, typename From, typename Convert>
SaveArrays::Array<To> Converted(const SaveArrays::Array<From>& array, Convert convert) {
  // A missing array stays missing, distinct from an empty one.
  if (!array) return std::nullopt;
  std::vector<To> converted;
  for (const From& element : *array) converted.push_back(convert(element));
  return converted;
}

template <typename T>
SaveArrays::Array<T> ValuesOf(const SaveArrays::Array<ExNumber<T>>& holders) {
  return Converted<T>(holders, [](const ExNumber<T>& holder) { return holder.Get(); });
}

template <typename T>
SaveArrays::Array<ExNumber<T>> HoldersOf(const SaveArrays::Array<T>& values) {
  return Converted<ExNumber<T>>(values, [](T value) { return ExNumber<T>(value); });
}

}  // namespace

std::u16string ExSecureNumber::ToString() const {
  return JLong::ToString(value_);
}

void HolderArrays::WriteExIntArray(OutputStream& os, const Holders<int32_t>& holders) {
  SaveArrays::WriteIntArray(os, ValuesOf(holders));
}

void HolderArrays::WriteExLongArray(OutputStream& os, const Holders<int64_t>& holders) {
  SaveArrays::WriteLongArray(os, ValuesOf(holders));
}

HolderArrays::Holders<int32_t> HolderArrays::ReadExIntArray(InputStream& stream) {
  // Turns the legacy form off even when the caller has it on. The guard must outlive the read
  // below; its destructor then restores the caller's form, also when the read throws.
  const SaveArrays::LegacyForm current(false);
  return HoldersOf(SaveArrays::ReadIntArray(stream));
}

HolderArrays::Holders<int64_t> HolderArrays::ReadExLongArray(InputStream& stream) {
  const SaveArrays::LegacyForm current(false);
  return HoldersOf(SaveArrays::ReadLongArray(stream));
}

}  // namespace game
