/*
 * Reads the description of how a picture is assembled from pieces and answers which piece belongs
 * where. The constructor consumes the file front to back, its first byte choosing between tiles
 * and frames. All pieces lie in one flat list, and firstPieces_ marks where each block's share
 * begins, which is what GetPiece relies on. Image keeps the parsed option through LoadOptimize,
 * and GetPieceImage turns a piece's reference into the picture to cut from.
 */
#include "framework/resources/image/image_option.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/resources/image/image.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

// Stands in the place of a block width, so a tiled picture can't have blocks 255 wide.
constexpr int kByFrames = 0xFF;

/// Counts are signed bytes in the file.
int ReadCount(InputStream& stream) {
  const int count = StreamUtil::ReadByte(stream);
  if (count < 0) throw InvalidDataException(u"An option file has a negative count.");
  return count;
}

ImageOption::Piece ReadPiece(InputStream& stream) {
  ImageOption::Piece piece;
  // The order of this list is the order of the values in the file.
  for (int16_t* value :
       {&piece.ref, &piece.x, &piece.y, &piece.srcX, &piece.srcY, &piece.srcW, &piece.srcH}) {
    *value = StreamUtil::ReadShort(stream);
  }
  return piece;
}

}  // namespace

ImageOption::ImageOption(Bytes file) {
  ByteArrayInputStream stream(std::move(file));
  const int first = StreamUtil::ReadUnsignedByte(stream);
  if (first == kByFrames) {
    blocksAcross_ = ReadCount(stream);
    // Frames form a single row, so a frame's number is its column. The block size stays 0.
    blocksDown_ = 1;
  } else {
    blockWidth_ = first;
    blockHeight_ = StreamUtil::ReadUnsignedByte(stream);
    blocksAcross_ = ReadCount(stream);
    blocksDown_ = ReadCount(stream);
  }
  passes_ = 1;
  // Holds one entry more than there are blocks. Piece counts of 2, 0 and 3 give 0, 2, 2, 5 and
  // three passes. Passes start at 1, so a picture with an option file never looks whole, even
  // without pieces.
  firstPieces_.push_back(0);
  for (int block = 0; block < blocksAcross_ * blocksDown_; ++block) {
    const int pieces = ReadCount(stream);
    if (first == kByFrames) {
      Frame& frame = frames_.emplace_back();
      for (int* value : {&frame.u, &frame.v, &frame.w, &frame.h}) {
        *value = StreamUtil::ReadUnsignedByte(stream);
      }
    }
    for (int i = 0; i < pieces; ++i) pieces_.push_back(ReadPiece(stream));
    firstPieces_.push_back(static_cast<int>(pieces_.size()));
    passes_ = std::max(passes_, pieces);
  }
}

std::u16string ImageOption::GetOptionFile(std::u16string_view entry) {
  // Without a comma find gives npos, and substr then takes the whole entry. Only the last
  // extension is replaced: "a.b.png" gives "a.b.opt".
  const std::u16string_view file = entry.substr(0, entry.find(u','));
  const size_t dot = file.rfind(u'.');
  if (dot == file.npos) {
    throw ArgumentException(u"The picture " + std::u16string(file) + u" has no extension.");
  }
  return std::u16string(file.substr(0, dot)) + u".opt";
}

// With starts of 0, 2, 2, 5, block 2 in pass 1 is piece 3, while block 1 has none because its
// start equals the next one. A whole picture has no blocks, so the range test also keeps the empty
// firstPieces_ from being indexed.
const ImageOption::Piece* ImageOption::GetPiece(int column, int row, int pass) const {
  const bool inside = column >= 0 && column < blocksAcross_ && row >= 0 && row < blocksDown_;
  if (!inside || pass < 0) return nullptr;
  const auto block = static_cast<size_t>(column + row * blocksAcross_);
  const int piece = firstPieces_[block] + pass;
  return piece < firstPieces_[block + 1] ? &pieces_[static_cast<size_t>(piece)] : nullptr;
}

void Image::LoadOptimize(Bytes data, const ImageList* images) {
  option_ = ImageOption(std::move(data));
  // Null leaves an earlier list in place, which LoadOptionFile depends on.
  if (images) images_ = images;
}

// Null when there is no list or the reference lies beyond its end, so callers must check.
std::shared_ptr<Image> Image::GetPieceImage(const ImageOption::Piece& piece) {
  if (piece.ref < 0) return shared_from_this();
  const auto index = static_cast<size_t>(piece.ref);
  return images_ && index < images_->size() ? (*images_)[index] : nullptr;
}

}  // namespace velmo::loom
