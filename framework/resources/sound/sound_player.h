#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "framework/resources/sound/sound_base.h"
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

  void Play(SoundBase& s);
  void Stop(SoundBase& s) { s.Stop(); }
  /// The looped ones. What plays once ends by itself.
  void StopAll();

  void SetVolume(int type, int volume);
  int GetVolume(int type) const;
  void SetMute(int type, bool mute);
  bool IsMute(int type) const;
  void ReflectVolumeAndMute();
  /// 0 silences a type whatever its volume.
  void SetMasterVolume(int type, int vol);

  // The sound device pauses with the program by itself.
  void Suspend() {}
  void Resume() {}
  bool IsSilentMode() const { return false; }
  bool IsOtherAudioPlay() const { return false; }

  int GetPortMax() const { return static_cast<int>(port_.size()); }
  void SetPortMax(int max);

  /// None ends the jingle and gives the music back.
  void PlayJingle(std::shared_ptr<SoundBase> sound);
  /// Once a frame.
  void UpdateJingle();

  // For the sounds.

  /// The source that plays the sound; none while no port holds it.
  host::AudioSource* GetAudioSource(const SoundBase& sound);
  /// A free port, or that of the least important sound that is not above `priority`. None when all
  /// others are.
  std::optional<size_t> GetPort(int priority);
  void SetPort(size_t port, std::shared_ptr<SoundBase> sound);
  void RemovePort(const SoundBase& sound);
  /// The list of looped sounds, which follow changes of volume while they play.
  void AddPlayingList(std::shared_ptr<SoundBase> sound);
  void RemovePlayingList(const SoundBase& sound);

 private:
  struct Port {
    host::AudioSource component;
    std::shared_ptr<SoundBase> sound;
  };
  enum class JingleState { None, Play, End };

  SoundPlayer();
  void StartJingle(std::shared_ptr<SoundBase> sound);
  void EndJingle();
  void ApplyVolume(int type);

  // Set from any thread; the rest belongs to the UI thread.
  std::array<std::atomic<int>, TYPE_MAX> volume_{127, 127};
  std::array<std::atomic<bool>, TYPE_MAX> mute_{};
  std::array<std::atomic<int>, TYPE_MAX> masterVolume_{1, 1};
  std::vector<std::shared_ptr<SoundBase>> playingList_;
  std::vector<std::unique_ptr<Port>> port_;

  JingleState jingleState_ = JingleState::None;
  std::shared_ptr<SoundBase> jingle_;
  int64_t jingleEndTime_ = 0;
  std::optional<int> jingleBgmVolume_;  // to give back after the jingle
};

}  // namespace velmo::loom
