#include "host/sound/sound.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>
#include <utility>

#include "host/system/stepped_clock.h"
#include "tests/support/new_folder.h"

/// The program asks only whether its device is still there.
static bool unplugged = false;
extern "C" void alcGetIntegerv(ALCdevice* /*device*/, ALCenum /*what*/, ALCsizei /*size*/,
                               ALCint* connected) {
  *connected = !std::exchange(unplugged, false);
}

namespace host {
namespace {

constexpr ALuint kOnlySource = 1;

class SoundTest : public testing::Test {
 protected:
  SoundTest() {
    setenv("ALSOFT_DRIVERS", "null", true);
    AudioSource::OpenDevice();
    music_.SetClip(AudioClip::Load("Data/sound/battle.ogg"));
    music_.SetLevel(0.5f);
    music_.Play();
  }
  ~SoundTest() override {
    AudioSource::Hold(false);
    AudioSource::CloseDevice();
    SteppedClock::Stop();
  }

  static float Position() {
    float seconds = 0;
    alGetSourcef(kOnlySource, AL_SEC_OFFSET, &seconds);
    return seconds;
  }
  static bool Advances() {
    const float before = Position();
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    return Position() > before;
  }

  AudioSource music_;
};

TEST_F(SoundTest, TheDeviceClosesEvenWhileASourceLivesAndPlays) {
  ASSERT_TRUE(music_.Clip());
  ASSERT_NE(alcGetCurrentContext(), nullptr);
  AudioSource::CloseDevice();
  EXPECT_EQ(alcGetCurrentContext(), nullptr);
  music_.Play();
  music_.Stop();
}

TEST_F(SoundTest, MusicPlaysOnWhenItsDeviceIsUnplugged) {
  unplugged = true;
  AudioSource::FollowDevice();
  EXPECT_TRUE(Advances());
  float level = 0;
  alGetSourcef(kOnlySource, AL_GAIN, &level);
  EXPECT_EQ(level, 0.5f);
}

TEST_F(SoundTest, MusicIsHeardOnceASoundServerStarts) {
  AudioSource::CloseDevice();
  const std::string sockets = MakeNewFolder("sockets");
  setenv("XDG_RUNTIME_DIR", sockets.c_str(), true);
  for (const char* way : {"ALSOFT_DRIVERS", "ALSOFT_CONF", "PULSE_SERVER"}) unsetenv(way);
  SteppedClock::Start();
  AudioSource::OpenDevice();
  if (alcGetCurrentContext()) GTEST_SKIP() << "This machine has a sound card.";
  music_.Play();
  std::filesystem::create_directories(sockets + "/pulse/native");
  SteppedClock::Advance(2000);
  AudioSource::FollowDevice();
  EXPECT_TRUE(Advances());
}

TEST_F(SoundTest, HeldMusicWaitsOnAnotherDeviceToo) {
  AudioSource::Hold(true);
  EXPECT_FALSE(Advances());
  unplugged = true;
  AudioSource::FollowDevice();
  EXPECT_FALSE(Advances());
  AudioSource::Hold(false);
  EXPECT_TRUE(Advances());
}

}  // namespace
}  // namespace host
