#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <tuple>
#include <utility>

namespace game {

class Fields;

/// One order to an actor: an opcode, then its arguments and the progress it has made. Its length
/// stays, because saves hold it so. Whoever carries it out names the elements, and changes the
/// command by writing to them:
///
///     auto [x, y, ticksLeft] = command.Arguments<3>();
class Command {
 public:
  static constexpr size_t kMaxLength = 10;

  Command() = default;
  /// Both raise unless there are 1 to `kMaxLength` elements.
  explicit Command(std::span<const int32_t> elements);
  Command(std::initializer_list<int32_t> elements)
      : Command(std::span(elements.begin(), elements.size())) {}

  /// Puts zeros at the end of one that is shorter. At most `kMaxLength`.
  void LengthenTo(size_t length) { size_ = std::max(size_, static_cast<uint8_t>(length)); }

  int32_t opcode() const { return elements_[0]; }
  size_t size() const { return size_; }
  /// With the opcode in front.
  std::span<const int32_t> elements() const { return {elements_.data(), size_}; }

  /// Element 0 is the opcode. Raises beyond the command's length.
  int32_t& operator[](size_t index) { return elements_[Checked(index)]; }
  const int32_t& operator[](size_t index) const { return elements_[Checked(index)]; }

  /// References to the first `Count` elements behind the opcode. Raises when there are fewer.
  template <size_t Count>
  auto Arguments() {
    return Tie(&(*this)[Count] - Count, std::make_index_sequence<Count>());
  }
  template <size_t Count>
  auto Arguments() const {
    return Tie(&(*this)[Count] - Count, std::make_index_sequence<Count>());
  }

  /// As an array of ints.
  void ListFields(Fields& fields);
  /// The elements with commas between them.
  std::string ToString() const;

  bool operator==(const Command&) const = default;

 private:
  template <class Element, size_t... Index>
  static auto Tie(Element* opcode, std::index_sequence<Index...>) {
    return std::tie(opcode[Index + 1]...);
  }

  size_t Checked(size_t index) const {
    if (index >= size_) RaiseTooShort(index);
    return index;
  }
  [[noreturn]] void RaiseTooShort(size_t index) const;

  std::array<int32_t, kMaxLength> elements_{};
  uint8_t size_ = 1;
};

}  // namespace game
