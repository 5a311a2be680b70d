#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "framework/io/codecs/huffman_tree.h"
#include "javalib/bytes.h"

namespace velmo::loom {

/// Reads what `Compressor` wrote. The data may come from anywhere: players type it in.
class HuffmanDecoder {
 public:
  /// `count`: how many bits there are, the tree included.
  HuffmanDecoder(std::span<const uint8_t> data, int64_t count);

  Bytes Run();

 private:
  // Bits looked up at once, and how many bytes they may stand for.
  static constexpr int kLookup = 11;
  static constexpr int kMaxValues = 4;

  struct Step {
    std::array<uint8_t, kMaxValues> values{};
    uint8_t count = 0;  // 0: the first code is longer than the lookup
    uint8_t length = 0;
  };

  int ReadBit();
  int ReadTree();
  void FillSteps();
  uint64_t Peek() const;
  uint8_t ReadValue();

  const std::span<const uint8_t> data_;
  const int64_t end_;
  int64_t position_ = 0;
  HuffmanTree tree_;
  std::array<Step, 1 << kLookup> steps_;
};

}  // namespace velmo::loom
