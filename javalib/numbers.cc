/*
 * Turns text into numbers and numbers into text for the boxed types, and classifies and maps
 * characters through ICU. The integer parsers meet in `ParseInteger`, which picks decimal or
 * hexadecimal by the radix, the fraction parsers in `ParseFraction`. The parsers check the
 * characters themselves before they trust a value, and their exceptions quote the text as it was
 * passed in, not the trimmed one. The way back to text goes through `Text`.
 */
#include "javalib/numbers.h"

#include <unicode/uchar.h>

#include <algorithm>
#include <charconv>
#include <system_error>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

bool IsWhiteSpace(char16_t unit) {
  return unit == u' ' || (unit >= u'\t' && unit <= u'\r');
}
bool IsAsciiDigit(char16_t unit) {
  return unit >= u'0' && unit <= u'9';
}
bool IsSign(char16_t unit) {
  return unit == u'-' || unit == u'+';
}

// Narrows the view without copying, so the result lives only as long as the text behind it.
std::u16string_view Trimmed(std::u16string_view s) {
  while (!s.empty() && IsWhiteSpace(s.front())) s.remove_prefix(1);
  while (!s.empty() && IsWhiteSpace(s.back())) s.remove_suffix(1);
  return s;
}

std::u16string Quoted(std::u16string_view s) {
  // Cut to 100 units, so that a long input doesn't fill the message.
  return u"\"" + std::u16string(s.substr(0, 100)) + u"\"";
}
[[noreturn]] void ThrowFormat(std::u16string_view s) {
  throw FormatException(Quoted(s) + u" is not a number of the expected form.");
}
[[noreturn]] void ThrowOverflow(std::u16string_view s) {
  throw OverflowException(Quoted(s) + u" is beyond the range of its type.");
}

template <typename T>
T ParseDecimal(std::u16string_view s) {
  std::u16string_view digits = Trimmed(s);
  const bool negative = digits.starts_with(u'-');
  // One sign at most is dropped, after the white space, so "+-5" and "- 5" fail the digit check,
  // as does a sign alone.
  if (!digits.empty() && IsSign(digits.front())) digits.remove_prefix(1);
  if (digits.empty() || !std::ranges::all_of(digits, IsAsciiDigit)) ThrowFormat(s);

  // Counted below 0, where there is room for the most negative number.
  T value = 0;
  for (const char16_t digit : digits) {
    if (__builtin_mul_overflow(value, 10, &value) ||
        __builtin_sub_overflow(value, digit - u'0', &value)) {
      ThrowOverflow(s);
    }
  }
  if (negative) return value;
  // The lowest number has no positive counterpart: as a byte, "128" counts 0, -1, -12, -128 and
  // must overflow here, while "-128" has already returned and "127" is negated from -127.
  if (value == std::numeric_limits<T>::min()) ThrowOverflow(s);
  return static_cast<T>(-value);
}

int HexDigit(char16_t unit) {
  if (IsAsciiDigit(unit)) return unit - u'0';
  // Setting the bit 0x20 folds capitals onto small letters: "A" is 0x41, becomes 0x61 and gives
  // 10.
  const int letter = (unit | 0x20) - u'a';
  return unit < 0x80 && letter >= 0 && letter < 6 ? 10 + letter : -1;
}

template <typename T>
T ParseHexadecimal(std::u16string_view s) {
  // Nothing is trimmed here, so a space or a sign is a `FormatException`.
  if (s.empty()) ThrowFormat(s);
  if (std::ranges::any_of(s, [](char16_t unit) { return HexDigit(unit) < 0; })) ThrowFormat(s);
  // Leading zeros don't count towards the width: as a byte "00FF" has two digits left and gives
  // -1, "1FF" has three and overflows. In a text of zeros alone the search finds nothing, and the
  // size takes its place.
  const size_t zeros = std::min(s.find_first_not_of(u'0'), s.size());
  if (s.size() - zeros > sizeof(T) * 2) ThrowOverflow(s);
  uint64_t bits = 0;
  for (const char16_t unit : s) bits = bits << 4 | static_cast<uint64_t>(HexDigit(unit));
  return static_cast<T>(bits);
}

template <typename T>
T ParseInteger(std::u16string_view s, int radix) {
  return radix == 16 ? ParseHexadecimal<T>(s) : ParseDecimal<T>(s);
}

