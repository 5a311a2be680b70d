/*
 * Sends keys as a web form and polls for the reply. DoProcOnSrv empties the shared answer, builds
 * the request and returns a step that fills the answer when the request is done. GetRetOfSrvProc
 * hands out that same string by reference, so a later post changes what its caller sees.
 */
#include "framework/app/form_post.h"

#include <memory>

#include "framework/online/http.h"
#include "framework/util/log.h"
#include "host/base/text.h"
#include "host/web/web_request.h"
#include "javalib/numbers.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

constexpr int TIMEOUT_SEC = 10;

std::u16string answer;

std::vector<uint8_t> EncodeForm(std::span<const std::u16string> keys) {
  std::u16string form;
  for (size_t i = 0; i < keys.size(); ++i) {
    if (i > 0) form += u'&';
    // Numbers start at 1, so the keys a and b give keyword1=a&keyword2=b. Encoding each key keeps
    // an & inside it from starting a new field.
    form += u"keyword" + JInteger::ToString(static_cast<int>(i) + 1) + u"=" +
            URLEncoder::Encode(keys[i]);
  }
  const std::string bytes = host::ToUtf8(form);
  return {bytes.begin(), bytes.end()};
}

}  // namespace

std::function<bool()> FormPost::DoProcOnSrv(std::u16string_view url,
                                            std::span<const std::u16string> keys) {
  answer.clear();
  host::WebRequest::Options options{.post = EncodeForm(keys), .timeout_seconds = TIMEOUT_SEC};
  options.headers["Content-Type"] = "application/x-www-form-urlencoded";
  // Copies of the returned step share this one request.
  const auto request =
      std::make_shared<host::WebRequest>(host::ToUtf8(Http::GetHttpsUrl(url)), std::move(options));
  return [request] {
    if (!request->IsDone()) return true;
    // A status such as 404 counts as failure even without an error text, so an error page is not
    // taken for the answer.
    const bool failed = !request->Error().empty() || request->Status() >= 400;
    if (failed) Log::Info(u"A form could not be posted: " + host::ToUtf16(request->Error()));
    const std::vector<uint8_t>& bytes = request->Answer();
    answer =
        failed ? u"" : host::ToUtf16({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    return false;
  };
}

const std::u16string& FormPost::GetRetOfSrvProc() {
  return answer;
}

}  // namespace velmo::loom
