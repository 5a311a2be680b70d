#include "framework/graphics/offscreen/offscreen.h"
#include "framework/resources/image/image_tasks.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

void Offscreen::SetBlur(bool blur) {
  UiThread::Run([&] {
    if (blur == blur_) return;
    blur_ = blur;
    if (dispose_) return;
    if (blur) {
      guiSkip_ = true;
      if (ImageTasks* const tasks = image_->Tasks()) tasks->Clear();
      KeepSharpPicture();
      ApplyBlur();
    } else {
      const auto shown = std::static_pointer_cast<host::RenderTexture>(image_->GetImage());
      Blur::Copy(*camera_->Target(), shown);
      camera_->SetTarget(shown);
    }
  });
}

/// The layer draws into a picture apart from the softened one, as it may draw on top of what there
/// is.
void Offscreen::KeepSharpPicture() {
  const auto sharp =
      std::make_shared<host::RenderTexture>(GetWidth(), GetHeight(), image_->GetImage()->Format());
  sharp->SetFilter(host::Filter::kBilinear);
  Blur::Copy(*image_->GetImage(), sharp);
  camera_->SetTarget(sharp);
}

void Offscreen::ApplyBlur() {
  constexpr Blur kBlur{.iterations = 1, .blurSpread = 1};
  kBlur.Render(*camera_->Target(), image_->GetImage());
}

}  // namespace velmo::loom
