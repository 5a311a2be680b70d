/*
 * Feeds small tables made of text to LoadTables and checks the rows, the links between places and
 * the messages for faulty lines. The fixture keeps one text per table in a map that is sound as it
 * stands; a test changes single entries and calls Load, which serves the texts in place of files.
 * The last test loads the packaged tables instead.
 */
#include "game/data/loading/load_tables.h"

#include <gmock/gmock.h>

#include <map>

#include "game/data/all_rows.h"
#include "game/numbers/tables.h"
#include "javalib/exceptions.h"
#include "tests/game/data/row_lines.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using testing::ElementsAre;

// Table numbers start at 0, so -1 is free as a key for the one skill file in the same map.
constexpr int kSkillEffect = -1;

// Groups and chests are lists that begin with their length, so "0" is an empty one.
std::string CourseLine(const std::string& length, const std::string& groups,
                       const std::string& chests) {
  return "0 Path 0 0 0 0 " + length + " 0 2 1 1 2 1 1 0 0 0 " + groups + " 0 0 " + chests +
         " 0 0 0";
}

// The courses are a list too: "1 0" is one course with id 0, while "-1" leaves the area without
// courses.
std::string AreaLine(const std::string& id, const std::string& courses) {
  return id + " Wood 0 1 3 2 " + courses + " Before -1 After -1 -1 0";
}

/// The least that hangs together: an island, an area, a course and a group.
class LoadTablesTest : public testing::Test {
 protected:
  void Load() {
    const TableFiles tableFiles = [&](std::u16string_view name) {
      if (name == u"install.txt") return std::u16string();
      // stoi stops at the dot, so "19.txt" picks entry 19. An entry that no test has set is
      // created empty and read as an empty table.
      if (name != u"scr.inf") return Line(files[std::stoi(host::ToUtf8(name))]);
      std::string list;
      // Lists the files in the order of the table numbers, so that a table's number and its file
      // name agree.
      for (int i = 0; i < TABLE_COUNT; ++i) list += std::to_string(i) + ".txt\n";
      return Line(list);
    };
    const TableFiles skillFiles = [&](std::u16string_view name) {
      return Line(name == u"list.inf" ? "hit.txt" : files[kSkillEffect]);
    };
    LoadTables(tables, tableFiles, skillFiles, [&] { ++steps; });
  }

  std::map<int, std::string> files{
      {kSkillEffect, "1,4,0,25,0,-10"},
      {table::STAGES, "0 -1 -1 -1 -1"},
      {table::GROUPS, "0 1 1 0 -1 0 0"},
      {table::COURSES, CourseLine("480", "1 2 0 100", "0")},
      {table::AREAS, AreaLine("0", "1 0")},
      {table::ISLANDS, "0 Isle 1 1 0 1 1 1 0 1 0 0 0 0 -1 2 1 3 2 1 1 0 0 1 0 1 0"},
      {table::HELP, "one;two  three"},
      {table::NOTES, "a;b,,c"},
  };
  Tables tables;
  int steps = 0;
};

TEST_F(LoadTablesTest, ReadsRowsAndTextsAndLinksThePlaces) {
  // The byte order mark must not become part of the first id. It is a literal of its own because
  // the escape \xBF would otherwise take in the digit 0 that follows.
  files[table::MESSAGES] =
      "\xEF\xBB\xBF"
      "0 1 Hello\n\n1 0 Again";
  Load();
  // The lines name children, not parents: area 0 lists course 0, and loading turns that into the
  // index of the area on the course.
  EXPECT_EQ(tables.courseList_[0].areaIndex_, 0);
  EXPECT_EQ(tables.areaList_[0].islandIndex_, 0);
  EXPECT_EQ(tables.islandList_[0].achieveMax_, 1);
  EXPECT_EQ(tables.eventMsgs_[0], u"0\n1\nHello");
  EXPECT_EQ(tables.eventMsgs_[1], u"1\n0\nAgain");
  // A semicolon stands for a comma in the help, where spaces part the entries. In the notes it
  // parts entries just as a comma does, and empty pieces are dropped.
  EXPECT_THAT(tables.helpText_, ElementsAre(u"one,two", u"three"));
  EXPECT_THAT(tables.notesList_, ElementsAre(u"a", u"b", u"c"));
  // The progress callback must run exactly as often as the constant says, or a display based on it
  // would stop short or run over.
  EXPECT_EQ(steps, TABLE_LOAD_STEPS);
}

