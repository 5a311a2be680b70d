/*
 * Keeps a sound's own settings and, on the UI thread, passes loop and pitch on to the source whose
 * port holds it; without a port the value waits for the next start.
 */
#include "framework/resources/sound/sound_base.h"

#include "framework/resources/sound/sound_player.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

SoundBase::SoundBase(std::shared_ptr<const host::AudioClip> clip, int type, int loop)
    : data_(std::move(clip)), type_(type), loop_(loop) {}

void SoundBase::Dispose() {
  data_.reset();
  type_ = SoundPlayer::TYPE_BGM;
}

std::u16string SoundBase::ToString() const {
  return u"[" + name_ + u"] Sound";
}

void SoundBase::SetLoop(int loop) {
  loop_ = loop;
  UiThread::Run([this] {
    if (auto* track = SoundPlayer::GetInstance().GetAudioSource(*this)) {
      track->SetLoop(loop_ == SoundPlayer::LOOP_INFINITY);
    }
  });
}

void SoundBase::SetPitch(float pitch) {
  pitch_ = pitch;
  UiThread::Run([this] {
    if (auto* track = SoundPlayer::GetInstance().GetAudioSource(*this)) track->SetPitch(pitch_);
  });
}

// The level is stored before the call to `SetVolume`, whose override in `SoundOGG` multiplies by
// it.
void SoundBase::SetBaseVolume(int volume) {
  baseVolume_ = volume;
  const SoundPlayer& player = SoundPlayer::GetInstance();
  SetVolume(player.GetVolume(type_), player.IsMute(type_));
}

}  // namespace velmo::loom
