#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "game/ui/loading/load_entry.h"
#include "game/util/framework.h"
#include "javalib/bytes.h"

namespace game {

/// Loads archives side by side and then moves the pictures of some into atlases, where the last
/// run's hints say or else packed anew. The boot makes one on its loader thread; the callbacks are
/// called from several threads at once, each time for another archive.
class ThreadLoadResource {
 public:
  /// The archive that is held for this record now, or none.
  using GetResourceManager = std::function<ResourceManager*(int rsId)>;
  using SetResourceManager = std::function<void(int rsId, std::unique_ptr<ResourceManager>)>;
  using LoadSound = std::function<void(ResourceManager&)>;
  using LoadImage = std::function<void(int rsId, ResourceManager&)>;

  static constexpr int MIN_ATLAS_SIZE = 256;

  /// Rounds atlas sizes up to powers of two. Raises for one below `MIN_ATLAS_SIZE`, and for an
  /// archive that is listed twice.
  explicit ThreadLoadResource(std::vector<LoadEntry> list, GetResourceManager get = {},
                              SetResourceManager set = {});

  // `Load` raises while one of these two is missing.
  void RegistGetFunc(GetResourceManager get) { getRes_ = std::move(get); }
  void RegistSetFunc(SetResourceManager set) { setRes_ = std::move(set); }

  /// This archive is loaded by `load` and not from its record.
  void RegistLoadSound(int rsId, LoadSound load);
  /// And so are all others.
  void RegistLoadImage(LoadImage load) { loadImg_ = std::move(load); }

  /// Answers the hints for the next run. `loadCnt` rises by one an archive; while pictures are
  /// placed, the two count those instead. The first failure is raised once all archives are done.
  Bytes Load(std::span<const uint8_t> atlasHints, std::atomic<int>& loadCnt,
             std::atomic<int>& loadMax);

  const std::vector<LoadEntry>& GetLoadList() const { return loadList_; }
  /// The smallest power of two that is not below `size`; 0 below 1.
  static int AdjustImgSize(int size);
  /// 1 for an exponent below 1.
  static int pow(int base, int exponent);

 private:
  void LoadResource(int rsId) const;

  std::vector<LoadEntry> loadList_;
  GetResourceManager getRes_;
  SetResourceManager setRes_;
  int rsSndId_ = -1;
  LoadSound loadSound_;
  LoadImage loadImg_;
};

}  // namespace game
