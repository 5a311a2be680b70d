#pragma once

#include <cstdint>
#include <functional>

namespace velmo::loom {

/// The maker's logo, shown for three seconds before the program's first screen. UI thread only.
class SplashScreen {
 public:
  void Draw();
  bool IsDisposed() const { return disposed_; }

  /// Called when the splash ends.
  static inline std::function<void()> OnFinishedMethod;

 private:
  void End();

  int64_t beginTime_ = 0;  // 0 before the first picture
  bool disposed_ = false;
};

}  // namespace velmo::loom
