/*
 * Checks rules that sub screens share, using two small screens of its own: a probe that counts its
 * paints and a table with a fixed number of rows. The rules concern which windows are still drawn
 * under another, where a table's cursor goes, and when the temporary map is dropped.
 */
#include "game/screens/sub/table_screen.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using SubFormTest = SubScreenTest;

/// Counts its paints, and closes on the select key.
class Probe : public SubScreen {
 public:
  explicit Probe(int& paints) : paints_(paints) {}

  void Update() override {
    if (Selected()) Close();
  }
  void Draw(Graphics&) override { ++paints_; }

 private:
  // The counter belongs to the test and must outlive the form.
  int& paints_;
};

TEST_F(SubFormTest, AWindowStaysInViewOnlyUnderMenusAndItsOwnKind) {
  int below = 0, above = 0;
  Open(SubForm::Make<Probe>(SubForm::TYPE_ITEM_LIST, below));
  for (const auto& [type, shows] : {std::pair{SubForm::TYPE_DIALOG, false},
                                    {SubForm::TYPE_MASTER_MENU, true},
                                    {SubForm::TYPE_ITEM_LIST, true}}) {
    // Counting starts again for each window, so paints from before it opened do not hide that the
    // lower one is covered.
    below = 0;
    Open(SubForm::Make<Probe>(type, above));
    EXPECT_EQ(below > 0, shows) << type;
    Play("s");
  }
}

/// Seven rows in pages of three.
class Table : public TableScreen {
 public:
  void Update() override { ScrollControlTable(7, 3); }
};

TEST_F(SubFormTest, ATablesCursorKeepsToItsPageAndItsPlaceOnIt) {
  const SubFormPtr table = Open(SubForm::Make<Table>(SubForm::TYPE_ITEM_LIST));
  // The pages start at rows 0, 3 and 6. From row 2, l goes round to the last page and keeps the
  // place, giving 8 although the rows end at 6; d then goes round within that page to 6.
  for (const auto& [key, row] : {std::pair{"u", 2}, {"l", 8}, {"d", 6}, {"r", 0}, {"r", 3}}) {
    Play(key);
    EXPECT_EQ(table->GetTouchValue(GameView::VALUE_SELECT, 0), row);
  }
}

TEST_F(SubFormTest, TheTemporaryMapGoesWithTheLastScreenThatUsesIt) {
  int paints = 0;
  player().map_[Player::MAP_TMP] = Map::CreateMap(1, false);
  for (const auto type : {SubForm::TYPE_BREAK_AREA, SubForm::TYPE_FIND_AREA, SubForm::TYPE_TALK}) {
    Open(SubForm::Make<Probe>(type, paints));
  }
  // Closes the talk and the upper area screen; the lower one still needs the map.
  Play("ss");
  EXPECT_TRUE(player().GetMap(Player::MAP_TMP));
  Play("s");
  EXPECT_FALSE(player().GetMap(Player::MAP_TMP));
}

}  // namespace
}  // namespace game
