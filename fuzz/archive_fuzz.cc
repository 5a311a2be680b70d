/*
 * Opens the input as an archive and asks for the data and size of at most its first 20 files.
 */
#include "framework/io/files/jar_inflater.h"
#include "framework/settings/config.h"
#include "javalib/exceptions.h"

using namespace velmo::loom;

/// Archives: packaged ones, and banners and line-ups from the server.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  Config::PRINT = false;
  try {
    const JarInflater jar(Bytes(data, data + size));
    const std::vector<std::u16string>& files = jar.GetFiles();
    for (size_t i = 0; i < files.size() && i < 20; ++i) {
      // Caught for each file, so that one damaged entry does not keep the later ones from being
      // read.
      try {
        jar.GetData(files[i]);
        jar.GetSize(files[i]);
      } catch (const Exception&) {
      }
    }
  } catch (const Exception&) {
  }
  return 0;
}
