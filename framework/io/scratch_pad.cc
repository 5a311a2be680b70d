/*
 * Both factories ignore their three numbers and return a null stream, so callers must check the
 * pointer.
 */
#include "framework/io/scratch_pad.h"

#include "javalib/input_stream.h"
#include "javalib/output_stream.h"

namespace velmo::loom {

std::unique_ptr<InputStream> ScratchPad::OpenDataInputStream(int, int, int) {
  return nullptr;
}
std::unique_ptr<OutputStream> ScratchPad::OpenDataOutputStream(int, int, int) {
  return nullptr;
}

}  // namespace velmo::loom
