#include "framework/online/connection/envelope.h"

#include <algorithm>
#include <vector>

#include "framework/io/codecs/base64.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/codecs/md5.h"
#include "framework/io/scramble_keys.h"
#include "framework/lang/language.h"
#include "framework/online/transport/wire.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/web_address.h"
#include "host/base/regex.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"
#include "javalib/url_decoder.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

using Text = std::u16string;
using View = std::u16string_view;

/// A script's text taken apart.
struct Script {
  Text folder;  // only of a whole address
  Text path;
  Text query;  // each parameter behind an "&"
};

Script TakeApart(View cgi) {
  Script script;
  if (WebAddress::Is(cgi)) script.folder = cgi.substr(0, cgi.rfind(u'/') + 1);
  cgi.remove_prefix(script.folder.size());
  const size_t end = cgi.find(u'?') != cgi.npos ? cgi.find(u'?') : cgi.find(u'&');
  script.path = cgi.substr(0, end);
  if (end != cgi.npos && end + 1 < cgi.size()) script.query = u"&" + Text(cgi.substr(end + 1));
  return script;
}

Text WithCommonParameters(Text query, const Envelope& envelope) {
  const auto add = [&](const Text& name, View value) {
    if (query.find(name) == query.npos) query += Envelope::MakeQuery(name, value);
  };
  add(u"&pid=", JInteger::ToString(Config::PID));
  add(u"&ver=", JInteger::ToString(envelope.appliVersion));
  add(u"&userid=", envelope.userId);
  add(u"&pkg=", VelmoPlugin::GetPackageName());
  return StringUtil::Replace(query, u"&&", u"&");
}

/// Nothing for a script that names one itself.
Text ProductFolder(View cgi) {
  static const host::Regex kNamesFolder(u"/gm[0-9]+/cgi/");
  if (kNamesFolder.Finds(cgi)) return {};
  const bool phone = Config::APPLI_TYPE == Config::APPLITYPE_ANDROID ||
                     Config::APPLI_TYPE == Config::APPLITYPE_IPHONE;
  return (phone ? u"android/gm" : u"/gm") + JInteger::ToString(Config::PID) + u"/cgi/";
}

/// With its query still readable.
Text PlainAddress(View cgi, const Envelope& envelope) {
  const Script script = TakeApart(cgi);
  const Text call = script.path + u"?" + WithCommonParameters(script.query, envelope).substr(1);
  if (!script.folder.empty()) return script.folder + call;
  if (envelope.host.empty()) return {};
  Text address = envelope.host + ProductFolder(call) + call;
  return envelope.changeUrl ? envelope.changeUrl(std::move(address), call) : address;
}

Bytes Scrambled(Bytes bytes, std::string_view key) {
  Encrypter::Encode(bytes, ScrambleKeys::Bytes(key));
  return bytes;
}

Text Seal(View query) {
  const Text sealed = Base64::Encode(Scrambled(StringEx::GetBytes(query), ScrambleKeys::QUERY));
  return u"_1=" + URLEncoder::Encode(sealed) + u"&_2=" + MD5::GetValue(StringEx::GetBytes(sealed)) +
         u"&";
}

Text Unseal(View sealed) {
  const Bytes bytes = Base64::Decode(URLDecoder::Decode(sealed)).value_or(Bytes());
  return JString::New(Scrambled(bytes, ScrambleKeys::QUERY));
}

Text WithQueryUnsealed(Text url) {
  constexpr View kName = u"_1=";
  const size_t begin = url.find(kName);
  if (begin == url.npos) return url;
  const size_t value = begin + kName.size(), end = std::min(url.find(u'&', value), url.size());
  return url.replace(begin, end - begin, Unseal(url.substr(value, end - value)));
}

bool OnlyServesTheEnvelope(View parameter) {
  return parameter.starts_with(u"_2=") || parameter.starts_with(u"hl=") ||
         parameter.starts_with(u"log=");
}

}  // namespace

Text Envelope::MakeQuery(View query, View param) {
  if (param.empty()) return {};
  Text value(param);
  std::erase(value, u'\b');  // only marks a text as one that is not to be translated
  return (query.starts_with(u'&') ? u"" : u"&") + Text(query) +
         (query.ends_with(u'=') ? u"" : u"=") + URLEncoder::Encode(value);
}

Text Envelope::MakeQuery(View query, int64_t param) {
  return MakeQuery(query, JLong::ToString(param));
}

Text Envelope::ScriptName(View cgi) {
  const size_t end = cgi.find(u".php") != cgi.npos ? cgi.find(u".php") : cgi.find(u".cgi");
  if (end == cgi.npos) return Text(cgi);
  const View path = cgi.substr(0, end);
  return Text(path.substr(path.rfind(u'/') + 1));
}

Text Envelope::MakeUrl(View cgi, const RequestBody& send) const {
  const Text plain = cgi.empty() ? Text() : PlainAddress(cgi, *this);
  if (plain.empty()) return {};
  const size_t mark = plain.find(u'?');
  Text url = plain.substr(0, mark) + u"?";
  if (mark != plain.npos) url += Seal(View(plain).substr(mark + 1));
  if (send) url += u"_3=" + MD5::GetValue(*send) + u"&";
  return url + (Language::Japanese() ? u"hl=ja" : u"hl=en") + u"&log=" +
         JInteger::ToString(logLevel) + u"&pkg=" + VelmoPlugin::GetPackageName();
}

Text Envelope::DecodeUrl(View url) {
  const Text plain = URLDecoder::Decode(WithQueryUnsealed(Text(url)));
  const size_t mark = plain.find(u'?');
  if (mark == plain.npos) return plain;
  std::vector<Text> kept;
  for (Text& parameter : StringUtil::Split(plain.substr(mark + 1), u"&")) {
    if (OnlyServesTheEnvelope(parameter) || std::ranges::count(kept, parameter) > 0) continue;
    kept.push_back(std::move(parameter));
  }
  return plain.substr(0, mark + 1) + wire::Join(kept, u"&");
}

Text Envelope::Encode(View src) {
  if (!Config::DEBUG) return {};
  std::vector<Text> numbers;
  for (const uint8_t byte :
       Scrambled(StringEx::GetBytes(Base64::Encode(src)), ScrambleKeys::HIDDEN_TEXT)) {
    numbers.push_back(JInteger::ToString(byte));
  }
  return wire::Join(numbers, u",");
}

Text Envelope::Decode(std::span<const int> src) {
  const Bytes base64 = Scrambled(Bytes(src.begin(), src.end()), ScrambleKeys::HIDDEN_TEXT);
  return JString::New(Base64::Decode(base64).value_or(Bytes()));
}

}  // namespace velmo::loom
