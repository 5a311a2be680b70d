#include "host/sound/sound.h"

#include <AL/alc.h>
#include <gtest/gtest.h>

#include <cstdlib>

namespace host {
namespace {

TEST(SoundTest, TheDeviceClosesEvenWhileASourceLivesAndPlays) {
  setenv("ALSOFT_DRIVERS", "null", true);
  AudioSource::OpenDevice();
  ASSERT_NE(alcGetCurrentContext(), nullptr);
  AudioSource source;
  source.SetClip(AudioClip::Load("Data/sound/battle.ogg"));
  ASSERT_TRUE(source.Clip());
  source.Play();

  AudioSource::CloseDevice();
  EXPECT_EQ(alcGetCurrentContext(), nullptr);
  source.Play();
  source.Stop();
}

}  // namespace
}  // namespace host
