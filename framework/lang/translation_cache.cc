/*
 * Keeps finished translations in a set that is searched by views, under one lock. Callers have to
 * read Generation before they translate and pass it to Store; Clear raises the number, so a result
 * begun under the old language is refused. Find refreshes the frame of an entry, and RemoveExpired
 * drops those not refreshed lately.
 */
#include "framework/lang/translation_cache.h"

#include <functional>
#include <utility>

namespace velmo::loom {
namespace {

constexpr int kFramesKept = 20;

}  // namespace

TranslationCache::TranslateCache::operator Key() const {
  // The key views the entry's own strings and must not outlive it.
  return {source_, args_, device_, tabCheck_};
}

size_t TranslationCache::Hash::operator()(const Key& key) const {
  constexpr std::hash<std::u16string_view> hash;
  const size_t args = key.args ? hash(*key.args) : 0;
  // `tabCheck` is left to the comparison; equal keys still hash alike.
  return hash(key.source) + 31 * args + static_cast<size_t>(key.device);
}

TranslationCache& TranslationCache::GetInstance() {
  static TranslationCache cache;
  return cache;
}

std::optional<SharedText> TranslationCache::Find(const Key& key, int frame) {
  const std::lock_guard guard(lock_);
  const auto found = translateCacheTable_.find(key);
  if (found == translateCacheTable_.end()) return std::nullopt;
  found->frame_ = frame;
  return found->result_;
}

void TranslationCache::Store(const Key& key, SharedText result, uint64_t generation, int frame) {
  std::optional<std::u16string> args;
  if (key.args) args.emplace(*key.args);
  TranslateCache entry{std::u16string(key.source),
                       std::move(args),
                       key.device,
                       key.tabCheck,
                       std::move(result),
                       frame};
  const std::lock_guard guard(lock_);
  // An equal entry that another thread stored first is left in place.
  if (generation == generation_) translateCacheTable_.insert(std::move(entry));
}

void TranslationCache::Clear() {
  const std::lock_guard guard(lock_);
  ++generation_;
  translateCacheTable_.clear();
}

void TranslationCache::RemoveExpired(int frame) {
  const std::lock_guard guard(lock_);
  std::erase_if(translateCacheTable_, [frame](const TranslateCache& entry) {
    // Last used in frame 100, an entry stays in 119 and goes in 120.
    return frame - entry.frame_ >= kFramesKept;
  });
}

}  // namespace velmo::loom
