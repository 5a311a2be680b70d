/*
 * Reads and writes texts in the form they travel in, and tidies, joins and checks such texts,
 * without any state.
 */
#include "framework/online/transport/wire.h"

#include "framework/io/streams/stream_util.h"
#include "javalib/exceptions.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"

namespace velmo::loom {

std::u16string wire::ReadText(InputStream& stream) {
  return JString::New(StreamUtil::Read(stream, true).value_or(Bytes()));
}

void wire::WriteText(OutputStream& os, std::u16string_view text) {
  StreamUtil::Write(os, StringEx::GetBytes(text), true);
}

// Strips every character up to U+0020, tabs and line breaks included; a full-width space stays.
std::u16string wire::Trim(std::u16string_view text) {
  while (!text.empty() && text.front() <= u' ') text.remove_prefix(1);
  while (!text.empty() && text.back() <= u' ') text.remove_suffix(1);
  return std::u16string(text);
}

std::u16string wire::Join(std::span<const std::u16string> texts, std::u16string_view separator) {
  std::u16string joined;
  for (const std::u16string& text : texts) {
    // Compares addresses, not contents, so equal texts are separated too: "a" and "a" with ","
    // give "a,a".
    if (&text != texts.data()) joined += separator;
    joined += text;
  }
  return joined;
}

int64_t wire::ParseTime(std::u16string_view text) {
  // The start of that year in UTC; anything later is refused, as is a time before 1970.
  constexpr int64_t kYear9999 = 253'370'764'800'000;
  const int64_t time = JLong::ParseLong(text);
  if (time < 0 || time > kYear9999) {
    throw FormatException(u"The server's time can't be " + JLong::ToString(time) + u".");
  }
  return time;
}

}  // namespace velmo::loom
