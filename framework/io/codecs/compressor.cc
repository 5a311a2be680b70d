#include "framework/io/codecs/compressor.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>
#include <limits>

#include "framework/io/codecs/encode_util.h"
#include "framework/io/codecs/huffman_decoder.h"
#include "framework/io/codecs/huffman_tree.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"

// The form: the number of bits as four bytes, then the bits, each byte filled from its lowest bit.
// First comes the tree, from its root: 1 and eight bits for a leaf, 0, the left side, 0 and the
// right side for a fork. Then the path to each byte's leaf, 0 for left.

namespace velmo::loom {
namespace {

constexpr size_t kHeaderSize = 4;

class BitWriter {
 public:
  /// Bytes behind the last bit that may be written over.
  static constexpr size_t kMargin = 8;

  explicit BitWriter(uint8_t* to) : to_(to) {}

  /// Appends up to 56 bits, the lowest first. No code is longer, or its data would not fit in
  /// memory.
  void Write(uint64_t bits, int count) {
    static_assert(std::endian::native == std::endian::little);
    pending_ |= bits << filled_;
    filled_ += count;
    std::memcpy(to_, &pending_, sizeof(pending_));
    to_ += filled_ >> 3;
    pending_ >>= filled_ & ~7;
    filled_ &= 7;
  }

 private:
  uint8_t* to_;
  uint64_t pending_ = 0;
  int filled_ = 0;
};

void WriteTree(const HuffmanTree& tree, int node, BitWriter& bits) {
  const HuffmanTree::Node& at = tree.At(node);
  if (at.left == HuffmanTree::NONE) {
    bits.Write(uint64_t{at.value} << 1 | 1, 9);
    return;
  }
  bits.Write(0, 1);
  WriteTree(tree, at.left, bits);
  bits.Write(0, 1);
  WriteTree(tree, at.right, bits);
}

int64_t CountTreeBits(const HuffmanTree& tree, int node) {
  const HuffmanTree::Node& at = tree.At(node);
  if (at.left == HuffmanTree::NONE) return 9;
  return 2 + CountTreeBits(tree, at.left) + CountTreeBits(tree, at.right);
}

/// Tells developers how long the steps take.
class StepTimer {
 public:
  void End(std::u16string_view step) {
    const int64_t now = JSystem::CurrentTimeMillis();
    if (Config::PRINT && Config::LOG_COMPRESS) {
      Log::Info(std::u16string(step) + JLong::ToString(now - begin_));
    }
    begin_ = now;
  }

 private:
  int64_t begin_ = JSystem::CurrentTimeMillis();
};

}  // namespace

Bytes Compressor::Compress(std::span<const uint8_t> data) {
  if (data.empty()) return {};
  StepTimer timer;
  std::array<int64_t, 256> weights{};
  for (uint8_t byte : data) ++weights[byte];
  const HuffmanTree tree = HuffmanTree::Build(weights);
  timer.End(u"符号化時間=");

  const std::array<HuffmanTree::Code, 256> codes = tree.Codes();

  int64_t count = CountTreeBits(tree, tree.Root());
  for (size_t value = 0; value < weights.size(); ++value) {
    count += weights[value] * codes[value].length;
  }
  if (count > std::numeric_limits<int32_t>::max()) {
    throw OverflowException(u"The data is too long to be compressed.");
  }
  const size_t size = kHeaderSize + static_cast<size_t>(count + 7) / 8;
  Bytes packed(size + BitWriter::kMargin);
  EncodeUtil::IntToByteAry(static_cast<int32_t>(count), packed, true);
  BitWriter bits(packed.data() + kHeaderSize);
  WriteTree(tree, tree.Root(), bits);
  for (uint8_t byte : data) bits.Write(codes[byte].bits, codes[byte].length);
  packed.resize(size);
  timer.End(u"圧縮時間=");
  return packed;
}

Bytes Compressor::Expand(std::span<const uint8_t> data) {
  if (data.empty()) return {};
  if (data.size() < kHeaderSize) {
    throw InvalidDataException(u"Compressed data has to begin with its length.");
  }
  StepTimer timer;
  std::array<uint8_t, kHeaderSize> header;
  std::copy_n(data.begin(), kHeaderSize, header.begin());
  const int32_t count = EncodeUtil::ByteAryToInt(header, true);
  Bytes expanded = HuffmanDecoder(data.subspan(kHeaderSize), count).Run();
  timer.End(u"解凍時間=");
  return expanded;
}

}  // namespace velmo::loom
