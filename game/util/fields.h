#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "game/util/framework.h"
#include "game/util/save_arrays.h"

namespace game {

/// Walks the saved fields of a class, writing them or reading them, so that one list serves both:
///
///     void Boat::ListFields(Fields& fields) {
///       fields.Short(x_, y_).Flag(moored_).IntArray(cargo_);
///       fields.Int(port_).CheckIndex("the boat's port", port_, ports.size());
///       fields.List(crew_, [&](Sailor& sailor) { sailor.ListFields(fields); });
///     }
///     void Boat::Save(OutputStream& os) { Fields::Save(os, *this); }
///     void Boat::Load(InputStream& stream) { Fields::Load(stream, *this); }
///
/// A call names the stored width; the field itself may be any integer or enumeration. Checks only
/// act while loading, where they raise `InvalidDataException`.
class Fields {
 public:
  explicit Fields(OutputStream& os) : out_(&os) {}
  explicit Fields(InputStream& stream) : in_(&stream) {}

  static void Save(OutputStream& os, auto& object) {
    Fields fields(os);
    object.ListFields(fields);
  }
  static void Load(InputStream& stream, auto& object) {
    Fields fields(stream);
    object.ListFields(fields);
  }

  bool Loading() const { return in_ != nullptr; }
  bool Saving() const { return out_ != nullptr; }
  /// Only while loading.
  InputStream& In() const { return *in_; }
  /// Only while saving.
  OutputStream& Out() const { return *out_; }
  /// Whether fields that came with this version are there; the stream knows the save's version.
  bool Since(int version) const { return Saving() || in_->Version() >= version; }
  /// Whether fields at the end of a block, which older saves lack, are there.
  bool HasMore() const { return Saving() || in_->Available() > 0; }

  // Single values, as many as are given.

  Fields& Byte(auto&... values) { return Values<int8_t>(values...); }
  Fields& Short(auto&... values) { return Values<int16_t>(values...); }
  Fields& Int(auto&... values) { return Values<int32_t>(values...); }
  Fields& Long(auto&... values) { return Values<int64_t>(values...); }
  /// A byte that is 0 for yes and 1 for no.
  Fields& Flag(std::same_as<bool> auto&... flags) { return Values<int8_t>(flags...); }
  Fields& Float(float& value);
  /// "No text" is read as an empty one.
  Fields& Text(std::u16string& text);
  Fields& Text(std::optional<std::u16string>& text);

  // Arrays in the form of `SaveArrays`: a vector, a `std::array` (whose length must match), an
  // optional of one where "no array" differs from an empty one, or any nesting of these.
  // `bool` elements are flags.

  Fields& ByteArray(auto& array) { return Values<int8_t>(array); }
  Fields& ShortArray(auto& array) { return Values<int16_t>(array); }
  Fields& IntArray(auto& array) { return Values<int32_t>(array); }
  Fields& LongArray(auto& array) { return Values<int64_t>(array); }

  // The members of a small struct, stored as an array of exactly that many elements.

  Fields& ShortArrayOf(auto&... values) { return Head(sizeof...(values)).Short(values...); }
  Fields& IntArrayOf(auto&... values) { return Head(sizeof...(values)).Int(values...); }
  Fields& LongArrayOf(auto&... values) { return Head(sizeof...(values)).Long(values...); }

  /// An array whose elements are walked by `each`.
  Fields& Rows(auto& rows, auto each) { return Elements(rows, ArrayCount(rows.size()), each); }
  /// A 32-bit count, then the elements. Loading makes them anew, also behind smart pointers;
  /// `each` is given the element itself.
  Fields& List(auto& list, auto each) { return Elements(list, Count(list.size()), each); }
  /// A flag, then the record if there is one. `holder` is an optional or a smart pointer.
  Fields& Optional(auto& holder, auto each) {
    if (Loading()) holder.reset();
    if (Present(static_cast<bool>(holder))) each(Made(holder));
    return *this;
  }
  template <typename T>
  Fields& Optional(std::optional<T>& holder, auto each) {
    if (Loading()) holder.reset();
    if (Present(holder.has_value())) each(holder ? *holder : holder.emplace());
    return *this;
  }
  /// An object that has its own `Save` and `Load`.
  Fields& Record(auto& object) {
    Loading() ? void(object.Load(*in_)) : void(object.Save(*out_));
    return *this;
  }

  // For what the calls above can't express: each stores its argument and answers what is stored.

  /// Checked against the bytes left.
  size_t Count(size_t count);
  bool Present(bool present);

  // Checks. `what` names the field to the player, such as "the home of a resident".

  Fields& Check(std::string_view what, bool sound);
  Fields& CheckRange(std::string_view what, int64_t value, int64_t low, int64_t high);
  Fields& CheckIndex(std::string_view what, int64_t index, size_t count);
  /// Also lets -1 pass.
  Fields& CheckIndexOrNone(std::string_view what, int64_t index, size_t count);
  /// For how far something has come on a table, which may offer less than when the game was saved:
  /// what lies beyond its last step is lowered to that, and only what lies before `first` refused.
  Fields& LowerToLast(std::string_view what, std::integral auto& value, int64_t first,
                      int64_t last) {
    CheckRange(what, value, first, std::numeric_limits<int64_t>::max());
    if (Loading() && value > last) value = static_cast<std::decay_t<decltype(value)>>(last);
    return *this;
  }

 private:
  template <typename Stored>
  Fields& Values(auto&... values) {
    (Value<Stored>(values), ...);
    return *this;
  }

  template <typename Stored, typename T>
  void Value(T& value) {
    if constexpr (std::is_same_v<T, bool>) {
      value = Transfer(static_cast<Stored>(value ? 0 : 1)) == 0;
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      const Stored stored = Transfer(static_cast<Stored>(value));
      if (Loading()) value = static_cast<T>(stored);
    } else {
      Rows(value, [this](auto& element) { Value<Stored>(element); });
    }
  }

  template <typename Stored, typename T, size_t N>
  void Value(std::array<T, N>& array) {
    Head(N);
    for (T& element : array) Value<Stored>(element);
  }

  template <typename Stored, typename T>
  void Value(std::optional<T>& array) {
    if (Saving()) return array ? Value<Stored>(*array) : SaveArrays::WriteHead(*out_, std::nullopt);
    array.reset();
    if (!SkipAbsentArray()) Value<Stored>(array.emplace());
  }

  /// The list grows as its elements arrive, so a false count can't claim much memory.
  Fields& Elements(auto& list, size_t count, auto& each) {
    if (Saving()) {
      for (auto& element : list) each(Made(element));
    } else {
      list.clear();
      while (list.size() < count) each(Made(list.emplace_back()));
    }
    return *this;
  }

  template <typename T>
  static T& Made(T& element) {
    return element;
  }
  template <typename T>
  static T& Made(std::unique_ptr<T>& holder) {
    if (!holder) holder = std::make_unique<T>();
    return *holder;
  }
  template <typename T>
  static T& Made(std::shared_ptr<T>& holder) {
    if (!holder) holder = std::make_shared<T>();
    return *holder;
  }

  int8_t Transfer(int8_t value);
  int16_t Transfer(int16_t value);
  int32_t Transfer(int32_t value);
  int64_t Transfer(int64_t value);
  /// "No array" counts as an empty one.
  size_t ArrayCount(size_t count);
  Fields& Head(size_t length);
  bool SkipAbsentArray();

  InputStream* in_ = nullptr;
  OutputStream* out_ = nullptr;
};

}  // namespace game
