#include "game/ui/loading/thread_load_resource.h"

#include <algorithm>
#include <bit>
#include <iterator>
#include <map>

#include "framework/platform/records/record_store.h"
#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/resource_manager.h"
#include "game/state/archives.h"
#include "game/ui/loading/atlas_hints.h"
#include "game/ui/loading/thread_pool.h"
#include "game/util/lib/numbers.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

/// The pictures of an archive that asks for atlases.
struct AtlasGroup {
  int size = 0;
  ImageList images;

  ImageList Fitting() const {
    ImageList fitting = images;
    std::erase_if(fitting, [this](const auto& image) {
      return image->GetWidth() >= size || image->GetHeight() >= size;
    });
    return fitting;
  }
};

/// Hints know pictures by name, so those that share one stay out of the atlases.
void DropNamesakes(std::vector<AtlasGroup>& groups) {
  std::map<std::u16string, int> bearers;
  for (const AtlasGroup& group : groups) {
    for (const auto& image : group.images) ++bearers[image->GetName()];
  }
  for (AtlasGroup& group : groups) {
    std::erase_if(group.images, [&](const auto& image) { return bearers[image->GetName()] > 1; });
  }
}

std::vector<AtlasGroup> CollectGroups(std::span<const LoadEntry> list,
                                      const ThreadLoadResource::GetResourceManager& archiveOf) {
  std::vector<AtlasGroup> groups;
  for (const LoadEntry& entry : list) {
    if (!entry.HasAtlas()) continue;
    groups.push_back({entry.atlasSize, archiveOf(entry.rsId)->img});
    std::erase(groups.back().images, nullptr);
  }
  DropNamesakes(groups);
  return groups;
}

bool HintsFit(const ImageAtlasUtil& hints, const std::vector<AtlasGroup>& groups) {
  ImageList all;
  for (const AtlasGroup& group : groups) std::ranges::copy(group.images, std::back_inserter(all));
  return std::ranges::all_of(groups,
                             [&](const AtlasGroup& group) { return hints.Check(group.size, all); });
}

/// Waits for `jobs` jobs, and counts those that have ended.
void LoadWait(ThreadPool& pool, std::atomic<int>& count, size_t jobs) {
  const int end = count + static_cast<int>(jobs);
  pool.Wait([&](int left) { count = end - left; });
  count = end;
}

void PlaceByHints(const std::vector<AtlasGroup>& groups, const ImageAtlasUtil& hints,
                  ThreadPool& pool, std::atomic<int>& placed) {
  hints.SetHint();
  for (const AtlasGroup& group : groups) {
    for (const auto& image : group.images) {
      pool.QueueThread([image, id = hints.GetAtlasIndex(*image)] { image->SetImageAtlasId(id); });
    }
    LoadWait(pool, placed, group.images.size());
  }
}

/// The largest first; each archive begins an atlas of its own.
void PackAnew(const std::vector<AtlasGroup>& groups, std::atomic<int>& placed) {
  int id = -1;
  for (const AtlasGroup& group : groups) {
    const auto beginAtlas = [&] {
      ImageAtlasManager::GetInstance().CreateImageAtlas(
          ++id, group.size, group.size, Image::Format::ARGB32, Image::Filter::Default);
    };
    beginAtlas();
    ImageList images = group.Fitting();
    LibNumbers::Sort(true, images,
                     [](auto& image) { return image->GetWidth() * image->GetHeight(); });
    for (const auto& image : images) {
      // What does not fit an empty atlas either keeps its own texture.
      if (image->SetImageAtlasId(id) == Image::Result::Over) {
        beginAtlas();
        image->SetImageAtlasId(id);
      }
      ++placed;
    }
  }
}

int CountFitting(const std::vector<AtlasGroup>& groups) {
  size_t count = 0;
  for (const AtlasGroup& group : groups) count += group.Fitting().size();
  return static_cast<int>(count);
}

}  // namespace

ThreadLoadResource::ThreadLoadResource(std::vector<LoadEntry> list, GetResourceManager get,
                                       SetResourceManager set)
    : loadList_(std::move(list)), getRes_(std::move(get)), setRes_(std::move(set)) {
  for (LoadEntry& entry : loadList_) {
    if (std::ranges::count(loadList_, entry.rsId, &LoadEntry::rsId) > 1) {
      throw ArgumentException(u"リストの中に同じリソースIDがあります");
    }
    if (!entry.HasAtlas()) continue;
    if (entry.atlasSize < MIN_ATLAS_SIZE) {
      throw ArgumentException(u"アトラスサイズは256以上に設定してください");
    }
    entry.atlasSize = AdjustImgSize(entry.atlasSize);
  }
}

int ThreadLoadResource::AdjustImgSize(int size) {
  return size < 1 ? 0 : static_cast<int>(std::bit_ceil(static_cast<unsigned>(size)));
}

int ThreadLoadResource::pow(int base, int exponent) {
  return LibNumbers::Pow(std::max(exponent, 0), base);
}

void ThreadLoadResource::RegistLoadSound(int rsId, LoadSound load) {
  rsSndId_ = rsId;
  loadSound_ = std::move(load);
}

Bytes ThreadLoadResource::Load(std::span<const uint8_t> atlasHints, std::atomic<int>& loadCnt,
                               std::atomic<int>& loadMax) {
  if (!getRes_ || !setRes_) throw InvalidOperationException(u"必須情報が設定されていません");
  ThreadPool pool;
  // One for each archive: a worker that waits for the UI thread must not hold up the others.
  pool.SetThreadMax(static_cast<int>(loadList_.size()));
  for (const LoadEntry& entry : loadList_) {
    pool.QueueThread([this, rsId = entry.rsId] { LoadResource(rsId); });
  }
  LoadWait(pool, loadCnt, loadList_.size());

  const std::vector<AtlasGroup> groups = CollectGroups(loadList_, getRes_);
  ImageAtlasUtil hints;
  const bool hinted = hints.Load(atlasHints, loadList_) && HintsFit(hints, groups);
  const int archivesLoaded = loadCnt, stepsInAll = loadMax;
  if (const int pictures = CountFitting(groups); pictures > 0) {
    loadCnt = 0;
    loadMax = pictures;
  }
  hinted ? PlaceByHints(groups, hints, pool, loadCnt) : PackAnew(groups, loadCnt);
  loadCnt = archivesLoaded;
  loadMax = stepsInAll;
  return hints.Save();
}

void ThreadLoadResource::LoadResource(int rsId) const {
  if (ResourceManager* old = getRes_(rsId)) old->Dispose();
  auto archive = std::make_unique<ResourceManager>();
  if (rsId == rsSndId_) {
    loadSound_(*archive);
  } else if (loadImg_) {
    loadImg_(rsId, *archive);
  } else {
    archive->Load(RecordStore::ReadRecord(Archives::RS_RESOURCE, rsId));
  }
  setRes_(rsId, std::move(archive));
}

}  // namespace game
