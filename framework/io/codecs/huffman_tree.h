#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

namespace velmo::loom {

/// The code tree of `Compressor`: nodes by number, each with its children or its byte.
class HuffmanTree {
 public:
  static constexpr int NONE = -1;
  /// All 256 bytes as leaves, and what joins them.
  static constexpr size_t MAX_NODES = 511;

  struct Node {
    int left = NONE;  // none: a leaf
    int right = NONE;
    uint8_t value = 0;
  };

  /// How one byte is written: `length` bits, the first of them the lowest.
  struct Code {
    uint64_t bits = 0;
    int length = 0;
  };

  /// The tree for bytes that occur this often; at least one has to.
  static HuffmanTree Build(std::span<const int64_t, 256> weights);

  int Add(Node node);
  void SetChildren(int node, int left, int right);
  void SetValue(int node, uint8_t value);

  int Root() const { return root_; }
  void SetRoot(int node) { root_ = node; }
  const Node& At(int node) const { return nodes_[static_cast<size_t>(node)]; }
  size_t Size() const { return nodes_.size(); }

  std::array<Code, 256> Codes() const;

 private:
  void NoteCodes(int node, Code path, std::array<Code, 256>& codes) const;

  std::vector<Node> nodes_;
  int root_ = NONE;
};

}  // namespace velmo::loom
