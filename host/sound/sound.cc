/*
 * Loads clips and plays them through OpenAL, where a voice owns the source and the buffers. Clips
 * of up to ten seconds are decoded whole into one buffer; longer ones are read piece by piece by a
 * thread that keeps a queue of four buffers filled. The device may come and go: `FollowDevice`
 * closes a lost one and looks for another, and the living voices leave or join it under the lock
 * of their list. Without a device a voice tells by the clock whether it would still be playing.
 */
#include "host/sound/sound.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>
#include <utility>

#include "host/base/log.h"
#include "host/files/packaged.h"
#include "host/sound/vorbis.h"
#include "host/system/system.h"

namespace host {
namespace {

constexpr double kLongClip = 10;  // seconds
constexpr size_t kStreamBuffers = 4;
constexpr size_t kBufferSamples = 32768;
constexpr int64_t kRetryInterval = 2000, kLongestRetryInterval = 60'000;  // milliseconds

ALCcontext* context = nullptr;        // none without speakers
std::optional<int64_t> next_try;      // to find some, while there are none
std::optional<int64_t> silent_start;  // when the program began, if it has found none since
bool held = false;

ALenum FormatOf(const AudioClip& clip) {
  return clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
}

void Fill(ALuint buffer, const AudioClip& clip, std::span<const int16_t> samples) {
  // OpenAL copies the samples, so `decoded_` can be overwritten right after.
  alBufferData(buffer, FormatOf(clip), samples.data(), static_cast<ALsizei>(samples.size_bytes()),
               clip.Rate());
}

/// The player may move the sound to another device, which OpenAL has to be told in a file. It reads
/// the folders of this variable as it opens its first device, and lets the last one count least.
void AllowMoves() {
  const std::string folders = System::Environment("XDG_CONFIG_DIRS").value_or("/etc/xdg");
  setenv("XDG_CONFIG_DIRS", (folders + ":" + Packaged::Locate("Data/sound")).c_str(), true);
}

bool IsConnected() {
  ALCint connected = ALC_FALSE;
  alcGetIntegerv(alcGetContextsDevice(context), ALC_CONNECTED, 1, &connected);
  return connected != ALC_FALSE;
}

/// Speakers that went are often back at once. Where there never were any, tries become rarer, since
/// ALSA complains about each on the console.
int64_t PauseBetweenTries(int64_t now) {
  if (!silent_start) return kRetryInterval;
  // The wait equals the silence so far, so tries come at about 2, 4, 8, 16, 32 and 64 seconds,
  // then a minute apart.
  return std::clamp(now - *silent_start, kRetryInterval, kLongestRetryInterval);
}

}  // namespace

std::shared_ptr<const AudioClip> AudioClip::Load(const std::string& path) {
  const std::string file = path.ends_with(".ogg") ? path : path + ".ogg";
  if (!Packaged::Exists(file)) return nullptr;
  const std::unique_ptr<VorbisReader> reader = VorbisReader::Open(Packaged::Locate(file));
  if (!reader) {
    WriteLog(file + " is no OGG Vorbis sound with one or two channels.");
    return nullptr;
  }
  std::shared_ptr<AudioClip> clip(new AudioClip);
  clip->file_ = Packaged::Locate(file);
  clip->seconds_ = reader->Seconds();
  clip->channels_ = reader->Channels();
  clip->rate_ = reader->Rate();
  if (clip->seconds_ <= kLongClip) {
    // A tenth of a second more than the stated length leaves room for rounding, and the second
    // resize cuts off what was not filled. Two seconds of stereo at 44100 reserve 2.1 * 44100 * 2
    // = 185220 samples. A long clip stays empty, by which the voice knows that it has to stream.
    clip->samples_.resize(
        static_cast<size_t>((clip->seconds_ + 0.1) * clip->rate_ * clip->channels_));
    clip->samples_.resize(reader->Read(clip->samples_));
  }
  return clip;
}

/// The OpenAL side of a source. A stream is refilled by a thread of its own, so that music goes on
/// while the program loads.
struct AudioSource::Voice {
  Voice();
  ~Voice();
  void Start();
  void Stop();
  bool IsPlaying();
  /// What should play plays on; a long clip does so where it was.
  void JoinDevice();
  void LeaveDevice();

  struct Living {
    std::mutex lock;
    std::vector<Voice*> voices;
  };
  static Living& TheLiving() {
    static auto* living = new Living;  // sounds may go after the program's statics
    return *living;
  }

  std::shared_ptr<const AudioClip> clip;
  float level = 1, pitch = 1;
  std::atomic<bool> loop = false;  // may end while the thread streams

  ALuint source = 0;

 private:
  void StartSource();
  void StopSource();
  void StartStream();
  void Stream(std::stop_token stop);
  bool Refill(ALuint buffer);

