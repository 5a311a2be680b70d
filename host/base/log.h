#pragma once

#include <string_view>

namespace host {

/// The console that the program logs to: one entry a call, from any thread.
void WriteLog(std::string_view entry);
void WriteLog(std::u16string_view entry);

/// Makes messages harmless when nobody reads them. Otherwise one would end the program where the
/// console has closed, and go into another file where there never was one.
void GuardConsole();

}  // namespace host
