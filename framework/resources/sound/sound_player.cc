/*
 * Shares a limited number of ports among the sounds and keeps volume, mute and a master switch for
 * each type. `Play` hands the resulting volume to the sound, which calls back to claim a port and,
 * when looped, to join the playing list. Later changes of volume reach the sounds through that
 * list. A jingle sets the music to 0, and repeated calls of `UpdateJingle` bring it back after the
 * end.
 */
#include "framework/resources/sound/sound_player.h"

#include <algorithm>
#include <utility>

#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kPorts = 4;
constexpr int64_t kMusicReturnsAfter = 1000;  // milliseconds after a jingle

std::unique_ptr<SoundPlayer>& Instance() {
  static std::unique_ptr<SoundPlayer> instance;
  return instance;
}

size_t IndexOf(int type) {
  if (type < 0 || type >= SoundPlayer::TYPE_MAX) throw OutOfRangeException(u"No such sound type.");
  return static_cast<size_t>(type);
}

}  // namespace

SoundPlayer& SoundPlayer::GetInstance() {
  if (!Instance()) {
    UiThread::Run([] {
      if (!Instance()) Instance().reset(new SoundPlayer);
    });
  }
  return *Instance();
}

void SoundPlayer::Init() {
  Dispose();
  UiThread::Run([] { Instance().reset(new SoundPlayer); });
}

void SoundPlayer::Dispose() {
  UiThread::Run([] {
    // Stopping comes before the reset because a sound's `Stop` asks for the instance and would
    // otherwise create a new one.
    if (Instance()) Instance()->StopAll();
    Instance().reset();
  });
}

SoundPlayer::SoundPlayer() {
  SetPortMax(kPorts);
}

// Each port is allocated by itself, so growing leaves the existing sources where they are.
// Shrinking destroys the last ports; a negative count becomes 0, and `GetPort` then finds none.
void SoundPlayer::SetPortMax(int max) {
  port_.resize(static_cast<size_t>(std::max(max, 0)));
  for (auto& port : port_) {
    if (!port) port = std::make_unique<Port>();
  }
}

void SoundPlayer::Play(SoundBase& s) {
  const size_t type = IndexOf(s.GetSoundType());
  s.Play(volume_[type] * masterVolume_[type], mute_[type]);
}

void SoundPlayer::StopAll() {
  UiThread::Run([this] {
    // `Stop` removes a sound from the list, so the loop runs over the list taken out beforehand,
    // which also keeps the sounds alive.
    const auto playing = std::exchange(playingList_, {});
    for (const auto& sound : playing) sound->Stop();
  });
}

int SoundPlayer::GetVolume(int type) const {
  return volume_[IndexOf(type)];
}
bool SoundPlayer::IsMute(int type) const {
  return mute_[IndexOf(type)];
}

void SoundPlayer::SetVolume(int type, int volume) {
  volume_[IndexOf(type)] = volume;
  UiThread::Run([&] {
    // Who sets the music during a jingle wants it so afterwards.
    if (type == TYPE_BGM) jingleBgmVolume_.reset();
    ApplyVolume(type);
  });
}

void SoundPlayer::SetMute(int type, bool mute) {
  mute_[IndexOf(type)] = mute;
  ApplyVolume(type);
}

void SoundPlayer::SetMasterVolume(int type, int vol) {
  // A switch, not a level: 200 is stored as 1 and leaves a volume of 127 as it is, while 0 makes
  // the product 0. `GetVolume` still gives 127.
  masterVolume_[static_cast<size_t>(type & 1)] = vol > 0 ? 1 : 0;
  ApplyVolume(type);
}

void SoundPlayer::ReflectVolumeAndMute() {
  for (int type : {TYPE_BGM, TYPE_SE}) ApplyVolume(type);
}

void SoundPlayer::ApplyVolume(int type) {
  const size_t index = IndexOf(type);
  UiThread::Run([&] {
    for (const auto& sound : playingList_) {
      if (sound->GetSoundType() == type) {
        sound->SetVolume(volume_[index] * masterVolume_[index], mute_[index]);
      }
    }
  });
}

