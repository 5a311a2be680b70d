#pragma once

#include <cstdint>
#include <functional>

namespace velmo::loom {

/// The maker's logo, shown for three seconds before the program's first screen. UI thread only.
class SplashScreen {
 public:
  /// The program draws at 60 frames a second until the splash ends.
  SplashScreen();

  void Draw();
  bool IsDisposed() const { return disposed_; }

  /// How far the logo has faded in, up to 255, after so many milliseconds.
  static int Opacity(int64_t time);

  /// Called when the splash ends.
  static inline std::function<void()> OnFinishedMethod;

 private:
  void DrawLogo(int64_t time);
  void End();

  int frameRate_;          // as it was before
  int64_t beginTime_ = 0;  // 0 before the first picture
  bool disposed_ = false;
};

}  // namespace velmo::loom
