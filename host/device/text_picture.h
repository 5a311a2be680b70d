#pragma once

#include <string_view>

#include "host/files/files.h"

namespace host {

/// Text drawn into a picture of its own, in the form in which the device hands it over: width and
/// height, then ARGB pixels from the top row down, all big-endian.
struct TextPicture {
  /// `outline` draws the text with a border of that many pixels around it, which the picture is
  /// larger by on every side. Empty for a text without anything to see.
  static Bytes Draw(std::u16string_view text, int argb, int pixel_size, int outline);
  /// Two big-endian floats: the width and height that `Draw` needs for a text without a border.
  static Bytes Measure(std::u16string_view text, int pixel_size);
};

}  // namespace host
