/*
 * Hands out an empty picture at once and fills it later. A worker waits until the time used in
 * asyncImageTime_ is below the budget, then has the UI thread run the method and move the result
 * into the waiting picture through TakeOver.
 */
#include <mutex>
#include <utility>

#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/image/image.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

/// Milliseconds of each frame that pictures may take from the UI thread.
constexpr int kBudget = 10;

// Held while the worker waits for the UI thread, so code running there must not lock it.
std::mutex oneAtATime;

}  // namespace

std::shared_ptr<Image> Image::CreateAsyncImage(CreateAsyncMethod method) {
  auto image = std::make_shared<Image>();
  // The closure shares the picture, so it survives until it is filled even if the caller drops it.
  // The method must not return null, as its result is dereferenced.
  JThread worker([image, method = std::move(method)] {
    JThread::Sleep(50);
    while (asyncImageTime_ >= kBudget) JThread::Sleep(10);
    const std::lock_guard guard(oneAtATime);
    const int64_t start = JSystem::CurrentTimeMillis();
    UiThread::Run([image, method] { image->TakeOver(*method()); });
    // A threshold, not a cap: after 9 ms a 30 ms picture still starts, and at 39 newcomers wait.
    asyncImageTime_ += JSystem::CurrentTimeMillis() - start;
  });
  worker.Start();
  return image;
}

/// Becomes what the other picture is, which is left without a texture.
void Image::TakeOver(Image& other) {
  // Remembered before the picture leaves its atlas, so that this one can join the same atlas at
  // the end.
  const int atlas = other.imageAtlasId_;
  // Gives the other its own texture back, as only a texture can be handed over below.
  ImageAtlasManager::GetInstance().AtlasToImage(other);
  name_ = other.name_;
  resource_ = other.resource_;
  width_ = other.width_;
  height_ = other.height_;
  src_ = std::move(other.src_);
  file_ = std::move(other.file_);
  paletteFile_ = other.paletteFile_;
  rsId_ = other.rsId_;
  rcId_ = other.rcId_;
  lockExpiration_ = other.lockExpiration_.load();
  checkCount_ = other.checkCount_.load();
  // This flag, the next and the source fields must be copied before SetTexture, which reads them.
  isCreateImage_ = other.isCreateImage_;
  isForceExpiration_ = other.isForceExpiration_;
  standardWidth_ = other.standardWidth_;
  standardHeight_ = other.standardHeight_;
  transparentColor_ = other.transparentColor_;
  alpha_ = other.alpha_;
  alphaType_ = other.alphaType_;
  renderQueue_ = other.renderQueue_;
  option_ = std::move(other.option_);
  images_ = other.images_;

  // The extra reference keeps the texture alive while neither picture holds it.
  std::shared_ptr<host::Texture> texture = other.image_;
  other.SetTexture(nullptr);
  SetTexture(std::move(texture));
  if (atlas != -1) SetImageAtlasId(atlas);
}

}  // namespace velmo::loom
