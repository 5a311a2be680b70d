#include "host/sound/sound.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <dlfcn.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <thread>
#include <utility>

#include "host/system/stepped_clock.h"

/// The program asks only whether its device is still there.
static bool unplugged = false;
extern "C" void alcGetIntegerv(ALCdevice* /*device*/, ALCenum /*what*/, ALCsizei /*size*/,
                               ALCint* connected) {
  *connected = !std::exchange(unplugged, false);
}

static bool any_speakers = true;
static int tries = 0;
extern "C" ALCdevice* alcOpenDevice(const ALCchar* name) {
  static const auto open =
      reinterpret_cast<decltype(&alcOpenDevice)>(dlsym(RTLD_NEXT, "alcOpenDevice"));
  ++tries;
  return any_speakers ? open(name) : nullptr;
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
  }

  static float Position() {
    float seconds = 0;
    alGetSourcef(kOnlySource, AL_SEC_OFFSET, &seconds);
    return seconds;
  }
  static bool Advances() {
    const float before = Position();
    for (int wait = 0; wait < 50 && Position() <= before; ++wait) {
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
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

TEST_F(SoundTest, HeldMusicWaitsOnAnotherDeviceToo) {
  AudioSource::Hold(true);
  EXPECT_FALSE(Advances());
  unplugged = true;
  AudioSource::FollowDevice();
  EXPECT_FALSE(Advances());
  AudioSource::Hold(false);
  EXPECT_TRUE(Advances());
}

TEST_F(SoundTest, AnOutageIsLoggedOnceHoweverLongItLasts) {
  SteppedClock::Start();
  testing::internal::CaptureStderr();
  for (const int tries : {3, 1}) {
    unplugged = true;
    any_speakers = false;
    for (int i = 0; i < tries; ++i) {
      AudioSource::FollowDevice();
      SteppedClock::Advance(2000);
    }
    any_speakers = true;
    AudioSource::FollowDevice();
    EXPECT_NE(alcGetCurrentContext(), nullptr);
  }
  SteppedClock::Stop();
  EXPECT_EQ(std::ranges::count(testing::internal::GetCapturedStderr(), '\n'), 2);
}

TEST_F(SoundTest, SpeakersThatComeAfterTheStartAreFoundWithinAMinute) {
  SteppedClock::Start();
  AudioSource::CloseDevice();
  any_speakers = false;
  AudioSource::OpenDevice();
  tries = 0;
  const auto play_minutes = [](int minutes) {
    for (int second = 0; second < minutes * 60; ++second) {
      SteppedClock::Advance(1000);
      AudioSource::FollowDevice();
    }
  };
  play_minutes(60);
  EXPECT_LT(tries, 70);
  any_speakers = true;
  play_minutes(1);
  SteppedClock::Stop();
  EXPECT_NE(alcGetCurrentContext(), nullptr);
}

}  // namespace
}  // namespace host
