/*
 * Turns the stored sound levels into the player's volumes and tells when an intro is over.
 * `ApplySetVolume` hands over volume and mute, then has the player take up both.
 */
#include "game/screens/base/music.h"

#include "framework/resources/resource_manager.h"
#include "framework/resources/sound/sound_base.h"
#include "framework/resources/sound/sound_player.h"
#include "game/state/app_data.h"
#include "game/state/my_config.h"

namespace game {

int GetSetVolume(int soundType) {
  const bool music = soundType == SoundPlayer::TYPE_BGM;
  // Level 5 gives 5 * 51 = 255, the top of the range.
  return AppData::GetInstance().SystemInt(music ? AppData::SYSSAVEI_BGM_LEVEL
                                                : AppData::SYSSAVEI_SE_LEVEL) *
         kVolumeALevel;
}

void ApplySetVolume(int soundType) {
  SoundPlayer& player = SoundPlayer::GetInstance();
  const int volume = GetSetVolume(soundType);
  player.SetVolume(soundType, volume);
  player.SetMute(soundType, volume == 0);
  player.ReflectVolumeAndMute();
}

bool HasIntroEnded(int sound) {
  // Without `SOUND_LOAD_OK` the answer is no, whatever the index.
  if (!MyConfig::SOUND_LOAD_OK) return false;
  const auto& sounds = AppData::GetInstance().resSound_->sound;
  if (sound >= std::ssize(sounds) || !sounds[sound]) return true;
  const int state = sounds[sound]->GetState();
  // A paused clip counts as ended.
  return state == SoundBase::PAUSED || state == SoundBase::NO_DATA;
}

}  // namespace game
