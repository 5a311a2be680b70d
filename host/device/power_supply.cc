/*
 * Finds the first battery in the system's folder that does not belong to a device, and turns its
 * text files into a state and a level.
 */
#include "host/device/power_supply.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace host {
namespace {

// A file that is absent or cannot be read gives an empty line, so a battery without a capacity has
// level 0.
std::string ReadLine(const std::filesystem::path& file) {
  std::string line;
  std::getline(std::ifstream(file), line);
  return line;
}

int StateOf(const std::string& name) {
  if (name == "Charging") return PowerSupply::kCharging;
  if (name == "Discharging") return PowerSupply::kDischarging;
  if (name == "Not charging") return PowerSupply::kNotCharging;
  if (name == "Full") return PowerSupply::kFull;
  return PowerSupply::kUnknown;
}

}  // namespace

PowerSupply PowerSupply::Read(const std::string& folder) {
  // With the error code a folder that cannot be opened gives no entries instead of throwing, and
  // the result is kNone.
  std::error_code error;
  for (const auto& supply : std::filesystem::directory_iterator(folder, error)) {
    // Mice and keyboards report their batteries here too, as a device's.
    if (ReadLine(supply.path() / "type") != "Battery" ||
        ReadLine(supply.path() / "scope") == "Device") {
      continue;
    }
    const int level = std::atoi(ReadLine(supply.path() / "capacity").c_str());
    return {StateOf(ReadLine(supply.path() / "status")), std::clamp(level, 0, 100)};
  }
  return {};
}

}  // namespace host
