#pragma once

#include <atomic>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_set>

#include "framework/util/text/shared_text.h"

namespace velmo::loom {

/// The translations of the texts on screen, so that a text drawn every frame costs one look-up.
/// Results are shared: one stays whole with its holder after its entry has expired. Usable from any
/// thread.
class TranslationCache {
 public:
  /// What a translation depends on, beside the language. Players with a pad read other wordings
  /// than those who touch the screen, so the device counts.
  struct Key {
    std::u16string_view source;
    std::optional<std::u16string_view> args;  // none when there were no placeholders to fill
    int device = 0;
    bool tabCheck = true;
    bool operator==(const Key&) const = default;
  };

  static TranslationCache& GetInstance();

  std::optional<SharedText> Find(const Key& key, int frame);
  /// Keeps a result, unless the language has changed since `generation`: the translation may have
  /// seen the old one.
  void Store(const Key& key, SharedText result, uint64_t generation, int frame);
  uint64_t Generation() const { return generation_; }

  /// The language changes.
  void Clear();
  /// Forgets what was last asked for 20 frames ago or earlier.
  void RemoveExpired(int frame);

 private:
  struct TranslateCache {
    operator Key() const;  // NOLINT: lets entries and keys meet in the set

    std::u16string source_;
    std::optional<std::u16string> args_;
    int device_;
    bool tabCheck_;
    SharedText result_;
    mutable int frame_;  // of the last use
  };
  struct Hash {
    using is_transparent = void;
    size_t operator()(const Key& key) const;
  };
  struct Equal {
    using is_transparent = void;
    bool operator()(const Key& a, const Key& b) const { return a == b; }
  };

  std::mutex lock_;
  std::unordered_set<TranslateCache, Hash, Equal> translateCacheTable_;
  std::atomic<uint64_t> generation_ = 0;
};

}  // namespace velmo::loom
