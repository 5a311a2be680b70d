#include "host/base/log.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <string>

#include "host/base/text.h"

namespace host {
namespace {

/// A console obeys all but line feeds and tabs: it would hide lines or write into the clipboard.
bool IsCommand(char16_t c) {
  return (c < u' ' && c != u'\n' && c != u'\t') || (c >= 0x7F && c < 0xA0);
}

}  // namespace

void WriteLog(std::string_view entry) {
  WriteLog(std::u16string_view(ToUtf16(entry)));
}

void WriteLog(std::u16string_view entry) {
  std::u16string line(entry);
  std::ranges::replace_if(line, IsCommand, u'\uFFFD');  // what comes from outside may hold some
  const std::string bytes = ToUtf8(line + u'\n');
  std::fwrite(bytes.data(), 1, bytes.size(), stderr);
}

void GuardConsole() {
  std::signal(SIGPIPE, [](int) {});  // programs that this one opens would inherit SIG_IGN
  int file = STDIN_FILENO;
  while (file >= 0 && file <= STDERR_FILENO) file = open("/dev/null", O_RDWR);
  close(file);
}

}  // namespace host
