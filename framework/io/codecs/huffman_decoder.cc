/*
 * Unpacks a Huffman stream in three stages that share the bit cursor `position_`: read the tree,
 * build a lookup table from it, then decode. While 64 bits remain, the table yields several bytes
 * per lookup; longer codes and the tail are walked bit by bit. An object serves for one `Run`,
 * since cursor and tree go on from where they stopped.
 */
#include "framework/io/codecs/huffman_decoder.h"

#include <bit>
#include <cstring>

#include "javalib/exceptions.h"

namespace velmo::loom {

HuffmanDecoder::HuffmanDecoder(std::span<const uint8_t> data, int64_t count)
    : data_(data), end_(count) {
  // The bound that lets `Run` compare with `end_` alone before `Peek` loads eight bytes.
  if (end_ > static_cast<int64_t>(data.size()) * 8) {
    throw InvalidDataException(u"The compressed data is cut short.");
  }
}

Bytes HuffmanDecoder::Run() {
  tree_.SetRoot(ReadTree());
  if (position_ >= end_) return {};
  // With a leaf as root `ReadValue` would use up no bits, and the loops would never end.
  if (tree_.At(tree_.Root()).left == HuffmanTree::NONE) {
    throw InvalidDataException(u"The compressed data has a tree without forks.");
  }
  FillSteps();

  // 57 / 11 gives 5 lookups, which use 55 bits at most.
  constexpr int kStepsAWord = 57 / kLookup;  // a word read at any bit has 57 bits for certain
  std::array<uint8_t, 4096> values;
  // One word adds up to 5 * 4 = 20 bytes, so flushing above 4076 leaves room for the next.
  constexpr size_t kFull = values.size() - kStepsAWord * kMaxValues;
  Bytes expanded;
  expanded.reserve(data_.size() * 2);
  size_t count = 0;
  const auto flush = [&] {
    expanded.insert(expanded.end(), values.begin(), values.begin() + static_cast<ptrdiff_t>(count));
    count = 0;
  };
  while (position_ + 64 <= end_) {
    uint64_t word = Peek();
    const Step* step = nullptr;
    for (int i = 0; i < kStepsAWord; ++i) {
      step = &steps_[word & ((1 << kLookup) - 1)];
      // Copies all four bytes whatever the count; the next values overwrite the surplus.
      std::memcpy(values.data() + count, step->values.data(), kMaxValues);
      count += step->count;
      word >>= step->length;
      position_ += step->length;
    }
    // A step without values has length 0, so the remaining lookups of the word repeat it without
    // effect. The last step thus tells whether a long code comes next.
    if (step->count == 0) values[count++] = ReadValue();
    if (count > kFull) flush();
  }
  while (position_ < end_) {
    values[count++] = ReadValue();
    if (count > kFull) flush();
  }
  flush();
  return expanded;
}

int HuffmanDecoder::ReadBit() {
  if (position_ >= static_cast<int64_t>(data_.size()) * 8) {
    throw InvalidDataException(u"The compressed data ends inside a code.");
  }
  const int bit = data_[static_cast<size_t>(position_ >> 3)] >> (position_ & 7) & 1;
  ++position_;
  return bit;
}

int HuffmanDecoder::ReadTree() {
  // Also bounds the recursion, since each call adds a node.
  if (tree_.Size() == HuffmanTree::MAX_NODES) {
    throw InvalidDataException(u"The compressed data has a tree of more nodes than bytes need.");
  }
  // Added before its children and kept by number, because adding them may move the nodes in
  // memory.
  const int node = tree_.Add({});
  if (ReadBit() == 1) {
    uint8_t value = 0;
    for (int bit = 0; bit < 8; ++bit) value |= static_cast<uint8_t>(ReadBit() << bit);
    tree_.SetValue(node, value);
    return node;
  }
  const int left = ReadTree();
  // `Compressor` writes 0 here. A 1 leaves the right side empty, and decoding fails if a code
  // leads there.
  const bool lacksRight = ReadBit() == 1;
  tree_.SetChildren(node, left, lacksRight ? HuffmanTree::NONE : ReadTree());
  return node;
}

/// Notes for every run of bits which codes it begins with.
void HuffmanDecoder::FillSteps() {
  // If a is 0, b is 10 and c is 11, the index 2 reads 0, 1, 0, 0, 0 from its lowest bit: a, b, a,
  // a, with length 5.
  for (uint32_t bits = 0; bits < steps_.size(); ++bits) {
    Step& step = steps_[bits];
    int node = tree_.Root();
    for (int used = 0; used < kLookup && step.count < kMaxValues; ++used) {
      const HuffmanTree::Node& fork = tree_.At(node);
      node = (bits >> used & 1) == 0 ? fork.left : fork.right;
      if (node == HuffmanTree::NONE) break;
      if (tree_.At(node).left != HuffmanTree::NONE) continue;
      step.values[step.count++] = tree_.At(node).value;
      // Set only when a code is complete, so the bits of one cut off by the lookup are left for
      // the next step.
      step.length = static_cast<uint8_t>(used + 1);
      node = tree_.Root();
    }
  }
}

uint64_t HuffmanDecoder::Peek() const {
  // The first byte has to land in the lowest bits, as the stream fills each byte from its lowest
  // bit.
  static_assert(std::endian::native == std::endian::little);
  uint64_t word;
  std::memcpy(&word, data_.data() + (position_ >> 3), sizeof(word));
  return word >> (position_ & 7);
}

uint8_t HuffmanDecoder::ReadValue() {
  int node = tree_.Root();
  while (tree_.At(node).left != HuffmanTree::NONE) {
    node = ReadBit() == 0 ? tree_.At(node).left : tree_.At(node).right;
    if (node == HuffmanTree::NONE) {
      throw InvalidDataException(u"The compressed data has a code that its tree lacks.");
    }
  }
  return tree_.At(node).value;
}

}  // namespace velmo::loom
