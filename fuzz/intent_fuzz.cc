#include <string>

#include "framework/io/codecs/base64.h"
#include "framework/io/intent_util.h"
#include "framework/settings/config.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

using namespace velmo::loom;

/// Texts that other programs hand over. The first byte tells which character of a sound text is
/// replaced, so that damage gets past the checks in front.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  Config::PRINT = false;
  const std::span input(data, size);
  std::u16string text = IntentUtil::PackSendData(input);
  if (size > 0) text[data[0] % text.size()] = data[size - 1];
  for (const std::u16string& received :
       {text, host::ToUtf16(std::string_view(reinterpret_cast<const char*>(data), size))}) {
    Base64::Decode(received);
    try {
      IntentUtil::UnpackReceivedData(received);
    } catch (const Exception&) {
    }
  }
  return 0;
}
