/*
 * Decodes Shift_JIS bytes by a table that is filled once from ICU's windows-932 converter and then
 * only read. `IsLead` decides whether a byte stands alone, going to `DecodeSingle`, or takes the
 * next one with it as an index into the table.
 */
#include "javalib/shift_jis.h"

#include <unicode/ucnv.h>

#include <memory>
#include <vector>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

bool IsLead(uint8_t byte) {
  return (byte >= 0x81 && byte <= 0x9F) || (byte >= 0xE0 && byte <= 0xEA);
}

// The half-width katakana lie in the same order in both codes: 0xB1 is 0xFF61 + 0x10 = U+FF71.
char16_t DecodeSingle(uint8_t byte) {
  if (byte < 0x80) return byte;
  const bool halfWidthKatakana = byte >= 0xA1 && byte <= 0xDF;
  return halfWidthKatakana ? static_cast<char16_t>(0xFF61 + byte - 0xA1) : u'\0';
}

/// The units of all pairs, by lead byte and trail byte; U+0000 where a code means nothing.
std::vector<char16_t> MakePairTable() {
  constexpr int kFirstLead = 0x81, kLastLead = 0xEA;
  // Indexed by lead << 8 | trail. The size must cover the highest lead that `IsLead` accepts,
  // since the decoder doesn't check the index.
  std::vector<char16_t> table(size_t{kLastLead + 1} << 8);
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<UConverter, decltype(&ucnv_close)> converter(
      ucnv_open("windows-932", &error), &ucnv_close);
  if (U_FAILURE(error)) throw NotSupportedException(u"The system has no Shift_JIS table.");
  for (int code = kFirstLead << 8; code < static_cast<int>(table.size()); ++code) {
    const char pair[] = {static_cast<char>(code >> 8), static_cast<char>(code)};
    char16_t units[4] = {};
    // ICU does nothing when it is handed a failure, so one bad pair would otherwise blank all that
    // follow.
    error = U_ZERO_ERROR;
    const bool oneUnit = ucnv_toUChars(converter.get(), units, 4, pair, 2, &error) == 1;
    if (oneUnit && units[0] != 0xFFFD) table[static_cast<size_t>(code)] = units[0];
  }
  return table;
}

}  // namespace

std::u16string DecodeShiftJis(std::span<const uint8_t> bytes) {
  static const std::vector<char16_t> pairs = MakePairTable();
  std::u16string text;
  text.reserve(bytes.size());
  for (size_t i = 0; i < bytes.size(); ++i) {
    if (!IsLead(bytes[i])) {
      text += DecodeSingle(bytes[i]);
      continue;
    }
    // The trail byte is consumed whatever it is, so a meaningless pair still gives a single
    // U+0000. 0x82 0xA0 reads entry 0x82A0, U+3042.
    if (++i == bytes.size()) throw OutOfRangeException(u"The text ends inside a character.");
    text += pairs[static_cast<size_t>(bytes[i - 1] << 8 | bytes[i])];
  }
  return text;
}

}  // namespace velmo::loom
