/*
 * Copies the value of every setting when made and writes the copies back when destroyed.
 */
#pragma once

#include <any>
#include <vector>

#include "framework/settings/config.h"
#include "framework/util/reflection/type_info.h"

namespace velmo::loom {

/// Puts every setting back when it goes.
class SettingsGuard {
 public:
  SettingsGuard() {
    for (const MemberInfo& setting : Settings()) values_.push_back(setting.get(nullptr));
  }
  ~SettingsGuard() {
    // Values are matched by position, so the list of fields must keep its order while a guard
    // lives.
    for (size_t i = 0; i < values_.size(); ++i) Settings()[i].set(nullptr, values_[i]);
  }
  SettingsGuard(const SettingsGuard&) = delete;
  SettingsGuard& operator=(const SettingsGuard&) = delete;

 private:
  static const std::vector<MemberInfo>& Settings() { return Config::Settings().Fields(); }

  std::vector<std::any> values_;
};

}  // namespace velmo::loom
