#include <algorithm>
#include <cstdlib>

#include "game/state/save/carry_over.h"
#include "host/base/exception.h"
#include "host/base/text.h"

using game::CarryOver;

/// What a player types as a master's code, and any bytes there and back.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const std::span bytes(data, size);
  if (!std::ranges::equal(CarryOver::PassworDecode(CarryOver::PasswordEncode(bytes)), bytes)) {
    std::abort();
  }
  try {
    CarryOver::PassworDecode(host::ToUtf16({reinterpret_cast<const char*>(data), size}));
  } catch (const host::Exception&) {
  }
  return 0;
}
