/*
 * Exercises the sorting, searching and reshaping helpers for arrays, and the slot handling of
 * FastVector. The sorts are checked against hand-written orders or std::sort, with callbacks that
 * watch the exchanges. The FastVector tests look past the element count into the reserved slots,
 * because ElementAt and iteration reach up to the capacity. Each test builds its own containers,
 * so their order doesn't matter.
 */
#include <gtest/gtest.h>

#include <random>

#include "framework/util/array_util.h"
#include "framework/util/fast_vector.h"
#include "javalib/vector.h"

namespace velmo::loom {
namespace {

using Text = std::u16string;
using Pair = std::pair<int, int>;

// Compares the first number alone, so the second can show where an entry stood before sorting.
int ByFirst(const Pair& a, const Pair& b) {
  return a.first - b.first;
}

TEST(ArrayUtilTest, SortKeepsTheOrderOfEqualEntriesAndLeavesExchangesToItsCaller) {
  std::vector<Pair> pairs{{3, 0}, {1, 1}, {3, 2}, {1, 3}, {2, 4}};
  Text names = u"abcde";
  // Sort hands over neighbouring indices and leaves the exchange to the callback. That lets a
  // second list follow along: the letters end as "bdeac", the starting places of the sorted pairs.
  ArrayUtil::Sort(pairs, ByFirst, [&](int a, int b) {
    EXPECT_EQ(b, a + 1);
    ArrayUtil::Change(pairs, a, b);
    ArrayUtil::Change(names, a, b);
  });
  EXPECT_EQ(pairs, (std::vector<Pair>{{1, 1}, {1, 3}, {2, 4}, {3, 0}, {3, 2}}));
  EXPECT_EQ(names, u"bdeac");
}

TEST(ArrayUtilTest, QuickSortOrdersAnything) {
  // A fixed seed makes a failure repeatable. With ten possible values, lists longer than ten must
  // hold duplicates.
  std::mt19937 chance(1);
  for (int length = 0; length < 40; ++length) {
    std::vector<int> numbers(static_cast<size_t>(length));
    for (int& number : numbers) number = static_cast<int>(chance() % 10);
    std::vector<int> expected = numbers;
    std::sort(expected.begin(), expected.end());
    ArrayUtil::QuickSort(numbers);
    ASSERT_EQ(numbers, expected);
  }
  std::vector<int> rising(2'000);
  for (size_t i = 0; i < rising.size(); ++i) rising[i] = static_cast<int>(i);
  // The input is in exactly the opposite order to the one the comparison asks for, a classic hard
  // case for quicksort.
  ArrayUtil::QuickSort(rising, [](int a, int b) { return b - a; });
  EXPECT_EQ(rising.front(), 1'999);

  std::vector<int> equal(5, 7);
  // A null comparison falls back to the natural order. Equal entries must not be exchanged, so a
  // call to the callback fails the test.
  ArrayUtil::QuickSort(equal, nullptr, [](int, int) { FAIL(); });
}

TEST(ArrayUtilTest, SortsAPartOfAnyList) {
  Vector<Text> list;
  for (const char16_t* text : {u"d", u"c", u"B", u"a"}) list.AddElement(text);
  // Sorting starts at index 1, and -1 means up to the end, so "d" stays in front. Case doesn't
  // decide the order: by character code "B" would come before "a".
  ArrayUtil::Sort(list, 1, -1);
  EXPECT_EQ(list.ToArray(), (std::vector<Text>{u"d", u"a", u"B", u"c"}));
  EXPECT_EQ(ArrayUtil::Search(list, Text(u"B"), 1, -1), 2);
  EXPECT_EQ(
      ArrayUtil::Search(list, 1, [](const Text& t, int size) { return int(t.size()) > size; }), -1);
}

TEST(ArrayUtilTest, PairsNeedAComparison) {
  std::vector<Pair> pairs;
  EXPECT_NO_THROW(ArrayUtil::Sort(pairs));
  pairs.emplace_back(1, 2);
  // One entry is enough to demand a comparison, though there is nothing to compare it with; the
  // empty list above passes without one.
  EXPECT_THROW(ArrayUtil::QuickSort(pairs), ArgumentException);
}

TEST(ArrayUtilTest, ReshapesArraysAndFindsExtremes) {
  using Numbers = std::vector<int>;
  // An index equal to the length appends on Insert but is out of range for Remove.
  EXPECT_EQ(ArrayUtil::Insert(Numbers{1, 2}, 2, 3), (Numbers{1, 2, 3}));
  EXPECT_EQ(ArrayUtil::Remove(Numbers{1}, 0), Numbers());
  EXPECT_EQ(ArrayUtil::Expand(Numbers{1, 2}, 3), (Numbers{1, 2, 0}));
  EXPECT_THROW(ArrayUtil::Remove(Numbers{1}, 1), OutOfRangeException);
  EXPECT_EQ(ArrayUtil::GetHighIndices(Numbers{5, 1, 5}), (Numbers{0, 2}));
  EXPECT_EQ(ArrayUtil::GetLowIndex(Numbers{}), -1);
  EXPECT_EQ(ArrayUtil::GetHigh(Numbers{}), INT32_MIN);
}

TEST(ArrayUtilTest, FindsTheAreaThatMustStay) {
  // The callback answers true for cells that may be trimmed away, which are those missing from the
  // list.
  const auto area = [](int width, int height, std::vector<Pair> cells) {
    return ArrayUtil::GetTrimArea(width, height, [&](int x, int y) {
      return std::find(cells.begin(), cells.end(), Pair(x, y)) == cells.end();
    });
  };
  EXPECT_EQ(area(3, 2, {{1, 1}}), Rect(1, 1, 1, 1));
  // Columns 2 to 5 and rows 3 to 7 must stay, hence width 4 and height 5.
  EXPECT_EQ(area(9, 9, {{2, 7}, {5, 3}}), Rect(2, 3, 4, 5));
  EXPECT_EQ(area(3, 2, {}), Rect(-1, -1, 1, 1));
}

TEST(FastVectorTest, GrowsByItsIncrement) {
  FastVector<Text> list;
  for (int i = 0; i < 5; ++i) list.AddElement(u"x");
  // Slots come two at a time, so five entries need six; the "size" in the text is that capacity.
  // RemoveAllElements gives the slots up, and the count starts again at 2.
  EXPECT_EQ(list.Capacity(), 6);
  EXPECT_TRUE(list.ToString().ends_with(u":size=6"));
  list.RemoveAllElements();
  list.AddElement(u"x");
  EXPECT_EQ(list.Capacity(), 2);
  // No slots and an increment of zero leave no room to grow.
  EXPECT_THROW(FastVector<Text>(0, 0).AddElement(u"x"), OutOfRangeException);
}

TEST(FastVectorTest, SlotsBehindTheEndKeepWhatWasThere) {
  FastVector<Text> list(4);
  for (const char16_t* text : {u"a", u"b", u"c"}) list.AddElement(text);
  list.RemoveElementAt(0);
  EXPECT_EQ(list.Size(), 2);
  Text seen;
  for (const Text& text : list) seen += text + u",";
  // Iteration covers all four slots: the shift left a second "c" behind the end, and the fourth
  // was never filled.
  EXPECT_EQ(seen, u"b,c,c,,");
  list.RemoveElementAt(1);
  EXPECT_EQ(list.ElementAt(1), u"") << "but the last one leaves an empty slot";
  list.RemoveAllElementsKeep();
  EXPECT_EQ(list.Capacity(), 4);
  // The slots keep their contents, and ElementAt is bounded by the capacity 4, not by the size 0.
  EXPECT_EQ(list.ElementAt(0), u"b");
  EXPECT_THROW(list.ElementAt(4), OutOfRangeException);
}

TEST(FastVectorTest, SetSizeReachesForNewSlotsOnlyWhenItMust) {
  FastVector<Text> list(4);
  for (const char16_t* text : {u"a", u"b", u"c"}) list.AddElement(text);
  list.SetSize(4);
  EXPECT_EQ(list.Capacity(), 4);
  list.SetSize(10);
  EXPECT_EQ(list.Capacity(), 10);
  EXPECT_EQ(list.ElementAt(9), u"");
  list.SetSize(1);
  EXPECT_EQ(list.Capacity(), 1);
  EXPECT_THROW(list.SetSize(-1), OverflowException);
}

TEST(FastVectorTest, TheFastSearchesWantTheSameObject) {
  FastVector<std::shared_ptr<Text>> list;
  list.AddElement(std::make_shared<Text>(u"a"));
  const auto alike = std::make_shared<Text>(u"a");
  EXPECT_EQ(list.IndexOf(alike), 0);
  // The fast searches compare the pointers, the plain ones the texts behind them.
  EXPECT_EQ(list.IndexOfFast(alike), -1);
  list.InsertElementAt(alike, 0);
  EXPECT_EQ(list.LastIndexOf(alike), 1);
  EXPECT_EQ(list.LastIndexOfFast(alike), 0);
  EXPECT_TRUE(list.RemoveElementFast(alike));
  EXPECT_EQ(list.Size(), 1);
}

}  // namespace
}  // namespace velmo::loom
