#pragma once

#include <any>
#include <cstdint>
#include <map>
#include <string>

#include "framework/app/id.h"

namespace velmo::loom {

/// Events that concern the whole application, and ids for objects that outlive a save. A game may
/// derive its own and hand it to the application; this one ignores events and knows no objects.
class CommonControl {
 public:
  using Parameters = std::map<std::u16string, std::any>;

  static const Id EVT_HIDDEN, EVT_SLEEP, EVT_BROWSER, EVT_EXIT, EVT_RESUME;

  virtual ~CommonControl() = default;

  virtual void OnEvent(const Id& /*event*/, int /*value*/, const Parameters& /*parameters*/) {}
  /// -1 for an object without an id.
  virtual int32_t ToId(const std::any& /*object*/) { return -1; }
  /// Empty when no object has the id.
  virtual std::any FromId(int32_t /*id*/) { return {}; }

  /// Tells the application's control.
  static void DoEvent(const Id& event, int value, const Parameters& parameters = {});

 protected:
  /// The next free id.
  static Id RegistId();
};

}  // namespace velmo::loom
