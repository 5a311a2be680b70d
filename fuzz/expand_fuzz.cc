#include <cstdlib>

#include "framework/io/codecs/compressor.h"
#include "framework/settings/config.h"
#include "javalib/exceptions.h"

using velmo::loom::Bytes;
using velmo::loom::Compressor;

/// Compressed data: share codes that players type in, and blocks from the server.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  velmo::loom::Config::PRINT = false;
  const std::span input(data, size);
  try {
    Compressor::Expand(input);
  } catch (const velmo::loom::InvalidDataException&) {
  }
  const Bytes expanded = Compressor::Expand(Compressor::Compress(input));
  if (!std::equal(expanded.begin(), expanded.end(), data, data + size)) std::abort();
  return 0;
}
