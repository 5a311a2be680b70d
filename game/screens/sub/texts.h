#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "framework/util/text/shared_text.h"
#include "game/util/framework.h"

namespace game {

/// What goes in place of "<0>": a number, or a text that is translated too.
struct PhrasePart {
  PhrasePart(std::integral auto value) : number(value), isNumber(true) {}                  // NOLINT
  PhrasePart(const std::convertible_to<std::u16string_view> auto& value) : text(value) {}  // NOLINT

  std::u16string_view text;
  int64_t number = 0;
  bool isNumber = false;
};

SharedText Phrase(std::u16string_view text, std::initializer_list<PhrasePart> parts);

/// The translation of a text, with "<0>", "<1>" and so on filled in.
template <typename... Parts>
SharedText Phrase(std::u16string_view text, const Parts&... parts) {
  return Phrase(text, {PhrasePart(parts)...});
}

}  // namespace game
