/*
 * Checks the number texts and the rules that screens share: volume and currency settings, an empty
 * stack of forms, and the pause before a talk. The settings are changed through the touch values
 * of the top form, so the game has to be at a form first.
 */
#include <gmock/gmock.h>

#include "framework/lang/language.h"
#include "framework/resources/sound/sound_player.h"
#include "game/data/talk.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/base/my_form_base.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

TEST(NumberTextsTest, CommasSeparateTheThousands) {
  EXPECT_EQ(Comma(0), u"0");
  EXPECT_EQ(Comma(-123), u"-123");
  EXPECT_EQ(Comma(123456), u"123,456");
  EXPECT_EQ(Comma(-1234567), u"-1,234,567");
  EXPECT_EQ(Unit(1000, false), u"1000");
}

TEST(NumberTextsTest, MoneyFollowsTheLanguageUnlessDollarsAreSet) {
  // The unit 万 stands for 10,000, and a dollar for 100 yen: 25万円 is 250,000 yen, so ¥250k or
  // $2.5k. Below a thousand dollars the fraction is dropped, 12,345円 giving $123.
  const struct {
    std::u16string_view unit;
    int value;
    std::u16string_view japanese, english, dollars;
  } cases[] = {
      {u"万円", 25, u"25万円", u"¥250k", u"$2.5k"},       {u"万", -5, u"-5万", u"¥-50k", u"$-0.5k"},
      {u"円", 12345, u"12,345円", u"¥12,345", u"$123"},   {u"\\", 500, u"\\500", u"¥500", u"$5"},
      {u"Ｇ", 12345, u"12,345Ｇ", u"12,345Ｇ", u"123Ｇ"},
  };
  PlayedIsland game;
  game.ReachTitle();
  for (const bool japanese : {true, false}) {
    const std::u16string pack(japanese ? Language::VELMO_JAPANESE : Language::VELMO_ENGLISH);
    ASSERT_TRUE(Language::SetLanguagePack(pack, std::nullopt, false));
    // The round before leaves dollars on, so the currency is set back first.
    game.Top()->SetTouchValue(GameView::VALUE_CURRENCY, 0);
    for (const auto& c : cases) EXPECT_EQ(YEN(c.unit, c.value), japanese ? c.japanese : c.english);
    EXPECT_EQ(UNI(u"万人", 3), japanese ? u"3万人" : u"30k");
    game.Top()->SetTouchValue(GameView::VALUE_CURRENCY, 1);
    for (const auto& c : cases) EXPECT_EQ(YEN(c.unit, c.value), c.dollars);
  }
}

TEST(ScreenBaseTest, AVolumeTakesEffectAtOnceAndZeroMutes) {
  PlayedIsland game;
  game.ReachTitle();
  const SoundPlayer& sounds = SoundPlayer::GetInstance();
  game.Top()->SetTouchValue(GameView::VALUE_BGM_VOLUME, 2);
  EXPECT_EQ(sounds.GetVolume(SoundPlayer::TYPE_BGM), 102);
  EXPECT_EQ(game.Top()->GetTouchValue(GameView::VALUE_BGM_VOLUME | 3, 0), 2);
  game.Top()->SetTouchValue(GameView::VALUE_SE_VOLUME, 0);
  EXPECT_TRUE(sounds.IsMute(SoundPlayer::TYPE_SE));
  EXPECT_FALSE(sounds.IsMute(SoundPlayer::TYPE_BGM));
}

TEST(ScreenBaseTest, AnUpdateMayMeetAnEmptyStack) {
  PlayedIsland game;
  game.ReachTitle();
  FormManager::GetInstance().RemoveAllForms();
  // The forms may take some steps to go. Only then is PreUpdate run, on an empty stack, where
  // coming back at all is the check.
  ASSERT_TRUE(game.StepUntil([&] { return !game.Top(); }, 5));
  FormManager::GetInstance().PreUpdate();
}

TEST(ScreenBaseTest, ATalkPausesOnlyAfterAnotherSpeaker) {
  PlayedIsland game;
  game.StartNewGame();
  const auto pauses = [&game](int speaker) {
    const SubFormPtr talk = SubForm::MakeTalkForm(u"...", {}, Talk::TYPE_CHARACTER, speaker);
    FormManager::GetInstance().Push(talk);
    game.Step(2);
    return talk->wait_ > 0;
  };
  EXPECT_FALSE(pauses(1));
  EXPECT_FALSE(pauses(1));
  EXPECT_TRUE(pauses(2));
  // A dialog in between breaks the chain, so speaker 1 doesn't pause although speaker 2 was the
  // last to talk.
  game.Open(SubForm::MakeDialog(u"..."));
  EXPECT_FALSE(pauses(1));
}

}  // namespace
}  // namespace game
