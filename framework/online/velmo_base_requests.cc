/*
 * Builds, sends, queues and stores requests to the online service. Each address gets the same
 * common parameters and then goes to `Http::Connect`, either at once or through `queue_`, which
 * `ExecuteQueue` works off from the front while the client is logged in and online. `lock_` guards
 * the queue, the list of connected threads and `lastCoinTime_`, and is not held during a transfer.
 * `SendCoinLog` condenses coin changes into entries by day and uses `lastCoinTime_` to leave out
 * what it has already handled.
 */
#include <algorithm>

#include "framework/app/config.h"
#include "framework/io/stream_util.h"
#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/velmo_plugin.h"
#include "framework/util/clock_time.h"
#include "framework/util/log.h"
#include "host/base/text.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

constexpr size_t kLongestQueue = 1000;

/// The common parameters of every request.
std::u16string CommonQuery(const std::u16string& userId) {
  std::u16string query = u"pid=" + JInteger::ToString(Config::PID) + u"&ver=" +
                         JInteger::ToString(Config::APPLI_VERSION) + u"&pkg=" +
                         URLEncoder::Encode(VelmoPlugin::GetPackageName()) + u"&hl=" +
                         (Language::Japanese() ? u"ja" : u"en");
  if (!userId.empty()) query += u"&userid=" + URLEncoder::Encode(userId);
  return query;
}

std::u16string WithCommonQuery(std::u16string_view address, const std::u16string& userId) {
  const bool has_query = address.find(u'?') != address.npos;
  return std::u16string(address) + (has_query ? u"&" : u"?") + CommonQuery(userId);
}

/// The gains and losses of one day.
struct CoinDay {
  int64_t day;
  int64_t time;
  int64_t gains = 0, losses = 0;
};

constexpr int64_t kLargestSum = 999999999, kLargestPart = 1000000000;

/// The server counts days by Japan's time.
int64_t JapaneseDay(int64_t time) {
  constexpr int64_t kHour = 3600000;
  // 54000000, which is 15:00 UTC on day 0, becomes 86400000 / 86400000 = 1: midnight in Japan
  // starts the next day.
  return (time + 9 * kHour) / (24 * kHour);
}

// Adds the change to the last entry, or opens a new one for another day or when a sum would grow
// too large. 2500000000 is cut into 1000000000, 1000000000 and 500000000, and each part opens its
// own entry for the same day. Only the last entry is compared, so a log out of order may repeat a
// day; a change of 0 adds nothing.
void AddChange(std::vector<CoinDay>& days, const VelmoBase::CoinChange& change) {
  for (int64_t left = change.change; left != 0;) {
    const int64_t part = std::clamp(left, -kLargestPart, kLargestPart);
    left -= part;
    const int64_t gain = std::max<int64_t>(part, 0), loss = std::max<int64_t>(-part, 0);
    const int64_t day = JapaneseDay(change.time);
    if (days.empty() || days.back().day != day || days.back().gains + gain > kLargestSum ||
        days.back().losses + loss > kLargestSum) {
      days.push_back({day, change.time});
    }
    days.back().gains += gain;
    days.back().losses += loss;
  }
}

Bytes WriteCoinDays(const std::vector<CoinDay>& days) {
  ByteArrayOutputStream os;
  for (const CoinDay& day : days) {
    // Seconds instead of milliseconds, so that the time fits 32 bits. It is the time of the change
    // that opened the entry.
    StreamUtil::WriteInt(os, static_cast<int32_t>(day.time / 1000));
    StreamUtil::WriteInt(os, static_cast<int32_t>(day.gains));
    StreamUtil::WriteInt(os, static_cast<int32_t>(day.losses));
  }
  return os.ToByteArray();
}

}  // namespace

VelmoBase::Connection::Connection(VelmoBase& service) : service_(service) {
  const std::lock_guard guard(service_.lock_);
  service_.connected_.push_back(std::this_thread::get_id());
}

VelmoBase::Connection::~Connection() {
  const std::lock_guard guard(service_.lock_);
  // Removes one entry only, since a thread with nested connections is listed once for each. The
  // object must end on the thread that made it, or that thread's id stays listed.
  const auto found = std::ranges::find(service_.connected_, std::this_thread::get_id());
  if (found != service_.connected_.end()) service_.connected_.erase(found);
}

void VelmoBase::Request::Serialize(OutputStream& os) const {
  StreamUtil::WriteString(os, url);
  StreamUtil::WriteBoolean(os, body.has_value());
  if (body) StreamUtil::Write(os, *body, true);
  StreamUtil::WriteLong(os, time);
  for (int i = 0; i < 3; ++i) StreamUtil::WriteByte(os, i == 0 ? 0 : -1);  // tries; no limits
}

