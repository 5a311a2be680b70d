#include "host/program/options.h"

#include <charconv>

#include "host/base/exception.h"
#include "host/base/text.h"

namespace host {
namespace {

int ParsePositive(std::string_view option, std::string_view text) {
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || value < 1 || value > 1000000) {
    throw ArgumentException(ToUtf16(option) + u" takes a positive whole number, not \"" +
                            ToUtf16(text) + u"\".");
  }
  return value;
}

}  // namespace

const char* Options::Usage() {
  return "  --size WxH         size of the picture in pixels\n"
         "  --data DIR         keep saves and settings there\n"
         "  --headless         draw without a window\n"
         "  --stepped          the same, as fast as it goes, on a clock of its own\n"
         "  --seed N           start all chance from N\n"
         "  --frames N         end after N frames\n"
         "  --screenshot FILE  write the last picture as PNG\n"
         "  --answer TEXT      answer the next box of a run without a window\n"
         "  --keys LETTERS     tap these keys, one a second; a dot waits\n"
         "  --help             show this text\n";
}

Options Options::Parse(int count, const char* const* arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string_view argument = arguments[i];
    const size_t equals = argument.find('=');
    const std::string_view option = argument.substr(0, equals);  // if it takes a value
    const auto value = [&]() -> std::string_view {
      if (equals != argument.npos) return argument.substr(equals + 1);
      if (i + 1 == count) throw ArgumentException(ToUtf16(option) + u" needs a value.");
      return arguments[++i];
    };
    if (argument == "--headless") {
      options.headless = true;
    } else if (argument == "--stepped") {
      options.headless = options.stepped = true;
    } else if (option == "--seed") {
      options.seed = ParsePositive(option, value());
    } else if (argument == "--help") {
      options.help = true;
    } else if (option == "--frames") {
      options.frames = ParsePositive(option, value());
    } else if (option == "--screenshot") {
      options.screenshot = value();
    } else if (option == "--data") {
      options.data_folder = value();
      if (options.data_folder.empty()) throw ArgumentException(u"--data needs a folder.");
    } else if (option == "--answer") {
      options.answers.push_back(ToUtf16(value()));
    } else if (option == "--keys") {
      options.keys = value();
      if (options.keys.find_first_not_of("abcdefghijklmnopqrstuvwxyz.") != std::string::npos) {
        throw ArgumentException(u"--keys takes small letters and dots.");
      }
    } else if (option == "--size") {
      const std::string_view size = value();
      const size_t cross = size.find('x');
      options.width = ParsePositive(option, size.substr(0, cross));
      options.height = ParsePositive(option, cross == size.npos ? "" : size.substr(cross + 1));
    } else if (argument.starts_with('-')) {
      throw ArgumentException(u"There is no option " + ToUtf16(argument) + u"; --help lists them.");
    } else {
      options.rest.emplace_back(argument);
    }
  }
  return options;
}

}  // namespace host
