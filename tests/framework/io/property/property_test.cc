#include "framework/io/property/property.h"

#include <gtest/gtest.h>

#include "framework/io/property/x_property.h"
#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

using Ints = std::vector<int32_t>;

Property WithInts(Ints ints) {
  return Property(nullptr, std::move(ints), nullptr, nullptr, nullptr);
}

Ints ToVector(const PropertyEntries<int32_t>& entries) {
  return {entries.begin(), entries.end()};
}

constexpr char kEmpty[] =
    "00000005 00000000 00000000 00000001 00000000 00000002 00000000 00000003 00000000"
    "00000004 00000000";

TEST(Property, WritesFiveSectionsWhateverItHolds) {
  EXPECT_EQ(Property().ToByteArray(), FromHex(kEmpty));
  EXPECT_EQ(WithInts({1, -1}).ToByteArray(),
            FromHex("00000005 00000000 00000000 00000001 00000002 00000001 FFFFFFFF"
                    "00000002 00000000 00000003 00000000 00000004 00000000"));
  const Property texts(nullptr, nullptr, nullptr, {u"é"}, {std::nullopt, Bytes()});
  EXPECT_EQ(texts.ToByteArray(),
            FromHex("00000005 00000000 00000000 00000001 00000000 00000002 00000000"
                    "00000003 00000001 00000002 C3A9 00000004 00000002 FFFFFFFF 00000000"));
}

TEST(Property, GivesBackWhatItStored) {
  const Property inner(nullptr, {7}, nullptr, nullptr, {FromText("block")});
  const Property saved({inner, Property()}, {1, 2}, {int64_t{1} << 40}, {u"島", u""},
                       {Bytes{1, 2, 3}, std::nullopt, Bytes()});
  Property loaded;
  loaded.Load(saved.ToByteArray());
  EXPECT_EQ(loaded.ToByteArray(), saved.ToByteArray());
  EXPECT_EQ(loaded.strs[0], u"島");
  EXPECT_EQ(loaded.bins[1], std::nullopt);
  EXPECT_EQ(loaded.pros[0].bins[0], FromText("block"));
  loaded.DisposeBin();
  EXPECT_EQ(loaded.Size(Property::TYPE_BIN), 3);
  EXPECT_EQ(loaded.bins[0], Bytes());
}

TEST(Property, KeepsItsLengthsAndDefaultsWhenItLoads) {
  const Bytes stored = Property({WithInts({1}), WithInts({2}), WithInts({3})}, {1, 2, 3, 4, 5}, {6},
                                nullptr, nullptr)
                           .ToByteArray();
  const Property defaults({WithInts({7, 8})}, {9, 9, 9}, {0, 5}, {u"name"}, nullptr);
  Property loaded = defaults;
  loaded.Load(stored);
  EXPECT_EQ(ToVector(loaded.ints), (Ints{1, 2, 3}));
  EXPECT_EQ(loaded.lngs[0], 6);
  EXPECT_EQ(loaded.lngs[1], 5);
  EXPECT_EQ(loaded.strs[0], u"name");
  ASSERT_EQ(loaded.pros.Size(), 1);
  EXPECT_EQ(ToVector(loaded.pros[0].ints), (Ints{1, 8}));
  EXPECT_EQ(ToVector(defaults.pros[0].ints), (Ints{7, 8}));

  Property shorter;
  shorter.Load(WithInts({4, 5}).ToByteArray());
  EXPECT_EQ(shorter.ints.Size(), 2);
  EXPECT_FALSE(shorter.lngs.IsAbsent());
}

TEST(Property, PassesOverSectionsThatItDoesNotKnow) {
  Property loaded;
  loaded.Load(FromHex("00000002 00000007 00000009 00000001 00000001 0000002A"));
  EXPECT_EQ(ToVector(loaded.ints), (Ints{42}));
  loaded.Load(FromHex("00000000"));
  EXPECT_EQ(ToVector(loaded.ints), (Ints{42}));
  loaded.Load(FromHex("00000001 00000001 FFFFFFFF"));
  EXPECT_EQ(ToVector(loaded.ints), (Ints{42}));
}

TEST(Property, RefusesDamagedRecordsAndKeepsWhatItHadRead) {
  const struct {
    const char* fault;
    const char* bytes;
  } cases[] = {
      {"nothing at all", ""},
      {"ends inside an entry", "00000001 00000001 7FFFFFFF 0000002A 0000"},
      {"less than no entries", "00000001 00000001 FFFFFFFE"},
      {"a text that is absent", "00000001 00000003 00000001 FFFFFFFF"},
      {"a nested record that is absent", "00000001 00000000 00000001 FFFFFFFF"},
      {"a nested record longer than the rest", "00000001 00000000 00000001 00000009 00000000"},
  };
  for (const auto& [fault, bytes] : cases) {
    Property loaded;
    EXPECT_THROW(loaded.Load(FromHex(bytes)), Exception) << fault;
    if (std::string_view(fault) == "ends inside an entry") {
      EXPECT_EQ(ToVector(loaded.ints), (Ints{42}));
    }
  }
  Property old;
  old.Load_iOS_OLD(FromHex("00000005 00000001 00000001 0000002A"));
  EXPECT_EQ(ToVector(old.ints), (Ints{42}));
}

TEST(Property, RefusesRecordsNestedWithoutEnd) {
  const auto nest = [](int depth) {
    Property record = WithInts({1});
    for (int i = 0; i < depth; ++i) {
      Property outer;
      outer.pros.Add(std::move(record));
      record = std::move(outer);
    }
    return record.ToByteArray();
  };
  Property loaded;
  EXPECT_NO_THROW(loaded.Load(nest(64)));
  EXPECT_THROW(Property().Load(nest(65)), InvalidDataException);
  EXPECT_NO_THROW(loaded.Load(nest(64)));
}

TEST(XProperty, HasTheBytesOfAProperty) {
  const Property record({WithInts({1}), WithInts({2})}, {3}, {4}, {u"a"}, {std::nullopt, Bytes{5}});
  const XProperty converted = record;
  EXPECT_EQ(converted.ToByteArray(), record.ToByteArray());
  EXPECT_EQ(converted.Get().ToByteArray(), record.ToByteArray());
  XProperty loaded;
  loaded.Load(record.ToByteArray());
  EXPECT_EQ(loaded.pros[1].ints[0], 2);
}

TEST(Property, NamesItsKinds) {
  EXPECT_EQ(Property::GetTypeTag(Property::TYPE_LNG), u"lng");
  EXPECT_EQ(Property::GetTypeTag(5), u"");
  EXPECT_EQ(Property().Size(9), 0);
  EXPECT_THROW(Property().ints[0], OutOfRangeException);
}

}  // namespace
}  // namespace velmo::loom
