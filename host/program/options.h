#pragma once

#include <optional>
#include <string>
#include <vector>

namespace host {

/// The host's part of the command line.
struct Options {
  bool headless = false;
  bool stepped = false;  // without a window, on a clock that the frames advance
  std::optional<int> seed;
  int frames = 0;  // to run; 0 for no end
  int width = 0, height = 0;
  std::string screenshot;
  std::string data_folder;
  std::vector<std::u16string> answers;  // for boxes of a run without a window
  std::string keys;                     // one is tapped every second; a dot for none
  std::vector<std::string> rest;
  bool help = false;
  std::string title;  // of the window; the program gives it

  /// Throws an `ArgumentException` that names the wrong option.
  static Options Parse(int count, const char* const* arguments);
  static const char* Usage();
};

}  // namespace host
