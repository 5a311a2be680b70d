#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <stdexcept>
#include <string>

/// Makes an empty folder for temporary files. It is always a new one, so that nobody starts on what
/// a failed run has left.
inline std::string MakeNewFolder(const std::string& name) {
  std::string folder = testing::TempDir() + name + "-XXXXXX";
  if (!mkdtemp(folder.data())) throw std::runtime_error("Can't make " + folder);
  return folder;
}
