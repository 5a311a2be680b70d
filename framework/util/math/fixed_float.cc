/*
 * Builds, edits, prints and parses decimals kept as one signed count of hundredths. The work is
 * done on sizes and the sign is put on last, because a whole part of 0 can't carry one. The stream
 * methods move the raw count, so both ends must agree on hundredths.
 */
#include "framework/util/math/fixed_float.h"

#include <cmath>

#include "javalib/data_input_stream.h"
#include "javalib/data_output_stream.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {

FixedFloat::FixedFloat(float value) {
  const float size = std::fabs(value);
  // The 0.1 keeps a product just under a whole hundredth from being cut to the one below. -2.5
  // gives 2 and 250 % 100 = 50, so 250, then -250.
  const FixedFloat positive(static_cast<int32_t>(size),
                            static_cast<int32_t>(size * 100 + 0.1f) % 100);
  value_ = value < 0 ? -positive.value_ : positive.value_;
}

void FixedFloat::SetInteger(int32_t value) {
  const int64_t size = Magnitude(value) * 100 + std::abs(value_) % 100;
  value_ = value < 0 ? -size : size;
}

// Unlike in the constructor, the new part isn't reduced to two digits: 150 set on 2.50 gives 200 +
// 150, which is 3.50.
void FixedFloat::SetDecimal(int32_t value) {
  const int64_t size = std::abs(value_) / 100 * 100 + Magnitude(value);
  value_ = value < 0 ? -size : size;
}

std::u16string FixedFloat::ToString() const {
  const int32_t decimal = Magnitude(Decimal());
  // The sign comes from the count, since -0.05 has an integer part of 0; the extra zero keeps 5
  // hundredths from reading as 50.
  return (value_ < 0 ? u"-" : u"") + JInteger::ToString(Magnitude(Integer())) +
         (decimal < 10 ? u".0" : u".") + JInteger::ToString(decimal);
}

FixedFloat FixedFloat::Parse(std::u16string_view s) {
  const size_t point = s.find(u'.');
  const std::u16string_view whole = s.substr(0, point);
  const int32_t integer = JInteger::ParseInt(whole);
  int32_t decimal = 0;
  if (point != s.npos) {
    const std::u16string_view rest = s.substr(point + 1);
    // Stops at a second point, so whatever follows it is ignored.
    decimal = JInteger::ParseInt(rest.substr(0, rest.find(u'.')));
  }
  // "-0.50" parses to a whole part of 0, so its minus has to be looked up in the text.
  const size_t sign = whole.find_first_not_of(u" \t\r\n");
  FixedFloat result(Magnitude(integer), Magnitude(decimal));
  if (integer < 0 || decimal < 0 || (sign != whole.npos && whole[sign] == u'-')) {
    result.value_ = -result.value_;
  }
  return result;
}

bool FixedFloat::TryParse(std::u16string_view s, FixedFloat& result) {
  // A failed parse leaves 0 in `result`, not its earlier value.
  result = FixedFloat();
  try {
    result = Parse(s);
    return true;
  } catch (const Exception&) {
    return false;
  }
}

void FixedFloat::Serialize(OutputStream& os) const {
  DataOutputStream(os).WriteLong(value_);
}
void FixedFloat::Deserialize(InputStream& stream) {
  value_ = DataInputStream(stream).ReadLong();
}

}  // namespace velmo::loom