  std::array<ALuint, kStreamBuffers> buffers_{};
  // Taken by the streaming thread alone, for its timed wait. The UI thread joins that thread
  // before it touches the reader or the source's queue.
  std::mutex lock_;
  std::unique_ptr<VorbisReader> reader_;
  std::vector<int16_t> decoded_;
  std::atomic<bool> stream_ended_ = true;
  std::jthread streamer_;
  // Zero means stopped; otherwise the time at which one pass of the clip is over.
  int64_t silent_end_ = 0;  // keeps the time without a device
};

AudioSource::Voice::Voice() {
  const std::lock_guard guard(TheLiving().lock);
  TheLiving().voices.push_back(this);
  if (context) JoinDevice();
}

AudioSource::Voice::~Voice() {
  const std::lock_guard guard(TheLiving().lock);
  std::erase(TheLiving().voices, this);
  LeaveDevice();
}

void AudioSource::Voice::JoinDevice() {
  // Must be asked before there is a source, because only then does the clock answer; the new
  // source has not played anything yet.
  const bool plays = IsPlaying();
  alGenSources(1, &source);
  alGenBuffers(kStreamBuffers, buffers_.data());
  alSourcef(source, AL_GAIN, level);
  alSourcef(source, AL_PITCH, pitch);
  if (plays) StartSource();
}

void AudioSource::Voice::LeaveDevice() {
  if (!source) return;
  // Not `Stop`, which would also clear `silent_end_` and the reader. Both are needed to keep time
  // meanwhile and to go on in `JoinDevice`.
  StopSource();
  alDeleteSources(1, &source);
  alDeleteBuffers(kStreamBuffers, buffers_.data());
  source = 0;
}

void AudioSource::Voice::Start() {
  Stop();
  if (!clip) return;
  // Set after `Stop`, which clears it. A clip of 3 seconds at pitch 1.5 ends 3 * 1000 / 1.5 = 2000
  // ms from now.
  silent_end_ = System::MonotonicMillis() + static_cast<int64_t>(clip->Seconds() * 1000 / pitch);
  if (source) StartSource();
}

void AudioSource::Voice::StartSource() {
  if (clip->Samples().empty()) return StartStream();
  // OpenAL refuses to fill a buffer that a source holds. This one is either new or was detached by
  // `StopSource`.
  Fill(buffers_[0], *clip, clip->Samples());
  alSourcei(source, AL_BUFFER, static_cast<ALint>(buffers_[0]));
  alSourcei(source, AL_LOOPING, loop);
  alSourcePlay(source);
}

void AudioSource::Voice::StartStream() {
  // A reader left from a lost device is used again at its position; after `Stop` there is none,
  // and the clip begins anew.
  if (!reader_) reader_ = VorbisReader::Open(clip->File());
  if (!reader_) return;
  alSourcei(source, AL_LOOPING, AL_FALSE);  // the stream starts over by itself
  // Set before the thread starts, so that `IsPlaying` is true from the first moment on. The four
  // buffers hold about 1.5 seconds of stereo at 44100, as each takes 32768 / 2 / 44100 = 0.37
  // seconds.
  stream_ended_ = false;
  for (ALuint buffer : buffers_) Refill(buffer);
  alSourcePlay(source);
  streamer_ = std::jthread([this](std::stop_token stop) { Stream(stop); });
}

bool AudioSource::Voice::Refill(ALuint buffer) {
  decoded_.resize(kBufferSamples);
  size_t count = reader_->Read(decoded_);
  // A loop closes within one buffer, so no gap is heard: if 10000 samples are left, the other
  // 22768 come from the beginning. Without a loop the last buffer is just shorter, and after it
  // nothing is queued.
  if (count < decoded_.size() && loop) {
    reader_->Rewind();
    count += reader_->Read(std::span(decoded_).subspan(count));
  }
  if (count == 0) return false;
  Fill(buffer, *clip, std::span(decoded_).first(count));
  alSourceQueueBuffers(source, 1, &buffer);
  return true;
}

void AudioSource::Voice::Stream(std::stop_token stop) {
  std::condition_variable_any woken;
  while (!stop.stop_requested()) {
    std::unique_lock guard(lock_);
    ALint played = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
      ALuint buffer = 0;
      alSourceUnqueueBuffers(source, 1, &buffer);
      Refill(buffer);
    }
    ALint queued = 0, state = 0;
    alGetSourcei(source, AL_BUFFERS_QUEUED, &queued);
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    // The queue runs empty only when the reader has no more to give and the last buffer was heard
    // out, so the stream counts as playing until then.
    if (queued == 0) break;
    // A source that has used up its queue stops by itself, and new buffers alone do not start it
    // again.
    if (state == AL_STOPPED) alSourcePlay(source);  // the thread came late
    // The predicate is never true, so the wait lasts its 50 ms unless a stop is requested, which
    // ends it at once.
    woken.wait_for(guard, stop, std::chrono::milliseconds(50), [] { return false; });
  }
  stream_ended_ = true;
}