TEST_F(LoadTablesTest, IdsMayLeaveGapsAndTheLaterOfTwoEqualOnesHolds) {
  // The first area 3 names a course that does not exist. Loading succeeds all the same, because
  // the later line replaces it before the links are checked.
  files[table::AREAS] += "\n" + AreaLine("3", "1 77") + "\n" + AreaLine("3", "-1");
  Load();
  // The size is the highest id plus one, while a walk visits the two rows that exist. Asking for
  // an id in the gap throws.
  EXPECT_EQ(tables.areaList_.size(), 4);
  EXPECT_EQ(std::ranges::distance(tables.areaList_), 2);
  EXPECT_TRUE(tables.areaList_[3].course_.empty());
  EXPECT_THROW(tables.areaList_[1], OutOfRangeException);
}

TEST_F(LoadTablesTest, RefusesARowOnWhichTheGameWouldFailOrHangAndSaysWhere) {
  struct Case {
    int file;
    std::string text, words;
  };
  const Case cases[] = {
      {table::AREAS, AreaLine("0", "0") + "\n\n" + AreaLine("2000000000", "0"),
       "19.txt, line 3: The id is outside"},
      {table::AREAS, AreaLine("-1", "0"), "19.txt, line 1: The id is outside"},
      {table::AREAS, AreaLine("0", "1 5"), "19.txt, line 1: There is no course 5"},
      {table::AREAS, "0 Wood 0", "19.txt, line 1: The line ends after 3 fields"},
      {table::AREAS, "", "9.txt, line 1: There is no area 0"},
      {table::COURSES, CourseLine("0", "1 2 0 100", "0"),
       "7.txt, line 1: The course has no length"},
      {table::COURSES, CourseLine("480", "0", "0"), "no enemy group"},
      {table::COURSES, CourseLine("480", "1 2 0 -1", "0"), "All chances"},
      {table::COURSES, CourseLine("480", "1 2 0 100", "1 3 -5 4 100"), "All chances"},
      {table::COURSES, CourseLine("480", "1 2 0 100", "1 3 50 1 9"), "There is no item 9"},
      // Up to level 4 its only random event is none.
      {table::COURSES,
       "0 Path 0 0 0 0 480 0 2 1 1 2 1 1 0 2 2 50 -1 3 50 0 5 0 1 2 0 100 0 0 0 0 0 0",
       "no random event"},
      {table::RESEARCH, "0 Study 0 0 1 1 0 1 0 0 -1 Text", "17.txt, line 1: A stage costs nothing"},
      {table::EVENTS, "0 0 0 1 2 0 4", "12.txt, line 1: There is no talk 4"},
      {table::EVENTS, "0 0 1 2 6 100 0", "at least 3 are needed"},
      {table::SEARCH_EVENTS, "0 1 0 1 2 5 3 0 0 0", "15.txt, line 1: There is no group 3"},
      {table::NOTES, "", "29.txt has no line"},
      {kSkillEffect, "1,9,5,1,0,0,0,5,5,9,9", "hit.txt, line 1:"},
  };
  for (const Case& faulty : cases) {
    // The sound text is kept and put back afterwards, so that each case has a single fault.
    const std::string sound = std::exchange(files[faulty.file], faulty.text);
    EXPECT_THAT([&] { Load(); },
                testing::ThrowsMessage<InvalidDataException>(testing::HasSubstr(faulty.words)));
    // The stages are sound in these cases, yet none may arrive: a failed load must leave the
    // tables as they were.
    EXPECT_TRUE(tables.stageList_.empty());
    files[faulty.file] = sound;
  }
}

TEST_F(StateTest, ThePackagedTablesLoadAndEveryPlaceHasItsParent) {
  LoadTables(app);
  for (const Course& course : app.courseList_) EXPECT_TRUE(app.areaList_.Has(course.areaIndex_));
  for (const Area& area : app.areaList_) EXPECT_TRUE(app.islandList_.Has(area.islandIndex_));
  // Code that reaches for the sea by its fixed index relies on these two rows, so the packaged
  // tables must have sea in that place.
  EXPECT_EQ(app.chipModel_[ChipModel::SEA_INDEX].type_, ChipModel::TYPE_SEA);
  EXPECT_TRUE(app.worldChipModelList_[WorldChipModel::SEA_INDEX].sea_);
}

}  // namespace

}  // namespace game
