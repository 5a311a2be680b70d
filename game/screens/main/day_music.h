#pragma once

#include <optional>

namespace game {

/// The music of a game: an intro, then a tune for the day and one for the night, which fade into
/// each other at dusk and dawn. Owned by the game screen.
class DayMusic {
 public:
  /// Plays the intro; later calls change nothing.
  void Begin();
  /// Once an update. A voyage has a tune of its own.
  void Update(bool sailing);

 private:
  enum class Step { kSilent, kIntro, kWatching, kFadingOut, kFadingIn };

  void Enter(Step step);
  void WatchTheHour();
  void FadeOut();
  void FadeIn();
  void FadeTo(int volume);

  Step step_ = Step::kSilent;
  int timeZone_ = 0;  // when the tune began
  int tune_ = 0;
  int fadeFrame_ = 0;
  std::optional<int> fadeVolume_;
};

}  // namespace game
