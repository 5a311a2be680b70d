/*
 * Plays a short sound in different roles through the one SoundPlayer and reads the state in which
 * each sound ends up. The player is shared, so the fixture starts it before a test and disposes it
 * afterwards. Type and loop count are set before Play, because they bear on who gets a port and
 * who starts while muted.
 */
#include "framework/resources/sound/sound_player.h"

#include <gtest/gtest.h>

#include "framework/resources/sound/sound_ogg.h"
#include "host/files/packaged.h"

namespace velmo::loom {
namespace {

/// Plays a sound of the package; without a sound device its time still passes.
class SoundPlayerTest : public testing::Test {
 protected:
  void SetUp() override {
    host::Packaged::SetFolder(TEST_DATA "/package");
    SoundPlayer::Init();
  }
  void TearDown() override {
    SoundPlayer::Dispose();
    host::Packaged::SetFolder("");
  }

  static std::shared_ptr<SoundOGG> Sound(int type, int loop) {
    auto sound = SoundOGG::Load(u"Data/test/beep.ogg");
    sound->SetSoundType(type);
    sound->SetLoop(loop);
    return sound;
  }

  SoundPlayer& player() { return SoundPlayer::GetInstance(); }
};

TEST_F(SoundPlayerTest, AnEffectTakesTheFirstPortOfAnEffectButNeverThatOfLoopedMusic) {
  const auto music = Sound(SoundPlayer::TYPE_BGM, -1);
  std::vector<std::shared_ptr<SoundOGG>> effects;
  player().Play(*music);
  for (int i = 0; i < 4; ++i) {
    effects.push_back(Sound(SoundPlayer::TYPE_SE, 0));
    // The fourth effect finds no free port and displaces the oldest effect; the music, though it
    // was played earlier still, is passed over.
    player().Play(*effects.back());
  }
  EXPECT_EQ(music->GetState(), SoundBase::PLAYING);
  EXPECT_EQ(effects[0]->GetState(), SoundBase::PAUSED);
  EXPECT_EQ(effects[3]->GetState(), SoundBase::PLAYING);

  // The music holds the one port that is left, so a late effect has none to take.
  player().SetPortMax(1);
  const auto late = Sound(SoundPlayer::TYPE_SE, 0);
  player().Play(*late);
  EXPECT_EQ(late->GetState(), SoundBase::PAUSED);
}

TEST_F(SoundPlayerTest, AMutedEffectDoesNotStartWhileMutedMusicDoes) {
  player().SetMute(SoundPlayer::TYPE_SE, true);
  player().SetMute(SoundPlayer::TYPE_BGM, true);
  const auto effect = Sound(SoundPlayer::TYPE_SE, 0), music = Sound(SoundPlayer::TYPE_BGM, -1);
  player().Play(*effect);
  player().Play(*music);
  EXPECT_EQ(effect->GetState(), SoundBase::PAUSED);
  EXPECT_EQ(music->GetState(), SoundBase::PLAYING);
}

TEST_F(SoundPlayerTest, AJingleGivesTheMusicBackUnlessItWasSetMeanwhile) {
  player().SetVolume(SoundPlayer::TYPE_BGM, 200);
  player().PlayJingle(Sound(SoundPlayer::TYPE_SE, 0));
  EXPECT_EQ(player().GetVolume(SoundPlayer::TYPE_BGM), 0);
  // A jingle that follows another must not remember the 0 now in force as the volume to give back.
  player().PlayJingle(Sound(SoundPlayer::TYPE_SE, 0));
  // A new master volume does not count as setting the music's own volume, so 200 still returns.
  player().SetMasterVolume(SoundPlayer::TYPE_BGM, 1);
  player().ReflectVolumeAndMute();
  player().PlayJingle(nullptr);
  EXPECT_EQ(player().GetVolume(SoundPlayer::TYPE_BGM), 200);

  player().PlayJingle(Sound(SoundPlayer::TYPE_SE, 0));
  // A volume set during the jingle wins over the remembered 200.
  player().SetVolume(SoundPlayer::TYPE_BGM, 50);
  player().PlayJingle(nullptr);
  EXPECT_EQ(player().GetVolume(SoundPlayer::TYPE_BGM), 50);
}

TEST_F(SoundPlayerTest, AMissingFileMakesASilentSound) {
  const auto sound = SoundOGG::Load(u"Data/test/none.ogg");
  // Load gives an object even without a file, and Play leaves it in the state NO_DATA.
  player().Play(*sound);
  EXPECT_EQ(sound->GetState(), SoundBase::NO_DATA);
}

}  // namespace
}  // namespace velmo::loom
