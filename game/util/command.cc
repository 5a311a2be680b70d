/*
 * Builds commands, passes them through saves and prints them for messages. Loading ends in the
 * same constructor as any other list of elements, so the length limits hold there too.
 */
#include "game/util/command.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "game/util/fields.h"

namespace game {

Command::Command(std::span<const int32_t> elements) {
  if (elements.empty() || elements.size() > kMaxLength) {
    throw std::length_error("a command has 1 to " + std::to_string(kMaxLength) + " elements, not " +
                            std::to_string(elements.size()));
  }
  // The places behind the copied elements stay zero, which `LengthenTo` and the comparison rely
  // on.
  std::ranges::copy(elements, elements_.begin());
  size_ = static_cast<uint8_t>(elements.size());
}

void Command::ListFields(Fields& fields) {
  std::vector<int32_t> stored(elements().begin(), elements().end());
  // Checked before the constructor sees it, so a bad save raises `InvalidDataException`, not
  // `length_error`.
  fields.IntArray(stored).CheckRange("the length of a command", std::ssize(stored), 1, kMaxLength);
  *this = Command(stored);
}

std::string Command::ToString() const {
  std::string text;
  for (const int32_t element : elements()) {
    if (!text.empty()) text += ',';
    text += std::to_string(element);
  }
  return text;
}

void Command::RaiseTooShort(size_t index) const {
  throw std::out_of_range("the command " + ToString() + " has no element " + std::to_string(index));
}

}  // namespace game
