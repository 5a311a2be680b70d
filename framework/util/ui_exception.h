#pragma once

#include "javalib/exceptions.h"

namespace velmo::loom {

/// A failure of the user interface's own resources. None carries a status yet.
class UIException : public Exception {
 public:
  static constexpr int UNDEFINED = 0;
  static constexpr int ILLEGAL_STATE = 1;
  static constexpr int NO_RESOURCES = 2;
  static constexpr int BUSY_RESOURCE = 3;
  static constexpr int UNSUPPORTED_FORMAT = 4;

  UIException() : Exception("UIException", u"The user interface failed.") {}
  int GetStatus() const { return -1; }
};

}  // namespace velmo::loom
