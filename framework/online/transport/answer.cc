/*
 * Turns the raw bytes of a server's answer into its payload or into an exception. `ReadAnswer`
 * first checks and strips the head if asked, then cuts the rest at its length fields or hands it
 * on whole as a single part. A refusal leaves as a `RefusalException`, with a code if the first
 * line behind the head is a number; broken framing leaves as an `IOException`.
 */
#include "framework/online/transport/answer.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/util/text/string_util.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/jstring.h"

namespace velmo::loom {
namespace {

constexpr size_t kStatusSize = 2, kHeadSize = kStatusSize + 1;

/// A foreign page as one line, without anything that a message box would take for markup.
std::u16string AsPlainLine(std::u16string text) {
  std::ranges::replace(text, u'<', u'(');
  std::ranges::replace(text, u'>', u')');
  std::ranges::replace(text, u'\n', u' ');
  return text;
}

/// Splits no more than the two lines of a refusal: a foreign page may have millions.
RefusalException ReadRefusal(const std::u16string& text) {
  // Looks for the second line break behind the first. Without any break, npos + 1 wraps to 0, the
  // second search finds nothing either, and the whole text is kept.
  const size_t end = text.find(u'\n', text.find(u'\n') + 1);
  std::vector<std::u16string> lines =
      StringUtil::Split(std::u16string_view(text).substr(0, end), u"\n");
  // A text of a single line still gets a second, empty entry, so `lines[1]` exists.
  lines.resize(2);
  try {
    return {JInteger::ParseInt(lines[0]), StringUtil::Replace(lines[1], u"|", u"\n")};
  } catch (const Exception&) {
    return {std::nullopt, AsPlainLine(text)};
  }
}

std::span<const uint8_t> CheckedPayload(std::span<const uint8_t> answer) {
  if (answer.size() < kStatusSize) {
    throw IOException(u"response " + JLong::ToString(std::ssize(answer)) + u" bytes");
  }
  // An answer of just two bytes lacks the third byte of the head; the minimum keeps the offset in
  // range and gives an empty payload.
  const auto payload = answer.subspan(std::min(answer.size(), kHeadSize));
  if (answer[0] != 'O' || answer[1] != 'K') throw ReadRefusal(JString::New(payload));
  return payload;
}

AnswerParts SplitParts(std::span<const uint8_t> payload) {
  AnswerParts parts;
  for (ByteArrayInputStream stream(payload); stream.Available() > 0;) {
    const int32_t size = StreamUtil::ReadInt(stream);
    // Checked before anything is read: a length of 10 with 6 bytes left is refused here.
    if (size < 0 || size > stream.Available()) {
      throw IOException(u"A part of the answer can't have " + JInteger::ToString(size) +
                        u" bytes.");
    }
    parts.push_back(*StreamUtil::Read(stream, size));
  }
  return parts;
}

}  // namespace

AnswerParts ReadAnswer(std::span<const uint8_t> answer, bool check, bool split) {
  const auto payload = check ? CheckedPayload(answer) : answer;
  return split ? SplitParts(payload) : AnswerParts{Bytes(payload.begin(), payload.end())};
}

}  // namespace velmo::loom