template <typename T>
T ParseFraction(std::u16string_view s) {
  std::u16string_view text = Trimmed(s);
  std::string plain;
  // The sign may stand before or after the number, so "5-" is -5, but not on both sides. A plus is
  // dropped because `from_chars` doesn't accept one.
  if (!text.empty() && IsSign(text.front())) {
    if (text.front() == u'-') plain = "-";
    text.remove_prefix(1);
  } else if (!text.empty() && IsSign(text.back())) {
    if (text.back() == u'-') plain = "-";
    text.remove_suffix(1);
  }

  bool anyDigit = false, inFraction = false;
  // Keeps out exponents, "inf" and "nan", which `from_chars` would read. "1,234.5" becomes
  // "1234.5"; a comma before the first digit or after the point is a `FormatException`.
  for (const char16_t unit : text) {
    if (IsAsciiDigit(unit)) {
      anyDigit = true;
    } else if (unit == u'.' && !inFraction) {
      inFraction = true;
    } else if (unit == u',' && anyDigit && !inFraction) {
      continue;
    } else {
      ThrowFormat(s);
    }
    plain += static_cast<char>(unit);
  }
  if (!anyDigit) ThrowFormat(s);

  T value = 0;
  const auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), value);
  // Without exponents, a number that is too large must have a digit other than 0 before the point.
  // One too near to 0 has none there and gives 0.
  if (error == std::errc::result_out_of_range) {
    // Too large or too near to 0; the whole part tells which.
    if (plain.substr(0, plain.find('.')).find_first_of("123456789") != plain.npos) ThrowOverflow(s);
    return 0;
  }
  return value;
}

// Without a base, a fraction gets the shortest text that reads back as the same value. The buffer
// has room for 64 binary digits and a sign.
template <typename T, typename... Base>
std::u16string Text(T value, Base... base) {
  char text[72];
  const auto [end, error] = std::to_chars(text, text + sizeof(text), value, base...);
  return std::u16string(text, end);
}

}  // namespace

std::u16string JByte::ToString() const {
  return Text(value_);
}
std::u16string JShort::ToString() const {
  return Text(value_);
}
std::u16string JInteger::ToString(int32_t i) {
  return Text(i);
}
std::u16string JLong::ToString(int64_t i) {
  return Text(i);
}
std::u16string JFloat::ToString(float value) {
  return Text(value);
}
std::u16string JDouble::ToString(double value) {
  return Text(value);
}

// The sign stays apart from the digits: -255 gives "-ff".
std::u16string JInteger::ToString(int32_t i, int /*radix*/) {
  return Text(i, 16);
}
std::u16string JLong::ToString(int64_t i, int /*radix*/) {
  return Text(i, 16);
}
// The cast shows the bit pattern instead of a sign, so -1 gives "ffffffff".
std::u16string JInteger::ToHexString(int32_t i) {
  return Text(static_cast<uint32_t>(i), 16);
}
std::u16string JInteger::ToOctalString(int32_t i) {
  return Text(static_cast<uint32_t>(i), 8);
}
std::u16string JInteger::ToBinaryString(int32_t i) {
  return Text(static_cast<uint32_t>(i), 2);
}

int8_t JByte::ParseByte(std::u16string_view s, int radix) {
  return ParseInteger<int8_t>(s, radix);
}
int16_t JShort::ParseShort(std::u16string_view s, int radix) {
  return ParseInteger<int16_t>(s, radix);
}
int32_t JInteger::ParseInt(std::u16string_view s, int radix) {
  return ParseInteger<int32_t>(s, radix);
}
int64_t JLong::ParseLong(std::u16string_view s, int radix) {
  return ParseInteger<int64_t>(s, radix);
}
float JFloat::ParseFloat(std::u16string_view s) {
  return ParseFraction<float>(s);
}
double JDouble::ParseDouble(std::u16string_view s) {
  return ParseFraction<double>(s);
}

// True for the decimal digits of other scripts too, such as full-width ones, which the parsers
// above refuse.
bool JCharacter::IsDigit(char16_t unit) {
  return u_isdigit(unit);
}
bool JCharacter::IsLowerCase(char16_t unit) {
  return u_islower(unit);
}
bool JCharacter::IsUpperCase(char16_t unit) {
  return u_isupper(unit);
}
char16_t JCharacter::ToLowerCase(char16_t unit) {
  return static_cast<char16_t>(u_tolower(unit));
}
// Maps one unit to one, so "ß" stays as it is, where `StringEx::ToUpperCase` gives "SS".
char16_t JCharacter::ToUpperCase(char16_t unit) {
  return static_cast<char16_t>(u_toupper(unit));
}

}  // namespace velmo::loom
