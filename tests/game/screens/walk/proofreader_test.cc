/*
 * Tests the proofreader on a window that is wrong on purpose. One step paints it while the reader
 * watches, and the faults must be exactly the expected ones, so a missed fault fails as well as a
 * false alarm on the title.
 */
#include "tests/game/screens/walk/proofreader.h"

#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

class SloppyWindow : public SubScreen {
  void Update() override {}

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"Fine");
    paint::Text(g, u"訳のない文", 20, 30, paint::kBlack);
    // The box spans 20 to 50. The text in it must run past the right edge yet keep its centre
    // inside, or it would find no box.
    paint::Outline(g, {20, 50, 30, 14}, paint::kBlack);
    paint::Text(g, u"Too wide", 22, 51, paint::kBlack);
    paint::Text(g, u"One", 20, 70, paint::kBlack);
    paint::Text(g, u"Two", 25, 70, paint::kBlack);
    paint::Text(g, u"Gone", 20, 900, paint::kBlack);
    AddTouch(g, {20, 100, 900, 14}, Click());
    // Declared last because it holds until Draw ends and would otherwise cut the texts above.
    const paint::Clip clip(g, {20, 120, 15, 14});
    paint::Text(g, u"Clipped", 20, 121, paint::kBlack);
  }
};

// One that saw nothing would pass every screen.
TEST(ProofreaderTest, FindsEachKindOfFaultAndNoOther) {
  SubScreenGame game({.size = PlayedGame::kTall});
  // The reader looks up the screen's row by type, so the window borrows an existing one.
  game.Open(SubForm::Make<SloppyWindow>(SubForm::TYPE_TROPHY));
  const Proofreader reader(/*english=*/true);
  game.Step();
  EXPECT_THAT(reader.Faults(),
              testing::UnorderedElementsAre(
                  "'訳のない文' is not translated", "'Too wide' sticks out of its box",
                  "'Two' runs into 'One'", "'Gone' leaves the view", "'Clipped' is cut",
                  testing::HasSubstr("a touch area")));
}

}  // namespace
}  // namespace game
