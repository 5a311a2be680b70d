#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <iomanip>
#include <ranges>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>

#include "game/state/save/save_layout.h"
#include "game/util/framework.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"

namespace game {

/// From pairs of hexadecimal digits; blanks only help the eye.
inline Bytes Hex(std::string_view text) {
  std::string digits(text);
  std::erase(digits, ' ');
  Bytes bytes;
  for (size_t i = 0; i < digits.size(); i += 2)
    bytes.push_back(static_cast<uint8_t>(std::stoi(digits.substr(i, 2), nullptr, 16)));
  return bytes;
}

/// What `write` puts into the stream that it is given.
Bytes Written(const auto& write) {
  ByteArrayOutputStream os;
  write(os);
  return os.ToByteArray();
}

Bytes Saved(auto& object) {
  return Written([&](OutputStream& os) { object.Save(os); });
}

/// Where a test of a saved layout fails, most often somebody has added a field.
constexpr const char* kSavedFieldAdvice =
    "\nIf there is a new saved field, spell out its bytes here, too, raise `SAVEDATA_VERSION`, and "
    "list the field before any `if (fields.Saving()) return;`. CONTRIBUTING.md lists all its steps "
    "under \"a saved value\".";

inline std::string ToHex(const auto& bytes) {
  std::ostringstream hex;
  for (const uint8_t byte : bytes) hex << std::hex << std::setfill('0') << std::setw(2) << +byte;
  return bytes.empty() ? "nothing" : hex.str();
}

/// Holds a record to the bytes that a test spells out, and shows only what differs.
inline testing::AssertionResult IsSavedAs(const Bytes& spelledOut, const Bytes& saved) {
  if (saved == spelledOut) return testing::AssertionSuccess();
  using std::ranges::mismatch, std::ranges::subrange, std::views::reverse;
  const auto begin = mismatch(saved, spelledOut);
  const subrange savedRest(begin.in1, saved.end()), spelledRest(begin.in2, spelledOut.end());
  const auto end = mismatch(savedRest | reverse, spelledRest | reverse);
  return testing::AssertionFailure()
         << "after " << begin.in1 - saved.begin() << " bytes the game saves "
         << ToHex(subrange(begin.in1, end.in1.base())) << ", where this test spells out "
         << ToHex(subrange(begin.in2, end.in2.base())) << "." << kSavedFieldAdvice;
}

/// What a load gives to the records of a save that was written today.
class SavedStream : public ByteArrayInputStream {
 public:
  explicit SavedStream(Bytes bytes) : ByteArrayInputStream(std::move(bytes)) {
    SetVersion(SaveLayout::SAVEDATA_VERSION);
  }
};

/// Answers how many bytes were left over.
int LoadInto(auto& object, Bytes bytes) {
  SavedStream stream(std::move(bytes));
  try {
    object.Load(stream);
  } catch (const EOFException&) {
    throw std::runtime_error(std::string("The record that this test spells out ends too soon.") +
                             kSavedFieldAdvice);
  }
  return stream.Available();
}

}  // namespace game
