#pragma once

#include <memory>
#include <string_view>

#include "framework/resources/sound/sound_base.h"

namespace velmo::loom {

/// A packaged OGG Vorbis file.
class SoundOGG : public SoundBase {
 public:
  /// A missing file gives a sound without data, which stays silent.
  static std::shared_ptr<SoundOGG> Load(std::u16string_view file);
  // The same in two steps, of which the long one needs no UI thread.
  static std::shared_ptr<const host::AudioClip> ReadClip(std::u16string_view file);
  static std::shared_ptr<SoundOGG> FromClip(std::shared_ptr<const host::AudioClip> clip);

  void Play(int volume, bool mute) override;
  void SetVolume(int volume, bool mute) override;
  void Stop() override;
  void Dispose() override;
  int GetState() override;

 private:
  explicit SoundOGG(std::shared_ptr<const host::AudioClip> clip);

  void Start(int volume, bool mute);
  void ApplyLevel(int volume, bool mute);
  void Halt();
};

}  // namespace velmo::loom
