#pragma once

namespace game {

/// A moment of the game. A month is one day and night.
struct GameDate {
  static constexpr int kSecondsAnHour = 3600;
  static constexpr int kSecondsAMonth = 24 * kSecondsAnHour;
  static constexpr int kSecondsATick = 13;

  int year = 1, month = 1;
  int seconds = 0;  // since the month began

  /// That of the game being played.
  static GameDate Now();
  void MakeCurrent() const;

  int Hour() const { return seconds / kSecondsAnHour; }
  int Minute() const { return seconds % kSecondsAnHour / 60; }
  int MinuteOfDay() const { return seconds / 60; }
  GameDate Later(int add) const;
  /// The years of a game are over, counted from the hour at which it began.
  bool IsPastTheEnd() const;
  bool operator==(const GameDate&) const = default;
};

/// Moves the clock on, and does what a new hour, a new month and the end of the game bring. True
/// when an automatic save falls due.
bool ProgressTime(int add);

}  // namespace game
