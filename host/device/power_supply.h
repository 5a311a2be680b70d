#pragma once

#include <string>

namespace host {

/// The computer's battery as phones report it.
struct PowerSupply {
  enum State {
    kNone = 0,
    kUnknown = 1,
    kCharging = 2,
    kDischarging = 3,
    kNotCharging = 4,
    kFull = 5
  };

  int state = kNone;
  int level = 0;  // percent

  /// Reads the system's folder of power supplies.
  static PowerSupply Read(const std::string& folder = "/sys/class/power_supply");
};

}  // namespace host
