/*
 * Sends a list of keys as a form and lets the caller poll for the answer. `DoProcOnSrv` encodes
 * the keys and creates the request; the two getters only look at it and never wait.
 */
#include "framework/online/transport/form_post.h"

#include "framework/online/http.h"
#include "framework/util/text/web_address.h"
#include "host/base/text.h"
#include "host/web/web_request.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

constexpr int kTimeoutSeconds = 10;

// Numbers the fields from 1 in the order of the keys: "x" and "y" become keyword1=x&keyword2=y.
Bytes EncodeForm(std::span<const std::u16string> keys) {
  std::u16string form;
  for (int number = 1; const std::u16string& key : keys) {
    if (!form.empty()) form += u'&';
    form += u"keyword" + JInteger::ToString(number++) + u"=" + URLEncoder::Encode(key);
  }
  return StringEx::GetBytes(form);
}

}  // namespace

FormPost FormPost::DoProcOnSrv(std::u16string_view url, std::span<const std::u16string> keys) {
  FormPost post;
  // Without a usable address the post has no request: it counts as done at once, and its text is
  // empty.
  if (!WebAddress::Is(url)) return post;
  host::WebRequest::Options options{.post = EncodeForm(keys), .timeout_seconds = kTimeoutSeconds};
  options.headers["Content-Type"] = "application/x-www-form-urlencoded";
  post.request_ =
      std::make_shared<host::WebRequest>(host::ToUtf8(Http::GetHttpsUrl(url)), std::move(options));
  return post;
}

bool FormPost::IsDone() const {
  return !request_ || request_->IsDone();
}

std::u16string FormPost::GetRetOfSrvProc() const {
  if (!request_ || !request_->IsDone() || request_->Failed()) return {};
  return JString::New(request_->Answer());
}

}  // namespace velmo::loom
