/*
 * Chooses a stream layout for each C++ type at compile time. WriteValue and ReadValue handle
 * single fields, WriteArray and ReadArray counted arrays, and WriteObject and ReadObject types
 * that serialize themselves. They meet in WriteElement and ReadElement, which pick a branch by
 * type and recurse into nested arrays. The stream doesn't name its types, so each reading branch
 * must consume just what its writing counterpart produced, and a change to one side needs the same
 * change on the other.
 */
#pragma once

// The typed readers and writers of `StreamUtil`; include framework/io/streams/stream_util.h.

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "framework/io/streams/nesting.h"
#include "framework/io/streams/stream_util.h"

namespace velmo::loom {

// Both directions are required, and Serialize must be callable on a const object.
template <typename T>
concept Serializable = requires(const T& from, T& to, OutputStream& os, InputStream& stream) {
  from.Serialize(os);
  to.Deserialize(stream);
};

/// For types of numbers, which are always there: stored without the byte that says so.
template <typename T>
inline constexpr bool STORED_AS_NUMBER = false;
// Adding a type here removes the presence boolean from its stored form, so data written before
// would no longer line up.
template <>
inline constexpr bool STORED_AS_NUMBER<FixedFloat> = true;

namespace typed {

template <typename T>
struct IsOptional : std::false_type {};
template <typename T>
struct IsOptional<std::optional<T>> : std::true_type {};

template <typename T>
struct IsArray : std::false_type {};
template <typename T>
struct IsArray<std::vector<T>> : std::true_type {};
// An optional array counts as an array as well as an optional. Code that tests both traits must
// therefore ask IsArray first, or the array would be taken for an object.
template <typename T>
struct IsArray<std::optional<std::vector<T>>> : std::true_type {};

/// Raises `ArgumentException` when so many elements can't be counted in that width.
void WriteCount(OutputStream& os, int64_t count, int width);
/// -1 for an absent array.
int64_t ReadCount(InputStream& stream, int width);
bool IsAtEnd(InputStream& stream);
template <typename T>
std::optional<std::vector<T>> ReadElements(InputStream& stream, int width);

template <typename T>
void WriteScalar(OutputStream& os, const T& value) {
  // bool, float and double are matched by type before the tests by size. Otherwise a float of 1.5
  // would reach the four-byte branch and be cast to the integer 1.
  if constexpr (std::same_as<T, bool>) {
    StreamUtil::WriteBoolean(os, value);
  } else if constexpr (std::same_as<T, float>) {
    StreamUtil::WriteFloat(os, value);
  } else if constexpr (std::same_as<T, double>) {
    StreamUtil::WriteDouble(os, value);
  } else if constexpr (std::is_enum_v<T>) {
    // ReadScalar has no branch for enumerations; with four bytes they fall into its ReadInt
    // branch, which matches the WriteInt here.
    static_assert(sizeof(T) == 4, "only enumerations over 32 bits have an encoding");
    StreamUtil::WriteInt(os, static_cast<int32_t>(value));
  } else if constexpr (sizeof(T) == 1) {
    StreamUtil::WriteByte(os, value);
  } else if constexpr (sizeof(T) == 2) {
    StreamUtil::WriteShort(os, value);
  } else if constexpr (sizeof(T) == 4) {
    // Unsigned values survive the cast: 4294967295 is written as -1, and the cast in ReadScalar
    // turns it back into 4294967295.
    StreamUtil::WriteInt(os, static_cast<int32_t>(value));
  } else {
    StreamUtil::WriteLong(os, static_cast<int64_t>(value));
  }
}

template <typename T>
T ReadScalar(InputStream& stream) {
  if constexpr (std::same_as<T, bool>) {
    return StreamUtil::ReadBoolean(stream);
  } else if constexpr (std::same_as<T, float>) {
    return StreamUtil::ReadFloat(stream);
  } else if constexpr (std::same_as<T, double>) {
    return StreamUtil::ReadDouble(stream);
  } else if constexpr (sizeof(T) == 1) {
    return static_cast<T>(StreamUtil::ReadByte(stream));
  } else if constexpr (sizeof(T) == 2) {
    return static_cast<T>(StreamUtil::ReadShort(stream));
  } else if constexpr (sizeof(T) == 4) {
    return static_cast<T>(StreamUtil::ReadInt(stream));
  } else {
    return static_cast<T>(StreamUtil::ReadLong(stream));
  }
}

/// An element of an array whose counts take `width` bytes.
template <typename T>
void WriteElement(OutputStream& os, const T& value, int width) {
  if constexpr (IsArray<T>::value) {
    StreamUtil::WriteArray(os, value, width);
  } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    WriteScalar(os, value);
  } else if constexpr (std::same_as<T, std::u16string> ||
                       std::same_as<T, std::optional<std::u16string>>) {
    StreamUtil::WriteString(os, value);
  } else if constexpr (STORED_AS_NUMBER<T>) {
    value.Serialize(os);
  } else if constexpr (IsOptional<T>::value) {
    // An empty optional becomes a null pointer, which WriteObject stores as a lone false.
    StreamUtil::WriteObject(os, value ? &*value : nullptr);
  } else {
    StreamUtil::WriteObject(os, &value);
  }
}

template <typename T>
T ReadElement(InputStream& stream, int width) {
  if constexpr (IsArray<T>::value) {
    if constexpr (IsOptional<T>::value) {
      return ReadElements<typename T::value_type::value_type>(stream, width);
    } else {
      // A plain vector can't express absence, so a stored count of -1 becomes an empty array, and
      // writing it again stores 0. Strings and objects that aren't optional fall back to a default
      // value in the same way.
      return ReadElements<typename T::value_type>(stream, width).value_or(T());
    }
  } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    return ReadScalar<T>(stream);
  } else if constexpr (std::same_as<T, std::u16string>) {
    return StreamUtil::ReadString(stream).value_or(T());
  } else if constexpr (std::same_as<T, std::optional<std::u16string>>) {
    return StreamUtil::ReadString(stream);
  } else if constexpr (STORED_AS_NUMBER<T>) {
    T value;
    value.Deserialize(stream);
    return value;
  } else if constexpr (IsOptional<T>::value) {
    return StreamUtil::ReadObject<typename T::value_type>(stream);
  } else {
    return StreamUtil::ReadObject<T>(stream).value_or(T());
  }
}

