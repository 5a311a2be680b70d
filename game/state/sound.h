#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>

#include "game/numbers/sounds.h"
#include "game/util/framework.h"

namespace velmo::loom {
class SoundBase;
}

namespace game {

/// The part of `AppData` that plays music, one piece at a time, and effects. An effect is only
/// asked for; at the end of the update step the two latest requests play, so that a busy island
/// makes no din. A sound that is not loaded is silence. UI thread only.
class Sound {
 public:
  static constexpr int RESSOUND_SND_END = RESSND_SE_SMOKE + 1;
  static constexpr int NO_BGM = -1;
  static constexpr std::array<int, 9> BGM{
      RESSND_BGM_BATTLE_BOSS,  RESSND_BGM_BATTLE_NORMAL, RESSND_BGM_BATLLE_INTRO,
      RESSND_BGM_MAIN,         RESSND_BGM_MAIN_NIGHT,    RESSND_BGM_TITLE_MAE,
      RESSND_BGM_TITLE_USHIRO, RESSND_BGM_UKIUKI,        RESSND_BGM_MAIN_INTORO};

  /// A piece that plays already goes on. `NO_BGM` stops the music.
  void PlayBgm(int bgm);
  /// Starts the last piece again when it loops and has stopped.
  void ResumeBgm();
  static int GetMainBGM() { return 0; }

  void PlaySe(int se);
  /// Once after every update step.
  void PlaySeFinal();
  /// Whether `se` was asked for in this step.
  bool IsSeRequested(int se) const { return playSeTable_.at(se) != 0; }

  /// An effect during which the music is silent.
  void PlayJingle(int jingle);
  /// Holds the music silent until `wait` frames after the sound has ended; none gives it back.
  void SetJingle(std::shared_ptr<SoundBase> sound, int wait);
  const std::shared_ptr<SoundBase>& GetJingle() const { return jingle_; }
  /// Once a frame.
  void UpdateJingle();

  int oldBgmId_ = NO_BGM;  // the piece last asked for

 private:
  std::array<int, RESSOUND_SND_END> playSeTable_{};  // the order of the requests, from 1
  std::array<std::optional<int64_t>, RESSOUND_SND_END> playSeTime_{};  // when each last began
  int playSeCount_ = 0;

  std::shared_ptr<SoundBase> jingle_;
  int jingleWait_ = 0;
};

}  // namespace game
