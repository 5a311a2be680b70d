/*
 * Watches the texts drawn in single steps to see when the form shows its labels and when it moves
 * on from them. One form is set on the form manager, and its height and mode are changed between
 * the looks.
 */
#include "game/screens/base/print_form.h"

#include <gmock/gmock.h>

#include "framework/graphics/paint_watcher.h"
#include "game/screens/base/form_manager.h"
#include "host/base/text.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

struct Texts : velmo::loom::PaintWatcher {
  using Area = velmo::loom::RectangleF;

  void OnText(std::u16string_view text, const Area&, const Area&) override {
    drawn.push_back(host::ToUtf8(text));
  }
  void OnOutline(const Area&) override {}
  void OnFill(const Area&) override {}
  void OnTouchArea(int, const Area&) override {}

  std::vector<std::string> drawn;
};

TEST(PrintFormTest, EachPlaceSaysWhatItIsBeforeItShowsItsFigure) {
  PlayedIsland game;
  game.ReachTitle();
  const auto form = std::make_shared<PrintForm>();
  FormManager::GetInstance().SetPrintForm(form);
  const auto nextPaint = [&] {
    // Made anew for each look, so it holds only the texts of that step.
    Texts texts;
    game.Step();
    return texts.drawn;
  };
  EXPECT_THAT(nextPaint(), testing::AllOf(Contains("FPS"), Not(Contains("HEAP"))));
  form->screenHeight_ = 260;
  EXPECT_THAT(nextPaint(), IsSupersetOf({"FPS", "HEAP", "imake"}));
  game.Step(40);
  EXPECT_THAT(nextPaint(), Not(Contains("FPS")));
  form->mode_ = PrintForm::kLabels;
  EXPECT_THAT(nextPaint(), Contains("FPS"));
  // The manager outlives the test, so the form is taken out again.
  FormManager::GetInstance().SetPrintForm(nullptr);
}

}  // namespace
}  // namespace game
