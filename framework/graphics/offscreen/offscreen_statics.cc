/*
 * Redraws the static content of an Offscreen and keeps the transforms that place it. The three
 * Render methods run on the UI thread, return early when there is no static graphics or the object
 * is disposed, and hand a callback to DrawStatics, which sets up the scopes around it. Tasks and
 * transforms lie in two separate vectors indexed by id; each grows on demand, so an id may have an
 * entry in one and none in the other.
 */
#include <algorithm>

#include "framework/graphics/offscreen/offscreen_scopes.h"
#include "framework/resources/image/image_tasks.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kAllIds = -1;

size_t ToIndex(int id) {
  if (id < 0) throw OutOfRangeException(u"Static content is numbered from 0.");
  return static_cast<size_t>(id);
}

}  // namespace

template <typename Draw>
void Offscreen::DrawStatics(int id, bool anew, const Draw& draw) {
  const Drawing drawing(*this);
  // A pass over all ids keeps its texts in slot 0, which it shares with id 0. Id 3 on an empty
  // list grows it to 4 slots.
  const size_t index = id == kAllIds ? 0 : ToIndex(id);
  if (index >= staticTasks_.size()) staticTasks_.resize(index + 1);
  // With anew, kAllIds empties every filled slot and a single id just its own. An alter pass comes
  // with anew false and leaves the kept tasks uncleared.
  for (size_t i = 0; anew && i < staticTasks_.size(); ++i) {
    if (staticTasks_[i] && (id == kAllIds || i == index)) staticTasks_[i]->Clear();
  }
  // Texts and balloons are kept with the meshes: the picture's own lists last for one composition.
  const TasksAside aside(*image_, staticTasks_[index]);
  const Pass pass(*this, *graStatics_, id, anew);
  draw();
}

void Offscreen::RenderStatics() {
  UiThread::Run([this] {
    if (!graStatics_ || dispose_) return;
    if (staticRender_) {
      DrawStatics(kAllIds, true, [this] { staticRender_(*graStatics_, *this); });
    }
    isEmpty_ = staticRendered_ = true;
  });
}

void Offscreen::RenderMultiStatics(int id, const MultiRenderMethod& method) {
  UiThread::Run([&] {
    if (!graStatics_ || dispose_) return;
    DrawStatics(id, true, [&] { method(*graStatics_, *this, id); });
    isEmpty_ = true;
  });
}

void Offscreen::RenderAlterStatics(const RenderMethod& method) {
  UiThread::Run([&] {
    if (!graStatics_ || dispose_) return;
    DrawStatics(kAllIds, false, [&] {
      if (method) method(*graStatics_, *this);
    });
    isEmpty_ = true;
  });
}

void Offscreen::SetStaticsTransform(float x, float y, float depth, float scaleX, float scaleY) {
  SetStaticsTransform(PlaceAt(x, y, depth, scaleX, scaleY));
}

void Offscreen::SetStaticsTransform(const host::Matrix4& matrix) {
  // Also the default for ids without an entry. Matrices set earlier for single ids are overwritten
  // by the fill.
  staticTransformGen_ = matrix;
  std::ranges::fill(staticTransform_, matrix);
}

void Offscreen::SetMultiStaticsTransform(int id, int x, int y, int depth, float scaleX,
                                         float scaleY) {
  SetMultiStaticsTransform(id, PlaceAt(static_cast<float>(x), static_cast<float>(y),
                                       static_cast<float>(depth), scaleX, scaleY));
}

void Offscreen::SetMultiStaticsTransform(int id, const host::Matrix4& matrix) {
  const size_t index = ToIndex(id);
  // Ids skipped by the growth get the general matrix, which GetStaticsTransform already returned
  // for them, so nothing moves.
  if (index >= staticTransform_.size()) staticTransform_.resize(index + 1, staticTransformGen_);
  staticTransform_[index] = matrix;
}

const host::Matrix4& Offscreen::GetStaticsTransform(size_t id) const {
  return id < staticTransform_.size() ? staticTransform_[id] : staticTransformGen_;
}

}  // namespace velmo::loom
