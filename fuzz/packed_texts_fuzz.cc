#include <cstdint>
#include <cstdlib>
#include <span>
#include <string>

#include "framework/platform/bundle.h"
#include "framework/platform/records/record_map.h"
#include "framework/platform/string_util.h"
#include "javalib/exceptions.h"

namespace {

using velmo::loom::Bundle;
using Packed = velmo::loom::native::util::StringUtil;

void Check(bool holds) {
  if (!holds) std::abort();
}

/// What another program handed over as a list: it must read, and what was read must survive being
/// packed again.
void ReadList(std::u16string_view text) {
  const Packed::List list = Packed::GetStrArray(text);
  Check(Packed::GetStrArray(Packed::GetString(list)) == list);
  Packed::GetStrArray2(text);
  Packed::GetStrArray3(text);
}

void ReadIntent(std::u16string_view text) {
  const Bundle bundle(text);
  for (const std::u16string& key : bundle.Keys()) {
    Check(bundle.ContainsKey(key));
    bundle.GetInt(key, 0);
    bundle.GetFloat(key, 0);
  }
}

void ReadRows(std::span<const uint8_t> bytes) {
  try {
    velmo::loom::UnpackRows(bytes);
  } catch (const velmo::loom::Exception&) {
    // damaged data says so
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const std::u16string text(data, data + size);
  ReadList(text);
  ReadIntent(text);
  ReadRows({data, size});
  return 0;
}
