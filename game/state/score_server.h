#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// The part of `MyConfig` that talks to the game's own server: rankings and counts of visits.
/// Without an address nothing is sent, and every answer is none. Requests wait for the network, so
/// only the counter may be called on the UI thread.
class ScoreServer {
 public:
  static constexpr int PHP_MODE_GET_TOTAL_RANK = 2, PHP_MODE_GET_WEEKLY_RANK = 3,
                       PHP_MODE_COUNTER = 5;
  /// Who hears of a visit: both, the server, or the analytics.
  enum : int { COUNT_STATE_FULL, COUNT_STATE_PHP, COUNT_STATE_ANALYTICS };
  static constexpr std::u16string_view URL_NEW_HOST = u"newHost=1";

  /// The game's folder on the server, by `OnlineSettings`; empty without a server.
  static std::u16string GetHomeUrl();

  /// None while another request to the gate runs. Raises when it fails.
  static std::optional<std::vector<uint8_t>> ConnectPHP(int mode, std::u16string_view param = {});

  /// The scores; none when they can't be had.
  static std::optional<std::vector<int64_t>> GetRanking(bool total);
  /// The server's answer; none for a refusal, a failure or a score below 1.
  static std::optional<std::u16string> SendRankScore(bool total, int64_t score);
  static std::optional<std::u16string> SendTotalScore(int64_t score) {
    return SendRankScore(true, score);
  }
  static std::optional<std::u16string> SendWeeklyScore(int64_t score) {
    return SendRankScore(false, score);
  }

  /// On the UI thread it leaves the request to a thread of its own.
  static void ConnectAccessCounter(std::u16string_view title, int state = COUNT_STATE_FULL);
  static void ConnectShopAccessCounter(std::u16string_view item, int state = COUNT_STATE_FULL) {
    ConnectAccessCounter(item, state);
  }
};

}  // namespace game
