#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "framework/resources/sound_base.h"
#include "host/sound/sound.h"

namespace velmo::loom {

/// Plays the program's sounds on a few ports, with a volume and a mute switch for music and for
/// effects. A jingle silences the music while it plays.
class SoundPlayer {
 public:
  static constexpr int TYPE_BGM = 0;
  static constexpr int TYPE_SE = 1;
  static constexpr int TYPE_MAX = 2;
  static constexpr int LOOP_NONE = 0;
  static constexpr int LOOP_INFINITY = -1;
  static constexpr int MAX_VOLUME = 255;

  static SoundPlayer& GetInstance();
  /// Stops everything and starts anew.
  static void Init();
  static void Dispose();

  void Play(const std::shared_ptr<SoundBase>& s);
  void Stop(const std::shared_ptr<SoundBase>& s);
  void StopAll();

  void SetVolume(int type, int volume);
  int GetVolume(int type) const;
  void SetMute(int type, bool mute);
  bool IsMute(int type) const;
  void ReflectVolumeAndMute();
  /// 0 silences a type whatever its volume.
  void SetMasterVolume(int type, int vol);

  void Suspend();
  void Resume();
  bool IsSilentMode() const { return false; }
  bool IsOtherAudioPlay() const { return false; }

  int GetPortMax() const;
  void SetPortMax(int max);

  /// None ends the jingle and gives the music back.
  void PlayJingle(std::shared_ptr<SoundBase> sound);
  /// Once a frame.
  void UpdateJingle();
};

}  // namespace velmo::loom
