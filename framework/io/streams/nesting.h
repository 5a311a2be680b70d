#pragma once

#include "javalib/exceptions.h"

namespace velmo::loom {

/// Held while a stored object is read, to count how many lie one inside the other. Damaged data can
/// nest without end, and would end the program with it.
class Nesting {
 public:
  static constexpr int LIMIT = 64;

  Nesting() {
    if (depth_ == LIMIT) throw InvalidDataException(u"The stored objects are nested too deeply.");
    ++depth_;
  }
  ~Nesting() { --depth_; }
  Nesting(const Nesting&) = delete;
  Nesting& operator=(const Nesting&) = delete;

 private:
  static inline thread_local int depth_ = 0;
};

}  // namespace velmo::loom
