/*
 * Starts a game in each of five locales and compares one text of the framework and three of the
 * game with what a player should read there.
 */
#include <gmock/gmock.h>

#include "framework/lang/language.h"
#include "game/data/area.h"
#include "game/island/player.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

// The views point into string literals, which outlive the tests, so a Reading can be copied
// freely.
struct Reading {
  const char* locale;
  std::u16string_view back, firstArea, island, food;
};

class LanguagesTest : public testing::TestWithParam<Reading> {};

TEST_P(LanguagesTest, TheGamesOwnTextsAreJapaneseOnlyInJapanese) {
  const Reading& expected = GetParam();
  SubScreenGame game({.locale = expected.locale});

  // The framework's own word shows that the pack is really in use.
  EXPECT_EQ(Language::TranslateSoftLabel(u"戻る"), expected.back);
  EXPECT_EQ(game.app().areaList_[0].name_, expected.firstArea);
  EXPECT_EQ(Language::TranslateText(u"とこなつ島").str(), expected.island);
  EXPECT_EQ(Language::TranslateText(u"食料").str(), expected.food);
}

// In Japanese the texts come back as they were asked for. The other locales share the English
// names of the game, even where the framework has its own word, as with "Zurück".
INSTANTIATE_TEST_SUITE_P(
    , LanguagesTest,
    testing::Values(Reading{"ja_JP", u"戻る", u"クローバー原", u"とこなつ島", u"食料"},
                    Reading{"en_GB", u"Back", u"Clover Field", u"Eversummer", u"Food"},
                    Reading{"de_DE", u"Zurück", u"Clover Field", u"Eversummer", u"Food"},
                    Reading{"fr_FR", u"Retour", u"Clover Field", u"Eversummer", u"Food"},
                    Reading{"es_ES", u"Back", u"Clover Field", u"Eversummer", u"Food"}),
    [](const auto& each) { return std::string(each.param.locale); });

}  // namespace
}  // namespace game
