/*
 * Checks which sound effects, music and jingles the app starts, without making a noise. Every
 * sound is replaced by one that appends its number to a list shared with the fixture. Effects are
 * only requested by PlaySe and start in PlaySeFinal, so Step moves the clock, makes the requests,
 * closes the step and hands back what began.
 */
#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_player.h"
#include "host/system/stepped_clock.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using namespace testing;

class NotedSound : public SoundBase {
 public:
  // Keeps a reference to the caller's list, which must outlive any call of Play.
  NotedSound(int number, std::vector<int>& started)
      : SoundBase(nullptr, SoundPlayer::TYPE_SE, 0), number_(number), started_(started) {}

  void Play(int /*volume*/, bool /*mute*/) override {
    started_.push_back(number_);
    state_ = PLAYING;
  }
  void SetVolume(int /*volume*/, bool /*mute*/) override {}
  void Stop() override { state_ = PAUSED; }
  int GetState() override { return state_; }

 private:
  int number_;
  std::vector<int>& started_;
  int state_ = PAUSED;
};

class SoundTest : public StateTest {
 protected:
  SoundTest() {
    app.resSound_ = std::make_unique<ResourceManager>();
    // Sound i lands at index i, so the numbers noted are the ones that the app asks for.
    for (int i = 0; i < AppData::RESSOUND_SND_END; ++i) {
      app.resSound_->sound.push_back(std::make_shared<NotedSound>(i, started_));
    }
    Sound(RESSND_BGM_MAIN).SetLoop(SoundPlayer::LOOP_INFINITY);
  }
  ~SoundTest() override { SoundPlayer::Dispose(); }

  SoundBase& Sound(int number) { return *app.resSound_->sound[number]; }
  std::vector<int> Step(std::initializer_list<int> effects, int millis = 50) {
    host::SteppedClock::Advance(millis);
    for (const int effect : effects) app.PlaySe(effect);
    app.PlaySeFinal();
    // Empties the list as well, so each step reports its own starts only.
    return std::exchange(started_, {});
  }
  static int MusicVolume() { return SoundPlayer::GetInstance().GetVolume(SoundPlayer::TYPE_BGM); }

  std::vector<int> started_;
};

TEST_F(SoundTest, OnlyTheLastTwoEffectsOfAStepPlay) {
  // The earlier 16 is not played a second time, and 12 is pushed out by the two later requests.
  EXPECT_THAT(Step({12, 16, 9, 16}), ElementsAre(9, 16));
  EXPECT_THAT(Step({}), IsEmpty());
}

TEST_F(SoundTest, AnEffectThatHasJustBegunLeavesItsTurnToOthers) {
  Step({9});
  // After 150 ms, 9 still counts as just begun, so 12 moves up into its place. One millisecond
  // later it may play again.
  EXPECT_THAT(Step({12, 16, 9}, 150), ElementsAre(12, 16));
  EXPECT_THAT(Step({9}, 1), ElementsAre(9));
}

TEST_F(SoundTest, OnePieceOfMusicPlaysAndOnlyALoopingOneComesBack) {
  app.PlayBgm(RESSND_BGM_MAIN);
  app.PlayBgm(RESSND_BGM_MAIN);
  Sound(RESSND_BGM_MAIN).Stop();
  app.ResumeBgm();
  app.PlayBgm(RESSND_BGM_TITLE_MAE);
  EXPECT_NE(Sound(RESSND_BGM_MAIN).GetState(), SoundBase::PLAYING);
  Sound(RESSND_BGM_TITLE_MAE).Stop();
  app.ResumeBgm();
  // The main piece starts once for the two requests and once when resumed after its stop. The
  // title piece doesn't loop, so the last resume adds nothing.
  EXPECT_THAT(started_, ElementsAre(RESSND_BGM_MAIN, RESSND_BGM_MAIN, RESSND_BGM_TITLE_MAE));
}

TEST_F(SoundTest, TheMusicComesBackTwentyOneFramesAfterAJingle) {
  app.PlayJingle(RESSND_SE_WIN);
  EXPECT_THAT(Step({}), ElementsAre(RESSND_SE_WIN));
  // Far more than 21 frames pass while the jingle plays, which shows that the wait counts only
  // from its end.
  for (int frame = 0; frame < 50; ++frame) app.UpdateJingle();
  Sound(RESSND_SE_WIN).Stop();
  for (int frame = 0; frame < 20; ++frame) app.UpdateJingle();
  EXPECT_EQ(MusicVolume(), 0);
  app.UpdateJingle();
  EXPECT_EQ(MusicVolume(), 3 * 51);
}

}  // namespace
}  // namespace game
