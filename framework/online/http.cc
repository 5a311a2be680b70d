#include "framework/online/http.h"

#include <memory>
#include <mutex>
#include <set>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/web_address.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

std::mutex lock;  // of these three, and of the errors that they point to
std::set<HttpObject*> running;
std::shared_ptr<HttpError> lastOfAny;
thread_local std::shared_ptr<HttpError> lastOfThisThread;

/// A request that can be interrupted while it runs, and leaves its error behind.
class ListedRequest : public HttpObject {
 public:
  ListedRequest() : HttpObject(Http::IsRetryEnable) {
    const std::lock_guard guard(lock);
    running.insert(this);
  }
  ~ListedRequest() {
    const std::lock_guard guard(lock);
    running.erase(this);
    lastOfAny = lastOfThisThread = std::make_shared<HttpError>(GetError());
  }
};

/// None before any request. `forget` may change what stays.
std::optional<HttpError> LastError(void (*forget)(HttpError&) = nullptr) {
  const std::lock_guard guard(lock);
  HttpError* last = (lastOfThisThread ? lastOfThisThread : lastOfAny).get();
  if (!last) return std::nullopt;
  HttpError before = *last;
  if (forget) forget(*last);
  return before;
}

std::u16string TextOf(const std::optional<HttpError>& error) {
  return error ? error->TextForPlayer() : u"";
}

void WarnOnUiThread(std::u16string_view url) {
  if (!Config::DEBUG || !RunState::GetRunState() || !UiThread::IsCurrent()) return;
  VelmoPlugin::ShowToast(
      u"UIスレッドで通信が行われました。\niOS版ではフリーズします。\n" + Http::ForLog(url), 0);
}

}  // namespace

Bytes Http::Connect(std::u16string_view url, const RequestBody& send, bool check) {
  return std::move(Connect(url, send, check, false).front());
}

AnswerParts Http::Connect(std::u16string_view url, const RequestBody& send, bool check,
                          bool split) {
  return Connect(url, send, RequestOptions{.check = check, .split = split});
}

AnswerParts Http::Connect(std::u16string_view url, const RequestBody& send,
                          const RequestOptions& options) {
  WarnOnUiThread(url);
  return ListedRequest().Connect(url, send, options);
}

void Http::Interrupt() {
  const std::lock_guard guard(lock);
  for (HttpObject* request : running) request->Interrupt();
}

int Http::GetErrorCode() {
  return LastError().value_or(HttpError()).code;
}

int Http::GetErrorStatus() {
  return LastError().value_or(HttpError()).status;
}

std::u16string Http::GetErrorText() {
  return TextOf(LastError());
}

std::u16string Http::GetErrorText2() {
  return LastError().value_or(HttpError()).answer;
}

std::u16string Http::GetErrorUrl() {
  return LastError().value_or(HttpError()).url;
}

int Http::PopErrorCode() {
  return LastError([](HttpError& error) { error.code = HTTP_OK; }).value_or(HttpError()).code;
}

std::u16string Http::PopErrorText() {
  return TextOf(LastError([](HttpError& error) { error.text.reset(); }));
}

std::u16string Http::PopErrorUrl() {
  return LastError([](HttpError& error) { error.url.clear(); }).value_or(HttpError()).url;
}

std::u16string Http::GetHttpsUrl(std::u16string_view url) {
  std::u16string address(url);
  if (!Config::HTTPS) return address;
  for (const auto& [legacy, secure] : HTTP_TO_HTTPS) {
    address = StringUtil::Replace(address, legacy, secure);
  }
  return StringUtil::Replace(address, u"http://", u"https://");
}

std::u16string Http::ForLog(std::u16string_view url) {
  return std::u16string(url.substr(0, url.find_first_of(u"?&")));
}

std::u16string ServiceAddresses::ToBase(std::u16string_view host) {
  std::u16string base = WebAddress::Tidy(host);
  if (base.empty()) return {};
  if (!WebAddress::Is(base)) base.insert(0, u"http://");
  if (!base.ends_with(u'/')) base += u'/';
  return Http::GetHttpsUrl(base);
}

}  // namespace velmo::loom
