#include "framework/app/handler.h"

#include <algorithm>
#include <mutex>
#include <optional>
#include <vector>

#include "javalib/jsystem.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int64_t kLongestSleep = 50;  // milliseconds until a new post is noticed

}  // namespace

/// The posts that wait. A worker watches their times as long as there are any.
struct Handler::Queue : std::enable_shared_from_this<Handler::Queue> {
  struct PostData {
    Work work;
    int64_t time;
  };

  void Add(PostData post) {
    const std::lock_guard guard(lock);
    posts.push_back(std::move(post));
    if (std::exchange(watched, true)) return;
    JThread([queue = shared_from_this()] {
      while (const std::optional<int64_t> rest = queue->HandOnDue()) JThread::Sleep(*rest);
    }).Start();
  }

  /// Gives how long to sleep until it looks again; none once no post waits.
  std::optional<int64_t> HandOnDue() {
    const std::lock_guard guard(lock);
    const int64_t now = JSystem::CurrentTimeMillis();
    int64_t rest = kLongestSleep;
    std::erase_if(posts, [&](PostData& post) {
      if (post.time > now) {
        rest = std::min(rest, post.time - now);
        return false;
      }
      UiThread::Post(std::move(post.work));
      return true;
    });
    watched = !posts.empty();
    return watched ? std::optional(rest) : std::nullopt;
  }

  std::mutex lock;
  std::vector<PostData> posts;  // in the order of posting
  bool watched = false;
};

Handler::Handler() : queue_(std::make_shared<Queue>()) {}

Handler::~Handler() {
  const std::lock_guard guard(queue_->lock);
  queue_->posts.clear();
}

bool Handler::Post(Work work) {
  UiThread::Post(std::move(work));
  return true;
}

bool Handler::PostAtTime(Work work, int64_t uptimeMillis) {
  queue_->Add({std::move(work), uptimeMillis});
  return true;
}

bool Handler::PostDelayed(Work work, int64_t delayMillis) {
  const int64_t now = JSystem::CurrentTimeMillis();
  return PostAtTime(std::move(work), now + std::min(delayMillis, INT64_MAX - now));
}

}  // namespace velmo::loom