void AudioSource::Voice::Stop() {
  silent_end_ = 0;
  if (source) StopSource();
  reader_.reset();
}

void AudioSource::Voice::StopSource() {
  // The thread has to end first, or it could refill the queue and start the source again after the
  // stop.
  if (streamer_.joinable()) {
    streamer_.request_stop();
    streamer_.join();
  }
  alSourceStop(source);
  // Lets go of the single buffer or the whole queue, which OpenAL permits only when the source
  // does not play.
  alSourcei(source, AL_BUFFER, 0);
}

bool AudioSource::Voice::IsPlaying() {
  if (!clip || silent_end_ == 0) return false;
  if (!source) return loop || System::MonotonicMillis() < silent_end_;
  // A stream does not go by the state of its source, which may stop for a moment when the thread
  // is late.
  if (reader_) return !stream_ended_;
  ALint state = 0;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  return state == AL_PLAYING;
}

AudioSource::AudioSource() : voice_(std::make_unique<Voice>()) {}
AudioSource::~AudioSource() = default;

void AudioSource::SetClip(std::shared_ptr<const AudioClip> clip) {
  // Comes before the exchange, since the streaming thread reads `clip` while it refills.
  voice_->Stop();
  voice_->clip = std::move(clip);
}

const std::shared_ptr<const AudioClip>& AudioSource::Clip() const {
  return voice_->clip;
}
void AudioSource::Play() {
  voice_->Start();
}
void AudioSource::Stop() {
  voice_->Stop();
}
bool AudioSource::IsPlaying() const {
  return voice_->IsPlaying();
}

void AudioSource::SetLevel(float level) {
  voice_->level = level;
  if (voice_->source) alSourcef(voice_->source, AL_GAIN, level);
}

void AudioSource::SetPitch(float pitch) {
  // Zero and less become 1, as `Start` divides by the pitch.
  voice_->pitch = pitch > 0 ? pitch : 1;
  if (voice_->source) alSourcef(voice_->source, AL_PITCH, voice_->pitch);
}

void AudioSource::SetLoop(bool loop) {
  voice_->loop = loop;
  // A streamed source must not loop in OpenAL, which would then never report a buffer as
  // processed. `Refill` reads the flag instead.
  const bool streams = voice_->clip && voice_->clip->Samples().empty();
  if (voice_->source && !streams) alSourcei(voice_->source, AL_LOOPING, loop);
}

void AudioSource::OpenDevice() {
  // Has to precede `Connect`, since OpenAL reads the variable when it opens its first device.
  AllowMoves();
  setenv("ALSOFT_LOGLEVEL", "0", false);  // or OpenAL complains at every try
  if (Connect()) return;
  // OpenAL has settled on a driver with this try, and asks no other for as long as it is loaded.
  WriteLog(
      "No sound device opens; silent until one does. If a sound server starts only later, start "
      "the program anew.");
  silent_start = System::MonotonicMillis();
  next_try = *silent_start + kRetryInterval;
}

bool AudioSource::Connect() {
  ALCdevice* device = alcOpenDevice(nullptr);
  context = device ? alcCreateContext(device, nullptr) : nullptr;
  if (!context) {
    if (device) alcCloseDevice(device);
    return false;
  }
  silent_start.reset();
  alcMakeContextCurrent(context);
  // A hold asked for earlier, perhaps without any device, applies to the new one too.
  if (held) alcDevicePauseSOFT(device);
  auto& [lock, voices] = Voice::TheLiving();
  const std::lock_guard guard(lock);
  for (Voice* voice : voices) voice->JoinDevice();
  return true;
}

void AudioSource::FollowDevice() {
  const int64_t now = System::MonotonicMillis();
  const bool lost = context && !IsConnected();
  if (lost) {
    CloseDevice();
    // `CloseDevice` has just cleared this. Setting it to now makes the first try happen in this
    // same frame; while it is empty, nothing is looked for.
    next_try = now;
  }
  if (!next_try || now < *next_try) return;
  next_try = Connect() ? std::nullopt : std::optional(now + PauseBetweenTries(now));
  if (lost && next_try) WriteLog("The sound device is gone; silent until one comes back.");
}

void AudioSource::Hold(bool hold) {
  // The wish is stored even without a device, for `Connect` to apply.
  if (std::exchange(held, hold) == hold || !context) return;
  ALCdevice* device = alcGetContextsDevice(context);
  hold ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
}

void AudioSource::CloseDevice() {
  next_try.reset();
  if (!context) return;
  auto& [lock, voices] = Voice::TheLiving();
  const std::lock_guard guard(lock);
  // The voices delete their sources while the context is still current. After that the context is
  // released and destroyed, and the device closes last.
  for (Voice* voice : voices) voice->LeaveDevice();
  ALCdevice* device = alcGetContextsDevice(context);
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(std::exchange(context, nullptr));
  alcCloseDevice(device);
}

}  // namespace host
