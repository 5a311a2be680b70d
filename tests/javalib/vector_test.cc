/*
 * Pins down how `Vector` grows, searches, reports bad indices and notices changes during a walk,
 * and how `VList` differs from it. Copies of a `Vector`, the untyped `Vector<>` included, are
 * views of one list, so a change through one shows in the others. A copied `VList` goes its own
 * way.
 */
#include "javalib/vector.h"

#include <gtest/gtest.h>

#include "javalib/numbers.h"
#include "javalib/vlist.h"

namespace velmo::loom {
namespace {

using Text = std::u16string;

TEST(VectorTest, GrowsFromFourToTwiceAsMuchWhateverIncrementWasAsked) {
  Vector<Text> list;
  EXPECT_EQ(list.Capacity(), 0);
  // The fifth element doubles the room from 4 to 8, and the ninth doubles it to 16.
  for (const int capacity : {4, 4, 4, 4, 8, 8, 8, 8, 16}) {
    list.AddElement(u"x");
    EXPECT_EQ(list.Capacity(), capacity);
  }
  // Ten elements fit. The eleventh doubles the room to 20, where an increment of 5 would have
  // given 15.
  Vector<Text> roomy(10, 5);
  for (int i = 0; i < 11; ++i) roomy.AddElement(u"x");
  EXPECT_EQ(roomy.Capacity(), 20);
  roomy.TrimToSize();
  EXPECT_EQ(roomy.Capacity(), 11);
}

TEST(VectorTest, InsertsAndRemovesInOrder) {
  Vector<Text> list;
  list.AddElement(u"a");
  list.InsertElementAt(u"c", 1);
  list.Add(1, u"b");
  EXPECT_THROW(list.InsertElementAt(u"x", 4), OutOfRangeException);
  list.Remove(0);
  EXPECT_TRUE(list.Remove(u"c"));
  EXPECT_FALSE(list.Remove(u"c"));
  EXPECT_EQ(list.ToArray(), std::vector<Text>{u"b"});
  EXPECT_THROW(list.ElementAt(1), OutOfRangeException);
  EXPECT_THROW(list.ElementAt(-1), OutOfRangeException);
}

TEST(VectorTest, AnEmptyListHasNoFirstElementButNoIndexEither) {
  const Vector<std::shared_ptr<Text>> list;
  EXPECT_EQ(list.FirstElement(), nullptr);
  EXPECT_EQ(list.LastElement(), nullptr);
  EXPECT_EQ(list.LastIndexOf(nullptr), -1);
  EXPECT_THROW(list.LastIndexOf(nullptr, 0), OutOfRangeException);
}

TEST(VectorTest, FindsObjectsByTheirOwnEquality) {
  Vector<std::shared_ptr<Text>> list;
  list.AddElement(nullptr);
  list.AddElement(std::make_shared<Text>(u"a"));
  list.AddElement(std::make_shared<Text>(u"a"));
  const auto alike = std::make_shared<Text>(u"a");
  // `alike` is an object of its own, so a comparison of pointers would find nothing.
  EXPECT_EQ(list.IndexOf(alike), 1);
  EXPECT_EQ(list.LastIndexOf(alike), 2);
  EXPECT_EQ(list.IndexOf(nullptr), 0);
  EXPECT_TRUE(list.RemoveElement(nullptr));
  EXPECT_FALSE(list.Contains(nullptr));
}

TEST(VectorTest, SetSizeCutsOffOrFillsUpWithNone) {
  Vector<Text> list;
  for (const char16_t* text : {u"a", u"b", u"c", u"d", u"e"}) list.AddElement(text);
  list.SetSize(3);
  EXPECT_EQ(list.LastElement(), u"c");
  list.SetSize(6);
  EXPECT_EQ(list.Size(), 6);
  EXPECT_EQ(list.ElementAt(5), u"");
  list.SetSize(-1);
  EXPECT_TRUE(list.IsEmpty());
}

TEST(VectorTest, CopiesAndTheUntypedListShareTheirElements) {
  Vector<Text> typed;
  Vector<Text> copy = typed;
  Vector<> untyped = typed;
  untyped.AddElement(Text(u"a"));
  EXPECT_EQ(copy.ElementAt(0), u"a");
  EXPECT_TRUE(typed == untyped);
  EXPECT_TRUE(typed == copy);
  EXPECT_FALSE(typed == Vector<Text>());
  // The untyped view still refuses what isn't a `Text`, and the refused element leaves the size at
  // 1.
  EXPECT_THROW(untyped.AddElement(JInteger(5)), InvalidCastException);
  EXPECT_EQ(typed.Size(), 1);
}

TEST(VectorTest, AWalkNoticesAnyChange) {
  Vector<Text> list;
  for (const char16_t* text : {u"a", u"b"}) list.AddElement(text);
  Text seen;
  for (const Text& text : list) seen += text;
  EXPECT_EQ(seen, u"ab");
  // Removing "a" leaves one element, so a walk that merely compared its position with the size
  // would end quietly after one step.
  EXPECT_THROW(for (const Text& text : list) list.RemoveElement(text), InvalidOperationException);
}

TEST(VListTest, HasElementsOfItsOwn) {
  VList<Text> list(1);
  list.AddElement(u"b");
  list.InsertElementAt(u"a", 0);
  VList<Text> copy = list;
  EXPECT_TRUE(copy.RemoveElement(u"a"));
  copy.Set(u"c", 0);
  EXPECT_EQ(copy.LastElement(), u"c");
  EXPECT_EQ(list.LastElement(), u"b");
  copy.RemoveAllElements();
  // Here the two differ: an empty `Vector` returns an empty element instead of throwing.
  EXPECT_THROW(copy.FirstElement(), OutOfRangeException);
}

}  // namespace
}  // namespace velmo::loom