template <typename T>
std::optional<std::vector<T>> ReadElements(InputStream& stream, int width) {
  // -1 means absent while 0 gives an empty array that is present. The same width is passed on for
  // the counts of nested arrays.
  const int64_t count = ReadCount(stream, width);
  if (count == -1) return std::nullopt;
  std::vector<T> array;  // grows with what arrives: the count may be damaged
  for (int64_t i = 0; i < count; ++i) array.push_back(ReadElement<T>(stream, width));
  return array;
}

}  // namespace typed

template <typename T>
void StreamUtil::WriteObject(OutputStream& os, const T* obj) {
  static_assert(Serializable<T>, "this type has no encoding");
  // The flag is written for null as well, since ReadObject always reads it before deciding whether
  // an object follows.
  WriteBoolean(os, obj != nullptr);
  if (obj != nullptr) obj->Serialize(os);
}

template <typename T>
std::optional<T> StreamUtil::ReadObject(InputStream& stream) {
  static_assert(Serializable<T>, "this type has no encoding");
  std::optional<T> obj;
  if (ReadBoolean(stream)) {
    // The guard lives for the duration of Deserialize. Objects that it reads through ReadObject
    // add their own, so an object three levels deep is read with three guards alive.
    const Nesting nesting;
    obj.emplace().Deserialize(stream);
  }
  return obj;
}

template <typename T>
void StreamUtil::WriteValue(OutputStream& os, const T& value) {
  // An array field carries a boolean and then a four-byte count: a vector of 7 and 9 is stored as
  // true, 2, 7, 9. An absent one is a lone false, so the count is never -1 in this form.
  if constexpr (typed::IsArray<T>::value) {
    bool present = true;
    if constexpr (typed::IsOptional<T>::value) present = value.has_value();
    WriteBoolean(os, present);
    if (!present) return;
  }
  typed::WriteElement(os, value, 4);
}

template <typename T>
T StreamUtil::ReadValue(InputStream& stream) {
  if constexpr (typed::IsArray<T>::value) {
    // T() is an absent array for an optional type and an empty one for a plain vector.
    if (!ReadBoolean(stream)) return T();
  }
  return typed::ReadElement<T>(stream, 4);
}

// Unlike WriteValue this puts no boolean in front, so the two forms aren't interchangeable. The
// width also applies to nested arrays: {{1, 2}, {3}} is stored as 2, 2, 1, 2, 1, 3, where the
// first number and the ones ahead of each inner array are counts.
template <typename T>
void StreamUtil::WriteArray(OutputStream& os, const std::vector<T>& array, int arrayLengthBytes) {
  typed::WriteCount(os, static_cast<int64_t>(array.size()), arrayLengthBytes);
  for (const T& element : array) typed::WriteElement(os, element, arrayLengthBytes);
}

template <typename T>
void StreamUtil::WriteArray(OutputStream& os, const std::optional<std::vector<T>>& array,
                            int arrayLengthBytes) {
  if (array) {
    WriteArray(os, *array, arrayLengthBytes);
  } else {
    // The count alone marks absence; an empty array is written with 0 and stays distinct from it.
    typed::WriteCount(os, -1, arrayLengthBytes);
  }
}

template <typename T>
std::optional<std::vector<T>> StreamUtil::ReadArray(InputStream& stream, int arrayLengthBytes) {
  // Data that ends before the array reads as an absent array instead of failing on the count.
  if (typed::IsAtEnd(stream)) return std::nullopt;
  return typed::ReadElements<T>(stream, arrayLengthBytes);
}

template <typename T>
bool StreamUtil::ReadArray(InputStream& stream, std::vector<T>& array, int arrayLengthBytes) {
  // The end is handled here first, leaving the array untouched. A missing result further down then
  // means that an absent array was stored, which is answered with false.
  if (typed::IsAtEnd(stream)) return true;
  std::optional<std::vector<T>> stored = ReadArray<T>(stream, arrayLengthBytes);
  if (!stored) return false;
  // The caller's array keeps its size. With 5 stored and room for 3, the last 2 are dropped; with
  // 2 stored, the third element keeps its value. All stored elements have been consumed either
  // way, so the stream stands behind the array.
  const size_t count = std::min(stored->size(), array.size());
  std::move(stored->begin(), stored->begin() + static_cast<ptrdiff_t>(count), array.begin());
  return true;
}

}  // namespace velmo::loom
