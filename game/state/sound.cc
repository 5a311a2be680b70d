#include "game/state/sound.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_player.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"
#include "host/system/system.h"

namespace game {
namespace {

constexpr int kJingleWait = 20;
constexpr int kVolumeALevel = 51;
constexpr int64_t kRepeatMillis = 150;  // before an effect may start again
constexpr size_t kEffectsAStep = 2;

std::shared_ptr<SoundBase> Find(int number) {
  const ResourceManager* archive = AppData::GetInstance().resSound_.get();
  return archive && AppData::CheckLength(archive->sound, number) ? archive->sound[number] : nullptr;
}

bool IsPlaying(int number) {
  const std::shared_ptr<SoundBase> sound = Find(number);
  return sound && sound->GetState() == SoundBase::PLAYING;
}

void Play(int number) {
  if (const std::shared_ptr<SoundBase> sound = Find(number)) {
    SoundPlayer::GetInstance().Play(*sound);
  }
}

}  // namespace

void Sound::PlayBgm(int bgm) {
  if (!MyConfig::SOUND_LOAD_OK) return;
  oldBgmId_ = bgm;
  if (IsPlaying(bgm)) return;
  for (const int piece : BGM) {
    if (IsPlaying(piece)) Find(piece)->Stop();
  }
  Play(bgm);
}

void Sound::ResumeBgm() {
  const std::shared_ptr<SoundBase> piece = Find(oldBgmId_);
  if (!piece || piece->GetLoop() == SoundPlayer::LOOP_INFINITY) PlayBgm(oldBgmId_);
}

void Sound::PlaySe(int se) {
  playSeTable_.at(se) = ++playSeCount_;
}

void Sound::PlaySeFinal() {
  if (!MyConfig::SOUND_LOAD_OK || playSeCount_ == 0) return;
  const int64_t now = host::System::MonotonicMillis();
  std::array<int, RESSOUND_SND_END> room;
  size_t count = 0;
  for (int se = 0; se < RESSOUND_SND_END; ++se) {
    const bool rested = !playSeTime_[se] || now - *playSeTime_[se] > kRepeatMillis;
    if (IsSeRequested(se) && rested) room[count++] = se;
  }
  const std::span candidates(room.data(), count);
  std::ranges::sort(candidates, {}, [this](int se) { return playSeTable_[se]; });
  for (const int se : candidates.last(std::min(count, kEffectsAStep))) {
    playSeTime_[se] = now;
    Play(se);
  }
  playSeTable_ = {};
  playSeCount_ = 0;
}

void Sound::PlayJingle(int jingle) {
  if (!MyConfig::SOUND_LOAD_OK) return;
  SetJingle(Find(jingle), kJingleWait);
  PlaySe(jingle);
}

void Sound::SetJingle(std::shared_ptr<SoundBase> sound, int wait) {
  jingle_ = std::move(sound);
  jingleWait_ = wait;
  const int level = jingle_ ? 0 : AppData::GetInstance().SystemInt(AppData::SYSSAVEI_BGM_LEVEL);
  SoundPlayer::GetInstance().SetVolume(SoundPlayer::TYPE_BGM, level * kVolumeALevel);
}

void Sound::UpdateJingle() {
  if (!jingle_ || jingle_->GetState() == SoundBase::PLAYING) return;
  if (jingleWait_-- <= 0) SetJingle(nullptr, kJingleWait);
}

}  // namespace game
