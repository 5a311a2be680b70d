#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <functional>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "javalib/equality.h"
#include "javalib/exceptions.h"
#include "javalib/jrandom.h"
#include "javalib/jtool.h"

// This game doesn't use it: the standard library's algorithms do for its lists.
namespace velmo::loom {

/// The framework's operations on lists: arrays, `Vector` and `FastVector` alike.
///
/// A comparison (x, y) answers a number below, at or above 0. Without one, texts order as the
/// player's language has it and everything else by its own order. With a `change` callback the
/// sorts leave each exchange of two entries to it, so that it can keep other data in step.
class ArrayUtil {
 public:
  /// Keeps the order of equal entries. Takes quadratic time: for short lists.
  template <typename List, typename Compare = std::nullptr_t, typename Change = std::nullptr_t>
  requires(!std::integral<Compare>) static void Sort(List& list, Compare compare = {},
                                                     Change change = {}) {
    Sort(list, 0, -1, std::move(compare), std::move(change));
  }
  /// A part of the list; the length -1 reaches to its end.
  template <typename List, typename Compare = std::nullptr_t, typename Change = std::nullptr_t>
  static void Sort(List& list, int index, int length, Compare compare = {}, Change change = {}) {
    const int end = End(list, index, length);
    if (end <= index) return;
    auto order = OrderOf(list, compare);
    for (int sorted = index; sorted < end - 1; ++sorted) {
      for (int b = end - 1; b > sorted; --b) {
        if (order(Entry(list, b - 1), Entry(list, b)) > 0) Exchange(list, b - 1, b, change);
      }
    }
  }

  /// Equal entries may change places.
  template <typename List, typename Compare = std::nullptr_t, typename Change = std::nullptr_t>
  requires(!std::integral<Compare>) static void QuickSort(List& list, Compare compare = {},
                                                          Change change = {}) {
    QuickSort(list, 0, -1, std::move(compare), std::move(change));
  }
  template <typename List, typename Compare = std::nullptr_t, typename Change = std::nullptr_t>
  static void QuickSort(List& list, int index, int length, Compare compare = {},
                        Change change = {}) {
    const int end = End(list, index, length);
    if (end <= index) return;
    auto order = OrderOf(list, compare);
    QuickSortPart(list, index, end - 1, order, change);
  }

  /// The first index whose entry matches the key, -1 when there is none. `matches` is a comparison
  /// (entry, key), or answers true for a match.
  template <typename List, typename Key, typename Matches = std::nullptr_t>
  requires(!std::integral<Matches>) static int Search(const List& list, const Key& key,
                                                      Matches matches = {}) {
    return Search(list, key, 0, -1, std::move(matches));
  }
  template <typename List, typename Key, typename Matches = std::nullptr_t>
  static int Search(const List& list, const Key& key, int index, int length, Matches matches = {}) {
    const int end = End(list, index, length);
    if (end <= index) return -1;
    auto order = OrderOf(list, matches);
    for (int i = index; i < end; ++i) {
      const auto answer = order(Entry(list, i), key);
      if (std::same_as<decltype(answer), const bool> ? answer != 0 : answer == 0) return i;
    }
    return -1;
  }

  template <typename List>
  static void Shuffle(List& list) {
    thread_local JRandom chance;
    const int count = Count(list);
    for (int i = 0; i < count; ++i) Change(list, i, chance.NextInt(count));
  }

  template <typename List>
  static void Change(List& list, int index1, int index2) {
    auto first = Entry(list, index1);
    SetEntry(list, index1, Entry(list, index2));
    SetEntry(list, index2, std::move(first));
  }

