/*
 * Starts a screen capture once the storage permission is granted, with at most one running at a
 * time.
 */
#include "framework/forms/manager/form_manager_base.h"
#include "framework/forms/manager/screen_capture.h"
#include "framework/platform/boxes/permission_requests.h"

namespace velmo::loom {

void FormManagerBase::Capture(SurfaceBase& view, std::vector<std::u16string> captureTables,
                              OnCaptureCompleted method, bool saveToTmpDirectory, bool fullscreen) {
  ScreenCapture::Order order{view, std::move(captureTables), std::move(method), saveToTmpDirectory,
                             fullscreen};
  PermissionRequests::GetPermissionRequests()->RequestPermission(
      PermissionRequests::Permissions::WRITE_EXTERNAL_STORAGE, {}, false,
      [this, order = std::move(order)](bool permitted) {
        // The exchange tests and claims the flag in one step, so a permitted request that arrives
        // during a capture is dropped, not queued. The callback given to Start frees the flag
        // again.
        if (permitted && !capturing_.exchange(true)) {
          ScreenCapture::Start(order, *this, [this] { capturing_ = false; });
        }
        return true;
      });
}

}  // namespace velmo::loom
