#include "host/base/log.h"

#include <cstdio>
#include <string>

#include "host/base/text.h"

namespace host {

void WriteLog(std::string_view entry) {
  std::string line(entry);
  line += '\n';
  std::fwrite(line.data(), 1, line.size(), stderr);
}

void WriteLog(std::u16string_view entry) {
  WriteLog(std::string_view(ToUtf8(entry)));
}

}  // namespace host
