#include "framework/online/http.h"

#include "framework/app/config.h"
#include "framework/app/dialog.h"
#include "framework/lang/language.h"
#include "framework/util/exceptions.h"
#include "framework/util/log.h"
#include "framework/util/string_util.h"
#include "host/base/text.h"
#include "host/web/web_request.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

constexpr int kTimeout = 60;  // seconds
constexpr uint8_t kEndMark[] = {0x49, 0x96, 0x02, 0xD2};

/// The state of this thread's last request.
struct LastRequest {
  int code = 0;
  std::optional<std::u16string> text;
};
thread_local LastRequest last_request;

std::u16string ToText(std::span<const uint8_t> bytes) {
  return host::ToUtf16({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

bool AskToRetry() {
  const bool japanese = Language::Japanese();
  const int type = Config::GUI_DIALOG ? Dialog::DIALOG_ERROR : Dialog::DIALOG_YESNO;
  Dialog dialog(type, japanese ? u"接続確認" : u"Connection");
  dialog.SetText(japanese ? u"ネットワーク接続に失敗しました。\n"
                            u"電波が無いか、通信が許可されていない可能性があります。"
                          : u"Failure to network connection. \nOr radio waves do not, there is a "
                            u"possibility that the communication is not permitted.");
  if (!Config::GUI_DIALOG) {
    dialog.SetButtons(japanese ? std::vector<std::u16string>{u"再接続", u"中止"}
                               : std::vector<std::u16string>{u"Retry", u"Cancel"});
  }
  return dialog.ShowSelection() == Dialog::BUTTON_YES;
}

}  // namespace

Bytes HttpObject::Connect(std::u16string_view url, const std::optional<Bytes>& send, bool check) {
  for (bool again = false;; again = true) {
    try {
      return Request(url, send, check);
    } catch (const std::exception&) {
      if (errorCode_ == 0) errorCode_ = Http::HTTP_NG;
      if (!canRetry_) throw;
      if (again) JThread::Sleep(500);
      if (!AskToRetry()) throw;
    }
  }
}

Bytes HttpObject::Request(std::u16string_view url, const std::optional<Bytes>& send, bool check) {
  canRetry_ = false;
  errorCode_ = Http::HTTP_OK;
  errorText_.reset();
  if (!Config::INTERNET) {
    throw IOException(u"インターネット通信は無効です！。Config.INTERNETを確認してください。");
  }
  const std::u16string address = Http::GetHttpsUrl(url);
  if (Config::TRACE_URL && Config::PRINT) Log::Info(u"[URL] " + address);
  host::WebRequest::Options options{.post = send, .timeout_seconds = kTimeout};
  if (options.post && Config::POST_MARK) {
    options.post->insert(options.post->end(), std::begin(kEndMark), std::end(kEndMark));
  }
  host::WebRequest request(host::ToUtf8(address), std::move(options));
  while (!request.IsDone()) JThread::Sleep(10);
  if (!request.Error().empty() || request.Status() >= 400) {
    canRetry_ = retryEnable_;
    throw IOException(request.Error().empty()
                          ? u"The server answers " + JInteger::ToString(request.Status())
                          : host::ToUtf16(request.Error()));
  }
  return check ? CheckAnswer(request.Answer()) : request.Answer();
}

/// "OK" and the data, with one byte between them; or another word, and lines with a code and a
/// text.
Bytes HttpObject::CheckAnswer(const Bytes& answer) {
  if (answer.size() < 2) {
    throw IOException(u"response " + JInteger::ToString(static_cast<int>(answer.size())) +
                      u" bytes");
  }
  const auto data = std::span(answer).subspan(std::min<size_t>(answer.size(), 3));
  if (answer[0] == 'O' && answer[1] == 'K') return {data.begin(), data.end()};
  const std::u16string text = ToText(data);
  const std::vector<std::u16string> lines = StringUtil::Split(text, u"\n");
  try {
    errorCode_ = JInteger::ParseInt(lines.empty() ? u"" : lines[0]);
    errorText_ = StringUtil::Replace(lines.size() > 1 ? lines[1] : u"", u"|", u"\n");
  } catch (const Exception&) {
    errorCode_ = Http::HTTP_NG;
    errorText_ = StringUtil::Replace(text, u"\n", u" ");
  }
  throw VelmoException(u"http error", *errorText_, nullptr);
}

Bytes Http::Connect(std::u16string_view url, const std::optional<Bytes>& send, bool check) {
  HttpObject http(IsRetryEnable);
  struct Keep {
    ~Keep() { last_request = {http.GetErrorCode(), http.GetErrorText()}; }
    const HttpObject& http;
  } keep{http};
  return http.Connect(url, send, check);
}

int Http::GetErrorCode() {
  return last_request.code;
}
std::optional<std::u16string> Http::GetErrorText() {
  return last_request.text;
}

std::u16string Http::GetHttpsUrl(std::u16string_view url) {
  return Config::HTTPS ? StringUtil::Replace(url, u"http://", u"https://") : std::u16string(url);
}

}  // namespace velmo::loom
