#pragma once

#include <string_view>

namespace host {

/// The console that the program logs to: one entry a call, from any thread.
void WriteLog(std::string_view entry);
void WriteLog(std::u16string_view entry);

}  // namespace host
