/*
 * Checks effects and notices over time: how long they last, where they stand at a given tick, and
 * when they ask for a sound. Updating and drawing are separate calls, so the tests advance the
 * state by ticks and then paint it once. Sounds are read as requests, which PlaySeFinal settles
 * after each paint so that the next paint is judged alone.
 */
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "tests/game/state/drawing/drawing_fixture.h"

namespace game {
namespace {

using namespace testing;

class EffectsTest : public DrawingTest {
 protected:
  void SetUp() override { Resize(100, 60); }

  int TicksOf(int type) {
    int ticks = 0;
    // Ends only when no effect of the type is left, so the count is the rest of its life in
    // updates.
    for (; app.SearchEffect(type); ++ticks) app.UpdataEffect();
    return ticks;
  }
  std::string DotsAfter(int ticks, int animation) {
    // The ticks add up over the calls of a test, as each goes on from where the last one stopped.
    for (int i = 0; i < ticks; ++i) app.UpdataEffect();
    app.DrawMainAreaEffect(g(), 40, 40);
    return Dots(animation);
  }
};

TEST_F(EffectsTest, EachKindLivesItsOwnTime) {
  AnimateDots(*app.resEffect_, anim::effect::BIG_SMOKE, 7);
  app.AddEffect(0, 0);
  EXPECT_EQ(TicksOf(AppData::EFF_TYPE_DESTRUCT), 7);
  app.AddSetChipEffect(0, 1, 0, 0, 50);
  // One part for each stage: the delay of 50 and one more, 21 for the rising badge, 10 for the
  // arrow and 16 for the change.
  EXPECT_EQ(TicksOf(AppData::EFF_TYPE_SET_CHIP), 51 + 21 + 10 + 16);
  app.AddEffectAddPoint(0, 1, 0, 0);
  EXPECT_EQ(TicksOf(AppData::EFF_TYPE_ADD_POINT), 21);
  app.AddEffAddMoney(1, 0, 0, 0);
  EXPECT_EQ(TicksOf(AppData::EFF_TYPE_ADD_MONEY), 18);
}

TEST_F(EffectsTest, ABadgeRisesThenShowsAnArrowThenTheChange) {
  AnimateDots(*app.resGame_, anim::game::VALUE_BADGE, 2);
  AnimateDots(*app.resEffect_, anim::effect::GET, 1);
  for (const int seb : {anim::com::VALUE_LABEL, anim::com::UP_DOWN, anim::com::DIGITS_BLUE}) {
    AnimateDots(*app.resCom_, seb, 16);
  }
  app.AddSetChipEffect(3, 12, 1, 2, 0);
  EXPECT_EQ(DotsAfter(0, anim::game::VALUE_BADGE), "");
  EXPECT_EQ(DotsAfter(1, anim::game::VALUE_BADGE), "0@41,42");
  // 20 ticks after the first sight at 42 it stands at 22, one unit higher for each tick.
  EXPECT_EQ(DotsAfter(20, anim::game::VALUE_BADGE), "1@41,22");
  EXPECT_EQ(DotsAfter(0, anim::com::VALUE_LABEL), "");
  EXPECT_EQ(DotsAfter(1, anim::com::VALUE_LABEL), "3@10,4");
  EXPECT_EQ(DotsAfter(9, anim::com::UP_DOWN), "0@57,16");
  // This is tick 32 in all: 1 before the badge shows, 21 with it and 10 with the arrow have
  // passed.
  EXPECT_EQ(DotsAfter(1, anim::com::DIGITS_BLUE), "14@45,6 1@53,5 2@57,5");
}

TEST_F(EffectsTest, MoneyHops) {
  AnimateDots(*app.resCom_, anim::com::DIGITS_YELLOW, 13);
  app.AddEffAddMoney(7, 0, 0, Graphics::ANCHOR_LEFT);
  EXPECT_EQ(DotsAfter(4, anim::com::DIGITS_YELLOW), "7@39,34 12@44,34");
}

TEST_F(EffectsTest, AnEffectThatStandsStillOnItsMarkSoundsOnce) {
  const Cut mark{.mark = true}, picture{0, 0, 1, 1};
  // The marks of the two layers do different work. The one in the first layer asks for the sound
  // at frame 0; the one in the second makes frame 1 a hit but stays silent.
  Animate(*app.resEffect_, anim::effect::CLAW, MakeImage("r\n"),
          {{mark, picture}, {picture, mark}});
  const auto sounds = [this](int frame) {
    Config::checkCount_ += 3;  // a screen under a window is not drawn in every paint
    app.DrawEffect(g(), 0, 0, anim::effect::CLAW, frame);
    const bool asked = app.IsSeRequested(RESSND_SE_SLASH);
    app.PlaySeFinal();
    return asked;
  };
  // The frame is held for three paints and sounds at the first only. Coming back to it after
  // frames 1 and 2 counts as a new showing.
  EXPECT_THAT((std::array{sounds(0), sounds(0), sounds(0), sounds(1), sounds(2), sounds(0)}),
              ElementsAre(true, false, false, false, false, true));
  for (const int frame : {-1, 0, 1, 2}) {
    EXPECT_EQ(AppData::CheckEffectHit(anim::effect::CLAW, frame), frame == 1);
  }
}

TEST_F(EffectsTest, AnEffectSoundsOnceHoweverItsFramesArePainted) {
  const Cut mark{.mark = true}, picture{0, 0, 1, 1};
  Animate(*app.resEffect_, anim::effect::CLAW, MakeImage("r\n"),
          {{mark, picture, picture, picture}});
  Animate(*app.resEffect_, anim::effect::BLADE, MakeImage("r\n"),
          {{picture, mark, picture, picture}});
  struct Run {
    int effect;
    std::vector<int> painted;
  };
  // The mark is on frame 0 of CLAW and on frame 1 of BLADE. Runs such as CLAW 1, 3 and BLADE 0, 2
  // never paint it, so a later frame has to make up for the sound, while a held frame must not
  // repeat it. All runs share one app, so falling back to an earlier frame must start afresh.
  for (const Run& run : {Run{anim::effect::CLAW, {0, 1, 2}},
                         {anim::effect::CLAW, {1, 3}},
                         {anim::effect::BLADE, {0, 1, 2, 3}},
                         {anim::effect::BLADE, {0, 2}},
                         {anim::effect::BLADE, {1, 3}},
                         {anim::effect::BLADE, {0, 1, 1, 2, 2}},
                         {anim::effect::BLADE, {0, 2, 2, 2, 3}}}) {
    int sounds = 0;
    for (const int frame : run.painted) {
      ++Config::checkCount_;
      app.DrawEffect(g(), /*x=*/frame, 0, run.effect, frame);  // it moves
      sounds += app.IsSeRequested(RESSND_SE_SLASH);
      app.PlaySeFinal();
    }
    EXPECT_EQ(sounds, 1) << run.effect << ": " << PrintToString(run.painted);
  }
}

TEST_F(EffectsTest, NoticesComeOneByOneAndNeverTwiceAtOnce) {
  AnimateDots(*app.resCom_, anim::com::NOTICE, 4);
  const auto after = [this](int ticks) {
    for (int i = 0; i < ticks; ++i) app.UpdataPopup();
    app.DrawPopup(g(), -200, 9);
    return Dots(anim::com::NOTICE);
  };
  for (const char16_t* text : {u"", u"next", u""}) app.AddPopup(text);
  // Three were added but two are held, since a text that is already waiting is not taken again.
  EXPECT_EQ(app.GetPopupCount(), 2);
  EXPECT_EQ(after(0), "0@40,9");
  EXPECT_EQ(after(12), "0@14,9");
  EXPECT_TRUE(app.IsSeRequested(RESSND_SE_01));
  EXPECT_EQ(after(1), "1@14,9");
  EXPECT_EQ(after(30), "1@14,9");
  EXPECT_EQ(after(1), "0@14,9");
  // After 64 ticks the first notice has slid back out to 45; the next tick brings the second in at
  // 40, where the first began.
  EXPECT_EQ(after(20), "0@45,9");
  EXPECT_EQ(after(1), "0@40,9");
  EXPECT_FALSE(app.HasPopup(u""));
}

}  // namespace
}  // namespace game
