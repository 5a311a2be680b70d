#include "framework/online/device/analytics_tracker.h"

#include <deque>
#include <mutex>
#include <optional>
#include <random>
#include <vector>

#include "framework/io/files/player_prefs.h"
#include "framework/online/http.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "host/base/text.h"
#include "host/web/percent.h"
#include "javalib/jlocale.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace velmo::loom::inline analytics {
namespace {

constexpr std::u16string_view ANALYTICS_KEY = u"_AnalyticsTracker";
constexpr char16_t kFormat = u'1';  // the stored queue's first character

// What can't be sent must not fill the store.
constexpr size_t kLongestQueue = 100;
constexpr int kMostTries = 10;
constexpr int64_t kOldestHit = int64_t{7} * 24 * 60 * 60 * 1000;

/// One hit, ready to be requested.
struct AnalyticsData {
  std::u16string Url;
  int Retry = 0;  // tries that failed
  int64_t Date = 0;

  bool IsHopeless(int64_t now) const { return Retry >= kMostTries || now - Date > kOldestHit; }
};

struct Tracker {
  /// Of all below. The UI thread waits for it, and the clock may have to ask the UI thread: so
  /// nobody reads the clock while holding it.
  std::mutex lock;
  std::deque<AnalyticsData> queue;
  bool setup = false;
  bool sending = false;
};

Tracker& The() {
  static auto* tracker = new Tracker;  // the sending thread may outlive the program's statics
  return *tracker;
}

std::u16string Number(int64_t number) {
  return host::ToUtf16(std::to_string(number));
}

std::u16string Encode(std::u16string_view text) {
  return host::ToUtf16(host::PercentEncode(host::ToUtf8(text)));
}

/// A new one for every hit, so that hits can't be traced to a player.
std::u16string MakeClientId() {
  constexpr char kDigits[] = "0123456789abcdef";
  std::random_device random;
  std::string id = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
  for (char& c : id) {
    if (c == 'x') c = kDigits[random() % 16];
  }
  return host::ToUtf16(id);
}

std::u16string GetApplicationName() {
  const std::u16string package = VelmoPlugin::GetPackageName();
  return package.substr(package.rfind(u'.') + 1);
}

std::u16string MakePath(bool packageName, std::span<const std::u16string> parts) {
  std::u16string path;
  for (const std::u16string& part : parts) path += (&part == parts.data() ? u"" : u"/") + part;
  if (!path.starts_with(u'/')) path.insert(0, 1, u'/');
  return packageName ? u"/" + VelmoPlugin::GetPackageName() + path : path;
}

std::u16string MakeUrl(std::u16string_view id, std::u16string_view path) {
  std::random_device random;
  return AnalyticsTracker::COLLECT_ADDRESS + u"?&v=1&tid=" + std::u16string(id) + u"&cid=" +
         MakeClientId() + u"&t=pageview&dl=" + Encode(AnalyticsTracker::DOCUMENT_LOCATION) +
         u"&an=" + GetApplicationName() + u"&dp=" + Encode(path) + u"&z=" +
         Number(random() & 0x7FFFFFFF);
}

std::u16string Format(const std::deque<AnalyticsData>& queue) {
  std::u16string stored(1, kFormat);
  for (const AnalyticsData& hit : queue) {
    if (stored.size() > 1) stored += u'\n';
    stored += hit.Url + u'\t' + Number(hit.Retry) + u'\t' + Number(hit.Date);
  }
  return stored;
}

/// As far as the stored text can be read.
std::deque<AnalyticsData> Parse(std::u16string_view stored) {
  std::deque<AnalyticsData> queue;
  try {
    for (const std::u16string& line : StringUtil::Split(stored.substr(1), u"\n", true)) {
      const auto fields = StringUtil::Split(line, u"\t");
      if (fields.size() != 3) break;
      queue.push_back({fields[0], JInteger::ParseInt(fields[1]), JLong::ParseLong(fields[2])});
    }
  } catch (const std::exception& failure) {
    Log::Info(u"Some page views can't be read", failure);
  }
  return queue;
}

/// Counts the first start, by where the player came from when that is known.
void TrackInstall() {
  const auto referrer = VelmoPlugin::GetInstallReferrer();
  if (referrer && !referrer->empty()) {
    AnalyticsTracker::TrackPageView(true, AnalyticsTracker::INSTALL_ID,
                                    std::vector<std::u16string>{u"referrer", *referrer});
  } else if (!Config::LOOM_EDITOR && !Config::DEBUG &&
             Config::APPLI_TYPE == Config::APPLITYPE_ANDROID) {
    AnalyticsTracker::TrackPageView(
        true, AnalyticsTracker::INSTALL_ID,
        std::vector<std::u16string>{u"noreferrer", JLocale::GetDefault().ToString()});
  }
  AnalyticsTracker::Save();
}

/// The oldest hit that is still worth sending. None ends the sending, in one step with finding the
/// queue empty, so that a hit queued right now starts it again.
std::optional<AnalyticsData> TakeNext() {
  const int64_t now = ClockTime::GetTime();
  const std::lock_guard guard(The().lock);
  while (!The().queue.empty() && The().queue.front().IsHopeless(now)) The().queue.pop_front();
  if (!The().queue.empty()) return The().queue.front();
  The().sending = false;
  return std::nullopt;
}

/// Sends one hit; true when the next may follow.
bool SendOne(const AnalyticsData& hit) {
  bool sent = true;
  try {
    HttpObject(false).Connect(hit.Url, std::nullopt, false);
  } catch (const std::exception& failure) {
    Log::Info(u"A page view can't be sent: " + Describe(failure));
    sent = false;
  }
  {
    const std::lock_guard guard(The().lock);
    if (The().queue.empty() || The().queue.front().Url != hit.Url) return sent;
    if (sent) {
      The().queue.pop_front();
    } else {
      ++The().queue.front().Retry;
    }
  }
  AnalyticsTracker::Save();
  return sent;
}

void Run() {
  while (const std::optional<AnalyticsData> hit = TakeNext()) {
    if (SendOne(*hit)) continue;
    const std::lock_guard guard(The().lock);
    The().sending = false;
    return;
  }
}

}  // namespace

