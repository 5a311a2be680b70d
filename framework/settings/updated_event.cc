/*
 * Keeps the subscribers in a list that is not changed once published: `Add` and `Remove` swap in
 * an altered copy under the lock, and `Raise` walks the one it picked up.
 */
#include "framework/settings/updated_event.h"

#include <algorithm>

namespace velmo::loom {

void UpdatedEvent::Add(std::string_view name, Handler handler) {
  const std::lock_guard guard(lock_);
  const auto hasName = [&](const Subscription& subscription) { return subscription.name == name; };
  if (std::ranges::any_of(*list_, hasName)) return;
  auto list = std::make_shared<List>(*list_);
  list->push_back({std::string(name), std::move(handler)});
  list_ = std::move(list);
}

void UpdatedEvent::Remove(std::string_view name) {
  const std::lock_guard guard(lock_);
  auto list = std::make_shared<List>(*list_);
  std::erase_if(*list, [&](const Subscription& subscription) { return subscription.name == name; });
  list_ = std::move(list);
}

void UpdatedEvent::Raise() const {
  std::shared_ptr<const List> list;
  {
    // Held only for the copy, so a handler may itself subscribe or unsubscribe without deadlock;
    // that counts from the next `Raise`.
    const std::lock_guard guard(lock_);
    list = list_;
  }
  for (const Subscription& subscription : *list) subscription.handler();
}

}  // namespace velmo::loom
