/*
 * Searches and sums lists, parses nested lists from text, and packs flags and ints into byte
 * blocks. A search finds an iterator, `IndexIn` makes an index of it, and `ValueAt` turns that
 * into the element or raises. Each text parser splits at its own separator and hands the parts to
 * the parser one level below. `ReadBlock` expects what `WriteBlock` writes, the count ahead of the
 * elements.
 */
#include "game/util/arrays.h"

#include <cstdlib>
#include <functional>
#include <numeric>

#include "framework/io/streams/stream_util.h"
#include "framework/util/text/string_util.h"
#include "game/util/framework.h"
#include "game/util/save_arrays.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

int64_t Magnitude(int number) {
  // Widened first, because the magnitude of the lowest int, 2147483648, doesn't fit an int.
  return std::abs(int64_t{number});
}

int IndexIn(std::span<const int> list, std::span<const int>::iterator found) {
  // In an empty list `found` is the end, and the difference would be 0, which looks like a real
  // index.
  return list.empty() ? -1 : static_cast<int>(found - list.begin());
}

int ValueAt(std::span<const int> list, int index) {
  if (index < 0) throw OutOfRangeException(u"An empty list has no extreme.");
  return list[index];
}

template <typename Parse>
auto ParseParts(std::u16string_view text, std::u16string_view separator, Parse parse) {
  // The element type is whatever `parse` returns, so the same code builds lists of ints and lists
  // of lists.
  std::vector<decltype(parse(text))> parsed;
  for (const std::u16string& part : StringUtil::Split(text, separator)) {
    parsed.push_back(parse(part));
  }
  return parsed;
}

template <typename List, typename Write>
Bytes WriteBlock(const List& list, Write write) {
  ByteArrayOutputStream os;
  StreamUtil::WriteInt(os, static_cast<int>(list.size()));
  for (const auto element : list) write(os, element);
  return std::move(os).ToByteArray();
}

template <typename T>
std::vector<T> ReadBlock(std::span<const uint8_t> block, int size, T (*read)(InputStream&)) {
  ByteArrayInputStream stream(block);
  const size_t stored = SaveArrays::ReadCount(stream, 1);
  std::vector<T> list(size < 0 ? stored : static_cast<size_t>(size));
  // With 3 elements stored, a `size` of 2 leaves the last one unread, and a `size` of 5 leaves two
  // at zero or false.
  for (size_t i = 0; i < std::min(stored, list.size()); ++i) list[i] = read(stream);
  return list;
}

}  // namespace

int Arrays::Sum(std::span<const int> list) {
  return std::accumulate(list.begin(), list.end(), 0);
}

int64_t Arrays::Sum(std::span<const int64_t> list) {
  // The start value sets the type of the sum; a plain 0 would add up in int.
  return std::accumulate(list.begin(), list.end(), int64_t{0});
}

int Arrays::Avg(std::span<const int> list) {
  // The size is cast because dividing by a `size_t` would turn a negative sum into a huge unsigned
  // one. -7 over 2 elements gives -3.
  return list.empty() ? 0 : Sum(list) / static_cast<int>(list.size());
}

int Arrays::GetMinIndex(std::span<const int> list) {
  return IndexIn(list, std::ranges::min_element(list));
}

int Arrays::GetMaxIndex(std::span<const int> list) {
  return IndexIn(list, std::ranges::max_element(list));
}

int Arrays::GetMinAbsIndex(std::span<const int> list) {
  return IndexIn(list, std::ranges::min_element(list, {}, Magnitude));
}

int Arrays::GetMaxAbsIndex(std::span<const int> list) {
  return IndexIn(list, std::ranges::max_element(list, {}, Magnitude));
}

int Arrays::GetMinValue(std::span<const int> list) {
  return ValueAt(list, GetMinIndex(list));
}

int Arrays::GetMaxValue(std::span<const int> list) {
  return ValueAt(list, GetMaxIndex(list));
}

int Arrays::GetMinAbsValue(std::span<const int> list) {
  // The magnitude only decides the search; the element keeps its sign, so {-2, 5} gives -2.
  return ValueAt(list, GetMinAbsIndex(list));
}

int Arrays::GetMaxAbsValue(std::span<const int> list) {
  return ValueAt(list, GetMaxAbsIndex(list));
}

void Arrays::Sort(std::span<int> list, bool ascending) {
  ascending ? std::ranges::sort(list) : std::ranges::sort(list, std::greater());
}

std::vector<int> Arrays::ExpandArray(std::span<const int> list, int newLength) {
  // This also stops a negative length before the cast below makes it huge.
  if (newLength < std::ssize(list)) throw OutOfRangeException(u"The new list is too short.");
  std::vector<int> expanded(list.begin(), list.end());
  expanded.resize(static_cast<size_t>(newLength));
  return expanded;
}

std::vector<int> Arrays::GetIntArray(std::u16string_view text) {
  return ParseParts(text, u",", [](std::u16string_view part) { return JInteger::ParseInt(part); });
}

std::vector<std::vector<int>> Arrays::GetInt2Array(std::u16string_view text) {
  return ParseParts(text, u"&", GetIntArray);
}

std::vector<std::vector<std::vector<int>>> Arrays::GetInt3Array(std::u16string_view text) {
  // The outermost separator is split first: "1,2&3@4" falls into "1,2&3" and "4", and ends as
  // {{{1, 2}, {3}}, {{4}}}.
  return ParseParts(text, u"@", GetInt2Array);
}

Bytes Arrays::BooleanToByteArray(const std::vector<bool>& flags) {
  return WriteBlock(flags, StreamUtil::WriteBoolean);
}

Bytes Arrays::IntToByteArray(std::span<const int> numbers) {
  return WriteBlock(numbers, StreamUtil::WriteInt);
}

std::vector<bool> Arrays::SbyteArrayToBoolean(std::span<const uint8_t> block, int size) {
  return ReadBlock(block, size, StreamUtil::ReadBoolean);
}

std::vector<int> Arrays::SbyteArrayToInt(std::span<const uint8_t> block, int size) {
  return ReadBlock(block, size, StreamUtil::ReadInt);
}

}  // namespace game
