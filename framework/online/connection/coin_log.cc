/*
 * Reports coin gains and losses to the server as sums per Japanese day. SendCoinLog skips changes
 * up to lastCoinTime_, sums up the rest and hands the bytes to ConnectCoinLog, which builds the
 * address and sends them. lastCoinTime_ moves on only when that returns true, so the changes of a
 * refused log still count as unsent.
 */
#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/online/connection/service_connection.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/service_addresses.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jlocale.h"

namespace velmo::loom {
namespace {

using CoinChange = ServiceConnection::CoinChange;

/// The gains and losses of one day; of a part of it, where they would not fit the server's columns.
struct CoinDay {
  int64_t time;  // of its first change
  int64_t gains = 0, losses = 0;
};

constexpr int64_t kLargestSum = 999'999'999, kLargestChunk = 1'000'000'000;

/// The server counts days by Japan's time, which has no summer time.
int64_t JapaneseDay(int64_t time) {
  constexpr int64_t kHour = 3'600'000;
  // 15:00 UTC becomes hour 24 here, which begins Japan's next day.
  return (time / kHour + 9) / 24;
}

void AddChunk(std::vector<CoinDay>& days, int64_t time, int64_t chunk) {
  const int64_t gain = std::max<int64_t>(chunk, 0), loss = std::max<int64_t>(-chunk, 0);
  // Only the last entry is compared, so changes of a day have to stand together to share one.
  // 500,000,000 and then 600,000,000 gained on one day make two entries.
  const bool fits = !days.empty() && JapaneseDay(days.back().time) == JapaneseDay(time) &&
                    days.back().gains + gain <= kLargestSum &&
                    days.back().losses + loss <= kLargestSum;
  if (!fits) days.push_back({time});
  days.back().gains += gain;
  days.back().losses += loss;
}

std::vector<CoinDay> SumUp(std::span<const CoinChange> log, int64_t after) {
  std::vector<CoinDay> days;
  // Bound as a copy, so that `left` can be counted down without touching the log.
  for (auto [time, left] : log) {
    while (time > after && left != 0) {
      // -2,500,000,000 goes as -1,000,000,000 twice and then -500,000,000.
      const int64_t chunk = std::clamp(left, -kLargestChunk, kLargestChunk);
      AddChunk(days, time, chunk);
      left -= chunk;
    }
  }
  return days;
}

Bytes WriteDays(const std::vector<CoinDay>& days) {
  ByteArrayOutputStream os;
  for (const CoinDay& day : days) {
    for (const int64_t number : {day.time / 1000, day.gains, day.losses}) {
      StreamUtil::WriteInt(os, static_cast<int32_t>(number));
    }
  }
  return os.ToByteArray();
}

}  // namespace

void ServiceConnection::SendCoinLog(std::span<const CoinChange> log, bool async) {
  const std::vector<CoinDay> days = SumUp(log, lastCoinTime_);
  if (days.empty() || !ConnectCoinLog(WriteDays(days), async)) return;
  // There are days, so the log is not empty, as max requires.
  lastCoinTime_ = std::ranges::max(log, {}, &CoinChange::time).time;
}

bool ServiceConnection::ConnectCoinLog(const Bytes& send, bool async) {
  // Offline counts as done, which moves lastCoinTime_ past these changes.
  if (OfflineMode()) return true;
  const std::u16string script = ServiceAddresses::Join(
      ServiceAddresses::UsesTestServers() ? GetCommonServer() : ServiceAddresses::COIN_LOG_SERVER,
      u"com/cgi/coin.php" + MakeQuery(u"userid", GetUserId()) +
          MakeQuery(u"pkg", VelmoPlugin::GetPackageName()) +
          MakeQuery(u"c", JLocale::GetDefault().GetCountry()));
  if (script.empty() || !CheckUserId()) return false;
  if (async) {
    ConnectAsync(script, send, ConnectTask::kNoLimit, ConnectTask::kNoLimit);
  } else {
    Connect(script, send);
  }
  return true;
}

}  // namespace velmo::loom