VelmoBase::Request VelmoBase::Request::Deserialize(InputStream& stream) {
  Request request{StreamUtil::ReadString(stream).value_or(u""), std::nullopt, 0};
  if (StreamUtil::ReadBoolean(stream)) request.body = StreamUtil::Read(stream, true);
  request.time = StreamUtil::ReadLong(stream);
  // Skips the three bytes that `Serialize` writes last, so that whatever follows in the stream is
  // read from its right place.
  for (int i = 0; i < 3; ++i) StreamUtil::ReadByte(stream);
  return request;
}

std::u16string VelmoBase::MakeUrl(std::u16string_view script) const {
  const std::u16string address = Config::SERVICE_ADDRESS + u"android/gm" +
                                 JInteger::ToString(Config::PID) + u"/cgi/" +
                                 std::u16string(script);
  // The id is fixed here: a request that waits in the queue goes out under the id that was current
  // when it was made.
  return WithCommonQuery(address, GetUserId());
}

Bytes VelmoBase::SConnect(std::u16string_view host, std::u16string_view path,
                          const std::optional<Bytes>& body) {
  std::u16string address(host);
  if (!host.starts_with(u"http://") && !host.starts_with(u"https://")) {
    address = u"http://" + address;
  }
  if (address.starts_with(u"http://")) address.replace(0, 4, u"https");
  return Http::Connect(WithCommonQuery(address + std::u16string(path), GetInstance().GetUserId()),
                       body, true);
}

int VelmoBase::GetAsyncConnectNum() const {
  const std::lock_guard guard(lock_);
  return static_cast<int>(queue_.size());
}

void VelmoBase::ExecuteAsyncConnects() {
  try {
    GetInstance().ExecuteQueue();
  } catch (const std::exception& failure) {
    Log::Info(u"Queued requests wait for the next time: " + Describe(failure));
  }
}

void VelmoBase::ExecuteQueue() {
  // Two threads at once would both take the front request and send it twice.
  const std::lock_guard run(sending_);
  while (login_ && !offline_) {
    std::optional<Request> request;
    {
      const std::lock_guard guard(lock_);
      if (queue_.empty()) return;
      request = queue_.front();
    }
    // `lock_` is free meanwhile, so others can add requests. If this throws, the erase below
    // doesn't happen and the request stays for the next call.
    Http::Connect(request->url, request->body, true);
    const std::lock_guard guard(lock_);
    queue_.erase(queue_.begin());
  }
}

void VelmoBase::ConnectTime() {
  int64_t time = JSystem::CurrentTimeMillis();
  if (!offline_) {
    const Bytes answer = Http::Connect(MakeUrl(u"time.php"), std::nullopt, true);
    time = JLong::ParseLong(
        host::ToUtf16({reinterpret_cast<const char*>(answer.data()), answer.size()}));
  }
  constexpr int kPrecision = 10;
  ClockTime::SetTime(time, kPrecision);
}

bool VelmoBase::ConnectUser(std::u16string_view operationMode, std::u16string_view other) {
  // Offline nothing is sent, yet the result is true; false means that there is no usable id.
  if (offline_) return true;
  const std::u16string user = GetUserId();
  if (user.empty() || user == u"-1") return false;
  const std::string text = host::ToUtf8(user + std::u16string(other));
  Http::Connect(MakeUrl(u"user_operation.php?mode=" + URLEncoder::Encode(operationMode)),
                Bytes(text.begin(), text.end()), true);
  return true;
}

void VelmoBase::SendCoinLog(std::span<const CoinChange> log, bool async) {
  if (offline_ || GetUserId().empty()) return;
  int64_t sent, newest = 0;
  {
    const std::lock_guard guard(lock_);
    sent = lastCoinTime_;
  }
  std::vector<CoinDay> days;
  for (const CoinChange& change : log) {
    newest = std::max(newest, change.time);
    // With `sent` at 100, changes at 90 and 100 are left out and one at 130 goes in; 130 is then
    // the new mark.
    if (change.time > sent) AddChange(days, change);
  }
  if (days.empty()) return;
  Request request{MakeUrl(u"coin.php"), WriteCoinDays(days), ClockTime::GetTime()};
  // Sent before the mark moves: if this throws, the same changes still count as new in the next
  // call.
  if (!async) Http::Connect(request.url, request.body, true);
  const std::lock_guard guard(lock_);
  if (async) {
    queue_.push_back(std::move(request));
    if (queue_.size() > kLongestQueue) queue_.erase(queue_.begin());
  }
  lastCoinTime_ = newest;
}

}  // namespace velmo::loom
