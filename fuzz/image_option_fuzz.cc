#include "framework/resources/image/image_option.h"
#include "javalib/exceptions.h"

using velmo::loom::ImageOption;

/// Files that say how a picture is put together from pieces.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  try {
    const ImageOption option(velmo::loom::Bytes(data, data + size));
    for (int row = 0; row < option.BlocksDown(); ++row) {
      for (int column = 0; column < option.BlocksAcross(); ++column) {
        option.GetPiece(column, row, option.Passes() - 1);
      }
    }
  } catch (const velmo::loom::Exception&) {
  }
  return 0;
}
