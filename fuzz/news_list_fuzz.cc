#include <cstdlib>

#include "game/online/news/news_list.h"
#include "host/base/exception.h"

/// The server's list of news, whose names become those of files.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  try {
    for (const game::NewsEntry& entry : game::ParseNewsList({data, size})) {
      if (entry.imageName.find(u'/') != std::u16string::npos || entry.imageName == u"..") {
        std::abort();
      }
    }
  } catch (const host::Exception&) {
  }
  return 0;
}
