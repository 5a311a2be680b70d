#include "tests/server/open_envelope.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>

namespace {

using Parameters = StandInRequest::Parameters;

constexpr std::string_view kQueryKey = "ebb";
constexpr std::string_view kEndMark = "\x49\x96\x02\xD2";

// A `%` with fewer than two characters after it stays as it is: "%41" becomes "A", but "a%2" stays
// "a%2".
std::string PercentDecoded(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '%' && i + 2 < text.size()) {
      plain +=
          static_cast<char>(std::strtol(std::string(text.substr(i + 1, 2)).c_str(), nullptr, 16));
      i += 2;
    } else {
      plain += text[i] == '+' ? ' ' : text[i];
    }
  }
  return plain;
}

// Keeps order and duplicates, of which `Find` returns the first. Pieces without `=` are dropped,
// and only values are decoded, not names.
Parameters Parse(std::string_view query) {
  Parameters parameters;
  while (!query.empty()) {
    const std::string_view piece = query.substr(0, query.find('&'));
    const size_t equals = piece.find('=');
    if (equals != piece.npos) {
      parameters.emplace_back(piece.substr(0, equals), PercentDecoded(piece.substr(equals + 1)));
    }
    // The last piece has no `&` behind it, so the step of one more must not pass the end.
    query.remove_prefix(std::min(piece.size() + 1, query.size()));
  }
  return parameters;
}

std::optional<std::string> Find(const Parameters& parameters, std::string_view name) {
  const auto found = std::ranges::find(parameters, name, &Parameters::value_type::first);
  return found != parameters.end() ? std::optional(found->second) : std::nullopt;
}

std::string Unsealed(std::string_view base64) {
  constexpr std::string_view kDigits =
      "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
  std::string text;
  size_t bits = 0, count = 0;
  for (const char digit : base64.substr(0, base64.find('='))) {
    bits = bits << 6 | kDigits.find(digit);
    // Each digit adds 6 bits, and a byte leaves once 8 are there. Four digits leave 0, 4, 2 and 0
    // bits over, and so give three bytes.
    if ((count += 6) < 8) continue;
    count -= 8;
    text += static_cast<char>(static_cast<char>(bits >> count) ^
                              kQueryKey[text.size() % kQueryKey.size()]);
  }
  return text;
}

std::string Md5(std::string_view bytes) {
  std::array<unsigned char, 16> digest{};
  EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr);
  std::string text;
  for (const unsigned char byte : digest) {
    text += {"0123456789abcdef"[byte / 16], "0123456789abcdef"[byte % 16]};
  }
  return text;
}

}  // namespace

std::string StandInRequest::Get(std::string_view name) const {
  if (const auto value = Find(sealed, name)) return *value;
  if (const auto value = Find(plain, name)) return *value;
  return Find(Parse(body.value_or("")), name).value_or("");
}

// Shows the sealed parameters alone if there are any, otherwise the plain ones. Values appear
// decoded, and "a=1&_ts=9&b=2" gives "a=1&b=2".
std::string StandInRequest::Query() const {
  std::string query;
  for (const auto& [name, value] : sealed.empty() ? plain : sealed) {
    if (name != "_ts") query += (query.empty() ? "" : "&") + name + "=" + value;
  }
  return query;
}

StandInRequest OpenEnvelope(std::string_view target, std::optional<std::string> body) {
  StandInRequest request{.path = std::string(target.substr(0, target.find('?')))};
  request.script = request.path.substr(request.path.rfind('/') + 1);
  // Skips the path and its `?`. A target without a query is no longer than its path, and the limit
  // makes that an empty query.
  request.plain = Parse(target.substr(std::min(request.path.size() + 1, target.size())));
  request.sealed = Parse(Unsealed(Find(request.plain, "_1").value_or("")));
  request.endMarked = body && body->ends_with(kEndMark);
  if (request.endMarked) body->resize(body->size() - kEndMark.size());
  request.body = std::move(body);
  return request;
}

bool HasRightDigests(const StandInRequest& request) {
  const std::optional<std::string> sealed = Find(request.plain, "_1");
  if (!sealed) return true;
  const auto ofBody = request.body ? std::optional(Md5(*request.body)) : std::nullopt;
  // Without a body `ofBody` is empty, so `_3` must then be missing too.
  return Find(request.plain, "_2") == Md5(*sealed) && Find(request.plain, "_3") == ofBody;
}
