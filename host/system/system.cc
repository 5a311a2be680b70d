/*
 * Answers what the program asks about its machine and its run: folders, clocks, seed, arguments,
 * environment. The three variables below keep what was set, without a lock, so a setter must not
 * run while another thread reads. The folders come from the XDG variables and fall back to the
 * home folder. All three clocks give way to SteppedClock while that is on.
 */
#include "host/system/system.h"

#include <pwd.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <ctime>
#include <thread>

#include "host/base/exception.h"
#include "host/base/log.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/system/stepped_clock.h"
#include "host/window/screen.h"

namespace host {
namespace {

// Empty means not chosen yet; the first DataFolder() then picks the default.
std::string data_folder;
std::vector<std::string> arguments;
std::optional<int> seed;

/// The user's own folder, which the system knows even where `HOME` isn't set.
std::string Home() {
  if (const std::string home = System::Environment("HOME").value_or(""); !home.empty()) return home;
  const passwd* user = getpwuid(getuid());
  if (!user) throw IOException(u"HOME isn't set, and the system knows no home of this user.");
  return user->pw_dir;
}

/// A folder of the XDG scheme; relative values do not count.
std::string XdgFolder(const char* variable, const char* fallback) {
  const std::string folder = System::Environment(variable).value_or("");
  // The test for emptiness comes first, since front() of an empty string is undefined. With
  // XDG_DATA_HOME set to "data", the result is Home() + "/.local/share".
  return !folder.empty() && folder.front() == '/' ? folder : Home() + fallback;
}

template <typename Clock>
int64_t MillisOf() {
  return std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now().time_since_epoch())
      .count();
}

}  // namespace

const std::string& System::DataFolder() {
  if (data_folder.empty()) {
    SetDataFolder(XdgFolder("XDG_DATA_HOME", "/.local/share") + "/" + ProductName());
  }
  return data_folder;
}

void System::SetDataFolder(std::string folder) {
  // Check and creation come before the assignment, so a refused name leaves the former folder in
  // place.
  if (!IsValidUtf8(folder)) {
    throw IOException(u"The name of the folder " + ToUtf16(folder) + u" isn't UTF-8.");
  }
  CreateFolder(folder);
  data_folder = std::move(folder);
}

std::string System::PicturesFolder() {
  return XdgFolder("XDG_PICTURES_DIR", "/Pictures");
}

int64_t System::CurrentTimeMillis() {
  return SteppedClock::IsOn() ? SteppedClock::Now() : MillisOf<std::chrono::system_clock>();
}
int64_t System::MonotonicMillis() {
  return SteppedClock::IsOn() ? SteppedClock::Now() : MillisOf<std::chrono::steady_clock>();
}
int64_t System::MillisSinceBoot() {
  if (SteppedClock::IsOn()) return SteppedClock::Now();
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  // The seconds are widened before they are multiplied; 12 s and 345,678,901 ns give 12345.
  return int64_t{now.tv_sec} * 1000 + now.tv_nsec / 1'000'000;
}

void System::SetSeed(std::optional<int> value) {
  seed = value;
}
std::optional<int> System::Seed() {
  return seed;
}

void System::SetArguments(std::vector<std::string> values) {
  arguments = std::move(values);
}
const std::vector<std::string>& System::Arguments() {
  return arguments;
}

std::optional<std::string> System::Environment(const char* name) {
  const char* value = std::getenv(name);
  return value ? std::optional<std::string>(value) : std::nullopt;
}

bool System::OpenAddress(const std::string& address) {
  const bool allowed = address.starts_with("http://") || address.starts_with("https://") ||
                       address.starts_with("mailto:");
  if (!allowed || !Screen::HasWindow()) {
    WriteLog((allowed ? "Would open " : "Refuses to open ") + address);
    return false;
  }
  std::string program = "xdg-open", argument = address;
  // The address is one argument and passes through no shell, so "&" or spaces in it have no
  // special meaning. The strings are copies because the call wants writable characters.
  char* const command[] = {program.data(), argument.data(), nullptr};
  pid_t process = 0;
  if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, command, environ) != 0) {
    WriteLog("xdg-open is missing, so " + address + " stays closed. Install xdg-utils.");
    return false;
  }
  // Somebody has to wait for the child, or it would remain as a zombie. The detached thread does
  // so without holding up the caller, so true only means that xdg-open was started.
  std::thread([process] { waitpid(process, nullptr, 0); }).detach();
  return true;
}

}  // namespace host