void SoundPlayer::PlayJingle(std::shared_ptr<SoundBase> sound) {
  UiThread::Run([&] { sound ? StartJingle(std::move(sound)) : EndJingle(); });
}

void SoundPlayer::StartJingle(std::shared_ptr<SoundBase> sound) {
  // A jingle that follows another gives back the music of before the first.
  const int music = jingleBgmVolume_.value_or(GetVolume(TYPE_BGM));
  // This call clears the remembered volume, so that is stored only afterwards. With music at 127,
  // a second jingle finds the current volume at 0 but still remembers 127.
  SetVolume(TYPE_BGM, 0);
  jingleBgmVolume_ = music;
  jingleState_ = JingleState::Play;
  jingle_ = std::move(sound);
  Play(*jingle_);
}

void SoundPlayer::EndJingle() {
  jingleState_ = JingleState::None;
  if (const auto jingle = std::exchange(jingle_, nullptr)) jingle->Stop();
  // Nothing is remembered when the music's volume was set during the jingle; that setting then
  // stays.
  if (jingleBgmVolume_) SetVolume(TYPE_BGM, *jingleBgmVolume_);
}

void SoundPlayer::UpdateJingle() {
  // A jingle that got no port counts as ended too. If the end is seen at 5000, the first call at
  // 6000 or later brings the music back.
  const int64_t now = JSystem::CurrentTimeMillis();
  if (jingleState_ == JingleState::Play &&
      (!jingle_ || jingle_->GetState() != SoundBase::PLAYING)) {
    jingleState_ = JingleState::End;
    jingle_.reset();
    jingleEndTime_ = now;
  } else if (jingleState_ == JingleState::End && now - jingleEndTime_ >= kMusicReturnsAfter) {
    EndJingle();
  }
}

host::AudioSource* SoundPlayer::GetAudioSource(const SoundBase& sound) {
  for (const auto& port : port_) {
    if (port->sound.get() == &sound) return &port->component;
  }
  return nullptr;
}

std::optional<size_t> SoundPlayer::GetPort(int priority) {
  for (const auto& port : port_) {
    // Sounds that play once do not report their end; their ports are freed here, at the next
    // request.
    if (port->sound && !port->component.IsPlaying()) SetPort(&port - port_.data(), nullptr);
  }
  const auto importance = [](const auto& port) {
    return port->sound ? port->sound->GetPriority() : -1;
  };
  // Free ports count as -1 and win; among equals the first does. With holders of 2, 0, 1, 0 a
  // request of 0 gets port 1; with 2, 2, 1, 1 it gets none.
  const auto least =
      std::min_element(port_.begin(), port_.end(),
                       [&](const auto& a, const auto& b) { return importance(a) < importance(b); });
  if (least == port_.end() || importance(*least) > priority) return std::nullopt;
  return static_cast<size_t>(least - port_.begin());
}

void SoundPlayer::SetPort(size_t port, std::shared_ptr<SoundBase> sound) {
  // The clip is read before `sound` is moved from.
  port_[port]->component.SetClip(sound ? sound->GetData() : nullptr);
  port_[port]->sound = std::move(sound);
}

void SoundPlayer::RemovePort(const SoundBase& sound) {
  for (size_t i = 0; i < port_.size(); ++i) {
    if (port_[i]->sound.get() == &sound) SetPort(i, nullptr);
  }
}

void SoundPlayer::AddPlayingList(std::shared_ptr<SoundBase> sound) {
  if (std::find(playingList_.begin(), playingList_.end(), sound) == playingList_.end()) {
    playingList_.push_back(std::move(sound));
  }
}

void SoundPlayer::RemovePlayingList(const SoundBase& sound) {
  std::erase_if(playingList_, [&](const auto& playing) { return playing.get() == &sound; });
}

}  // namespace velmo::loom
