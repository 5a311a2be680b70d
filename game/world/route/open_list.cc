#include "game/world/route/open_list.h"

#include <algorithm>

namespace game {

void OpenList::Clear() {
  nodes_.clear();
  head_ = 0;
}

RouteNode& OpenList::TakeFirst() {
  RouteNode& node = *nodes_[head_++];
  node.flag_ = (node.flag_ & ~RouteNode::FLAG_QUEUE) | RouteNode::FLAG_FIX;
  return node;
}

// From the tail and not by halving: the sea chart's search leaves the list slightly out of order.
void OpenList::Insert(RouteNode& node) {
  size_t place = nodes_.size();
  nodes_.push_back(&node);
  for (; place > head_ && nodes_[place - 1]->hcost_ > node.hcost_; --place) {
    nodes_[place] = nodes_[place - 1];
  }
  nodes_[place] = &node;
  node.flag_ |= RouteNode::FLAG_QUEUE;
}

void OpenList::MoveUp(RouteNode& node) {
  const auto to = std::find_if(nodes_.begin() + head_, nodes_.end(), [&](const RouteNode* other) {
    return other->hcost_ >= node.hcost_;
  });
  const auto from = std::find(to, nodes_.end(), &node);
  std::rotate(to, from, from + 1);
}

}  // namespace game
