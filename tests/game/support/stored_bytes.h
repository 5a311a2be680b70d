#pragma once

#include <cctype>
#include <string>
#include <string_view>

#include "game/state/save/save_layout.h"
#include "game/util/framework.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"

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
  object.Load(stream);
  return stream.Available();
}

}  // namespace game
