/*
 * Checks how LanguageSelectForm moves its choice by keys, takes touches and gives its result. A
 * choice is given as the index of the language written as text, in the first entry of GetResults,
 * and that entry stays empty when the player goes back. Six languages stand in one column and
 * seven or more in two, which changes what the arrow keys do.
 */
#include "framework/forms/library/language_select_form.h"

#include "tests/framework/forms/screen_fixture.h"

namespace velmo::loom {
namespace {

using host::Key;

class LanguageSelectFormTest : public ScreenTest {
 protected:
  // The names are all the same, so a result can only be right by its index. The number current is
  // the row that is chosen at the start.
  std::shared_ptr<LanguageSelectForm> OpenList(size_t languages, int current) {
    return Open(std::make_shared<LanguageSelectForm>(
        std::vector<std::u16string>(languages, u"English"), current, std::nullopt));
  }
};

TEST_F(LanguageSelectFormTest, KeysMoveThroughOneOrTwoColumns) {
  struct Case {
    size_t languages;
    int current;
    Key key;
    const char16_t* chosen;
  };
  // In one column Up and Down wrap at the ends, and Right leaves the choice alone. Seven languages
  // lie in rows of two, so Up and Down move by two and Left and Right by one, all around the end:
  // Down from 6 gives 8, which is 1 after taking off 7.
  const Case cases[] = {{6, 0, Key::kUp, u"5"},    {6, 5, Key::kDown, u"0"},
                        {6, 2, Key::kRight, u"2"}, {7, 2, Key::kUp, u"0"},
                        {7, 6, Key::kDown, u"1"},  {7, 0, Key::kLeft, u"6"},
                        {7, 6, Key::kRight, u"0"}};
  for (const Case& c : cases) {
    const auto list = OpenList(c.languages, c.current);
    Press(c.key);
    Press(Key::kReturn);
    EXPECT_EQ(list->GetResults()[0], c.chosen) << c.languages << " from " << c.current;
    EXPECT_EQ(list->GetResults()[1], std::nullopt);
    EXPECT_FALSE(IsOpen(*list));
  }
}

TEST_F(LanguageSelectFormTest, ATouchChoosesAndBackDoesNot) {
  const auto list = OpenList(13, 0);
  // The last of 13 entries has index 12.
  TapArea(LanguageSelectForm::ID_DLGCMD, LanguageSelectForm::VALUE_SELECT | 12);
  EXPECT_EQ(list->GetResults()[0], u"12");

  const auto left = OpenList(3, 1);
  Press(kBackKey);
  EXPECT_FALSE(IsOpen(*left));
  // Row 1 was chosen when the list opened, yet leaving by the back key doesn't report it.
  EXPECT_EQ(left->GetResults()[0], std::nullopt);
}

// With 13 languages the list is at its longest here, on a surface wider than it is high. The touch
// areas stand for the rows, and none may pass the left, right or lower edge.
TEST_F(LanguageSelectFormTest, FitsSmallScreensThatLieOnTheirSide) {
  Resize(600, 480);
  OpenList(13, 0);
  for (int i = 0; i < Surface().GetComponentLength(); ++i) {
    const TouchComponent& row = *Surface().GetComponent(i);
    EXPECT_GE(row.x, 0);
    EXPECT_LE(row.x + row.width, Surface().GetGameWidth());
    EXPECT_LE(row.y + row.height, Surface().GetGameHeight());
  }
  Look("languages_side");
}

}  // namespace
}  // namespace velmo::loom
