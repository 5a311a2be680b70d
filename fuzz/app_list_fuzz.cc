#include "framework/online/promotion/app_list.h"
#include "javalib/exceptions.h"

using namespace velmo::loom;

/// The list of the maker's applications, as a server sends it.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  try {
    AppTable::Parse({data, size});
  } catch (const Exception&) {
  }
  return 0;
}
