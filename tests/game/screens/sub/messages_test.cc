/*
 * Opens dialogs, talks, news, event windows and the medal exchange on a played island, and checks
 * which key closes them and what they leave behind. A dialog's answer is in result_, whereas an
 * exchange shows in the player's medals and money. The price of an exchange and the scrolling of a
 * list are also checked directly, without a window.
 */
#include "game/data/promotion/news.h"
#include "game/data/talk.h"
#include "game/screens/sub/messages/event_message.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/scroll.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using MessageTest = SubScreenTest;

TEST_F(MessageTest, ADialogAnswersWithItsButtonOrWithNone) {
  // The cursor goes round three buttons: l from 0 gives 2, and three times r gives 0 again. With b
  // the answer is -1, wherever the cursor stands.
  const std::pair<std::string, int> cases[] = {
      {"s", 0}, {"rs", 1}, {"ls", 2}, {"rrrs", 0}, {"rb", -1}};
  for (const auto& [keys, answer] : cases) {
    const SubFormPtr dialog = Open(SubForm::MakeDialog(u"?", u"a\tb\tc"));
    Play(keys);
    EXPECT_EQ(TopType(), kGameScreen) << keys;
    EXPECT_EQ(dialog->result_, answer) << keys;
  }
  const SubFormPtr dialog = Open(SubForm::MakeDialog(u"?", u"a\tb"));
  ASSERT_TRUE(ClickArea(GameView::ID_DLGSEL, GameView::VALUE_SELECT | 1));
  EXPECT_EQ(dialog->result_, 1);
}

TEST_F(MessageTest, ATalkPageIsFirstCompletedAndThenLeft) {
  const std::u16string page(60, u'a');
  Open(SubForm::MakeTalkForm(page + u"\t\t" + page, u"", Talk::TYPE_HERO));
  // Sixty letters are still being written when the first s comes, so that one completes the page
  // and the second turns it. The third completes the second page and a fourth is needed to leave.
  Play("sss");
  EXPECT_EQ(TopType(), SubForm::TYPE_TALK);
  Play("s");
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(MessageTest, AnEventWindowCannotBeLeftBeforeItsTextShows) {
  Open(SubForm::MakeEvent(EVENT_HAPPY, u"Hooray", u""));
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_EVENT);
  // The early s was dropped and not kept for later, so after the wait it has to be pressed again.
  Play(".s");
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(MessageTest, EmptyTextsAndMissingSpeakersStillMakeAWindow) {
  app().newsList_[0].text_.clear();
  app().eventMsgs_[0] = u"0";
  for (const SubFormPtr& form : {SubForm::MakeTalkForm(u"", u"", Talk::TYPE_CHARACTER, -1),
                                 SubForm::MakeTalkForm(u"Hm", u"", Talk::TYPE_CLIENT, -1),
                                 SubForm::MakeTalkForm(u"Hm", u"", Talk::TYPE_ENEMY, -1),
                                 SubForm::MakeTalkForm(u"Hm", u"", Talk::TYPE_RESIDENT_ENEMY, -1),
                                 SubForm::MakeNews(0, u""), SubForm::MakeEvent(0, u"")}) {
    Open(form);
    // The r must neither close the window nor fail on the missing text or speaker, and the wait
    // lets the event window accept the s that follows.
    Play("r.");
    EXPECT_EQ(Top(), form.get());
    Play("s");
    EXPECT_EQ(TopType(), kGameScreen);
  }
}

TEST_F(MessageTest, MedalsMakeUpAShortfallWithOneToSpare) {
  struct Case {
    ExchangeGoods goods;
    int shortfall, medals, gain;
  };
  using enum ExchangeGoods;
  Stock(Player::WOOD) = 0;
  // A medal gives 100 in money or 3 wood, and the count is the shortfall divided by that, rounded
  // down, plus one. So 99 needs 1 medal, but 100 needs 2, and 5 wood needs 5 / 3 + 1 = 2.
  for (const Case& c : {Case{Money, 99, 1, 100},
                        {Money, 100, 2, 200},
                        {Money, 99900, 1000, 100000},
                        {Wood, 5, 2, 6}}) {
    const auto exchange = OfferExchange(player(), c.goods, c.shortfall);
    ASSERT_TRUE(exchange) << c.shortfall;
    EXPECT_EQ(exchange->medals, c.medals);
    EXPECT_EQ(exchange->gain, c.gain);
  }
  // This would take 1001 medals, one more than the largest offer above. For wood the limit is what
  // the player can store.
  EXPECT_FALSE(OfferExchange(player(), Money, 100000));
  EXPECT_TRUE(OfferExchange(player(), Wood, player().GetResearchPointMax(Player::WOOD)));
  EXPECT_FALSE(OfferExchange(player(), Wood, player().GetResearchPointMax(Player::WOOD) + 1));
}

TEST_F(MessageTest, AnExchangeHappensOnlyOnAYesAndWithEnoughMedals) {
  struct Case {
    std::string keys;
    int medals, medalsLeft, gain;
  };
  // A shortfall of 250 costs 250 / 100 + 1 = 3 medals and brings 300. With 2 medals even a yes
  // must leave both stocks as they were.
  for (const Case& c : {Case{"ss", 3, 0, 300}, {"rs", 3, 3, 0}, {"b", 3, 3, 0}, {"ss", 2, 2, 0}}) {
    Stock(Player::GOLD) = c.medals;
    const int64_t money = player().GetMoney();
    Open(CreateMedalExchange(ExchangeGoods::Money, 250));
    Play(c.keys);
    EXPECT_EQ(TopType(), kGameScreen) << c.keys;
    EXPECT_EQ(Stock(Player::GOLD), c.medalsLeft) << c.keys;
    EXPECT_EQ(player().GetMoney() - money, c.gain) << c.keys;
  }
}

TEST(ScrollTest, TheWindowFollowsTheCursorAndShowsNoEmptyRows) {
  EXPECT_EQ(ScrollTo(6, 0, 10, 6), 1);
  EXPECT_EQ(ScrollTo(0, 4, 10, 6), 0);
  EXPECT_EQ(ScrollTo(9, 0, 10, 6), 4);
  EXPECT_EQ(ScrollTo(5, 2, 10, 6), 2);
  // Five rows fit into a window of six, so the offset goes back to 0 although the cursor was
  // already in view.
  EXPECT_EQ(ScrollTo(3, 2, 5, 6), 0);
}

}  // namespace
}  // namespace game
