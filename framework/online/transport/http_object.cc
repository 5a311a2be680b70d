/*
 * Sends a web request, blocks until its answer is there, and records what went wrong. `Connect`
 * repeats `Request` for as long as the network fails and the player wants another try. `Request`
 * prepares the address, lets `Fetch` wait for the bytes and `Read` take them apart.
 * `networkFailed_` carries the verdict of `Fetch` back to `Connect`, while `error_` is marked as
 * failed at the start and cleared only after both have succeeded.
 */
#include "framework/online/transport/http_object.h"

#include <array>
#include <utility>

#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/online/transport/request_budget.h"
#include "framework/online/transport/retry_box.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/scoped_flag.h"
#include "framework/util/text/web_address.h"
#include "host/base/log.h"
#include "host/base/text.h"
#include "host/web/web_request.h"
#include "javalib/jcalendar.h"
#include "javalib/jstring.h"
#include "javalib/jthread.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

// In milliseconds. It is also about how long an interrupt can go unnoticed.
constexpr int64_t kPollInterval = 10;
/// 1234567890: tells the server that the body has arrived whole.
constexpr std::array<uint8_t, 4> kEndMark{0x49, 0x96, 0x02, 0xD2};

/// Keeps caches on the way from answering in the server's place.
std::u16string WithTimeStamp(std::u16string_view url) {
  // "a.php" goes on with "?_ts=", "a.php?x=1" with "&_ts=". Each retry passes through here again
  // and gets a new stamp.
  JCalendar now = JCalendar::GetInstance();
  now.SetTimeInMillis(ClockTime::GetTime());
  return std::u16string(url) + (url.find(u'?') == url.npos ? u"?" : u"&") +
         now.GetString(u"_ts=[YYYY][MM][DD][HH][mm][ss]");
}

host::WebRequest::Options ToWebOptions(const RequestBody& send, const RequestOptions& options) {
  host::WebRequest::Options web{.post = send,
                                .connect_seconds = options.connectSeconds,
                                .timeout_seconds = options.timeoutSeconds};
  // The mark goes behind the copy in `web`, so the caller's body stays as it was and a retry
  // doesn't add a second one. A GET has no body to mark.
  if (web.post && options.endMark && Config::POST_MARK) {
    web.post->insert(web.post->end(), kEndMark.begin(), kEndMark.end());
  }
  return web;
}

std::u16string FailureOf(const host::WebRequest& request) {
  // Without an error text the status has to do, as in "The server answers 404".
  if (!request.Error().empty()) return host::ToUtf16(request.Error());
  return u"The server answers " + JInteger::ToString(request.Status());
}

/// For whoever runs the server. The text of a refusal is the player's, and may name them.
std::u16string ReasonOf(const std::exception& failure, const std::u16string& answer) {
  constexpr size_t kLongest = 200;  // of a page, say
  const auto* refusal = dynamic_cast<const RefusalException*>(&failure);
  if (!refusal) return Describe(failure);
  return refusal->Code() ? u"The service refuses with code " + JInteger::ToString(*refusal->Code())
                         : u"The answer doesn't begin with OK: " + answer.substr(0, kLongest);
}

}  // namespace

std::u16string HttpError::TextForPlayer() const {
  // Even an empty text from the server counts as one; the hint is for an absent text.
  if (text) return *text;
  if (Language::Japanese()) return Language::LT(u"通信を許可し電波状況<br>を確認して下さい").str();
  return u"Make sure to allow connection to network and<br>check your signal quality.";
}

Bytes HttpObject::Connect(std::u16string_view url, const RequestBody& send, bool check) {
  // Without `split` there is exactly one part, even for an empty payload, so `front` is valid.
  return std::move(Connect(url, send, RequestOptions{.check = check}).front());
}

