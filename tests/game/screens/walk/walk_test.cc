#include <string>

#include "game/ui/surface/game_view.h"
#include "tests/game/screens/walk/openings.h"

namespace game {
namespace {

struct Variant {
  std::string name;
  PlayedGame::Size size;
  std::string locale;
  bool late;
};

void PrintTo(const Variant& variant, std::ostream* out) {
  *out << variant.name;
}

void ExpectTouchAreasInView() {
  const GameView& view = GameView::GetInstance();
  for (int i = 0; i < view.GetComponentLength(); ++i) {
    const TouchComponent& area = *view.GetComponent(i);
    EXPECT_TRUE(GameView::CheckHitRect(area.x, area.y, area.width, area.height, 0, 0,
                                       view.GetGameWidth(), view.GetGameHeight()))
        << "touch area " << area.id << " of value " << area.value;
  }
}

/// Backs out of whatever allows it, and says yes to the rest.
void Leave(SubScreenGame& game) {
  for (int presses = 0; presses < 200 && game.TopType() != game.kGameScreen; ++presses) {
    game.player().party_.captureEnemy_.clear();  // or the game screen opens their screen
    const bool asks = game.TopType() == SubForm::TYPE_DIALOG;
    game.Play(!asks && game.Top()->GetRightSoftLabel() == u"戻る" ? "b" : "s");
  }
}

class WalkTest : public testing::TestWithParam<Variant> {
 protected:
  static void Walk(const std::vector<Opening>& openings) {
    const Variant& variant = GetParam();
    SubScreenGame game({.size = variant.size, .locale = variant.locale});
    for (const Opening& opening : openings) {
      if (opening.needsLateGame && !variant.late) continue;
      SCOPED_TRACE(opening.name);
      game.StartGame();
      if (variant.late) game.MakeLate();
      game.Open(opening.open(game));
      game.Play(opening.keys);
      game.Look(variant.name + "-" + opening.name);
      EXPECT_NE(game.TopType(), game.kGameScreen);
      ExpectTouchAreasInView();
      Leave(game);
      EXPECT_EQ(game.TopType(), game.kGameScreen);
    }
  }
};

TEST_P(WalkTest, GeneralScreensOpenAndCanBeLeft) {
  Walk(GeneralOpenings());
}

TEST_P(WalkTest, DevelopmentScreensOpenAndCanBeLeft) {
  Walk(DevelopmentOpenings());
}

TEST_P(WalkTest, ExplorationScreensOpenAndCanBeLeft) {
  Walk(ExplorationOpenings());
}

TEST_P(WalkTest, CompanionScreensOpenAndCanBeLeft) {
  Walk(CompanionOpenings());
}

TEST_P(WalkTest, ServiceScreensOpenAndCanBeLeft) {
  Walk(ServiceOpenings());
}

INSTANTIATE_TEST_SUITE_P(
    , WalkTest,
    testing::Values(Variant{"late_wide_en", PlayedGame::kWide, "en_GB", true},
                    Variant{"late_tall_ja", PlayedGame::kTall, "ja_JP", true},
                    Variant{"early_tall_en", PlayedGame::kTall, "en_GB", false},
                    Variant{"early_wide_ja", PlayedGame::kWide, "ja_JP", false}),
    testing::PrintToStringParamName());

}  // namespace
}  // namespace game
