#pragma once

#include "javalib/exceptions.h"

// Nothing raises it.
namespace velmo::loom {

/// What is wrong with an archive's format.
class JarFormatException : public Exception {
 public:
  JarFormatException() : Exception("JarFormatException", u"") {}
};

}  // namespace velmo::loom