AnswerParts HttpObject::Connect(std::u16string_view url, const RequestBody& send,
                                const RequestOptions& options) {
  // No server keeps these scores, yet whoever asks for them expects an answer.
  if (url.find(u"get_score.php") != url.npos) return {StringEx::GetBytes(u"OK\n0,0")};

  // Made outside the loop, because the box remembers that it has asked before and then pauses
  // first.
  RetryBox box(
      u"ネットワーク接続に失敗しました。\n電波が無いか、通信が許可されていない可能性があります。",
      u"Failure to network connection. \nOr radio waves do not, there is a possibility "
      u"that the communication is not permitted.");
  while (true) {
    try {
      return Request(url, send, options);
    } catch (const std::exception&) {
      // A refusal, an interrupt or a missing address leaves `networkFailed_` false and is thrown
      // on without a question. The box is asked last, so it shows up only where a retry is
      // allowed.
      const bool mayRetry = networkFailed_ && (retryEnable_ || options.retry);
      if (!mayRetry || !box.Ask()) throw;
    }
  }
}

std::u16string HttpObject::PopErrorText() {
  // Taken before the reset, after which only the hint at the network would be left. The code and
  // the address stay as they are.
  std::u16string text = GetErrorText();
  error_.text.reset();
  return text;
}

AnswerParts HttpObject::Request(std::u16string_view url, const RequestBody& send,
                                const RequestOptions& options) {
  // Both belong to a single try. An interrupt that came before this point is dropped.
  networkFailed_ = false;
  interrupted_ = false;
  // It counts as failed until it has come through.
  error_ = {.code = HttpError::HTTP_NG};
  const std::u16string address = WebAddress::Tidy(url);
  if (!WebAddress::Is(address)) throw IOException(u"No server is set for this request.");
  // Stored before sending, so that the address is known whether `Fetch` or `Read` fails.
  error_.url = WithTimeStamp(address);
  if (options.secure) error_.url = Http::GetHttpsUrl(error_.url);
  try {
    AnswerParts parts = Read(Fetch(error_.url, send, options), options);
    error_ = {};
    return parts;
  } catch (const std::exception& failure) {
    // The player is told no more than to look at the connection.
    host::WriteLog(Http::ForLog(error_.url) + u": " + ReasonOf(failure, error_.answer));
    throw;
  }
}

Bytes HttpObject::Fetch(const std::u16string& address, const RequestBody& send,
                        const RequestOptions& options) {
  if (Config::TRACE_URL) Log::Info(u"[URL] " + Http::ForLog(address));
  if (!Config::INTERNET) {
    throw IOException(u"インターネット通信は無効です！。Config.INTERNETを確認してください。");
  }
  // Tells `IsConnect` that a request is on its way, for as long as this scope lasts.
  const ScopedFlag connecting(connecting_);
  const host::WebRequest request(host::ToUtf8(address), ToWebOptions(send, options));
  auto lastPoll = RequestBudget::Clock::now();
  while (!request.IsDone()) {
    if (interrupted_) throw InterruptedException();
    const auto now = RequestBudget::Clock::now();
    // Charges the whole time since the last round, not just the sleep: rounds at 0, 12 and 25 ms
    // cost 12 and then 13. A spent budget counts as a failed network, so a retry may be offered.
    networkFailed_ = !RequestBudget::Spend(now - std::exchange(lastPoll, now));
    if (networkFailed_) throw IOException(u"The server took too long.");
    JThread::Sleep(kPollInterval);
  }
  // Taken before the failure is thrown, so that `error_` still tells a 404 from no answer at all.
  error_.status = request.Status();
  networkFailed_ = request.Failed();
  if (networkFailed_) throw IOException(FailureOf(request));
  return request.Answer();
}

AnswerParts HttpObject::Read(const Bytes& answer, const RequestOptions& options) {
  try {
    return ReadAnswer(answer, options.check, options.split);
  } catch (const RefusalException& refusal) {
    // A refusal that starts with the line "2" gives `ERROR_MAINTENANCE`; one without a number
    // gives `HTTP_NG`. Malformed parts are no refusal and pass by this handler, leaving `error_`
    // as `Request` prepared it.
    error_.code = refusal.Code().value_or(HttpError::HTTP_NG);
    error_.text = refusal.DisplayMessage();
    error_.answer = JString::New(answer);
    Log::Info(u"Http\t\t[error]" + JInteger::ToString(error_.code));
    throw;
  }
}

}  // namespace velmo::loom
