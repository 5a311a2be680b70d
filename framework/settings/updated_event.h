#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// Tells its subscribers that an update step ends. Subscribing is safe from any thread; the
/// handlers run on the UI thread, in the order of subscription.
class UpdatedEvent {
 public:
  using Handler = std::function<void()>;

  /// A name that already subscribes keeps its first handler.
  void Add(std::string_view name, Handler handler);
  void Remove(std::string_view name);
  void Raise() const;

 private:
  struct Subscription {
    std::string name;
    Handler handler;
  };
  using List = std::vector<Subscription>;

  mutable std::mutex lock_;
  std::shared_ptr<const List> list_ = std::make_shared<List>();  // replaced as a whole
};

}  // namespace velmo::loom
