/*
 * Checks how rows of game data are written, read and exchanged. A column's name decides its type,
 * the type decides how a value is encoded, and a GameDataRecord gathers the columns to ask for and
 * to set. ConnectGameData then sorts such records into groups for one request and matches the
 * answer to the caller's rows. Expected bytes are spelled out with the fixture's Int, Block and
 * Byte, so a change of the format shows up here.
 */
#include "framework/io/codecs/compressor.h"
#include "framework/online/rows/columns.h"
#include "framework/online/rows/game_data_record.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

using RowsTest = OnlineTest;
using Type = Columns::Type;

TEST_F(RowsTest, AColumnsNameTellsItsType) {
  // The first letter alone does not decide: "s", "s12_name" and "str_a" are text but "stat" is a
  // number, and "dat" is data but "date" is a number. Spaces around a name do not count.
  const std::pair<const char16_t*, Type> cases[] = {
      {u" login", Type::kText}, {u"s", Type::kText},      {u"s12_name", Type::kText},
      {u"str_a", Type::kText},  {u"d3", Type::kData},     {u"dat", Type::kData},
      {u"stat", Type::kNumber}, {u"date", Type::kNumber}, {u"", Type::kNumber}};
  for (const auto& [name, type] : cases) {
    EXPECT_EQ(Columns::GetColumnType(Columns::GAME_DATA, name), type) << PrintToString(name);
  }
  EXPECT_EQ(Columns::GetColumnType(u"t_user", u"name"), Type::kText);
  EXPECT_EQ(Columns::GetColumnType(u"t_user", u"s1"), Type::kNone);
}

TEST_F(RowsTest, ValuesTravelByTheirColumnsType) {
  const std::string dull(500, 'a');
  // Text is trimmed, quoted and its quotes doubled, except for the timestamp function, which must
  // stay bare to be evaluated. Data starts with a byte that is 1 if the rest is compressed, as for
  // 500 equal letters, and 0 if not.
  const std::tuple<const char16_t*, std::string, std::string> cases[] = {
      {u"s1", " it's ", "'it''s'"},
      {u"s1", "CURRENT_TIMESTAMP()", "CURRENT_TIMESTAMP()"},
      {u"v0", " 1", " 1"},
      {u"d1", "", Byte(0)},
      {u"d1", "ab", Byte(0) + "ab"},
      {u"d1", dull, Byte(1) + ToChars(Compressor::Compress(ToBytes(dull)))}};
  for (const auto& [name, value, sent] : cases) {
    EXPECT_EQ(Columns::ToDBValue(Columns::GAME_DATA, name, ToBytes(value)), ToBytes(sent));
    // The trimmed spaces of a text cannot be restored, so text is not checked on the way back.
    if (name[0] == u's') continue;
    EXPECT_EQ(Columns::FromDBValue(Columns::GAME_DATA, name, ToBytes(sent)), ToBytes(value));
  }
}

TEST_F(RowsTest, AnAnswerHidesWhatWasToBeWritten) {
  // Repeated names merge: x is asked for once, and of its two values the later 3 stays. The name "
  // y" is trimmed, but its value " 2" keeps the space.
  GameDataRecord row(1, 2, u"x, x=1, y= 2,x,x=3", true);
  EXPECT_EQ(row.ToString(), u"userId [-1] friendId [1] number [2]\nget:x:null\nset:x:3\nset:y: 2");
  EXPECT_EQ(row.GetInteger(u"x"), 3);
  row.Acquire(u"x", ToBytes("4"));
  // The row sets y but does not ask for it, so an answer for y is dropped; x was asked for, and
  // its answer now hides the 3.
  row.Acquire(u"y", ToBytes("nobody asked"));
  EXPECT_EQ(row.GetValue(u"x"), 4);
  EXPECT_EQ(row.GetString(u"y"), u" 2");
  EXPECT_THAT(row.GetNames(), ElementsAre(u"x", u"y"));

  int32_t number = 0;
  // A missing column reads as INT32_MIN, while TryGetInteger returns false and stores the given
  // default.
  EXPECT_EQ(row.GetInteger(u"z"), INT32_MIN);
  EXPECT_FALSE(row.TryGetInteger(u"z", number, 9));
  EXPECT_EQ(number, 9);
}

TEST_F(RowsTest, ARowIsStoredWithAllButItsInsertFlag) {
  const GameDataRecord row(1, 2, u"x,y=5", true);
  ByteArrayOutputStream os;
  row.Serialize(os);
  // A column without a value has the length -1 and no bytes. Of the two bytes behind each column,
  // the first is 1 for y, which is set, and 0 for x, which is only asked for.
  EXPECT_EQ(ToChars(os.ToByteArray()), Int(-1) + Int(1) + Int(2) + Byte(1) + Int(2) + Block("x") +
                                           Int(-1) + Byte(0) + Byte(0) + Block("y") + Block("5") +
                                           Byte(1) + Byte(0));
  ByteArrayInputStream stream(os.ToByteArray());
  GameDataRecord read;
  read.Deserialize(stream);
  EXPECT_EQ(read, row);
}

TEST_F(RowsTest, RowsGoOutSortedInGroupsAndComeBackInTheCallersOrder) {
  LogIn();
  // The flag picks the group for a row's values: "set" for row 5, "upd" for row 2. The value of
  // "t.v" is not sent at all, whereas "t.name" may be asked for.
  const std::vector<GameDataRecord> rows{GameDataRecord(5, u"s1=a,d1,t.name", true),
                                         GameDataRecord(2, u"v0=7,v1,t.v=1", false)};
  const auto head = [](int number, int entries) {
    return Int(-1) + Int(9002) + Int(number) + Int(entries);
  };
  server_.On("gamedata.php", Answer::Parts({"", head(5, 1) + Block("d1") + Block(Byte(0) + "ab")}));
  const std::vector<GameDataRecord> answered = VelmoBase::ConnectGameData(rows, u"t");

  const StandInRequest request = server_.Requests().at(0);
  EXPECT_EQ(request.Query(), "mode=set,upd,get&tbname=t" + kCommon);
  // Each group begins with its number of rows. In the last one row 2 comes before row 5, the
  // reverse of the caller's order.
  EXPECT_EQ(request.body, Int(1) + head(5, 1) + Block("s1") + Block("'a'") +    //
                              Int(1) + head(2, 1) + Block("v0") + Block("7") +  //
                              Int(2) + head(2, 1) + Block("v1") + Int(-1) +     //
                              head(5, 2) + Block("d1") + Int(-1) + Block("t.name") + Int(-1));
  // Only row 5 was answered. It is still first, as in the caller's list, and row 2 is returned but
  // does not exist.
  EXPECT_EQ(answered.at(0).GetString(u"d1"), u"ab");
  EXPECT_TRUE(answered.at(0).Exist());
  EXPECT_FALSE(answered.at(1).Exist());

  // Nobody asked for row 6, so the answer cannot be matched.
  server_.On("gamedata.php", Answer::Parts({head(6, 0)}));
  EXPECT_THROW(VelmoBase::ConnectGameData(rows), InvalidDataException);
}

TEST_F(RowsTest, RowsWithNothingToSayMakeNoRequest) {
  LogIn();
  // The one column belongs to another table and is set, which is not sent, so no group has
  // anything in it.
  const GameDataRecord row(1, u"t.v=1", true);
  EXPECT_EQ(VelmoBase::ConnectGameData(row), row);
  EXPECT_THAT(server_.Requests(), IsEmpty());
}

}  // namespace
}  // namespace velmo::loom
