#include "game/state/score_server.h"

#include <atomic>

#include "framework/app/application.h"
#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/encode_util.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/streams/stream_util.h"
#include "framework/lang/language.h"
#include "framework/online/device/analytics_tracker.h"
#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "framework/util/turn.h"
#include "game/state/analytics_tracker.h"
#include "game/util/framework.h"
#include "game/util/online_settings.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/encoding.h"
#include "javalib/jrandom.h"
#include "javalib/jstring.h"
#include "javalib/jthread.h"
#include "javalib/url_encoder.h"

namespace game {
namespace {

/// The gate takes one request at a time; a second one is turned away rather than kept waiting.
std::atomic<bool> gateIsBusy = false;

bool HasServer() {
  return !VelmoBase::OfflineMode() && !ScoreServer::GetHomeUrl().empty();
}

/// The package's name under the request's key, by which the gate knows the game.
Bytes GateBody(std::span<const uint8_t> key) {
  Bytes name = Encode(VelmoPlugin::GetPackageName(), u"UTF-8");
  Encrypter::Encode(name, key);
  return Encode(Base64::Encode(name), u"UTF-8");
}

std::u16string GateUrl(std::span<const uint8_t> key, int mode, std::u16string_view param) {
  std::u16string url = ScoreServer::GetHomeUrl() + u"php/gate.php?key=" +
                       URLEncoder::Encode(Base64::Encode(key)) + u"&mode=" +
                       JInteger::ToString(mode);
  if (mode == ScoreServer::PHP_MODE_COUNTER) url.append(u"&param=").append(param);
  return url.append(u"&").append(ScoreServer::URL_NEW_HOST);
}

bool IsRefusal(std::u16string_view answer) {
  return answer.find(u"NG") != answer.npos;
}

std::vector<int64_t> ParseScores(std::u16string_view answer, size_t headLines) {
  const std::vector<std::u16string> lines = StringUtil::Split(answer, u"\n");
  std::vector<int64_t> scores;
  for (size_t i = headLines; i < lines.size(); ++i) scores.push_back(JLong::ParseLong(lines[i]));
  return scores;
}

/// A server that can't be reached is the ordinary way of things, so failures are only logged.
template <typename Request>
auto OrNone(Request request) -> decltype(request()) {
  try {
    return request();
  } catch (const std::exception& failure) {
    Log::Info(Describe(failure));
    return std::nullopt;
  }
}

}  // namespace

std::u16string ScoreServer::GetHomeUrl() {
  const OnlineSettings& settings = OnlineSettings::Get();
  return OnlineSettings::Address(settings.gameServer, settings.gameFolder);
}

std::optional<Bytes> ScoreServer::ConnectPHP(int mode, std::u16string_view param) {
  const Turn turn(gateIsBusy);
  if (!turn.IsGranted() || !HasServer()) return std::nullopt;
  const std::array<uint8_t, 4> key = EncodeUtil::IntToByteAry(JRandom().NextInt(), false);
  return Http::Connect(GateUrl(key, mode, param), GateBody(key), false);
}

std::optional<std::vector<int64_t>> ScoreServer::GetRanking(bool total) {
  return OrNone([total]() -> std::optional<std::vector<int64_t>> {
    const auto reply = ConnectPHP(total ? PHP_MODE_GET_TOTAL_RANK : PHP_MODE_GET_WEEKLY_RANK);
    if (!reply) return std::nullopt;
    const std::u16string answer = JString::New(*reply);
    if (!IsRefusal(answer)) return ParseScores(answer, total ? 0 : 1);
    return Http::GetErrorCode() == 0 ? std::optional(std::vector<int64_t>()) : std::nullopt;
  });
}

std::optional<std::u16string> ScoreServer::SendRankScore(bool total, int64_t score) {
  if (score < 1 || !HasServer()) return std::nullopt;
  return OrNone([=]() -> std::optional<std::u16string> {
    ByteArrayOutputStream body;
    StreamUtil::WriteLong(body, score);
    const std::u16string url = GetHomeUrl() + u"php/ranking/" +
                               (total ? u"total/rank.php?" : u"weekly/weekly_rank.php?") +
                               std::u16string(URL_NEW_HOST);
    // These two scripts, unlike the gate, answer in UTF-16.
    std::u16string answer = Decode(Http::Connect(url, body.ToByteArray(), false), u"UTF-16LE");
    return IsRefusal(answer) ? std::nullopt : std::optional(std::move(answer));
  });
}

void ScoreServer::ConnectAccessCounter(std::u16string_view title, int state) {
  if (state != COUNT_STATE_PHP) AnalyticsTracker::TrackPageView(true, {});
  if (state == COUNT_STATE_ANALYTICS || !HasServer()) return;
  const auto count = [param = (Language::English() ? u"en_" : u"") + std::u16string(title)] {
    OrNone([&] { return ConnectPHP(PHP_MODE_COUNTER, param); });
  };
  IApplication::CheckUiThread() ? JThread(count).Start() : count();
}

}  // namespace game
