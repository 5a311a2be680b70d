#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// Sums, searches and conversions of lists; `AppData` offers them under its own name.
class Arrays {
 public:
  static int Sum(std::span<const int> list);
  static int64_t Sum(std::span<const int64_t> list);
  /// 0 for an empty list.
  static int Avg(std::span<const int> list);

  // The first of equal extremes; -1 for an empty list.
  static int GetMinIndex(std::span<const int> list);
  static int GetMaxIndex(std::span<const int> list);
  static int GetMinAbsIndex(std::span<const int> list);
  static int GetMaxAbsIndex(std::span<const int> list);
  // These raise for an empty list.
  static int GetMinValue(std::span<const int> list);
  static int GetMaxValue(std::span<const int> list);
  static int GetMinAbsValue(std::span<const int> list);
  static int GetMaxAbsValue(std::span<const int> list);

  /// The first index of `key`, else `none`.
  template <typename List, typename Key>
  static int Search(const List& list, const Key& key, int none = -1) {
    const auto found = std::find(std::begin(list), std::end(list), key);
    return found == std::end(list) ? none : static_cast<int>(found - std::begin(list));
  }
  /// Where a list of pointers holds this very object; -1 when it doesn't, and for none.
  template <typename List, typename T>
  static int IndexOf(const List& list, const T* item) {
    for (int i = 0; item && i < std::ssize(list); ++i) {
      if (list[i] && &*list[i] == item) return i;
    }
    return -1;
  }

  static void Sort(std::span<int> list, bool ascending = true);
  static void BubbleSort(std::span<int> list) { Sort(list, false); }

  template <typename List>
  static void ArrayChange(List& list, int index1, int index2) {
    std::swap(list.at(index1), list.at(index2));
  }
  /// Also fills lists of lists.
  template <typename List, typename T>
  static void ArrayInit(List& list, T value) {
    for (auto&& element : list) {
      if constexpr (requires { std::begin(element); }) {
        ArrayInit(element, value);
      } else {
        element = value;
      }
    }
  }
  template <typename T>
  static std::vector<T> ArrayCopy(const std::vector<T>& list) {
    return list;
  }
  /// Filled up with zeros. Raises for a length below that of the list.
  static std::vector<int> ExpandArray(std::span<const int> list, int newLength);

  // "1,2" is a list, "1,2&3" a list of lists, "1,2&3@4" a list of those.
  static std::vector<int> GetIntArray(std::u16string_view text);
  static std::vector<std::vector<int>> GetInt2Array(std::u16string_view text);
  static std::vector<std::vector<std::vector<int>>> GetInt3Array(std::u16string_view text);

  // A block is a count and the elements. A `size` of -1 reads as many as it has; any other gives
  // exactly so many, filled up with zeros.
  static std::vector<uint8_t> BooleanToByteArray(const std::vector<bool>& flags);
  static std::vector<uint8_t> IntToByteArray(std::span<const int> numbers);
  static std::vector<bool> SbyteArrayToBoolean(std::span<const uint8_t> block, int size = -1);
  static std::vector<int> SbyteArrayToInt(std::span<const uint8_t> block, int size = -1);
};

}  // namespace game
