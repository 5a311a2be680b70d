#include "game/state/save/other_computers.h"

#include <gmock/gmock.h>

#include "game/state/save/save_layout.h"

namespace game {
namespace {

using Layout = SaveLayout;

/// Two computers start from the same system save.
struct OtherComputersTest : testing::Test {
  OtherComputersTest() {
    List(known, Layout::RSSYS_SAVE1, 1'04'0700, u"Home");
    known.lngs[Layout::SYSSAVEL_HIGHSCORE] = 500;
    known.bins[Layout::SYSSAVEB_MAIN_MEMBAR] = Bytes{1};
    mine = theirs = known;
  }

  static void List(Property& save, int record, int date, std::u16string name) {
    const auto items = Layout::ItemsOf(record);
    save.ints[items.date] = date;
    save.strs[items.name] = std::move(name);
  }
  static int Date(const Property& save, int record) {
    return save.ints[Layout::ItemsOf(record).date];
  }

  Property known = Layout::DefaultSystemSave(), mine, theirs;
};

TEST_F(OtherComputersTest, WhatOnlyTheOtherHasChangedIsTakenOver) {
  List(theirs, Layout::RSSYS_SAVE1, Layout::EMPTY_SLOT, u"Home");  // deleted
  List(theirs, Layout::RSSYS_AUTO2, 3'04'0700, u"Abroad");
  theirs.bins[Layout::SYSSAVEB_MAIN_MEMBAR] = Bytes{2};
  theirs.ints[Layout::SYSSAVEI_OPEN_HIGHSPEED] = 1;
  Property expected = theirs;
  for (Property* save : {&mine, &expected}) save->ints[Layout::SYSSAVEI_BGM_LEVEL] = 1;

  TakeOverChanges(known, theirs, mine);
  EXPECT_EQ(mine.ToByteArray(), expected.ToByteArray());
}

TEST_F(OtherComputersTest, WhatThisRunHasChangedStaysAndItsOwnSettingsToo) {
  List(mine, Layout::RSSYS_SAVE1, 2'04'0700, u"Home");
  mine.bins[Layout::SYSSAVEB_TROPHY] = Bytes{1};
  const Bytes before = mine.ToByteArray();
  List(theirs, Layout::RSSYS_SAVE1, 3'04'0700, u"Abroad");
  theirs.bins[Layout::SYSSAVEB_MAIN_MEMBAR] = Bytes{2};
  theirs.ints[Layout::SYSSAVEI_BGM_LEVEL] = 0;

  TakeOverChanges(known, theirs, mine);
  EXPECT_EQ(mine.ToByteArray(), before);
}

TEST_F(OtherComputersTest, TheHigherScoreHoldsWithItsName) {
  mine.lngs[Layout::SYSSAVEL_HIGHSCORE] = 700;
  mine.strs[Layout::SYSSAVES_HIGHSCORE_NAME] = u"Here";
  theirs.strs[Layout::SYSSAVES_HIGHSCORE_NAME] = u"There";
  for (const auto& [score, holder] : {std::pair(600, u"Here"), {900, u"There"}}) {
    theirs.lngs[Layout::SYSSAVEL_HIGHSCORE] = score;
    TakeOverChanges(known, theirs, mine);
    EXPECT_EQ(mine.lngs[Layout::SYSSAVEL_HIGHSCORE], std::max(score, 700));
    EXPECT_EQ(mine.strs[Layout::SYSSAVES_HIGHSCORE_NAME], holder);
  }
}

TEST_F(OtherComputersTest, AComputerThatHasNeverPlayedTakesNothingAway) {
  TakeOverChanges(known, Layout::DefaultSystemSave(), mine);
  EXPECT_EQ(mine.ToByteArray(), known.ToByteArray());
}

}  // namespace
}  // namespace game
