#pragma once

#include <string>

namespace host {

/// The computer's battery as phones report it.
struct PowerSupply {
  enum State { kUnknown = 1, kCharging = 2, kDischarging = 3, kNotCharging = 4, kFull = 5 };

  int state = kFull;
  int level = 100;  // percent

  /// Reads the system's folder of power supplies; a computer without a battery is always full.
  static PowerSupply Read(const std::string& folder = "/sys/class/power_supply");
};

}  // namespace host
