#include "framework/io/codecs/huffman_tree.h"

#include <algorithm>
#include <utility>

namespace velmo::loom {
namespace {

struct Candidate {
  int node;
  int64_t weight;
};

/// The positions of the lightest and the second lightest. Among equals the one nearest the end
/// wins: this order decides which bytes come out, and stored codes depend on it.
std::pair<size_t, size_t> FindLightest(const std::vector<Candidate>& candidates) {
  size_t first = 0;
  size_t second = candidates.size();
  for (size_t i = 1; i < candidates.size(); ++i) {
    if (candidates[i].weight <= candidates[first].weight) {
      second = std::exchange(first, i);
    } else if (second == candidates.size() || candidates[i].weight <= candidates[second].weight) {
      second = i;
    }
  }
  return {first, second};
}

}  // namespace

HuffmanTree HuffmanTree::Build(std::span<const int64_t, 256> weights) {
  HuffmanTree tree;
  tree.nodes_.reserve(MAX_NODES);
  std::vector<Candidate> candidates;
  candidates.reserve(weights.size() + 1);
  for (size_t value = 0; value < weights.size(); ++value) {
    if (weights[value] == 0) continue;
    candidates.push_back({tree.Add({.value = static_cast<uint8_t>(value)}), weights[value]});
  }
  if (candidates.size() == 1) {
    // A lone byte needs a code of one bit, so it hangs on both sides.
    const int leaf = candidates[0].node;
    tree.SetRoot(tree.Add({.left = leaf, .right = leaf}));
    return tree;
  }
  while (candidates.size() > 1) {
    const auto [first, second] = FindLightest(candidates);
    const Candidate a = candidates[first];
    const Candidate b = candidates[second];
    candidates.push_back({tree.Add({.left = a.node, .right = b.node}), a.weight + b.weight});
    candidates.erase(candidates.begin() + static_cast<ptrdiff_t>(std::max(first, second)));
    candidates.erase(candidates.begin() + static_cast<ptrdiff_t>(std::min(first, second)));
  }
  tree.SetRoot(candidates[0].node);
  return tree;
}

int HuffmanTree::Add(Node node) {
  nodes_.push_back(node);
  return static_cast<int>(nodes_.size()) - 1;
}

void HuffmanTree::SetChildren(int node, int left, int right) {
  nodes_[static_cast<size_t>(node)].left = left;
  nodes_[static_cast<size_t>(node)].right = right;
}

void HuffmanTree::SetValue(int node, uint8_t value) {
  nodes_[static_cast<size_t>(node)].value = value;
}

std::array<HuffmanTree::Code, 256> HuffmanTree::Codes() const {
  std::array<Code, 256> codes;
  NoteCodes(root_, {}, codes);
  return codes;
}

void HuffmanTree::NoteCodes(int node, Code path, std::array<Code, 256>& codes) const {
  const Node& at = At(node);
  if (at.left == NONE) {
    codes[at.value] = path;
    return;
  }
  // The left side last: a lone byte that hangs on both sides is written with the left one's 0.
  NoteCodes(at.right, {path.bits | uint64_t{1} << path.length, path.length + 1}, codes);
  NoteCodes(at.left, {path.bits, path.length + 1}, codes);
}

}  // namespace velmo::loom