std::u16string AnalyticsTracker::COLLECT_ADDRESS;
std::u16string AnalyticsTracker::DOCUMENT_LOCATION;
std::u16string AnalyticsTracker::INSTALL_ID;

void AnalyticsTracker::Setup() {
  {
    const std::lock_guard guard(The().lock);
    if (The().setup || COLLECT_ADDRESS.empty()) return;
    The().setup = true;
  }
  try {
    const std::u16string stored = PlayerPrefs::GetString(ANALYTICS_KEY);
    if (stored.empty()) {
      TrackInstall();
    } else {
      const std::lock_guard guard(The().lock);
      The().queue = Parse(stored);
    }
    DispatchPageView();
  } catch (const std::exception& failure) {
    Log::Info(u"Page views are not counted", failure);
  }
}

void AnalyticsTracker::TrackPageView(bool packageName, std::u16string_view id,
                                     std::span<const std::u16string> parts) {
  {
    const std::lock_guard guard(The().lock);
    if (!The().setup) return;
  }
  AnalyticsData hit{MakeUrl(id, MakePath(packageName, parts)), 0, ClockTime::GetTime()};
  {
    const std::lock_guard guard(The().lock);
    The().queue.push_back(std::move(hit));
    if (The().queue.size() > kLongestQueue) The().queue.pop_front();
  }
  Save();
}

void AnalyticsTracker::DispatchPageView() {
  if (Config::LOOM_EDITOR) return;
  {
    const std::lock_guard guard(The().lock);
    if (!The().setup || The().queue.empty() || The().sending) return;
    The().sending = true;
  }
  JThread(Run).Start();
}

void AnalyticsTracker::Save() {
  UiThread::Run([] {
    std::u16string stored;
    {
      const std::lock_guard guard(The().lock);
      if (!The().setup) return;
      stored = Format(The().queue);
    }
    try {
      PlayerPrefs::SetString(ANALYTICS_KEY, stored);
      PlayerPrefs::Save();
    } catch (const std::exception& failure) {
      Log::Info(u"Page views are not kept for the next start", failure);
    }
  });
}

}  // namespace velmo::loom::inline analytics
