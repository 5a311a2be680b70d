#include "host/program/options.h"

#include <charconv>

#include "host/base/exception.h"
#include "host/base/text.h"

namespace host {
namespace {

std::optional<int> FindPositive(std::string_view text) {
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  const bool whole = error == std::errc() && end == text.data() + text.size();
  return whole && value > 0 && value <= 1000000 ? std::optional(value) : std::nullopt;
}

[[noreturn]] void Refuse(std::string_view option, std::string_view wants, std::string_view text) {
  throw ArgumentException(ToUtf16(option) + u" takes " + ToUtf16(wants) + u", not \"" +
                          ToUtf16(text) + u"\".");
}

int ParsePositive(std::string_view option, std::string_view text) {
  if (const std::optional<int> value = FindPositive(text)) return *value;
  Refuse(option, "a positive whole number", text);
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
      const size_t cross = std::min(size.find('x'), size.size());
      const auto width = FindPositive(size.substr(0, cross));
      const auto height = FindPositive(size.substr(std::min(cross + 1, size.size())));
      if (!width || !height) Refuse(option, "a width and a height, such as 1280x720", size);
      options.width = *width;
      options.height = *height;
    } else if (argument.starts_with('-')) {
      throw ArgumentException(u"There is no option " + ToUtf16(argument) + u"; --help lists them.");
    } else {
      options.rest.emplace_back(argument);
    }
  }
  return options;
}

}  // namespace host
