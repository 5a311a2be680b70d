#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/input_stream.h"

namespace velmo::loom {

/// A part of the program that carries files inside itself.
class ProgramModule {
 public:
  virtual ~ProgramModule() = default;
  virtual std::vector<std::u16string> ResourceNames() const = 0;
  virtual std::unique_ptr<InputStream> OpenResource(std::u16string_view name) const = 0;
};

}  // namespace velmo::loom
