#pragma once

#include <memory>
#include <string>

#include "host/sound/sound.h"

namespace velmo::loom {

/// A sound that the player can play: music or an effect. It plays while one of the player's ports
/// holds it.
class SoundBase : public std::enable_shared_from_this<SoundBase> {
 public:
  static constexpr int NO_DATA = 0;
  static constexpr int READY = 1;
  static constexpr int PLAYING = 2;
  static constexpr int PAUSED = 3;

  static constexpr int MIN_PRIORITY = 0;
  static constexpr int NORM_PRIORITY = 1;
  static constexpr int MAX_PRIORITY = 2;

  virtual ~SoundBase() = default;
  SoundBase(const SoundBase&) = delete;
  SoundBase& operator=(const SoundBase&) = delete;

  virtual void Play(int volume, bool mute) = 0;
  virtual void SetVolume(int volume, bool mute) = 0;
  virtual void Stop() = 0;
  virtual void Dispose();
  virtual int GetState() = 0;

  const std::u16string& GetName() const { return name_; }
  void SetName(std::u16string name) { name_ = std::move(name); }
  std::u16string ToString() const;
  /// `SoundPlayer::TYPE_BGM` or `TYPE_SE`.
  int GetSoundType() const { return type_; }
  void SetSoundType(int type) { type_ = type; }
  /// 0 plays once.
  int GetLoop() const { return loop_; }
  void SetLoop(int loop);
  int GetPriority() const { return priority_; }
  float GetPitch() const { return pitch_; }
  void SetPitch(float pitch);
  /// The sound's own level, 0 to 255.
  void SetBaseVolume(int volume);
  const std::shared_ptr<const host::AudioClip>& GetData() const { return data_; }

 protected:
  SoundBase(std::shared_ptr<const host::AudioClip> clip, int type, int loop);

  std::u16string name_;
  std::shared_ptr<const host::AudioClip> data_;
  int type_;
  int loop_;
  int priority_ = NORM_PRIORITY;
  float pitch_ = 1;
  int baseVolume_ = 255;
};

}  // namespace velmo::loom
