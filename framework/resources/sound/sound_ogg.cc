/*
 * Plays a clip through one of the player's ports. Starting claims a port, puts the sound there,
 * sets the level and runs the port's source; halting gives back the port and the place in the
 * looped list. The sound keeps no source of its own but asks the player each time, because another
 * sound may have taken the port.
 */
#include "framework/resources/sound/sound_ogg.h"

#include <algorithm>

#include "framework/resources/sound/sound_player.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/math/graph.h"
#include "framework/util/text/file_names.h"
#include "host/base/text.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

/// The share of full loudness at a volume. A desktop store's build rises gently to 0.6 and keeps
/// the rest for the very top.
float LoudnessOf(int volume) {
  if (Config::APPLI_TYPE != Config::APPLITYPE_STEAM) return static_cast<float>(volume) / 255;
  return volume >= SoundPlayer::MAX_VOLUME
             ? 1.0f
             : Graph::Easing(0.0f, 0.6f, 204.0f, static_cast<float>(volume), -50.0f);
}

}  // namespace

SoundOGG::SoundOGG(std::shared_ptr<const host::AudioClip> clip)
    : SoundBase(std::move(clip), SoundPlayer::TYPE_SE, SoundPlayer::LOOP_NONE) {}

std::shared_ptr<SoundOGG> SoundOGG::Load(std::u16string_view file) {
  return FromClip(ReadClip(file));
}

std::shared_ptr<const host::AudioClip> SoundOGG::ReadClip(std::u16string_view file) {
  return host::AudioClip::Load(host::ToUtf8(WithoutExtension(file)));
}

std::shared_ptr<SoundOGG> SoundOGG::FromClip(std::shared_ptr<const host::AudioClip> clip) {
  // The constructor is private, so `make_shared` cannot reach it. A shared owner is needed because
  // `Start` calls `shared_from_this`.
  return UiThread::Run([&] { return std::shared_ptr<SoundOGG>(new SoundOGG(std::move(clip))); });
}

void SoundOGG::Play(int volume, bool mute) {
  UiThread::Run([&] {
    try {
      Start(volume, mute);
    } catch (const std::exception& failure) {
      Log::Info(failure);
      // A start that fails halfway may already hold a port or a place in the list.
      Halt();
    }
  });
}

void SoundOGG::Start(int volume, bool mute) {
  SoundPlayer& player = SoundPlayer::GetInstance();
  if (host::AudioSource* track = player.GetAudioSource(*this); track && track->IsPlaying()) {
    ApplyLevel(volume, mute);
    track->Play();
    return;
  }
  // A port left from an earlier run is given up first, so that the sound does not hold two.
  Halt();
  // Looped music starts even when muted, at level 0, so that unmuting brings it back; a muted
  // effect is not started at all.
  if (type_ == SoundPlayer::TYPE_SE && mute) return;
  priority_ = loop_ != 0                       ? MAX_PRIORITY
              : type_ == SoundPlayer::TYPE_BGM ? NORM_PRIORITY
                                               : MIN_PRIORITY;
  const std::optional<size_t> port = player.GetPort(priority_);
  if (!port) return;
  // `ApplyLevel` and the lookup below find the source through the port, so this comes first.
  player.SetPort(*port, shared_from_this());
  ApplyLevel(volume, mute);
  if (loop_ != 0) player.AddPlayingList(shared_from_this());
  host::AudioSource& track = *player.GetAudioSource(*this);
  track.SetLoop(loop_ != 0);
  track.SetPitch(pitch_);
  track.Play();
}

void SoundOGG::ApplyLevel(int volume, bool mute) {
  host::AudioSource* track = SoundPlayer::GetInstance().GetAudioSource(*this);
  if (!track) return;
  // On the linear curve, volume 127 at a base of 128 gives 127/255 * 128/255, about 0.25.
  const float level = LoudnessOf(volume) * static_cast<float>(baseVolume_) / 255;
  track->SetLevel(mute ? 0 : std::clamp(level, 0.0f, 1.0f));
}

void SoundOGG::SetVolume(int volume, bool mute) {
  UiThread::Run([&] { ApplyLevel(volume, mute); });
}

void SoundOGG::Halt() {
  SoundPlayer& player = SoundPlayer::GetInstance();
  player.RemovePort(*this);
  player.RemovePlayingList(*this);
}

void SoundOGG::Stop() {
  UiThread::Run([this] { Halt(); });
}

void SoundOGG::Dispose() {
  Stop();
  SoundBase::Dispose();
}

int SoundOGG::GetState() {
  if (!data_) return NO_DATA;
  return UiThread::Run([this] {
    const host::AudioSource* track = SoundPlayer::GetInstance().GetAudioSource(*this);
    // A sound that has not started or has ended also counts as paused; the player notices a
    // jingle's end by this.
    return track && track->IsPlaying() ? PLAYING : PAUSED;
  });
}

}  // namespace velmo::loom
