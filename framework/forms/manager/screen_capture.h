#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/forms/manager/form_manager_base.h"

namespace velmo::loom {

class Image;

/// One run of taking pictures of the screen. For every size the screen is laid out as on a device
/// of that shape, and its picture is taken once it has settled; then the screen is as before. The
/// run lives on a worker, which waits; all else happens on the UI thread.
class ScreenCapture {
 public:
  /// One picture.
  struct Target {
    int width = 0, height = 0;  // 0: the size of the view in its own units
    std::u16string suffix;      // of the file's name

    /// Reads "1280:720,_suffix".
    static Target Parse(std::u16string_view entry);
  };
  struct Order {
    SurfaceBase& view;
    std::vector<std::u16string> tables;  // none means the sizes of the stores
    FormManagerBase::OnCaptureCompleted completed;
    bool saveToTmpDirectory, fullscreen;
  };

  /// Pauses the forms. `ended` is called on the UI thread when the run is over, however it went.
  static void Start(Order order, FormManagerBase& forms, std::function<void()> ended);

  /// The picture in the target's shape and size: what is too long is cut off below, and what is
  /// missing there is black.
  static std::shared_ptr<Image> Fit(std::shared_ptr<Image> picture, const Target& target);

 private:
  ScreenCapture(Order order, FormManagerBase& forms);

  void Run();
  void Take(const Target& target);
  std::shared_ptr<Image> TakePicture();
  void WaitUntilSettled();
  void Save(std::shared_ptr<Image> picture, const Target& target);
  std::shared_ptr<Image> CutOutView(std::shared_ptr<Image> picture) const;
  void Restore() const;

  const Order order_;
  FormManagerBase& forms_;
  const bool wasPaused_, wasFullscreen_;
  int lastFrame_;  // in which something was changed
  std::vector<std::u16string> files_;

  static inline int count_ = 0;  // of temporary files
};

}  // namespace velmo::loom