  template <typename T>
  static std::vector<T> Copy(const std::vector<T>& array) {
    return array;
  }
  /// The array at another length, cut off or filled up with empty elements.
  template <typename T>
  static std::vector<T> Expand(std::vector<T> array, int newLength) {
    array.resize(static_cast<size_t>(newLength));
    return array;
  }
  template <typename T>
  static std::vector<T> Insert(std::vector<T> array, int index, std::type_identity_t<T> item) {
    if (index < 0 || index > Count(array)) throw OutOfRangeException();
    array.insert(array.begin() + index, std::move(item));
    return array;
  }
  template <typename T>
  static std::vector<T> Add(std::vector<T> array, std::type_identity_t<T> item) {
    array.push_back(std::move(item));
    return array;
  }
  template <typename T>
  static std::vector<T> Remove(std::vector<T> array, int index) {
    if (index < 0 || index >= Count(array)) throw OutOfRangeException();
    array.erase(array.begin() + index);
    return array;
  }
  template <typename List, typename T>
  static void Init(List& list, const T& value) {
    for (int i = 0; i < Count(list); ++i) SetEntry(list, i, value);
  }
  template <typename T>
  static bool Equals(const std::vector<T>& a, const std::vector<T>& b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), IsEqual<T>);
  }
  template <typename T>
  static T MakeArray(std::span<const int> counts) {
    return JTool::MakeArray<T>(counts);
  }

  // The largest and smallest numbers and where they are. An empty array gives the limits of the
  // type, the index -1 and no indices.
  static int32_t GetHigh(std::span<const int32_t> array);
  static int32_t GetLow(std::span<const int32_t> array);
  static int GetHighIndex(std::span<const int32_t> array);
  static int GetLowIndex(std::span<const int32_t> array);
  static std::vector<int> GetHighIndices(std::span<const int32_t> array);
  static std::vector<int> GetLowIndices(std::span<const int32_t> array);

  /// Whether a cell (column, row) may be cut off.
  using CheckTrimMethod = std::function<bool(int xi, int yi)>;
  /// The smallest rectangle around the cells that must stay. Where none must, (-1, -1, 1, 1).
  static Rect GetTrimArea(int width, int height, const CheckTrimMethod& method);

 private:
  template <typename List>
  static int Count(const List& list) {
    if constexpr (requires { list.Size(); }) {
      return list.Size();
    } else {
      return static_cast<int>(std::size(list));
    }
  }
  template <typename List>
  static decltype(auto) Entry(const List& list, int index) {
    if constexpr (requires { list.ElementAt(index); }) {
      return list.ElementAt(index);
    } else {
      return list[static_cast<size_t>(index)];
    }
  }
  template <typename List, typename T>
  static void SetEntry(List& list, int index, T&& value) {
    if constexpr (requires { list.ElementAt(index); }) {
      list.SetElementAt(std::forward<T>(value), index);
    } else {
      list[static_cast<size_t>(index)] = std::forward<T>(value);
    }
  }
  template <typename List>
  static int End(const List& list, int index, int length) {
    const int end = length == -1 ? Count(list) : index + length;
    if (end > index && (index < 0 || end > Count(list))) throw OutOfRangeException();
    return end;
  }

  /// Texts in the order of the player's language.
  static int64_t CompareTexts(std::u16string_view x, std::u16string_view y);

  template <typename T>
  static constexpr bool isPair = requires(T t) {
    t.first, t.second;
  };
  /// Addresses and pairs can be compared too, but that order means nothing.
  template <typename T>
  static constexpr bool hasOrder = std::totally_ordered<T> && !isPair<T> && !requires(T t) {
    *t;
  };

  template <typename List, typename Compare>
  static auto OrderOf(const List& list, Compare& compare) {
    using T = std::remove_cvref_t<decltype(Entry(list, 0))>;
    if constexpr (!std::same_as<Compare, std::nullptr_t>) {
      return std::ref(compare);
    } else if constexpr (std::convertible_to<T, std::u16string_view>) {
      return &CompareTexts;
    } else {
      if constexpr (!hasOrder<T>) throw ArgumentException(u"比較メソッドを指定してください。");
      return [](const T& x, const T& y) -> int64_t {
        if constexpr (hasOrder<T>) return x < y ? -1 : y < x;
        return 0;
      };
    }
  }

  template <typename List, typename Method>
  static void Exchange(List& list, int index1, int index2, Method& change) {
    if constexpr (std::same_as<Method, std::nullptr_t>) {
      Change(list, index1, index2);
    } else {
      change(index1, index2);
    }
  }

  template <typename List, typename Order, typename Method>
  static void QuickSortPart(List& list, int left, int right, Order& order, Method& change) {
    while (left < right) {
      int other = left + 1;
      auto difference = order(Entry(list, left), Entry(list, other));
      while (difference == 0 && ++other <= right) {
        difference = order(Entry(list, left), Entry(list, other));
      }
      if (difference == 0) return;
      const auto pivot = Entry(list, difference > 0 ? left : other);

      int l = left, r = right;
      while (true) {
        while (l <= r && order(Entry(list, l), pivot) < 0) ++l;
        while (r >= left && order(Entry(list, r), pivot) >= 0) --r;
        if (l > r) break;
        Exchange(list, l++, r--, change);
      }
      // The shorter part by a call, the longer one here: calls stay few however long the list.
      if (l - left < right - l) {
        QuickSortPart(list, left, l - 1, order, change);
        left = l;
      } else {
        QuickSortPart(list, l, right, order, change);
        right = l - 1;
      }
    }
  }
};

}  // namespace velmo::loom
