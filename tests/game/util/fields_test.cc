/*
 * Checks that a single field list can both write and read a class. Boat lists its fields once in
 * ListFields, and Fields::Save and Fields::Load run through that list, so the order of the calls
 * is the byte layout. The tests compare the result with bytes spelled out by hand, load into boats
 * that already hold other values, and feed in damaged bytes.
 */
#include "game/util/fields.h"

#include <gmock/gmock.h>

#include "javalib/exceptions.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

struct Place {
  int x = 0, y = 0;
  bool operator==(const Place&) const = default;
};

struct Boat {
  static constexpr int kVersionWithMiles = 1000;  // which no save has yet

  void ListFields(Fields& fields) {
    fields.Byte(port).Flag(moored).Float(speed).Text(name).ShortArray(hold).IntArray(route);
    fields.CheckIndex("the boat's port", port, 3);
    fields.List(nets, [&](Place& net) { fields.ShortArrayOf(net.x, net.y); });
    fields.Optional(anchor, [&](Place& place) { fields.Byte(place.x, place.y); });
    // Saving writes miles, but loading reads it only from a stream whose version is high enough;
    // otherwise the field keeps its value.
    if (fields.Since(kVersionWithMiles)) fields.Long(miles);
  }
  void Save(OutputStream& os) { Fields::Save(os, *this); }
  void Load(InputStream& stream) { Fields::Load(stream, *this); }
  bool operator==(const Boat&) const = default;

  int port = 0;
  bool moored = false;
  float speed = 0;
  std::u16string name;
  std::array<int, 2> hold{};
  std::optional<std::vector<int>> route;
  std::vector<Place> nets;
  std::optional<Place> anchor;
  int64_t miles = 0;
};

TEST(Fields, OneListWritesAndReadsTheSameBytes) {
  Boat boat{2, true, 1.5f, u"A", {-1, 2}, std::vector{9}, {{3, 4}}, Place{-5, 6}, 7};
  // In the order of ListFields: port 2, then 00 for a flag that is set, 1.5 as a float, and a name
  // of length 1. The mark 00 before an array or an optional means present, and 01 means none.
  const Bytes bytes =
      Hex("02 00 3FC00000 0000000141  00 00000002 FFFF0002  00 00000001 00000009"
          "00000001 00 00000002 00030004  00 FB06  0000000000000007");
  EXPECT_EQ(Saved(boat), bytes);

  Boat loaded;
  // Five nets beforehand show that loading replaces the list instead of adding to it.
  loaded.nets.resize(5);
  ByteArrayInputStream stream(bytes);
  stream.SetVersion(Boat::kVersionWithMiles);
  loaded.Load(stream);
  EXPECT_EQ(loaded, boat);
}

TEST(Fields, WhatWasNotStoredIsGoneAfterLoadingAndLaterFieldsStay) {
  Boat empty,
      boat{.name = u"A", .route = std::vector{9}, .nets = {}, .anchor = Place{}, .miles = 7};
  // The eight bytes left over are miles, which the stream's version is too low to read.
  EXPECT_EQ(LoadInto(boat, Saved(empty)), 8);
  empty.miles = 7;
  EXPECT_EQ(boat, empty);
}

TEST(Fields, TheLegacyFormHasWholeNumbersForFractionsAndNoArrayMarks) {
  const SaveArrays::LegacyForm legacy(true);
  Boat boat;
  // 3A98 is 15000, a speed of 1.5 in ten-thousandths. The arrays begin directly with their counts.
  EXPECT_EQ(
      LoadInto(boat,
               Hex("00 01 00003A98 FFFFFFFF  00000002 00010002  00000001 00000009  00000000 01")),
      0);
  EXPECT_EQ(boat.speed, 1.5f);
  EXPECT_EQ(boat.route, std::vector{9});
}

TEST(Fields, DamageIsRefusedInWordsThatNameIt) {
  // The index check comes after the route in the list, so the first case must be sound up to
  // there.
  const std::pair<std::string, std::string> cases[] = {
      {"03 01 00000000 00000000  00 00000002 00000000  01", "the boat's port is 3, outside 0 to 2"},
      {"00 01 00000000 00000000  00 00000001 0000", "1 entries instead of 2"},
      {"00 01 00000000 00000000  00 00000002 00000000  01  70000000", "more than what follows"},
  };
  for (const auto& [hex, words] : cases) {
    Boat boat;
    SavedStream stream(Hex(hex));
    EXPECT_THAT([&] { boat.Load(stream); },
                testing::ThrowsMessage<Exception>(testing::HasSubstr(words)));
  }
}

}  // namespace

}  // namespace game
