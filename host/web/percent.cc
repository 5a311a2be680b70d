/*
 * Encodes and decodes through curl, whose buffers have to go back through curl_free, which Owned
 * sees to.
 */
#include "host/web/percent.h"

#include <curl/curl.h>

#include <memory>

namespace host {
namespace {

using Owned = std::unique_ptr<char, void (*)(void*)>;

}  // namespace

std::string PercentEncode(std::string_view utf8) {
  if (utf8.empty()) return {};  // a length of 0 would mean "up to the closing zero"
  const Owned encoded(curl_easy_escape(nullptr, utf8.data(), static_cast<int>(utf8.size())),
                      curl_free);
  return encoded.get();
}

std::string PercentDecode(std::string_view encoded) {
  if (encoded.empty()) return {};
  int length = 0;
  const Owned text(
      curl_easy_unescape(nullptr, encoded.data(), static_cast<int>(encoded.size()), &length),
      curl_free);
  // The length comes from curl because decoded bytes may include zeros: "a%00b" gives three bytes,
  // not one.
  return {text.get(), static_cast<size_t>(length)};
}

}  // namespace host
