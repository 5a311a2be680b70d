#pragma once

#include <cstdarg>
#include <cstdio>
#include <string>

namespace game::scripted {

/// What `printf` would write, up to the length of a line.
[[gnu::format(printf, 1, 2)]] inline std::string Printed(const char* format, ...) {
  char line[256];
  va_list values;
  va_start(values, format);
  std::vsnprintf(line, sizeof line, format, values);
  va_end(values);
  return line;
}

}  // namespace game::scripted
