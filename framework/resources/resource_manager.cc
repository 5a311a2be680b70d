/*
 * Looks after the images, animations and sounds of an archive once they sit in its vectors: it
 * processes them in bulk on the UI thread, finds images by number and releases everything. A
 * manager enters the registry guarded by `allLock` through `List`, and both `Dispose` and the
 * destructor take it out. Opened archives are shared through a separate cache that has no lock and
 * therefore belongs to one thread.
 */
#include "framework/resources/resource_manager.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "framework/io/files/jar_inflater.h"
#include "framework/platform/records/record_store.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/sound/sound_base.h"
#include "javalib/jsystem.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kSliceTime = 200;  // milliseconds

std::mutex allLock;
std::vector<ResourceManager*> all;

struct JarCache {
  int rsId, rcId;
  std::shared_ptr<JarInflater> jar;
};
/// On the UI thread only.
std::vector<JarCache> jarCache;

/// Processes every object on the UI thread, in slices, so that frames go on in between when the
/// caller is another thread.
template <typename T, typename Process>
void ForEachInSlices(const std::vector<std::shared_ptr<T>>& objects, Process process) {
  // Time is checked before each object, so with 90 ms per object three fit in a slice, the third
  // starting at 180 ms. `next` is captured by reference, so the loop relies on `Run` returning
  // after the slice is over.
  for (size_t next = 0; next < objects.size();) {
    UiThread::Run([&] {
      const int64_t start = JSystem::CurrentTimeMillis();
      while (next < objects.size() && JSystem::CurrentTimeMillis() - start < kSliceTime) {
        if (objects[next]) process(*objects[next]);
        ++next;
      }
    });
  }
}

std::u16string_view CutLast(std::u16string_view name, char16_t mark) {
  return name.substr(0, name.rfind(mark));
}

}  // namespace

const std::array<std::u16string, ResourceManager::LIST_COUNT> ResourceManager::LIST_FILE = {
    u"img.inf", u"seb.inf", u"snd.inf", u"fig.inf", u"act.inf", u"tex.inf", u"grp.inf"};

ResourceManager::ResourceManager(ListName imgList, ListName sebList, ListName sndList,
                                 ListName figList, ListName actList, ListName texList,
                                 ListName grpList)
    : listFile_(LIST_FILE) {
  const std::array<ListName, LIST_COUNT> names{
      std::move(imgList), std::move(sebList), std::move(sndList), std::move(figList),
      std::move(actList), std::move(texList), std::move(grpList)};
  for (size_t i = 0; i < names.size(); ++i) {
    if (names[i]) listFile_[i] = *names[i];
    // "hud" becomes "hud.inf", a name with a dot is kept, and an empty one stays empty. A name not
    // given leaves the default.
    const bool bare = !listFile_[i].empty() && listFile_[i].find(u'.') == std::u16string::npos;
    if (bare) listFile_[i] += u".inf";
  }
}

ResourceManager::~ResourceManager() {
  // Whoever still holds one of the objects keeps it, without its archive.
  for (const auto& image : img) {
    if (image) image->LeaveResource();
  }
  for (const auto& animation : seb) {
    if (animation) animation->SetResource(nullptr);
  }
  const std::lock_guard guard(allLock);
  // The registry holds raw pointers, so the entry must go before the memory does.
  std::erase(all, this);
}

ResourceManager& ResourceManager::SetRecordNameBits(int bits) {
  recordNameBits_ = bits;
  return *this;
}

void ResourceManager::SetFolderName(std::u16string_view name) {
  // "res/pack.jar" gives "res/pack", and "res/pack" gives "res". A name with neither mark stays
  // whole.
  folderName_ = CutLast(name, name.find(u'.') == name.npos ? u'/' : u'.');
}

int ResourceManager::GetProgLevel() const {
  // Answers 0 while no total is set, which avoids dividing by zero; 3 of 8 gives 37.
  return loadNum_ == 0 ? 0 : loadCnt_ * 100 / loadNum_;
}

std::vector<ResourceManager*> ResourceManager::All() {
  // Returning a copy lets the caller walk it without the lock while managers come and go, but it
  // doesn't keep them alive.
  const std::lock_guard guard(allLock);
  return all;
}

void ResourceManager::List() {
  const std::lock_guard guard(allLock);
  if (std::find(all.begin(), all.end(), this) == all.end()) all.push_back(this);
}

void ResourceManager::Dispose(bool keepFileList) {
  ForEachInSlices(sound, [](SoundBase& s) { s.Dispose(); });
  ForEachInSlices(seb, [](Seb& s) {
    s.Dispose();
    s.SetResource(nullptr);
  });
  ForEachInSlices(img, [](Image& image) {
    image.Dispose();
    image.LeaveResource();
  });
  // Cleared only after the UI thread has dealt with the objects. Whoever still shares one then
  // holds it disposed and without its archive.
  img.clear();
  seb.clear();
  sound.clear();
  CustomImages.clear();
  if (!keepFileList) list_ = {};
  loaded_ = false;
  loadNum_ = loadCnt_ = 0;
  const std::lock_guard guard(allLock);
  std::erase(all, this);
}

void ResourceManager::UseAllImages() {
  ForEachInSlices(img, [](Image& image) { image.Use(); });
}

void ResourceManager::UnuseAllImages() {
  ForEachInSlices(img, [](Image& image) { image.Unuse(); });
}

void ResourceManager::LoadJarImages() {
  ForEachInSlices(img, [this](Image& image) {
    // In this case just the source is loaded, and the image is not put in use.
    if (rsId_ != -1 && image.UseBin()) {
      image.LoadSource();
    } else {
      image.Use();
      image.LockExpiration();
    }
  });
}

void ResourceManager::DisposeJarImages() {
  ForEachInSlices(img, [this](Image& image) {
    image.Unuse();
    if (rsId_ != -1) image.DropSource();
    image.LockExpiration();
  });
}

std::shared_ptr<Image> ResourceManager::GetImage(int texId) const {
  const auto custom = CustomImages.find(texId);
  // A disposed replacement is ignored, and the archive's own image is answered again.
  if (custom != CustomImages.end() && custom->second && !custom->second->IsDisposed()) {
    return custom->second;
  }
  // A negative number becomes huge here, so the one comparison covers both ends: -1 gives null
  // unless a custom image has that number.
  const auto index = static_cast<size_t>(texId);
  return index < img.size() ? img[index] : nullptr;
}

std::shared_ptr<JarInflater> ResourceManager::OpenJarCache(int rsId, int rcId) {
  for (const JarCache& cached : jarCache) {
    if (cached.rsId == rsId && cached.rcId == rcId) return cached.jar;
  }
  auto jar = std::make_shared<JarInflater>(RecordStore::ReadRecord(rsId, rcId));
  // Added after the archive has been read, so a read that throws leaves no entry behind.
  jarCache.push_back({rsId, rcId, jar});
  return jar;
}

// Archives handed out earlier live on through their shared pointers; the next request reads the
// record again.
void ResourceManager::CloseJarCache() {
  jarCache.clear();
}

}  // namespace velmo::loom
