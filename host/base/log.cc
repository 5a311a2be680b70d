#include "host/base/log.h"

#include <fcntl.h>
#include <unistd.h>

#include <csignal>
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

void GuardConsole() {
  std::signal(SIGPIPE, [](int) {});  // programs that this one opens would inherit SIG_IGN
  int file = STDIN_FILENO;
  while (file >= 0 && file <= STDERR_FILENO) file = open("/dev/null", O_RDWR);
  close(file);
}

}  // namespace host
