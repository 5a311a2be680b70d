#include <cstdlib>

#include "framework/online/state/service_state.h"
#include "framework/settings/config.h"
#include "javalib/byte_array_input_stream.h"

using namespace velmo::loom;

namespace {

class State : public ServiceState {
 public:
  explicit State(std::span<const uint8_t> block) {
    ByteArrayInputStream stream(block);
    ReadBlock(stream);
    init_ = true;
  }
  void Save() override {}
  void SaveAll() override {}
};

std::optional<Bytes> Rewrite(std::span<const uint8_t> block) {
  try {
    State state(block);
    state.AccessCounter(ServiceState::ACCESSCOUNT_COMMON, u"boot");
    return state.Write();
  } catch (const Exception&) {
    return std::nullopt;
  }
}

}  // namespace

/// The client's block of the system save. What is written of one that could be read can be read.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  Config::PRINT = false;
  const std::optional<Bytes> written = Rewrite({data, size});
  if (written && !Rewrite(*written)) std::abort();
  return 0;
}
