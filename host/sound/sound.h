#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace host {

/// A sound of the package. Short ones are kept decoded, long ones are decoded while they play.
class AudioClip {
 public:
  /// Loads "Data/sound/NAME" (an OGG Vorbis file; the ending may be left out). None when it is
  /// missing or damaged.
  static std::shared_ptr<const AudioClip> Load(const std::string& path);

  double Seconds() const { return seconds_; }
  int Channels() const { return channels_; }
  int Rate() const { return rate_; }
  const std::string& File() const { return file_; }
  /// Empty when the clip is long.
  const std::vector<int16_t>& Samples() const { return samples_; }

 private:
  AudioClip() = default;

  std::string file_;
  double seconds_ = 0;
  int channels_ = 1, rate_ = 44100;
  std::vector<int16_t> samples_;
};

/// Plays one clip at a time. Without a sound device it keeps time all the same, silently. Used on
/// the UI thread.
class AudioSource {
 public:
  AudioSource();
  ~AudioSource();
  AudioSource(const AudioSource&) = delete;
  AudioSource& operator=(const AudioSource&) = delete;

  /// Stops what plays.
  void SetClip(std::shared_ptr<const AudioClip> clip);
  const std::shared_ptr<const AudioClip>& Clip() const;

  /// From the beginning, also when it plays already.
  void Play();
  void Stop();
  bool IsPlaying() const;

  void SetLevel(float level);  // 0 to 1
  void SetPitch(float pitch);
  void SetLoop(bool loop);

  /// Opens the speakers, if there are any.
  static void OpenDevice();
  /// Once a frame: when there were no speakers, or they were unplugged, or their server went,
  /// others are opened once there are any, and what should play plays on.
  static void FollowDevice();
  /// Holds all sound where it is, or lets it go on.
  static void Hold(bool hold);
  /// Sources that still live go on silently.
  static void CloseDevice();

 private:
  struct Voice;
  /// False without speakers.
  static bool Connect();

  std::unique_ptr<Voice> voice_;
};

}  // namespace host
