#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

namespace velmo::loom {

/// How a picture is put together from pieces cut out of stored images: what an image's ".opt" file
/// says. A tiled picture is a grid of equal blocks; a picture by frames lists source rectangles of
/// the full picture instead. Each block or frame has up to `Passes` pieces, drawn in that order.
class ImageOption {
 public:
  struct Piece {
    int16_t ref = -1;      // the stored image in the archive's image list; -1: the picture itself
    int16_t x = 0, y = 0;  // where it goes, from the top left of its block or frame
    int16_t srcX = 0, srcY = 0, srcW = 0, srcH = 0;
  };
  /// A source rectangle of the full picture.
  struct Frame {
    int u = 0, v = 0, w = 0, h = 0;
    bool operator==(const Frame&) const = default;
  };

  /// The picture is whole.
  ImageOption() = default;
  /// Raises when the file is damaged.
  explicit ImageOption(Bytes file);

  /// The option file that belongs to an entry of an image list, "a.png,bin" giving "a.opt".
  static std::u16string GetOptionFile(std::u16string_view entry);

  /// 0 when the picture is whole.
  int Passes() const { return passes_; }
  /// None for a tiled picture.
  std::span<const Frame> Frames() const { return frames_; }
  int BlockWidth() const { return blockWidth_; }
  int BlockHeight() const { return blockHeight_; }
  int BlocksAcross() const { return blocksAcross_; }
  int BlocksDown() const { return blocksDown_; }

  /// None when the block has no piece in that pass. For a picture by frames the frame is the column
  /// and the row is 0.
  const Piece* GetPiece(int column, int row, int pass) const;

 private:
  int passes_ = 0;
  int blockWidth_ = 0, blockHeight_ = 0, blocksAcross_ = 0, blocksDown_ = 0;
  std::vector<Frame> frames_;
  std::vector<Piece> pieces_;
  std::vector<int> firstPieces_;  // of each block or frame, and the end of the last
};

}  // namespace velmo::loom
